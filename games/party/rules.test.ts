/*
 * Tests the party rules by sending actions through partyTransition and comparing the states that
 * come out. One test plays whole random games and counts the points on its own, as a second
 * opinion on the scores; the others pin down single rounds, refused actions and the checks at the
 * start. The small helpers build the actions, and their order matters, because an action that does
 * not fit the phase is silently ignored.
 */
import { dealProverbs, PROVERB_ROUND, type ProverbDeal } from '@/games/questions/dealing';
import { proverbs } from '@/games/questions/proverbs';
import { forSeeds } from '@/tools/jest/seeds';

import {
  type PartyAction,
  type PartyState,
  partyTransition,
  startParty,
  validPlayers,
} from './rules';

const names = ['Rami', 'Dana', 'Sami', 'Lina', 'Omar', 'Nour', 'Sama', 'Ziad'];
const play = (state: PartyState, ...actions: PartyAction[]) =>
  actions.reduce(partyTransition, state);
const host = (correct: number, prompt = 'How many?'): PartyAction => ({
  type: 'host',
  prompt,
  correct,
});
const open: PartyAction = { type: 'open' };
const next: PartyAction = { type: 'next' };
const reveal: PartyAction = { type: 'reveal' };
/**
 * Each answer needs its own "open", since the phone returns to "handoff" after every player but
 * the last, whose answer seals the round.
 */
const answers = (...values: number[]) =>
  values.flatMap((value): PartyAction[] => [open, { type: 'answer', value }]);

test('every game ends, and the scores are the awards of its rounds', () => {
  forSeeds(2000, (random, seed) => {
    // Whole seeds from 0 on give two to eight players, which are the limits of validPlayers.
    const players = names.slice(0, 2 + (seed % 7));
    const isProverb = random() < 0.5;
    const deal = dealProverbs(proverbs.ar, [], PROVERB_ROUND, random);
    let game = isProverb ? startParty(players, 'proverb', deal) : startParty(players, 'number');
    const earned = players.map(() => 0);
    for (let round = 0; round < game.rounds; round += 1) {
      // The values 0 to 3 are valid both as guesses and as places of endings, so one loop serves
      // both modes.
      const values = players.map(() => Math.floor(random() * 4));
      // In a proverb game, the "host" action changes nothing, because the round already begins at
      // "handoff".
      game = play(game, host(2), ...answers(...values), reveal);
      // The right ending is the one whose text completes the proverb.
      const right = (value: number) => {
        // Finds the ending through the order and the shown choices instead of `deal.keys`, so that
        // wrong keys would make the test fail.
        const { answer, choices } = proverbs.ar[deal.order[round]];
        return choices[deal.choices[round][value]] === answer;
      };
      // With the right number 2, the guesses 0, 1 and 3 are 2, 1 and 1 away, so the last two
      // players earn three points each.
      const nearest = Math.min(...values.map((value) => Math.abs(value - 2)));
      values.forEach((value, seat) => {
        if (isProverb) earned[seat] += right(value) ? 1 : 0;
        else earned[seat] += Math.abs(value - 2) === nearest ? 3 : 0;
      });
      game = play(game, next);
    }
    expect(game).toMatchObject({ phase: 'finished', scores: earned });
    expect(game.rounds).toBe(isProverb ? 5 : 3);
  });
});

test.each<[string, number[], number[]]>([
  ['an exact guess', [10, 14, 6], [3, 0, 0]],
  ['two guesses equally near', [8, 12, 13], [3, 3, 0]],
  ['guesses that are no whole numbers', [9.9, 10.1, 0], [3, 3, 0]],
])('the nearest guess earns three points: %s', (_case, guesses, awards) => {
  const asked = play(startParty(names.slice(0, 3), 'number'), host(10, ' Cakes? '));
  expect(asked).toMatchObject({ phase: 'handoff', prompt: 'Cakes?' });
  const result = play(asked, ...answers(...guesses), reveal);
  expect(result).toMatchObject({ phase: 'result', awards, scores: awards, correct: 10 });
  expect(play(result, next)).toMatchObject({ phase: 'host', prompt: '', correct: 0, round: 1 });
});

test('a proverb game without a deal has to be told the right ending', () => {
  // The turn stays at 1 after the second of two answers, because the last answer seals the round
  // instead of passing the phone on.
  const sealed = play(startParty(names.slice(0, 2), 'proverb'), ...answers(1, 3));
  expect(sealed).toMatchObject({ phase: 'sealed', rounds: 5, turn: 1 });
  expect(partyTransition(sealed, reveal)).toBe(sealed);
  expect(play(sealed, { type: 'reveal', correct: 3 }).awards).toEqual([0, 1]);
});

test('an action that does not fit returns the very same state', () => {
  const hosting = startParty(names.slice(0, 2), 'number');
  const guessing = play(hosting, host(1), open);
  const choosing = play(startParty(names.slice(0, 2), 'proverb'), open);
  // Most cases lie just outside a limit: 141 letters where 140 are allowed, 1,000,001 where a
  // million is the most, and place 4 where 3 is the last.
  const refused: [PartyState, PartyAction][] = [
    [hosting, host(1, ' ')],
    [hosting, host(1, 'x'.repeat(141))],
    [hosting, host(1_000_001)],
    [hosting, open],
    [guessing, { type: 'answer', value: NaN }],
    [guessing, reveal],
    [choosing, { type: 'answer', value: 4 }],
    [choosing, { type: 'answer', value: 2.5 }],
    [choosing, host(1)],
  ];
  for (const [state, action] of refused) expect(partyTransition(state, action)).toBe(state);
});

test('a game starts only with valid names and a possible deal', () => {
  expect(validPlayers([' Rami ', 'Dana'])).toBe(true);
  // In turn: too few names, too many, a blank one, and two that differ only in case and a space.
  for (const players of [['Rami'], [...names, 'Hala'], ['Rami', ' '], ['Sam', 'sam ']]) {
    expect(validPlayers(players)).toBe(false);
  }
  expect(() => startParty(['Rami'], 'number')).toThrow('invalid-players');

  const deal: ProverbDeal = { order: [7], choices: [[2, 0, 3, 1]], keys: [3] };
  expect(startParty(names, 'proverb', deal).rounds).toBe(1);
  // Each breaks one rule: no rounds, an ending shown twice while another is missing, a key beyond
  // 3, and fewer keys than rounds.
  const unfit: ProverbDeal[] = [
    { order: [], choices: [], keys: [] },
    { ...deal, choices: [[0, 1, 1, 3]] },
    { ...deal, keys: [4] },
    { ...deal, keys: [] },
  ];
  for (const bad of unfit) expect(() => startParty(names, 'proverb', bad)).toThrow('invalid-deal');
  expect(() => startParty(names, 'number', deal)).toThrow('invalid-deal');
});
