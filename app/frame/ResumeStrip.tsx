/*
 * Offers one tap back to an online table, and draws nothing while there is none to offer.
 * `useResumableTable` joins the stored list of tables with a time held in state, and picks the
 * table from both. Since time does not cause a redraw by itself, the hook reads it again when the
 * list changes, when the app returns to the foreground, every minute, and when a turn stops being
 * fresh. Asking the service is a separate matter: it happens on mounting, on return to the
 * foreground, and repeatedly while news is expected.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { serviceClock } from '@/account/service-clock';
import type { Locale } from '@/contracts/locales';
import { tableGameName } from '@/gatherings/copy/games';
import { ArtIcon } from '@/packages/ui/kit';
import { FIXED_TEXT_SCALE, isNarrow } from '@/packages/ui/layout';
import { fonts, palette } from '@/packages/ui/palette';
import { gameIconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, nameFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';
import { activeTables } from '@/rooms/active-tables/active-tables';
import {
  isAwaitingNews,
  resumeTable,
  TURN_FRESH_MS,
  turnShown,
  type TableSummary,
} from '@/rooms/active-tables/table-summary';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';

/**
 * Both the interval of the polling and the shortest gap before a new mount asks again. A strip
 * mounted 4 seconds after the last request sends none at once; one mounted 12 seconds after it
 * does.
 */
const REFRESH_PAUSE_MS = 10_000;
/**
 * How often the time is read again, so that a table which waits for its evening appears on that
 * day.
 */
const LOOK_AGAIN_MS = 60_000;
const TAP_PAUSE_MS = 600;

/**
 * When the service was last asked. Kept outside the component, which comes and goes with the
 * screens.
 */
let lastRefresh = 0;

/**
 * Notes the time before the request starts, so a slow or failed request counts as well and quick
 * changes of screen do not pile up more of them. The answer is not returned: it arrives as a
 * change of the store.
 */
function refresh(now: number): void {
  lastRefresh = now;
  void activeTables.refreshActiveTable();
}

/**
 * Returns the table to offer, or null, and whether to show that it is the player's turn. Both
 * depend on the time, which is therefore read again regularly.
 */
function useResumableTable(): { table: TableSummary | null; yourTurn: boolean } {
  const { tables, scope, outdated } = useObservable(activeTables);
  const { ahead } = useObservable(serviceClock);
  const [phoneTime, setPhoneTime] = useState(() => Date.now());
  // The phone's clock may be wrong, so the service's lead is added before any comparison with a
  // table. With a lead of 3000 ms, a phone time of 10 000 counts as 13 000.
  const now = phoneTime + ahead;

  // Runs once for each mount. `lastRefresh` is compared with the bare phone time, because
  // `refresh` stores that and not the corrected one.
  useEffect(() => {
    void activeTables.loadActiveTables();
    const start = Date.now();
    if (start - lastRefresh >= REFRESH_PAUSE_MS) refresh(start);
    // New tables must be judged by the present time. Without this, a table that has just arrived
    // would be compared with a time up to a minute old.
    const stopWatching = activeTables.subscribe(() => setPhoneTime(Date.now()));
    const stopListening = onForeground((active) => {
      if (!active) return;
      setPhoneTime(Date.now());
      // Asks without regard to the pause, since the list may have aged for hours in the
      // background.
      refresh(Date.now());
    });
    // The strip comes and goes with the screens, so both subscriptions must end with it. Otherwise
    // each visit would leave another pair behind.
    return () => {
      stopWatching();
      stopListening();
    };
  }, []);

  // Asks on while the list is outdated or a table awaits news, even when nothing is drawn. When
  // neither holds, the interval is null.
  const isAsking = outdated || isAwaitingNews(tables, now, scope);
  usePolling(isAsking ? REFRESH_PAUSE_MS : null, () => refresh(Date.now()));

  usePolling(LOOK_AGAIN_MS, () => setPhoneTime(Date.now()));

  const table = resumeTable(tables, now, scope);
  const yourTurn = table !== null && turnShown(table, now);
  const at = table?.at ?? 0;
  // Removes the sign of the player's turn when it is no longer fresh, without waiting for the next
  // minute. A newer `at` cancels the old timer and starts another.
  useEffect(() => {
    if (!yourTurn) return;
    // With 20 000 ms left, the timer runs for 20 050 ms; with the limit already passed, for 50.
    // The extra 50 ms make sure that the time read then lies beyond the limit.
    const stale = Math.max(0, at + TURN_FRESH_MS - serviceClock.now()) + 50;
    const timer = setTimeout(() => setPhoneTime(Date.now()), stale);
    return () => clearTimeout(timer);
  }, [yourTurn, at]);

  return { table, yourTurn };
}

