/*
 * Checks what a projected view reveals to a seat, and what the computer player and the timeout
 * action choose from such a view. Rounds are built from short card names, moved on by laying a
 * card or applying an action, and projected again. The decisions are made from the projection
 * alone, so these tests also show that it holds enough to decide on.
 */
import { CardCoreError } from '@/cards/kernel';

import { applyColorAction } from './apply';
import { type ColorBotLevel, decideColorBot } from './computer-player';
import { colorCardById } from './deck';
import { type ColorRoundState } from './round';
import { COLOR_CLASSIC_RULES } from './rules';
import { faceOf, lay, roundWith } from './test-rounds';
import { colorTimeoutAction, projectColorRound } from './view';

/**
 * A next hand of five cards, too long for the expert to treat the next player as close to
 * finishing.
 */
const five = 'blue 1, blue 3, green 1, green 3, green 4';

/**
 * Decides for the seat on turn and replaces the card's id by its face, so that expectations need
 * not say which of two equal cards was laid.
 */
function decide(round: ColorRoundState, level: ColorBotLevel) {
  const action = decideColorBot(projectColorRound(round, round.turn), level);
  if (action.type !== 'play') return action;
  const { cardId, ...rest } = action;
  return { ...rest, card: faceOf(colorCardById(cardId)) };
}

describe('the view', () => {
  const hands = ['red 1, blue 6', 'red 7, red 9', 'blue 7, red 7', 'red 9, red 8'];

  test('hides from onlookers and other seats what they must not know', () => {
    const round = roundWith({ hands, discard: 'yellow 7' });
    expect(projectColorRound(round, null)).toMatchObject({
      selfSeat: null,
      hand: [],
      handCounts: [2, 2, 2, 2],
      canDraw: false,
      canPass: false,
      canChallenge: false,
      canDeclare: false,
      catchableSeat: null,
    });
    const { state } = applyColorAction(round, 0, { type: 'draw' });
    // The hand held two cards, and the new one is added at the end, at index 2.
    const drawn = state.hands[0][2];
    expect(projectColorRound(state, 0)).toMatchObject({ drawnCardId: drawn, canPass: true });
    const other = projectColorRound(state, 1);
    expect(other).toMatchObject({ drawnCardId: null, handCounts: [3, 2, 2, 2] });
    const text = JSON.stringify(other);
    // Searching the whole text finds a leak in whichever field it appears.
    for (const secret of [drawn, state.drawPile[0], state.seedHex]) {
      expect(text).not.toContain(secret);
    }
    expect(() => projectColorRound(round, 4)).toThrow(new CardCoreError('unauthorized'));
  });

  test('marks a card identical to the top card as playable out of turn only if the rules allow it', () => {
    const legal = (jumpIn: boolean) =>
      projectColorRound(roundWith({ hands, discard: 'blue 7', rules: { jumpIn } }), 2).hand;
    // Seat 2 holds a blue 7 and a red 7. Out of turn the rank alone is not enough, so the red 7
    // stays illegal on a blue 7.
    expect(legal(true).map((held) => held.legal)).toEqual([true, false]);
    expect(legal(false).map((held) => held.legal)).toEqual([false, false]);
  });

  test('shows an uncalled last card to opponents only', () => {
    const { state } = lay(roundWith({ hands, discard: 'red 5', mode: 'pairs' }), 0, 'red 1');
    const catchable = [0, 1, 2, 3].map((seat) => projectColorRound(state, seat).catchableSeat);
    // In pairs, seats 0 and 2 are on one side, so only seats 1 and 3 may catch seat 0.
    expect(catchable).toEqual([null, 0, null, 0]);
  });
});

