/*
 * Plays matches through a local session on a store in memory, with the ids, the clock and the dice
 * passed in so that each run is repeatable. A session is loaded, a match is started, and then each
 * call performs one action and resolves to the saved match. That record has its own `revision`,
 * which counts saves, beside the one in `game`, which counts accepted rule actions. Refused calls
 * reject with a short code.
 */
import { MemoryStore } from '@/platform/memory-store';
import { seededRandom } from '@/tools/jest/seeds';

import { tawlaHistoryResult } from './history-result';
import { tawlaSteps } from './rules/legal-steps';
import { computerToPlay, createLocalTawlaSession } from './session';

/**
 * Builds a different id in UUID form for each number: id(1) begins with aaaaaaa1-0000, which the
 * history result turns into AAAAAAA10000.
 */
const id = (n: number) => `${String(n).padStart(8, 'a')}-0000-4000-8000-000000000000`;
const NOW = '2026-03-01T19:30:00.000Z';
const names = [
  { name: 'Rami', face: 1 },
  { name: 'Dana', face: 2 },
];
const match = {
  names,
  opponent: 'computer',
  level: 'easy',
  variant: 'frangi',
  matchTo: 3,
} as const;

function openSession(store: MemoryStore, die: () => number, random?: () => number) {
  let ids = 0;
  return createLocalTawlaSession(store, { id: () => id(++ids), now: () => NOW, die, random });
}

async function started(
  options: Parameters<ReturnType<typeof openSession>['start']>[0],
  ...dice: number[]
) {
  // The dice are handed out in the order given, the opening roll first. Starting a match takes
  // none, so a test lists just those that it throws.
  const session = openSession(new MemoryStore(), () => dice.shift()!);
  await session.load();
  await session.start(options);
  return session;
}

test('a match can be resumed when the app is closed after any move', async () => {
  // One seeded source serves both the dice and the session's own random choices, so the match runs
  // the same way each time.
  const random = seededRandom(3);
  const die = () => 1 + Math.floor(random() * 6);
  const store = new MemoryStore();
  let session = openSession(store, die, random);
  await session.load();
  let saved = await session.start(match);
  expect(saved).toMatchObject({ revision: 0, startedAt: NOW, game: { phase: 'opening' } });
  while (saved.game.matchWinner === -1) {
    const { game, revision } = saved;
    // This comes before the phases because the computer's turns pass through the same ones, and
    // the player's calls are refused during them.
    if (computerToPlay(saved)) saved = await session.computer();
    else if (game.phase === 'opening') saved = await session.opening();
    else if (game.phase === 'roll') saved = await session.roll();
    else if (game.phase === 'over') saved = await session.nextGame();
    else {
      const steps = tawlaSteps(game);
      saved = steps.length > 0 ? await session.move([steps[0]]) : await session.end();
    }
    expect(saved.revision).toBe(revision + 1);
    // A new session has only the store to go by, so an equal match after `load` shows that the
    // last action was saved in full.
    session = openSession(store, die, random);
    expect(await session.load()).toEqual(saved);
  }
  await expect(session.roll()).rejects.toThrow('session_finished');
  const { roster, game } = saved;
  expect(tawlaHistoryResult(saved)).toEqual({
    id: 'AAAAAAA10000',
    game: 'tawla',
    finishedAt: NOW,
    selfId: roster[0].id,
    players: [
      { id: roster[0].id, name: 'Rami', avatarId: 2, score: game.score[0] },
      { id: roster[1].id, name: 'Dana', avatarId: 3, score: game.score[1], bot: true },
    ],
  });
});

test('several steps are saved together, or none of them if one is not allowed', async () => {
  const session = await started({ ...match, opponent: 'person' }, 6, 5, 1, 1);
  expect(tawlaHistoryResult(await session.opening())).toBeNull();
  const before = await session.roll();
  const step = (from: number) => ({ from, to: from - 1, die: 1 });
  // The lists fail in different ways: one is empty, one goes wrong after two allowed steps, and
  // one has a fifth step when a double one gives only four dice. The steps before the bad one must
  // leave no trace.
  for (const steps of [[], [step(8), step(8), step(13), step(1)], [8, 8, 6, 6, 6].map(step)]) {
    await expect(session.move(steps)).rejects.toThrow('invalid_action');
    expect(session.current()).toEqual(before);
  }
  // Four steps make one save, so the session's revision rises by 1 and the game's by 4. Undo still
  // takes back all four.
  expect(await session.move([8, 8, 6, 6].map(step))).toMatchObject({
    revision: before.revision + 1,
    game: { remaining: [], revision: before.game.revision + 4 },
  });
  expect(await session.undo()).toMatchObject({ game: { remaining: [1, 1, 1, 1] } });
  await expect(session.computer()).rejects.toThrow('invalid_action');
});

test('the player cannot move for the computer, which plays its whole turn at once', async () => {
  // The opening roll of 1 and 2 gives the first turn to seat 1, the computer. The 6 and 5 are its
  // roll.
  const session = await started(match, 1, 2, 6, 5);
  await session.opening();
  // An empty move is otherwise an invalid action, so this code shows that whose turn it is gets
  // checked first.
  for (const action of [session.roll(), session.move([]), session.undo(), session.end()]) {
    await expect(action).rejects.toThrow('computer_turn');
  }
  expect(await session.computer()).toMatchObject({ game: { phase: 'move', dice: [6, 5] } });
  // The first call only rolled. This one makes the steps and also hands the turn over.
  const played = await session.computer();
  expect(played.game).toMatchObject({ turn: 0, phase: 'roll', log: [{ seat: 1, dice: [6, 5] }] });
  await expect(session.computer()).rejects.toThrow('invalid_action');
});

test('an invalid number on a die is refused and changes nothing', async () => {
  const session = await started(match, 0, 3.5, 6, 1);
  // Each try must stop at its first bad die: the 0 ends the first and the 3.5 the second, which
  // leaves 6 and 1 for the valid roll. The failed tries do not raise the revision.
  for (let tries = 0; tries < 2; tries += 1) {
    await expect(session.opening()).rejects.toThrow('invalid_die');
  }
  expect(await session.opening()).toMatchObject({ revision: 1, game: { opening: [6, 1] } });
  await expect(session.opening()).rejects.toThrow('invalid_action');
});

test('two people need different names, and a match needs a target from the list', async () => {
  // The names differ only in case, which counts as the same name between two people but is
  // accepted against the computer.
  const twins = [names[0], { name: 'RAMI', face: 2 }];
  await expect(started({ ...match, names: twins, opponent: 'person' })).rejects.toThrow(
    'invalid_roster',
  );
  await expect(started({ ...match, names: twins })).resolves.toBeDefined();
  // The session refuses a target of 2, whereas `newTawla` would replace it with 3.
  await expect(started({ ...match, matchTo: 2 as 1 })).rejects.toThrow('invalid_start');
});