type ResumeStripProps = {
  lang: Locale;
  /**
   * Space on the left and right of the strip, 16 unless given. The frame passes 20 below a header
   * and 16 without one, the same as the side padding of the page.
   */
  inset?: number;
  onOpen: (table: TableSummary) => void;
};

/** Leads back to the online table where the player still has a seat. */
export function ResumeStrip({ lang, inset = 16, onOpen }: ResumeStripProps) {
  const { table, yourTurn } = useResumableTable();
  const narrow = isNarrow(useWindowDimensions().width);
  // A ref and not state, because blocking a tap changes nothing on the screen. It is created
  // before the early return, as hooks must run in the same order on every draw.
  const tapped = useRef(false);
  if (!table) return null;

  const words = tableLobbyCopy[lang];
  const name = tableGameName(lang, table.game);
  // The same words go into the visible mark and the spoken label, so that the turn is not told by
  // colour alone.
  const mark = yourTurn ? words.yourTurn : words.waiting;
  const open = () => {
    // Lets one tap through in 600 ms. Of taps at 0, 300 and 700 ms, the first and the last call
    // `onOpen`.
    if (tapped.current) return;
    tapped.current = true;
    setTimeout(() => (tapped.current = false), TAP_PAUSE_MS);
    onOpen(table);
  };

  return (
    <Press
      role="button"
      aria-label={`${words.resume}: ${name} — ${mark}`}
      onPress={open}
      style={({ pressed }) => [
        styles.strip,
        lineStyle(lang),
        { marginHorizontal: inset, borderColor: yourTurn ? palette.coral : palette.mint },
        pressed && styles.pressed,
      ]}
    >
      <ArtIcon name={gameIconName(table.game)} size={38} />
      <View style={styles.words}>
        <Text {...fixed} numberOfLines={1} style={[styles.caption, textStyle(lang)]}>
          {words.resume}
        </Text>
        <View style={[styles.line, narrow ? styles.stacked : lineStyle(lang)]}>
          <Text {...fixed} {...nameFit} style={[styles.name, textStyle(lang)]}>
            {name}
          </Text>
          <Text
            {...fixed}
            numberOfLines={1}
            style={[
              styles.mark,
              yourTurn ? styles.turn : styles.waiting,
              narrow && { alignSelf: isRtl(lang) ? 'flex-end' : 'flex-start' },
            ]}
          >
            {mark}
          </Text>
        </View>
      </View>
      <View style={[styles.go, lineStyle(lang)]}>
        <Text {...fixed} numberOfLines={1} style={styles.goText}>
          {words.resumeGo}
        </Text>
        <Text {...fixed} aria-hidden style={styles.goText}>
          {isRtl(lang) ? '‹' : '›'}
        </Text>
      </View>
    </Press>
  );
}

/**
 * Spread into every text of the strip, so that a large system font cannot push the words out of
 * the row. It is read only while drawing, so it may stand below the component.
 */
const fixed = { maxFontSizeMultiplier: FIXED_TEXT_SCALE };

/**
 * When the line is narrow, `stacked` puts the mark under the name; its children are then
 * stretched, which is why the mark sets its own alignment there. In a row the name may shrink and
 * the mark may not. The `24` after the mint colour is its opacity in hex, about 14%, and needs a
 * six-digit hex colour before it.
 */
const styles = StyleSheet.create({
  strip: {
    minHeight: 56,
    alignItems: 'center',
    gap: 10,
    marginBottom: 6,
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 18,
    borderWidth: 1.5,
    backgroundColor: palette.navy,
  },
  pressed: { opacity: 0.88 },
  words: { flex: 1 },
  caption: { fontFamily: fonts.text, fontSize: 11, lineHeight: 16, color: palette.lavender },
  // The mark moves below the name of the game rather than shorten it to a few letters.
  line: { alignItems: 'center', flexWrap: 'wrap', columnGap: 8, rowGap: 2 },
  stacked: { flexDirection: 'column', flexWrap: 'nowrap', alignItems: 'stretch' },
  name: {
    flexShrink: 1,
    fontFamily: fonts.bold,
    fontSize: 15,
    lineHeight: 22,
    color: palette.cream,
  },
  mark: {
    flexShrink: 0,
    paddingHorizontal: 8,
    paddingVertical: 1,
    borderRadius: 10,
    borderWidth: 1,
    overflow: 'hidden',
    fontFamily: fonts.label,
    fontSize: 10,
    lineHeight: 16,
  },
  turn: { borderColor: palette.coral, backgroundColor: palette.coral, color: palette.cream },
  waiting: {
    borderColor: palette.mint,
    backgroundColor: `${palette.mint}24`,
    color: palette.mint,
  },
  go: {
    minHeight: 34,
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: palette.coral,
  },
  goText: { fontFamily: fonts.label, fontSize: 12, lineHeight: 18, color: palette.cream },
});
