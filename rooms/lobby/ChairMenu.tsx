/*
 * Draws the small menu of a free chair: a heading, a button to close it and one button for each
 * choice it is given. It does not decide what is allowed and sends nothing; the choice goes back
 * through `onChoose`, and the caller acts on it. Looks and labels are two tables with the choices
 * as keys, so a button is put together by looking up both.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { NIGHT, TABLE } from '@/table/look';
import { lobbyCopy } from '@/words/lobby';

import { chairTitle } from './chair-words';
import type { LobbyChair } from './chairs';
import type { ChairChoice } from './choices';
import { ChoiceButton } from './controls';
import { BotGlyph, SeatGlyph, ShareGlyph } from './glyphs';

type ChairMenuProps = {
  chair: LobbyChair;
  /**
   * Shown in this order. Each choice may appear once only, as it is also the key of its button.
   */
  choices: readonly ChairChoice[];
  lang: Locale;
  /** Fills the button that invites a friend, as this is the host's next step. */
  invites: boolean;
  /**
   * Disables the choices while an action is being sent; the menu can still be closed.
   */
  busy: boolean;
  width: number;
  onChoose: (choice: ChairChoice) => void;
  onClose: () => void;
};

/**
 * `as const` keeps the tones as exact words instead of plain strings. The glyphs are made once and
 * shared by every menu. A new choice needs an entry here and one in `labels`.
 */
const looks = {
  invite: { tone: 'mint', glyph: <ShareGlyph /> },
  bot: { tone: 'gold', glyph: <BotGlyph /> },
  release: { tone: 'cream', glyph: <SeatGlyph /> },
  sit: { tone: 'cream', glyph: <SeatGlyph /> },
} as const;

/** A menu over the felt with what can be done with a free chair. */
export function ChairMenu(props: ChairMenuProps) {
  const { chair, choices, lang, invites, busy, width, onChoose, onClose } = props;
  const rtl = isRtl(lang);
  const { heldBot, bot, release, close } = tableLobbyCopy[lang];
  const { inviteFriend, sitHere } = lobbyCopy[lang];
  // Spread after the entry from `looks`, so it replaces the glyph with the dark one and adds the
  // fill, while the tone stays mint. When the condition is false, the spread adds nothing.
  const bright = { solid: true, glyph: <ShareGlyph dark /> };
  // Seating a computer player on a reserved chair takes it from a guest, so that button has words
  // of its own.
  const labels = {
    invite: inviteFriend,
    bot: chair.kind === 'held' ? heldBot : bot,
    release,
    sit: sitHere,
  };
  return (
    <View style={[styles.menu, { width }]} testID="lobby-chair-menu">
      <View style={[styles.header, lineStyle(rtl)]}>
        <Text
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={2}
          role="heading"
          style={[styles.title, textStyle(rtl)]}
        >
          {chairTitle(chair, lang)}
        </Text>
        <Press
          aria-label={close}
          hitSlop={10}
          onPress={onClose}
          role="button"
          style={styles.close}
          testID="lobby-chair-close"
        >
          <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.cross}>
            ✕
          </Text>
        </Press>
      </View>
      {choices.map((choice) => (
        <ChoiceButton
          {...looks[choice]}
          {...(invites && choice === 'invite' && bright)}
          disabled={busy}
          key={choice}
          label={labels[choice]}
          onPress={() => onChoose(choice)}
          rtl={rtl}
          testID={`lobby-chair-${choice}`}
        />
      ))}
    </View>
  );
}

/**
 * The two digits after a colour are its opacity in hex: 66 is 102 of 255, or 40 %, and F5 is 245
 * of 255, about 96 %. This works only with colours of six digits.
 */
const styles = StyleSheet.create({
  menu: {
    gap: 6,
    padding: 10,
    borderWidth: 1,
    borderColor: `${TABLE.mint}66`,
    borderRadius: 18,
    backgroundColor: `${NIGHT}F5`,
  },
  header: { alignItems: 'center', gap: 6 },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 13, lineHeight: 21, color: TABLE.cream },
  close: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  cross: { fontFamily: fonts.bold, fontSize: 14, color: TABLE.muted },
});
