/*
 * Plays whole turns through the rendered game and then checks both the screen and the JSON that
 * reached the store. Most tests write a prepared match with `keep`, mount the game with `open`,
 * resume, and tap by test ID. Time, dice and storage are all under the tests' control: the clock
 * is fake, `Math.random` reads from `dice`, and the in-memory store can be told to fail. The order
 * matters: the match must be stored before `open`, and dice must be queued before the roll that
 * uses them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import type { MemoryStore } from '@/platform/memory-store';
import { textStore } from '@/platform/text-store';

import { LOCAL_TAWLA_SESSION_KEY, type TawlaSnapshot } from './record';
import { tawlaStep } from './rules/match';
import type { TawlaState } from './rules/state';
import { standing } from './rules/test-play';
import { TawlaGame } from './TawlaGame';

const store = textStore as unknown as MemoryStore;
const onExit = jest.fn();
const onStep = jest.fn();

/** What the next dice show. */
const dice: number[] = [];

// Runs before each test, because the store and the mocks are shared by them all. `clearAllMocks`
// forgets earlier calls, so that the counts for `onExit` and `onStep` start at zero.
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // Each die becomes the middle of its sixth of the range from 0 to 1: a 5 gives 4.5 / 6 = 0.75,
  // and `Math.floor(0.75 * 6) + 1` is 5 again. Once the queue is empty, every die is a 1.
  jest.spyOn(Math, 'random').mockImplementation(() => ((dice.shift() ?? 1) - 0.5) / 6);
  store.entries.clear();
  store.failure = null;
});

/**
 * Even `wait()` with no time is useful: the async timer call also lets pending promises settle,
 * and `act` applies the state updates that follow from them.
 */
const wait = (time = 0) => act(() => jest.advanceTimersByTimeAsync(time));

async function open(initialOpponent?: 'person' | 'computer') {
  render(<TawlaGame lang="en" onExit={onExit} onStep={onStep} initialOpponent={initialOpponent} />);
  await wait();
}

/**
 * Taps one after the other and lets each settle, since a later ID may not exist or be enabled
 * until the earlier tap has been handled. These events carry no timestamp.
 */
async function press(...ids: string[]) {
  for (const id of ids) {
    fireEvent.press(screen.getByTestId(id), { nativeEvent: {} });
    await wait();
  }
}

/**
 * Gives readable IDs in the form of a UUID: `id(1)` is the match, and seats 0 and 1 get `id(2)`
 * and `id(3)`.
 */
const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;
const players = ['Rami', 'Dana'].map((name, seat) => ({ id: id(seat + 2), name, face: seat }));

/**
 * Stores a match as if it had been left earlier. It begins at revision 7, so a test that expects 8
 * or 9 is counting one or two saved steps. `changes` comes last and overrides any field.
 */
function keep(game: TawlaState, changes: Partial<TawlaSnapshot> = {}) {
  const session: TawlaSnapshot = {
    id: id(1),
    roster: players,
    opponent: 'person',
    level: 'normal',
    game,
    revision: 7,
    startedAt: null,
    finishedAt: null,
    ...changes,
  };
  store.entries.set(LOCAL_TAWLA_SESSION_KEY, JSON.stringify({ v: 1, session }));
}

/**
 * Reads what was really stored, not what the component holds. After a match is finished the entry
 * is still there but its session is null, so the result is null despite the type.
 */
const saved = (): TawlaSnapshot => JSON.parse(store.entries.get(LOCAL_TAWLA_SESSION_KEY)!).session;
const status = () => screen.getByTestId('tawla-status');
const roll = (game: TawlaState, ...values: number[]) =>
  tawlaStep(game, { type: 'roll', dice: values });

test('against the computer no name is needed, and the computer pauses before it rolls and moves', async () => {
  await open();
  expect(screen.queryByLabelText('Player 2')).toBeNull();
  expect(screen.getByRole('button', { name: 'Easy' })).toBeOnTheScreen();

  await press('tawla-start');
  expect(saved().roster).toMatchObject([{ name: 'You' }, { name: 'Computer', face: 41 }]);
  expect(onStep).toHaveBeenCalledTimes(1);

  // With 2 against 5 the computer begins. It then rolls anew, for which 6 and 5 are queued below,
  // before its pause has run out.
  dice.push(2, 5);
  await press('tawla-opening');
  expect(status()).toHaveTextContent('The computer is playing…');
  dice.push(6, 5);
  // The checks stand just before and just after each pause. At 640 ms the roll, due at 650, has
  // not come; at 660 it has. The move is due 900 ms after the roll, so 880 ms more is too early
  // and another 20 is enough.
  await wait(640);
  expect(saved().game.phase).toBe('roll');
  await wait(20);
  expect(saved().game.phase).toBe('move');
  await wait(880);
  expect(saved().game.turn).toBe(1);
  await wait(20);
  expect(status()).toHaveTextContent('Your turn');
  expect(screen.getByTestId('tawla-last')).toHaveTextContent(
    /Computer.*: .*شيش بيش.* · .*\d+\/\d+/,
  );
});

