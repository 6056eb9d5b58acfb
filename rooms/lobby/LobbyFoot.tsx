/*
 * Stacks the lower part of the lobby: settings line, note on reserved chairs, note on what is
 * missing, an offer to fill chairs, and the main button. Each piece appears only if its prop calls
 * for it. `primary` steers the last two: its kind picks between a waiting text and a button, and
 * decides which callback that button runs. Nothing is stored here, so the parent must keep
 * `primary`, `note` and `busy` in step with each other.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, gradients, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { colon, fill, isRtl, lineStyle, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { colorCardsCopy } from '@/rooms/colors/copy';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { TABLE, withDirectionMark } from '@/table/look';

import { SettingsBody } from './bars';
import { type LobbyPrimary, primaryEnabled } from './choices';
import { BotGlyph } from './glyphs';
import { heldNote } from './lobby-words';

/**
 * The callbacks carry no arguments; the parent already knows which table they are about.
 */
type LobbyFootProps = {
  lang: Locale;
  busy: boolean;
  /** The settings in one line; missing for a table without any. */
  settings?: string;
  /**
   * Chooses between a settings button and a plain box with the same content. The box is one
   * accessible element whose label adds that the settings come from the host.
   */
  editable: boolean;
  /** The guests named in the note about reserved chairs; empty for no note. */
  heldNames: readonly string[];
  /**
   * Both null and an empty string leave the note out. Otherwise it is drawn above the button and
   * also added to the button's spoken label, so that a screen reader user hears what is missing on
   * reaching the button.
   */
  note: string | null;
  /**
   * "wait" replaces the button with text, "fill" makes the start button call `onFill`, and any
   * other kind makes it call `onStart`.
   */
  primary: LobbyPrimary;
  /** Only outlines the start button, as something else is the next step. */
  quiet: boolean;
  onSettings: () => void;
  /**
   * Reached from two places: the main button when `primary.kind` is "fill", and the separate offer
   * when a "start" also carries a `fill` number.
   */
  onFill: () => void;
  onStart: () => void;
};

/** What stands under the chairs: the settings, what is still missing, and the start button. */
export function LobbyFoot(props: LobbyFootProps) {
  // The callbacks are left in `props` and read where they are used.
  const { lang, busy, settings, editable, heldNames, note, primary, quiet } = props;
  const rtl = isRtl(lang);
  const words = tableLobbyCopy[lang];
  const { fillAlso } = colorCardsCopy[lang];
  // Set only when the game can start as it is and chairs could still be filled. A `fill` of 2
  // shows the extra button with "(2)" after its words. The check below is against undefined, so a
  // 0 would show the button as well.
  const also = primary.kind === 'start' ? primary.fill : undefined;
  // Applies to the main button alone. The settings button and the extra fill button depend just on
  // `busy`.
  const enabled = primaryEnabled(primary, busy);
  // The spoken label joins title and summary with the colon of the language. An empty summary
  // still shows the settings box, as that is hidden only for undefined, but then the label is the
  // title without a dangling colon.
  const settingsLabel = settings ? `${words.settings}${colon(lang)}${settings}` : words.settings;

  // The order of the children is the order on screen, with the main button last. The glyph beside
  // the note is left out for "start". Notes that may hold names pass through `withDirectionMark`
  // with the direction of the interface, because a name in another script could otherwise turn the
  // whole line around.
  return (
    <View style={styles.foot}>
      {settings !== undefined &&
        (editable ? (
          <Press
            aria-label={settingsLabel}
            disabled={busy}
            onPress={props.onSettings}
            role="button"
            style={({ pressed }) => [styles.settings, lineStyle(rtl), pressed && styles.pressed]}
            testID="lobby-settings"
          >
            <SettingsBody chevron rtl={rtl} summary={settings} title={words.settings} />
          </Press>
        ) : (
          <View
            accessible
            aria-label={`${settingsLabel} · ${words.settingsFromHost}`}
            role="img"
            style={[styles.settings, lineStyle(rtl)]}
            testID="lobby-settings-readonly"
          >
            <SettingsBody rtl={rtl} summary={settings} title={words.settings} />
          </View>
        ))}
      {heldNames.length > 0 && (
        <Text
          {...nameLineFit}
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={2}
          style={styles.held}
          testID="lobby-held-note"
        >
          {withDirectionMark(heldNote(heldNames, lang), rtl)}
        </Text>
      )}
      {note && (
        <View style={[styles.noteRow, lineStyle(rtl)]}>
          {primary.kind !== 'start' && <BotGlyph size={15} />}
          <Text
            {...nameLineFit}
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            style={styles.note}
            testID="lobby-note"
          >
            {withDirectionMark(note, rtl)}
          </Text>
        </View>
      )}
      {also !== undefined && (
        <Press
          aria-label={`${fillAlso} · ${fill(words.fillNote, { n: also })}`}
          disabled={busy}
          onPress={props.onFill}
          role="button"
          style={[styles.fill, lineStyle(rtl), busy && styles.faded]}
          testID="lobby-fill-too"
        >
          <BotGlyph size={15} />
          <Text {...nameLineFit} maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.fillText}>
            {withDirectionMark(`${fillAlso} (${also})`, rtl)}
          </Text>
        </Press>
      )}
      {primary.kind === 'wait' ? (
        <LiveRegion style={[styles.start, styles.wait]} testID="lobby-wait">
          <Text
            adjustsFontSizeToFit
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            numberOfLines={1}
            style={styles.waitText}
          >
            {words.waitHost}
          </Text>
        </LiveRegion>
      ) : (
        <Press
          aria-label={note ? `${words.start} · ${note}` : words.start}
          disabled={!enabled}
          onPress={primary.kind === 'fill' ? props.onFill : props.onStart}
          role="button"
          style={({ pressed }) => [
            styles.start,
            quiet && styles.quiet,
            (pressed || !enabled) && styles.faded,
          ]}
          testID="lobby-start"
        >
          <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} numberOfLines={1} style={styles.startText}>
            {words.start}
          </Text>
        </Press>
      )}
    </View>
  );
}

