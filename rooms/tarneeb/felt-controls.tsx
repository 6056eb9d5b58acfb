/*
 * Draws the controls that lie on the felt before play starts: the grid of bids and the choice of
 * trump. Both show a waiting note unless the player is on turn, and both use placeControls to fit
 * the free area, in rows or in one line. A press goes out through onAction as a number: tricks for
 * a bid, 0 for a pass, or the position of a suit. While a move is being sent the buttons are
 * dimmed and can't be pressed.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { TARNEEB_DEFAULTS, TARNEEB_TRICKS } from '@/cards/trick/tarneeb/score';
import type { RoomActionType } from '@/contracts/table/action';
import { FIXED_TEXT_SCALE, type Size } from '@/packages/ui/layout';
import { fonts, gradients } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { fill, lineStyle, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { tarneebSaid, tricksWord } from '@/rooms/score-sheets/lines';
import { FeltNote } from '@/table/bar/notices';
import { PIP, red, SUIT_ORDER, suitNames } from '@/table/cards/names';
import { ONE_ROW_WIDTH } from '@/table/geometry';
import { TABLE } from '@/table/look';
import { bidChoices } from '@/table/trick/tarneeb-bids';

import type { TarneebTable } from './table';

/**
 * Bids and trump send a choice, playing a card sends a cardId, and dealing the next hand sends no
 * payload.
 */
export type TarneebAction = (
  type: RoomActionType,
  payload?: { choice?: number; cardId?: string },
) => void;

type ControlProps = {
  table: TarneebTable;
  /** The area of the felt that the seats leave free. */
  box: Size;
  /** Whether a move is being sent. */
  busy: boolean;
  onAction: TarneebAction;
};

/**
 * The sizes below serve both the sums that place the controls and the styles that draw them, so
 * the two can't drift apart.
 */
const GAP = 6;
const BUTTON = 46;
const SUIT = 64;

/**
 * Places controls that need this `height`. If they don't fit, they extend upwards, because the
 * clock of the player's own seat is below them. A phone on its side shows only the lower half of
 * the table, so there they stand in one row at the foot of the felt.
 */
function placeControls(box: Size, height: number, row: number) {
  // One row needs both a lack of height and enough width. A narrow low area keeps its rows and
  // grows upwards instead.
  const inOneRow = box.height < height && box.width >= ONE_ROW_WIDTH;
  // The margin is never positive in the stacked form: 150 of controls in a height of 120 gives
  // -30. In one row, a button of 46 in the same height gets 74 and ends at the lower edge.
  return { inOneRow, marginTop: inOneRow ? box.height - row : Math.min(0, box.height - height) };
}

export function TarneebBidGrid({ table, box, busy, onAction }: ControlProps) {
  const { view, words, lang, rtl, mine, names } = table;
  if (!mine) {
    return <FeltNote rtl={rtl} text={fill(words.bidWaiting, { name: names[view.turn] })} />;
  }
  // Numbers that can't be bid now are still listed, with open false, so they stay in the grid but
  // dimmed.
  const { numbers, kabout } = bidChoices(view.minimumBid, view.biddable);
  // Three numbers fit in a row, so six numbers take two rows. With no numbers this is 0 and only
  // the last two buttons are drawn.
  const rows = Math.ceil(numbers.length / 3);
  // In a low area the last two buttons share a row, or the chips below the top seat would lie over
  // the numbers.
  const isLow = box.height < (rows + 2) * BUTTON;
  // Measures the low form, where the last two buttons share a row. Two rows of numbers need 3 × 52
  // - 6 = 150, while the form with separate rows starts at a height of 184, so that one is not
  // moved.
  const { inOneRow, marginTop } = placeControls(box, (rows + 1) * (BUTTON + GAP) - GAP, BUTTON);
  // In one row each number takes one share and the last two buttons take 1.5 each, hence the 3.
  // Six numbers in a width of 600 give (600 - 42) / 9 = 62, and the last two get 93.
  const share = (box.width - (numbers.length + 1) * GAP) / (numbers.length + 3);
  // Rounded down, because a width that is a fraction too large would wrap the last button onto a
  // new line.
  const width = Math.floor(inOneRow ? share : (box.width - 2 * GAP) / 3);
  // Undefined makes BidButton take the full width, which puts Kabout and the pass on rows of their
  // own.
  const half = isLow ? Math.floor(inOneRow ? 1.5 * share : (box.width - GAP) / 2) : undefined;
  const bid = (choice: number) => () => onAction('tarneeb-bid', { choice });
  return (
    <View style={[styles.grid, inOneRow && lineStyle(rtl), { width: box.width, marginTop }]}>
      {numbers.length > 0 && (
        <View style={[styles.wrap, lineStyle(rtl)]}>
          {numbers.map(({ tricks, open }) => (
            <BidButton
              busy={busy}
              hint={tricksWord(tricks, lang)}
              key={tricks}
              onPress={bid(tricks)}
              open={open}
              text={tarneebSaid(tricks, lang)}
              width={width}
            />
          ))}
        </View>
      )}
      <View style={[styles.wrap, lineStyle(rtl)]}>
        <BidButton
          busy={busy}
          hint={isLow ? undefined : fill(words.kaboutHint, { n: TARNEEB_DEFAULTS.kabout })}
          label={words.kabout}
          look="kabout"
          onPress={bid(TARNEEB_TRICKS)}
          open={kabout.open}
          text={words.kabout}
          width={half}
        />
        <BidButton busy={busy} look="pass" onPress={bid(0)} open text={words.pass} width={half} />
      </View>
    </View>
  );
}