test('two people need two different names', async () => {
  await open('person');
  expect(screen.queryByRole('button', { name: 'Easy' })).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Player 1'), 'Rami');
  // The names differ in case alone, which does not count as different. The refused start must
  // leave the store empty.
  fireEvent.changeText(screen.getByLabelText('Player 2'), 'RAMI');
  await press('tawla-start');
  expect(await screen.findByRole('alert')).toHaveTextContent(/different player names/);
  expect(store.entries.size).toBe(0);
});

test('a checker is picked, put back, moved with both dice at once, and taken back', async () => {
  keep(roll(standing({ own: { 13: 2, 6: 3 }, other: { 24: 5, 4: 1 } }), 5, 4));
  await open();
  await press('tawla-resume');
  expect(status()).toHaveTextContent('Pick a checker to move');
  expect(screen.getByTestId('tawla-done')).toBeDisabled();

  await press('tawla-point-13');
  expect(status()).toHaveTextContent('Pick where it lands');
  // Without this pause the next tap on the same point could pass for the second half of a double
  // tap and be ignored.
  await wait(1000);
  await press('tawla-point-13');
  expect(status()).toHaveTextContent('Pick a checker to move');

  await wait(1000);
  await press('tawla-point-13', 'tawla-point-4');
  // The checker goes 13 - 5 - 4 = 4 in a single step, so the revision rises by one although both
  // dice are used. Undo likewise gives back both dice and the checker that was hit.
  expect(saved()).toMatchObject({ revision: 8, game: { remaining: [], bar: [0, 1] } });
  expect(status()).toHaveTextContent('Hit!');
  await press('tawla-undo');
  expect(saved().game).toMatchObject({ remaining: [5, 4], bar: [0, 0] });

  await press('tawla-point-13', 'tawla-point-4', 'tawla-done');
  expect(status()).toHaveTextContent(/Dana.*'s turn/);
  expect(screen.getByTestId('tawla-last')).toHaveTextContent(/13\/8 +8\/4\*/);
});

test.each([200, 600])('who taps everything twice, %d ms apart, can move', async (gap) => {
  keep(roll(standing({ own: { 13: 2, 6: 3 }, other: { 24: 5 } }), 5, 4));
  await open();
  await press('tawla-resume');
  // The taps mean 13 to 8 with the 5, then 6 to 2 with the 4. Each second tap must do nothing: on
  // 13 it would put the checker back, and on 8 it would pick up the one that has just landed.
  for (const point of [13, 8, 6, 2]) {
    await press(`tawla-point-${point}`);
    await wait(gap);
    await press(`tawla-point-${point}`);
    await wait(1000);
  }
  expect(saved()).toMatchObject({ revision: 9, game: { remaining: [] } });
  expect(screen.getByTestId('tawla-done')).toBeEnabled();
});

test('a double tap moves a checker once, also if a busy phone hears late of its second half', async () => {
  keep(roll(standing({ own: { 13: 2, 6: 3 }, other: { 24: 5 } }), 5, 4));
  await open();
  await press('tawla-resume', 'tawla-point-13');
  const point = () => screen.getByTestId('tawla-point-8');
  const start = performance.now();
  // The timestamps say 200 ms, but the second tap arrives 1500 ms after the first. Judged by its
  // arrival it would look like a new tap and pick up the checker on 8.
  for (const down of [0, 200]) {
    fireEvent.press(point(), { nativeEvent: { timestamp: start + down } });
    await wait(1500);
  }
  expect(saved().game.turnSteps).toHaveLength(1);
  expect(point()).toBeEnabled();
  expect(point()).not.toBeSelected();
});

test('steady players who move the same checker again lose one tap, and then no more', async () => {
  keep(roll(standing({ own: { 13: 2, 6: 3 }, other: { 24: 5 } }), 5, 4));
  await open();
  await press('tawla-resume');
  // The first 8 lands the checker, the second is the lost tap, the third picks the checker up
  // again, and 4 lands it.
  for (const point of [13, 8, 8, 8, 4]) {
    await wait(600);
    await press(`tawla-point-${point}`);
  }
  expect(saved()).toMatchObject({ revision: 9, game: { remaining: [] } });
});

// A double gives four moves, hence four rounds of the two places. Five of the 15 checkers are in
// play, so ten are off at the start: four more make 14, while entering from the bar leaves the
// count at 10.
test.each([
  ['bear off from one point', { 6: 5 }, 6, ['point-6', 'tray-0'], 14],
  ['enter at one point', { 25: 5 }, 3, ['bar-0', 'point-22'], 10],
])('quick players who %s lose no tap', async (_, own, die, places, borneOff) => {
  keep(roll(standing({ own, other: { 24: 5 } }), die, die));
  await open();
  await press('tawla-resume');
  for (const place of [...places, ...places, ...places, ...places]) {
    await wait(300);
    await press(`tawla-${place}`);
  }
  expect(saved().game).toMatchObject({ remaining: [], off: [borneOff, 10] });
});

test('a checker on the bar is picked already and cannot be put back', async () => {
  keep(roll(standing({ turn: 1, own: { 25: 1, 6: 14 }, other: { 6: 15 } }), 2, 1));
  await open();
  await press('tawla-resume');
  const bar = () => screen.getByTestId('tawla-bar-1');
  expect(bar()).toBeSelected();
  await press('tawla-bar-1');
  expect(bar()).toBeSelected();
  // Seat 1 comes in at the bottom right.
  await press('tawla-point-2');
  expect(saved().game.bar).toEqual([0, 0]);
});

test('after a failed save, the computer does not play on until the players have saved again', async () => {
  keep(standing({ turn: 1, own: { 6: 15 }, other: { 6: 15 } }), { opponent: 'computer' });
  await open();
  // Longer than any pause of the computer, yet nothing may happen while the question whether to
  // resume is still open.
  await wait(2000);
  expect(saved().revision).toBe(7);

  await press('tawla-resume');
  store.failure = new Error('disk');
  await wait(5000);
  expect(await screen.findByRole('alert')).toHaveTextContent(/Could not confirm/);
  store.failure = null;
  // The store works again, but that alone must not set the computer going: the revision stays at 7
  // until retry is pressed, which saves the roll.
  await wait(5000);
  expect(saved().revision).toBe(7);
  await press('tawla-retry');
  expect(saved().game.phase).toBe('move');
  await wait(900);
  expect(saved().game.turn).toBe(0);
});

test('bearing off the last checker ends the game, and a won match is saved in the history', async () => {
  // The other side has nine checkers left and so has borne some off, which makes this a win of one
  // point. From 1 - 0 the match goes on at 2; from 2 - 0 the same win reaches 3 and ends it.
  const last = { own: { 1: 1 }, other: { 20: 9 } };
  keep(roll({ ...standing(last), score: [1, 0] }, 3, 2));
  await open();
  await press('tawla-resume', 'tawla-point-1', 'tawla-tray-0');
  expect(screen.getByTestId('tawla-game-over')).toHaveTextContent('Win');
  expect(screen.getByText(/Rami.* scores .*1 point/)).toBeOnTheScreen();
  expect(onStep).not.toHaveBeenCalled();
  await press('tawla-next-game');
  expect(saved().game).toMatchObject({ gameNo: 2, phase: 'roll', turn: 0 });
  expect(onStep).toHaveBeenCalledTimes(1);
  // The first screen has to be gone before `keep` replaces the stored match under it.
  screen.unmount();
  await wait();

  keep(roll({ ...standing(last), score: [2, 0] }, 3, 2));
  await open();
  await press('tawla-resume', 'tawla-point-1', 'tawla-tray-0');
  expect(screen.getByTestId('tawla-match-won')).toHaveTextContent(/Rami.* wins the match/);
  await press('tawla-finish');
  expect(onExit).toHaveBeenCalledTimes(1);
  expect(saved()).toBeNull();
  const history = await readGameHistory(await openGameHistory());
  expect(history).toMatchObject([{ game: 'tawla', players: [{ score: 3 }, { score: 0 }] }]);
});
