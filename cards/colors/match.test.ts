/*
 * Exercises the match layer from creation to the last round, both on hand-built rounds with known
 * points and on matches that computer players play out. One part checks scoring, winners, dealing
 * and refused input. Another stores matches and reads them back, then alters single parts and
 * expects a refusal. The last two tests run thousands of seeded matches: one compares the moves
 * that a view offers with the moves that the match accepts, the other measures the expert level
 * against the normal one.
 */
import { CardCoreError, DIGEST_DOMAINS, sha256Hex } from '@/cards/kernel';
import type { ColorRules } from '@/contracts/table/color-cards';
import { forSeeds } from '@/tools/jest/seeds';

import { type ColorAction } from './action';
import { type ColorBotLevel, decideColorBot } from './computer-player';
import {
  applyColorMatchAction,
  type ColorMatchSetup,
  type ColorMatchState,
  colorRoundPoints,
  createColorMatch,
  matchOver,
  projectColorMatch,
  startNextColorRound,
  winnersOf,
} from './match';
import {
  createColorMatchSnapshot,
  decodeColorMatchState,
  restoreColorMatchSnapshot,
} from './match-snapshot';
import { COLOR_CLASSIC_RULES, COLOR_DEFAULT_RULES } from './rules';
import { lay, roundWith, seedHex } from './test-rounds';
import { type ColorRoundView } from './view';

/**
 * Jest compares only the message when `toThrow` gets an error object, so this one instance serves
 * several assertions.
 */
const corrupt = new CardCoreError('snapshot_corrupt');

/**
 * The target is high enough that the first round from this seed leaves the match open, which the
 * tests that wait for `between-rounds` rely on.
 */
const setup: ColorMatchSetup = {
  matchId: 'A1B2:2',
  mode: 'individual',
  playerCount: 2,
  dealer: 1,
  seedHex: seedHex(1),
  rules: { ...COLOR_DEFAULT_RULES, target: 500 },
};

/** Plays until the given phase, with a computer player at every seat. */
function playUntil(
  start: ColorMatchState,
  phase: ColorMatchState['phase'],
  levelOf: (seat: number) => ColorBotLevel = () => 'normal',
): ColorMatchState {
  // If the match ends without reaching the wanted phase, the loop stops with an error, because
  // `applyColorMatchAction` refuses a match that is not in play.
  let match = start;
  while (match.phase !== phase) {
    // The next round has to start before the turn is read, since the finished round still sits in
    // the match until then.
    if (match.phase === 'between-rounds') match = startNextColorRound(match);
    const seat = match.round.turn;
    // The computer player gets the projection for its own seat, not the full state.
    const action = decideColorBot(projectColorMatch(match, seat).round, levelOf(seat));
    match = applyColorMatchAction(match, seat, action).match;
  }
  return match;
}

test('a match without a target is a single round', () => {
  const match = createColorMatch({ ...setup, rules: COLOR_DEFAULT_RULES });
  const hands = ['wild, red 7', 'red 1'];
  // Seat 1 goes out with its only card. Seat 0 keeps a wild (50) and a red 7 (7), so its side is
  // charged 57 under the default penalties.
  const round = roundWith({ hands, discard: 'red 5', turn: 1, dealer: 1 });
  const playing = { ...match, round };
  const cardId = round.hands[1][0];
  const { match: over, record } = applyColorMatchAction(playing, 1, { type: 'play', cardId });
  expect(record).toMatchObject({ reason: 'shed', finisher: 1, points: [57, 0], dealer: 1 });
  expect(over).toMatchObject({ phase: 'finished', totals: [57, 0], winnerSides: [1] });
  const invalid = new CardCoreError('invalid_phase');
  expect(() => applyColorMatchAction(over, 0, { type: 'draw' })).toThrow(invalid);
  expect(() => startNextColorRound(over)).toThrow(invalid);
  // `round` is the state from before the last card was laid, so it has no outcome to count.
  expect(() => colorRoundPoints(round)).toThrow(invalid);
});