/**
 * `foot` fills the free height and pushes its content to the bottom edge. `start` is shared by the
 * button and the waiting text, which keeps both at the same minimum height; `quiet` and `wait`
 * must come after it in a style list, as later entries win and they replace its background. Two
 * digits added to a colour are its alpha: "CC" is 204 of 255, or 80 percent, and "33" is 51 of
 * 255, or 20 percent, so those colours need six hex digits.
 */
const styles = StyleSheet.create({
  foot: { flex: 1, justifyContent: 'flex-end', gap: 6, paddingBottom: 4 },
  settings: {
    minHeight: 44,
    alignItems: 'center',
    gap: 9,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: `${TABLE.mint}33`,
    borderRadius: 14,
    backgroundColor: `${hues.abyss}CC`,
  },
  pressed: { backgroundColor: '#1A2058' },
  held: {
    fontFamily: fonts.text,
    fontSize: 11,
    lineHeight: 18,
    color: TABLE.mint,
    textAlign: 'center',
  },
  noteRow: { alignItems: 'center', justifyContent: 'center', gap: 6 },
  note: {
    flexShrink: 1,
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 21,
    color: TABLE.muted,
    textAlign: 'center',
  },
  fill: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: `${TABLE.gold}88`,
    borderRadius: 16,
    backgroundColor: `${hues.abyss}CC`,
  },
  fillText: { flexShrink: 1, fontFamily: fonts.label, fontSize: 14, color: TABLE.cream },
  start: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 18,
    // `TABLE.coral` is too bright for cream letters to be readable on it.
    backgroundColor: gradients.primary[1],
  },
  quiet: {
    borderWidth: 1,
    borderColor: `${TABLE.coral}88`,
    backgroundColor: `${hues.abyss}CC`,
  },
  startText: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 30, color: TABLE.cream },
  faded: { opacity: 0.5 },
  wait: { borderWidth: 1, borderColor: '#FFFFFF22', backgroundColor: '#FFFFFF14' },
  waitText: { fontFamily: fonts.label, fontSize: 14, lineHeight: 24, color: TABLE.cream },
});