describe('the computer player', () => {
  // Normal weighs both red cards 10 + 2 = 12, and the lower id decides for the 4. Expert gives the
  // red 9 a weight of 9 + 16 = 25 and the wild 50 - 45 = 5. When the next hand has two cards, the
  // 45 is not taken off and the wild wins with 50.
  test.each([
    ['normal', five, 'red 4'],
    ['expert', five, 'red 9'],
    ['expert', 'blue 1, blue 3', 'wild'],
  ] as const)('on level "%s", with "%s" in the next hand, lays the %s', (level, next, card) => {
    const hands = ['red 4, red 9, blue 2, wild', next];
    expect(decide(roundWith({ hands, discard: 'red 2' }), level)).toMatchObject({ card });
  });

  test('chooses the colour it holds the most of', () => {
    const round = roundWith({
      hands: ['blue 9, blue 9, red skip, wild', five],
      discard: 'green 5',
    });
    // Blue is worth 2 x (10 + 9) = 38 and red 10 + 20 = 30.
    expect(decide(round, 'expert')).toEqual({ type: 'play', card: 'wild', color: 'blue' });
  });

  test('never risks a challenge with a wild draw four', () => {
    const hands = ['red 1, wild-draw-four, blue 9', 'blue 3, blue 4'];
    const discard = 'red 5';
    expect(decide(roundWith({ hands, discard }), 'expert')).toMatchObject({
      card: 'wild-draw-four',
    });
    // Under these rules the red 1 makes the wild draw four punishable, as red is the current
    // colour, so it is dropped before any weighing.
    const classic = roundWith({ hands, discard, rules: COLOR_CLASSIC_RULES });
    expect(decide(classic, 'expert')).toMatchObject({ card: 'red 1' });
  });

  test('calls its last card, catches others, and swaps with the shortest hand', () => {
    const hands = ['red 1, red 2', 'red 9, blue 9, blue 8', 'blue 1, blue 2, blue 3'];
    const round = roundWith({ hands, discard: 'red 5' });
    expect(decide(round, 'normal')).toMatchObject({ declareOne: true });
    // Laid without a call, so seat 0 can be caught. The bot does this before it thinks about a
    // card.
    const { state } = lay(round, 0, 'red 1');
    expect(decide(state, 'normal')).toEqual({ type: 'catch', target: 0 });

    const swap = roundWith({
      hands: ['red 7, blue 1, blue 2', five, 'green 1, green 2'],
      discard: 'red 5',
      rules: { sevenZero: true },
    });
    // Seat 2 holds two cards and seat 1 five, so the shorter hand is taken.
    expect(decide(swap, 'expert')).toMatchObject({ card: 'red 7', swapWith: 2 });
  });

  test('challenges only as an expert; a player whose time runs out draws or passes', () => {
    const hands = ['red 1, red 2, wild-draw-four', 'green 9'];
    const start = roundWith({ hands, discard: 'red 5', rules: COLOR_CLASSIC_RULES });
    const { state } = lay(start, 0, 'wild-draw-four', { color: 'blue' });
    // The offender still holds two cards, the fewest at which the expert challenges.
    expect(decide(state, 'expert')).toEqual({ type: 'challenge' });
    expect(decide(state, 'normal')).toEqual({ type: 'draw' });
    expect(colorTimeoutAction(projectColorRound(state, 1))).toEqual({ type: 'draw' });
    const drawn = applyColorAction(start, 0, { type: 'draw' }).state;
    expect(colorTimeoutAction(projectColorRound(drawn, 0))).toEqual({ type: 'pass' });
  });

  test('answers only for a seat that is on turn', () => {
    const round = roundWith({ hands: ['red 1, red 2', 'red 9'], discard: 'red 5' });
    const malformed = new CardCoreError('invalid_input');
    // An onlooker has no seat, and seat 1 is not on turn.
    for (const seat of [null, 1]) {
      const view = projectColorRound(round, seat);
      expect(() => decideColorBot(view, 'normal')).toThrow(malformed);
      expect(() => colorTimeoutAction(view)).toThrow(malformed);
    }
    // Every plain object inherits a `toString`, so looking the level up by name would find
    // something; it must still be refused.
    const level = 'toString' as ColorBotLevel;
    expect(() => decideColorBot(projectColorRound(round, 0), level)).toThrow(malformed);
  });
});