test('the cards left in the hand of the winner’s partner do not count', () => {
  // Seats 0 and 1 hold the same 40 points and seat 3 holds 25. When seat 2 goes out, only one of
  // the two equal hands counts: 40 + 25 = 65, where counting the partner as well would give 105.
  const hands = ['red draw-two, red skip', 'red draw-two, red skip', 'blue 1', 'blue skip, blue 5'];
  const rules = COLOR_CLASSIC_RULES;
  const round = roundWith({ hands, discard: 'blue 9', turn: 2, mode: 'pairs', rules });
  expect(colorRoundPoints(lay(round, 2, 'blue 1').state)).toEqual([65, 0]);
  // Same cards, other scoring: the 65 points now go to the losing side instead of the winning one.
  const penalties = { ...rules, scoring: 'penalties' as const };
  const other = roundWith({ hands, discard: 'blue 9', turn: 2, mode: 'pairs', rules: penalties });
  expect(colorRoundPoints(lay(other, 2, 'blue 1').state)).toEqual([0, 65]);
});

test('the lowest total wins under penalties and the highest under award', () => {
  const { round } = createColorMatch(setup);
  // The round is used only when there is no target, so three totals may stand beside a round for
  // two players.
  const totals = [120, 30, 30];
  const winners = (rules: ColorRules) => winnersOf(rules, totals, round);
  expect(winners({ ...COLOR_DEFAULT_RULES, target: 100 })).toEqual([1, 2]);
  expect(winners({ ...COLOR_CLASSIC_RULES, target: 100 })).toEqual([0]);
  // Without a target the winner comes from the round's outcome. This round is still being played,
  // so nobody has won.
  expect(winners(COLOR_DEFAULT_RULES)).toEqual([]);
  // The highest total, 120, is below the classic target, so only the round limit of 100 can end
  // the match here.
  expect(matchOver(COLOR_CLASSIC_RULES, totals, 99)).toBe(false);
  expect(matchOver(COLOR_CLASSIC_RULES, totals, 100)).toBe(true);
});

test('the next round is dealt by the next seat', () => {
  const between = playUntil(createColorMatch(setup), 'between-rounds');
  const next = startNextColorRound(between);
  expect(next).toMatchObject({ phase: 'playing', roundNumber: 2, revision: between.revision + 1 });
  // With two players the deal passes from seat 1 to seat 0. The round counts its own revisions
  // from 0 again, while the match's revision goes on.
  expect(next.round).toMatchObject({ dealer: 0, roundId: 'A1B2:2.2', revision: 0 });
});

// A full stop is reserved for the round id, 57 characters is one too many, seat 2 does not exist
// at a table for two, and unknown fields are not ignored.
test.each([{ matchId: 'a.b' }, { matchId: 'x'.repeat(57) }, { dealer: 2 }, { extra: 1 }])(
  'a match with %j is refused',
  (change) => {
    expect(() => createColorMatch({ ...setup, ...change })).toThrow(
      new CardCoreError('invalid_input'),
    );
  },
);

test('a stored match is restored unchanged, or refused if its parts contradict each other', () => {
  const between = playUntil(createColorMatch(setup), 'between-rounds');
  const second = startNextColorRound(between);
  const over = playUntil(second, 'finished');
  for (const match of [between, second, over]) {
    const snapshot = createColorMatchSnapshot(match);
    // The trip through JSON stands for storage, where object identity and frozen objects are lost.
    expect(restoreColorMatchSnapshot(JSON.parse(JSON.stringify(snapshot)))).toEqual(match);
  }

  const [entry] = between.history;
  // Each pair takes a genuine match and replaces one or two fields, so that they no longer agree
  // with the rest. For example, `second` is in round 2 but is given the finished round 1.
  const changes: [ColorMatchState, object][] = [
    [between, { seedHex: seedHex(2) }],
    [between, { matchId: 'other' }],
    [between, { roundNumber: 2 }],
    [between, { playerCount: 3 }],
    [between, { rules: { ...setup.rules, target: 50 } }],
    [between, { totals: between.totals.map((total) => total + 1) }],
    [between, { phase: 'finished', winnerSides: [0] }],
    [between, { phase: 'playing' }],
    [between, { history: [] }],
    [between, { history: [{ ...entry, dealer: 0 }] }],
    [between, { history: [{ ...entry, finisher: entry.finisher === 0 ? 1 : 0 }] }],
    [second, { round: between.round }],
    [over, { phase: 'between-rounds', winnerSides: null }],
    [over, { winnerSides: [0, 1] }],
    [over, { winnerSides: null }],
  ];
  for (const [match, change] of changes) {
    expect(() => decodeColorMatchState({ ...match, ...change })).toThrow(corrupt);
  }

  // The checksum matches this payload, so the refusal has to come from reading it: the brackets
  // are never closed, and the failure must still surface as `snapshot_corrupt`.
  const payload = '['.repeat(131072);
  const checksum = sha256Hex(`${DIGEST_DOMAINS.colorMatch}\0${payload}`);
  expect(() => restoreColorMatchSnapshot({ version: 1, payload, checksum })).toThrow(corrupt);
});

