/*
 * Plays random actions on random sheets of each game and checks two promises. A sheet must survive
 * being written as JSON and decoded again, and undoing its last rounds and redoing them must
 * restore it. The randomness comes from the seeded source that `forSeeds` passes in, so the
 * helpers draw from that argument alone. Refused actions are part of the mix and leave the sheet
 * as it was.
 */
import { isDeepStrictEqual } from 'node:util';

import { SHEET_GAMES } from '@/contracts/results';
import { forSeeds } from '@/tools/jest/seeds';

import { currentStep, entryReducer, startEntry } from './entry/entry';
import { GAME_SHAPES } from './games';
import { describeRound } from './lines/describe-round';
import { undoneRounds } from './pile';
import { visibleRules, withOption } from './rule-choices';
import type { ScoreSheet } from './sheet';
import { decodeSheet } from './storage/sheet-text';
import { below, oneOf, randomRound } from './test-rounds';
import { after, apply, newSheet, type Step } from './test-sheets';

type Random = () => number;

function randomSheet(random: Random, game: ScoreSheet['game']): ScoreSheet {
  const { modes, seats } = GAME_SHAPES[game];
  // The `+ 1` makes the largest table possible too; where least and most are equal, the draw adds
  // 0.
  const players = seats.min + below(random, seats.max - seats.min + 1);
  const mode = oneOf(random, modes);
  const sheet = newSheet(game, { mode, players, start: below(random, 4) });
  // Picks one option for each visible rule and builds the rules up from the defaults.
  const rules = visibleRules(game, mode).reduce(
    (chosen, rule) => withOption(chosen, oneOf(random, rule.options)),
    sheet.rules,
  );
  const target = game === 'other' && random() < 0.5 ? 100 : undefined;
  return after(sheet, {
    type: 'setRules',
    rules: { ...rules, ...(target && { target }) } as typeof rules,
  });
}

/** Returns a random action, likely or not. The sheet refuses many of them. */
function randomStep(random: Random, sheet: ScoreSheet): Step {
  const id = `r${below(random, 1_000_000)}`;
  const input = () => randomRound(random, sheet);
  // Undefined while there are no rounds; an edit then uses the fresh id, which belongs to no
  // round.
  const old = sheet.rounds[below(random, sheet.rounds.length)];
  const seat = below(random, 4);
  const bids = [1, 2, 3, 4].map(() => 1 + below(random, 5));
  // Goes through the entry reducer, so that the step and the facts of the draft fit together.
  const draft = () => {
    const facts = entryReducer(sheet, startEntry(sheet), { type: 'seat', seat });
    return { step: currentStep(sheet, facts), facts };
  };
  // Weights and builders: only the chosen step is built, so the others draw no random input.
  const steps: [number, () => Step][] = [
    [12, () => ({ type: 'round', id, input: input() })],
    [2, () => ({ type: 'editRound', id: old?.id ?? id, input: input() })],
    [2, () => ({ type: 'undo' })],
    [2, () => ({ type: 'redo' })],
    [1, () => ({ type: 'redeal', id, reason: 'trixTwos' })],
    [1, () => ({ type: 'redeal', id, reason: 'allPass' })],
    [1, () => ({ type: 'redeal', id, reason: 'bidsTooLow', bids })],
    [2, () => ({ type: 'bids', bids })],
    [1, () => ({ type: 'clearBids' })],
    [2, () => ({ type: 'setKing', seat })],
    [1, () => ({ type: 'saveDraft', draft: draft() })],
    [0.3, () => ({ type: 'endEarly' })],
    [1, () => ({ type: 'reopen' })],
    [0.3, () => ({ type: 'confirm' })],
    [
      0.5,
      () => ({ type: 'rename', playerId: `p${seat}`, name: oneOf(random, ['Zein', ' Noor ']) }),
    ],
    [0.5, () => ({ type: 'renameTeam', team: 0, name: oneOf(random, [null, 'The aunts']) })],
  ];
  // Walks through the weights until the place drops below 0. A place of 13 leaves 1 after the
  // first weight of 12 and -1 after the next 2, which picks `editRound`.
  let place = random() * steps.reduce((total, [weight]) => total + weight, 0);
  return steps.find(([weight]) => (place -= weight) < 0)![1]();
}

test.each(SHEET_GAMES)(
  '%s: after any actions, the sheet can be stored and read back, and its last rounds undone and put back',
  (game) => {
    forSeeds(2000, (random) => {
      let sheet = randomSheet(random, game);
      for (let steps = below(random, 24); steps > 0; steps -= 1) {
        const change = apply(sheet, randomStep(random, sheet));
        if (change.ok) sheet = change.sheet;
      }
      // The pile of undone rounds is stored apart from the sheet.
      const { pile, ...text } = sheet;
      // Nothing is compared here: describing an undone round just must not throw.
      undoneRounds({ ...sheet, pile }).forEach(({ round }) => describeRound(sheet, round));
      const read = decodeSheet(JSON.stringify(text));
      if (!read.ok) throw new Error(`refused: ${JSON.stringify(sheet)}`);
      // Decoding may drop a draft, and then the sheet is expected back without it.
      const stored = read.droppedDraft ? { ...text, draft: null } : text;
      if (!isDeepStrictEqual(read.sheet, stored)) expect(read.sheet).toStrictEqual(stored);

      // Sheets with pending bids, an early end or a confirmation are left out of the undo check.
      if (sheet.pending || sheet.endedEarly || sheet.status === 'confirmed') return;
      // With 5 rounds, the slice begins at 0 to 5, so between all and none of them are undone.
      const last = sheet.rounds.slice(below(random, sheet.rounds.length + 1));
      // The rounds serve only as a counter: one undo for each, then as many redos.
      const back = last.reduce((before) => after(before, { type: 'undo' }), sheet);
      const again = last.reduce((before) => after(before, { type: 'redo' }), back);
      const parts = ({ rounds, draft, status, nextKing }: ScoreSheet) => ({
        // Another king may have been chosen after a redeal, who is then its king, too.
        rounds: rounds.map((round) => (round.kind === 'redeal' ? round.reason : round)),
        draft,
        status,
        nextKing,
      });
      if (!isDeepStrictEqual(parts(again), parts(sheet))) {
        expect(parts(again)).toEqual(parts(sheet));
      }
    });
  },
);