type BidButtonProps = {
  text: string;
  hint?: string;
  /**
   * The name for screen readers, if it should differ from the text and hint together.
   */
  label?: string;
  /**
   * Whether this bid is allowed now. Unlike busy, it differs from button to button.
   */
  open: boolean;
  busy: boolean;
  onPress: () => void;
  width?: number;
  look?: 'number' | 'kabout' | 'pass';
};

function BidButton(props: BidButtonProps) {
  const { text, hint, open, busy, onPress, width, look = 'number' } = props;
  // Joins text and hint, as in "2 — 8 tricks". Kabout passes its own label, so its name stays the
  // same when a low area drops the hint.
  const { label = hint ? `${text} — ${hint}` : text } = props;
  // The order of the opacities matters: a closed bid stays at 0.4 even while a move is being sent,
  // and the pressed look comes last.
  return (
    <Press
      aria-label={label}
      disabled={!open || busy}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.button,
        { width: width ?? '100%', opacity: !open ? 0.4 : busy ? 0.6 : pressed ? 0.8 : 1 },
      ]}
    >
      <LinearGradient colors={grounds[look]} style={styles.ground} />
      <Text {...nameLineFit} maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.said}>
        {text}
      </Text>
      {hint && (
        <Text {...nameLineFit} maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.hint}>
          {hint}
        </Text>
      )}
    </Press>
  );
}

/**
 * A gradient needs at least two colours, so the pass button repeats navy to get an even ground.
 */
const grounds = {
  number: ['#2F6E8E', '#1C3F6B'],
  kabout: gradients.primary,
  pass: [TABLE.navy, TABLE.navy],
} as const;

/**
 * Sends the index in SUIT_ORDER and not the name of the suit, so reordering that list would change
 * the meaning of each choice.
 */
export function TarneebTrumpChoice({ table, box, busy, onAction }: ControlProps) {
  const { view, words, lang, rtl, mine, names } = table;
  if (!mine) {
    return <FeltNote rtl={rtl} text={fill(words.trumpWaiting, { name: names[view.turn] })} />;
  }
  // The height is that of two rows of two suits: 2 × 64 + 6 = 134.
  const { inOneRow, marginTop } = placeControls(box, 2 * SUIT + GAP, SUIT);
  // Four suits in a row have three gaps between them, and two have one. A width of 344 gives 169
  // for each button in the form with two rows.
  const width = Math.floor(inOneRow ? (box.width - 3 * GAP) / 4 : (box.width - GAP) / 2);
  return (
    <View style={[styles.wrap, lineStyle(rtl), { width: box.width, marginTop }]}>
      {SUIT_ORDER.map((suit, choice) => {
        const ink = { color: red(suit) ? TABLE.redInk : TABLE.blackInk };
        return (
          <Press
            aria-label={suitNames[lang][suit]}
            disabled={busy}
            key={suit}
            onPress={() => onAction('tarneeb-trump', { choice })}
            role="button"
            style={({ pressed }) => [
              styles.suit,
              { width, opacity: busy ? 0.6 : pressed ? 0.8 : 1 },
            ]}
          >
            <Text allowFontScaling={false} style={[styles.pip, ink]}>
              {PIP[suit]}
            </Text>
            <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.suitName, ink]}>
              {suitNames[lang][suit]}
            </Text>
          </Press>
        );
      })}
    </View>
  );
}

/**
 * The ground lies inside the button's border, so its radius of 12 is the button's 13 less the
 * border of 1.
 */
const styles = StyleSheet.create({
  grid: { gap: GAP },
  wrap: { flexWrap: 'wrap', gap: GAP },
  button: {
    height: BUTTON,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 1,
    borderWidth: 1,
    borderColor: '#FFFFFF33',
    borderRadius: 13,
  },
  ground: { ...StyleSheet.absoluteFill, borderRadius: 12 },
  said: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 23, color: TABLE.cream },
  hint: { fontFamily: fonts.text, fontSize: 11, lineHeight: 16, color: TABLE.cream },
  suit: {
    height: SUIT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: TABLE.card,
    boxShadow: '0 3px 8px #00000055',
  },
  pip: { fontSize: 26, lineHeight: 32 },
  suitName: { fontFamily: fonts.label, fontSize: 12, lineHeight: 20 },
});
