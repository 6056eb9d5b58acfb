/*
 * Checks that a round survives being stored and read back, and that anything altered on the way is
 * refused. Three valid rounds serve as the base: one in play, one finished and one waiting for a
 * challenge. Damage is tried at two levels, first on the sealed snapshot and then on single fields
 * of the round, where no checksum is involved and only the decoder's own checks can object.
 */
import { CardCoreError, DIGEST_DOMAINS, sha256Hex } from '@/cards/kernel';

import { type ColorRoundState } from './round';
import {
  createColorRoundSnapshot,
  decodeColorRoundState,
  restoreColorRoundSnapshot,
} from './round-snapshot';
import { COLOR_CLASSIC_RULES } from './rules';
import { lay, roundWith } from './test-rounds';

const corrupt = new CardCoreError('snapshot_corrupt');

const playing = roundWith({ hands: ['red 1, red 2', 'red 9, red 8'], discard: 'red 3' });
const finished = lay(roundWith({ hands: ['red 1', 'red 9'], discard: 'red 3' }), 0, 'red 1').state;
const rules = COLOR_CLASSIC_RULES;
/**
 * Seat 0 has laid its last card, but the classic rules let seat 1 challenge it first. The round
 * therefore has an empty hand, a `pendingFinish` of 0 and four cards pending, without being
 * finished.
 */
const waiting = lay(
  roundWith({ hands: ['wild-draw-four', 'red 9'], discard: 'red 3', rules }),
  0,
  'wild-draw-four',
  { color: 'blue' },
).state;

/**
 * Gives any payload a matching checksum, so that a refusal must come from a later check than the
 * checksum.
 */
const sealed = (payload: string) => ({
  version: 1,
  payload,
  checksum: sha256Hex(`${DIGEST_DOMAINS.colorRound}\0${payload}`),
});

test.each([playing, finished, waiting])('a snapshot gives the same round back', (round) => {
  const snapshot = createColorRoundSnapshot(round);
  const restored = restoreColorRoundSnapshot(JSON.parse(JSON.stringify(snapshot)));
  expect(restored).toEqual(round);
  // `toEqual` ignores the order of keys, so the order is compared separately.
  expect(Object.keys(restored)).toEqual(Object.keys(round));
  expect(createColorRoundSnapshot(restored)).toEqual(snapshot);
});

test('a damaged snapshot is refused', () => {
  const snapshot = createColorRoundSnapshot(playing);
  const { payload, checksum } = snapshot;
  // The first two cases spoil the checksum. The padded payload is still valid JSON, as trailing
  // spaces are allowed, and fails only because it is one character too long.
  for (const value of [
    { ...snapshot, payload: payload.replace('"turn":0', '"turn":1') },
    { ...snapshot, checksum: checksum.toUpperCase() },
    { ...snapshot, version: 2 },
    { ...snapshot, extra: 1 },
    sealed(payload.padEnd(32769)),
    sealed('{"a":'),
    sealed('['.repeat(32000)),
    { ...snapshot, payload: '\ud800' },
    null,
  ]) {
    expect(() => restoreColorRoundSnapshot(value)).toThrow(corrupt);
  }
  // Exactly 32768 characters is still accepted, so the limit is inclusive.
  expect(restoreColorRoundSnapshot(sealed(payload.padEnd(32768)))).toEqual(playing);
});

const draw = { count: 2, kind: 'draw-two' };
const four = { count: 4, kind: 'wild-draw-four' };
/**
 * Repeats the first card and drops the last one, so the number of cards stays right and only the
 * search for duplicates can notice.
 */
const twice = [playing.drawPile[0], ...playing.drawPile.slice(0, -1)];
const silent = { ...rules, lastCardCall: false };
const gap = [...playing.hands];
// Leaves a hole but keeps the length at 2, so a check of the length alone would pass.
delete gap[1];

// Each case changes a valid round just enough to break one rule. The card `__proto__` makes sure
// that a name every object inherits does not pass for a card.
test.each<[string, ColorRoundState, object]>([
  ['a card twice', playing, { drawPile: twice }],
  ['a card missing', playing, { drawPile: playing.drawPile.slice(1) }],
  ['an unknown card', playing, { drawPile: ['__proto__', ...playing.drawPile.slice(1)] }],
  ['another colour than the top card', playing, { color: 'blue' }],
  ['a hand too many', playing, { hands: [...playing.hands, []] }],
  ['a gap among the hands', playing, { hands: gap }],
  ['a field beside the hands', playing, { hands: Object.assign([...playing.hands], { x: 1 }) }],
  ['a field too many', playing, { extra: 1 }],
  ['an empty pass although there are cards to draw', playing, { emptyPasses: 1 }],
  ['a drawn card outside the phase "after-draw"', playing, { drawnCardId: playing.hands[0][0] }],
  ['nothing drawn although there are cards to draw', playing, { phase: 'after-draw' }],
  ['a pending draw but no draw card on top', playing, { pendingDraw: draw }],
  [
    'a called last card although the rule is off',
    playing,
    { announced: [true, false], rules: silent },
  ],
  ['an uncalled seat with two cards', playing, { uncalledSeat: 0 }],
  ['the phase "challenge" but no challenge', playing, { phase: 'challenge' }],
  ['an outcome although it is not finished', playing, { outcome: finished.outcome }],
  ['the phase "finished" but no outcome', playing, { phase: 'finished' }],
  ['a huge revision', playing, { revision: 2 ** 53 }],
  ['altered points', finished, { outcome: { ...finished.outcome, remainingPoints: [0, 1] } }],
  ['another winner', finished, { outcome: { ...finished.outcome, finisher: 1 } }],
  ['another seat on turn after the end', finished, { turn: 1 }],
  ['a challenge by the wrong seat', waiting, { turn: 0 }],
  ['a challenge for two cards', waiting, { pendingDraw: { ...four, count: 2 } }],
  ['an odd number of cards to draw', waiting, { pendingDraw: { ...four, count: 5 } }],
  ['an empty hand that does not end it', waiting, { pendingFinish: null }],
])('a round with %s is refused', (_, round, change) => {
  expect(() => decodeColorRoundState({ ...round, ...change })).toThrow(corrupt);
  // Writing is as strict as reading, because the snapshot is made from the decoded round.
  expect(() => createColorRoundSnapshot({ ...round, ...change })).toThrow(corrupt);
});
