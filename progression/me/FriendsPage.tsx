/*
 * Shows the weekly ranking of the player and their friends, with the time of the next reset and a
 * switch to hide from the board. The board is first turned into a view, which feeds the podium,
 * the rows and the notes; a board that is still null goes the same way and ends in the loading
 * text. The page keeps no copy of the opt-out: the switch shows the profile's value and hands a
 * change to the caller.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import type { ProgressionBoard, ProgressionProfile } from '@/contracts/progression';
import { formatNumber } from '@/packages/ui/numbers';
import { SwitchRow } from '@/packages/ui/SwitchRow';
import { fillPlain, isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { boardRows, boardView, type RankedEntry, resetDays } from '@/progression/board';
import { isolate } from '@/progression/isolate';
import { LevelCard, PageBar, Pill } from '@/progression/kit/kit';
import { C, FONT, levelStyles } from '@/progression/kit/looks';
import { useLevelColumn } from '@/progression/kit/use-level-column';
import { levelWords } from '@/progression/level-copy';
import { progressionWords, resetWhen } from '@/progression/words';

import { BoardFace, BoardName } from './board-player';
import { Podium } from './Podium';
import { useHour } from './use-hour';

/** On a narrower page, the pill does not fit beside the title. */
const WIDE_BAR = 348;

type FriendsPageProps = {
  lang: Locale;
  board: ProgressionBoard | null;
  /**
   * The switch is labelled as hiding, so its value is this flag as it stands, without a negation.
   */
  profile: Pick<ProgressionProfile, 'weeklyBoardOptOut'>;
  me: DeviceProfile;
  /**
   * Locks the switch while a change is being stored, so that a second one can't be started
   * meanwhile.
   */
  saving: boolean;
  onOptOut: (hidden: boolean) => void;
  onBack: () => void;
};

/** The player and their friends, ranked by the XP of this week. */
export function FriendsPage({
  lang,
  board,
  profile,
  me,
  saving,
  onOptOut,
  onBack,
}: FriendsPageProps) {
  const rtl = isRtl(lang);
  const words = levelWords(lang);
  const general = progressionWords(lang);
  // Decides where the one reset pill goes: from 348 up it sits in the bar, at 347 it gets a line
  // of its own below. The two places test opposite conditions, so it is never drawn twice.
  const wide = useLevelColumn() >= WIDE_BAR;
  const now = useHour();
  // Runs for a null board as well, so the code below can read `hidden`, `podium` and `friends`
  // without a check of its own.
  const view = boardView(board);
  const rows = boardRows(view);

  // Null until there is a board, which leaves out the pill too. The days are counted from `now`,
  // not from a clock read during the render.
  const when = board && resetWhen(resetDays(board.weekEndsAt, now), lang);
  const resets = when && <Pill live rtl={rtl} text={fillPlain(words.resets, { when })} />;

  return (
    <View style={styles.page}>
      <PageBar end={wide && resets} lang={lang} onBack={onBack} title={words.friendsTitle} />
      {!wide && resets && (
        <View style={{ alignItems: rtl ? 'flex-end' : 'flex-start' }}>{resets}</View>
      )}
      {view.hidden && (
        <LevelCard>
          <Text style={[levelStyles.small, styles.hidden, textStyle(lang)]}>
            {words.hiddenNote}
          </Text>
        </LevelCard>
      )}
      {view.podium.length > 0 && <Podium lang={lang} podium={view.podium} ring={me.ring} />}
      {rows.length > 0 && (
        <View style={styles.rows}>
          {rows.map((entry) => (
            <BoardRow entry={entry} key={entry.id} lang={lang} ring={me.ring} />
          ))}
        </View>
      )}
      {(!board || view.friends === 0) && (
        <Text style={[levelStyles.small, textStyle(lang)]}>
          {board ? general.empty : general.loading}
        </Text>
      )}
      <LevelCard>
        <SwitchRow
          colors={{ off: '#344258', on: C.mint }}
          disabled={saving}
          hint={words.hideHint}
          label={words.hideMe}
          lang={lang}
          on={profile.weeklyBoardOptOut}
          onChange={onOptOut}
        />
      </LevelCard>
    </View>
  );
}

/**
 * The player's own row differs in three ways: a tinted ground, a stronger border and the ring
 * colour from the device profile. Other entries get a neutral ring, since `ring` belongs to this
 * player alone. The gradient is the first child so that it lies under the text, and its ends swap
 * for right-to-left languages so that the stronger tint stays on the side where reading starts.
 */
function BoardRow({ lang, entry, ring }: { lang: Locale; entry: RankedEntry; ring: string }) {
  const rtl = isRtl(lang);
  const words = levelWords(lang);
  return (
    <View style={[styles.row, lineStyle(lang), entry.self && styles.ownRow]}>
      {entry.self && (
        <LinearGradient
          colors={[`${C.coral}26`, `${C.coral}08`]}
          end={{ x: rtl ? 0 : 1, y: 0 }}
          start={{ x: rtl ? 1 : 0, y: 0 }}
          style={styles.ownGround}
        />
      )}
      <Text style={styles.rank}>{entry.rank}</Text>
      <BoardFace entry={entry} lang={lang} ring={entry.self ? ring : C.muted2} size={42} />
      <View style={styles.who}>
        <BoardName entry={entry} lang={lang} style={styles.name} />
        <Text style={[levelStyles.tiny, textStyle(lang)]}>
          {fillPlain(words.level, { n: isolate(entry.level, rtl) })}
        </Text>
      </View>
      <Text style={styles.xp}>{formatNumber(lang, entry.xp)}</Text>
    </View>
  );
}

/**
 * `ownRow` sets the background to undefined to cancel the one from `row`, which would otherwise
 * mix with the gradient. `ownGround` has a radius of 15 because it lies inside the border: 16 less
 * a border of 1. `who` takes the space left over, which pushes the XP to the far end. Two hex
 * digits added to a colour are its alpha, so the colours used that way have to be written with six
 * digits.
 */
const styles = StyleSheet.create({
  page: { gap: 12 },
  hidden: { color: C.cream },
  rows: { gap: 8 },
  row: {
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#FFFFFF18',
    backgroundColor: '#FFFFFF0A',
  },
  ownRow: { borderColor: `${C.coralHi}66`, backgroundColor: undefined },
  ownGround: { ...StyleSheet.absoluteFill, borderRadius: 15 },
  rank: {
    width: 24,
    fontFamily: FONT.display,
    fontSize: 15,
    lineHeight: 22,
    color: C.muted,
    textAlign: 'center',
  },
  who: { flex: 1 },
  name: { fontFamily: FONT.semi, fontSize: 14, lineHeight: 22, color: C.cream },
  xp: { fontFamily: FONT.display, fontSize: 16, lineHeight: 24, color: C.gold },
});