/** Returns the actions that the seat may take now, according to its view. */
function movesOf(view: ColorRoundView, random: () => number): ColorAction[] {
  const { rules, hand, playerCount, selfSeat } = view;
  // `checkChoices` refuses a missing choice as well as a needless one, so each field is added only
  // under the condition that is tested there. Spreading `false` adds nothing. The seat to swap
  // with is the following one, which is never the player's own.
  const moves: ColorAction[] = hand
    .filter((held) => held.legal)
    .map(({ card }) => ({
      type: 'play',
      cardId: card.id,
      ...(card.color === null && { color: 'blue' }),
      ...(rules.lastCardCall && hand.length === 2 && { declareOne: random() < 0.5 }),
      ...(rules.sevenZero &&
        card.kind === 'number' &&
        card.rank === 7 &&
        hand.length > 1 && { swapWith: (selfSeat! + 1) % playerCount }),
    }));
  if (view.canDraw) moves.push({ type: 'draw' });
  if (view.canPass) moves.push({ type: 'pass' });
  if (view.canChallenge) moves.push({ type: 'challenge' });
  if (view.canDeclare) moves.push({ type: 'declare' });
  if (view.catchableSeat !== null) moves.push({ type: 'catch', target: view.catchableSeat });
  return moves;
}

test('random matches: every action that a view offers is accepted and leads to a valid match', () => {
  forSeeds(2000, (random, seed) => {
    const flag = () => random() < 0.5;
    // Drawn before the rules are put together, because `challenge` depends on it: the two rules
    // are not switched on together.
    const stacking = flag();
    const playerCount = ([2, 3, 4] as const)[seed % 3];
    let match = createColorMatch({
      matchId: `match-${seed}`,
      mode: playerCount === 4 && flag() ? 'pairs' : 'individual',
      playerCount,
      dealer: seed % playerCount,
      seedHex: seedHex(seed),
      rules: {
        stacking,
        challenge: !stacking && flag(),
        drawUntilPlayable: flag(),
        jumpIn: flag(),
        sevenZero: flag(),
        lastCardCall: flag(),
        scoring: flag() ? 'award' : 'penalties',
        target: seed % 5 === 0 ? 50 : null,
      },
    });
    while (match.phase !== 'finished') {
      if (match.phase === 'between-rounds') match = startNextColorRound(match);
      // Most moves come from a computer player, because a round of random moves hardly ever ends.
      const seat = random() < 0.1 ? Math.floor(random() * playerCount) : match.round.turn;
      const view = projectColorMatch(match, seat).round;
      const moves = movesOf(view, random);
      // Replaces the whole list by the computer player's one choice. In the remaining fifth of the
      // cases a random offered move is taken.
      if (seat === view.turn && random() < 0.8) moves.splice(0, 99, decideColorBot(view, 'normal'));
      // A seat that is not on turn may have nothing to do. The loop then picks a seat again.
      if (moves.length === 0) continue;
      match = applyColorMatchAction(match, seat, moves[Math.floor(random() * moves.length)]).match;
      // Decoding every state reached by a move also tests the decoder: a check that is too strict
      // for real play fails here.
      decodeColorMatchState(match);
    }
  });
});

test('an expert computer player wins clearly more than half of its matches against a normal one', () => {
  const matches = 2000;
  let won = 0;
  for (let seed = 1; seed <= matches; seed += 1) {
    // The expert's seat and the dealer change at different rates, so four seeds in a row cover
    // each combination once: seeds 1 to 4 give expert 1, 0, 1, 0 and dealer 0, 1, 1, 0.
    const expert = seed % 2;
    const start = createColorMatch({
      ...setup,
      dealer: (seed >> 1) % 2,
      seedHex: seedHex(seed),
      rules: { ...COLOR_DEFAULT_RULES, target: 50 },
    });
    const { winnerSides } = playUntil(start, 'finished', (seat) =>
      seat === expert ? 'expert' : 'normal',
    );
    // A shared win counts as half a win for each side.
    if (winnerSides!.includes(expert)) won += 1 / winnerSides!.length;
  }
  // That is more than 1160 of 2000 wins. Between equal players, chance moves the share by only
  // about 0.011 around 0.5.
  expect(won / matches).toBeGreaterThan(0.58);
});
