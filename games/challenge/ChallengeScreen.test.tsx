/*
 * Drives the whole challenge screen through its labels and buttons, with only the network, the app
 * state and the image export replaced. Each test queues the service's replies in `answers`,
 * presses and types, and then reads the screen or the recorded `requests`. Storage is kept between
 * two calls of `open` within a test, so leaving and opening again acts like a return to the app.
 * Timers are fake, which makes the updates every five seconds a matter of `settle(5000)`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import type { ChallengeView } from '@/contracts/challenge/records';
import { clearGameHistory, openGameHistory, readGameHistory } from '@/games/history/game-history';
import { palette } from '@/packages/ui/palette';
import { httpFetch } from '@/platform/http';
import type { MemoryStore } from '@/platform/memory-store';
import { secureStore } from '@/platform/secure-store';

import { ChallengeScreen } from './ChallengeScreen';

jest.mock('@/games/share/export-image', () => ({ exportShareImage: jest.fn() }));

const CODE = '0A1B2C3D4E5F';
/**
 * The two ids differ only in their last digit.
 */
const [lina, omar] = ['1', '2'].map((last) => `00000000-0000-4000-8000-00000000000${last}`);
const players = [
  { id: lina!, name: 'Lina', avatarId: 5 },
  { id: omar!, name: 'Omar', avatarId: 7 },
];
/**
 * Tests refer to options by index: "tea" is 2 and "rain" is 3.
 */
const question = { prompt: 'Better late than ____', options: ['never', 'lost', 'tea', 'rain'] };

/**
 * By default the user is Lina, who is also the host, in the first round of an active challenge.
 * Tests pass `selfId: omar` for the view of the friend.
 */
const viewOf = (change: Partial<ChallengeView> = {}): ChallengeView => ({
  code: CODE,
  revision: 1,
  locale: 'en',
  phase: 'active',
  hostId: lina!,
  selfId: lina!,
  players,
  progress: [0, 0],
  round: 0,
  question,
  expiresAt: '2026-05-02T02:00:00.000Z',
  ...change,
});

/** The service's answers, in order. The last one is repeated for all further requests. */
let answers: (ChallengeView | { error: string } | 'lost')[];
/**
 * Recorded before the reply is chosen, so a request that gets lost is in the list too.
 */
let requests: { method?: string; body: any }[];
/**
 * Set when the screen subscribes to the app state; calling it plays the part of the system.
 */
let appState: (state: 'background' | 'active') => void;

beforeEach(() => {
  jest.useFakeTimers();
  // Otherwise a challenge saved by one test would be offered in the next.
  (secureStore as MemoryStore).entries.clear();
  answers = [];
  requests = [];
  jest
    .mocked<(url: string, request?: any) => any>(httpFetch)
    .mockImplementation(async (_url, { method, body }) => {
      // A request without a body is recorded with null.
      requests.push({ method, body: JSON.parse(body ?? 'null') });
      // The last reply stays in the list, so updates that follow by themselves get it again.
      const answer = answers.length > 1 ? answers.shift() : answers[0];
      // An empty list also counts as a lost connection. `fetch` reports one with a TypeError, too.
      if (!answer || answer === 'lost') throw new TypeError('offline');
      // A reply with an `error` stands for a failed status, any other for a success.
      return { ok: !('error' in answer), json: async () => answer };
    });
  AppState.currentState = 'active';
  // Keeps the listener instead of registering it, so that a test can send the app to the
  // background.
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    appState = listener as typeof appState;
    return { remove: jest.fn() } as never;
  });
});
afterEach(() => jest.useRealTimers());

/**
 * Even with 0 ms this lets waiting promises finish, inside `act` so that React has rendered their
 * effects.
 */
const settle = (ms = 0) => act(() => jest.advanceTimersByTimeAsync(ms));
const button = (name: string) => screen.getByRole('button', { name });
/**
 * Settles after each press, because the next button may only appear as a result of the last one.
 */
const press = async (...names: string[]) => {
  for (const name of names) {
    fireEvent.press(button(name));
    await settle();
  }
};
const field = (label: string) => screen.getByLabelText(label);
const type = (label: string, text: string) => fireEvent.changeText(field(label), text);

type Opening = { name?: string; code?: string; taps?: number };

/**
 * Avatar 4 of the profile is expected as face 5 on the screen and in requests. `taps` stands for
 * how often the link was tapped, so a higher number with the same code is a new tap.
 */
const screenOf = ({ name = 'Lina', code, taps = 1 }: Opening) => {
  const profile = { name, avatar: 4, ring: '#3DE0B0' };
  const opening = { initialCode: code, taps, profile };
  return <ChallengeScreen {...opening} lang="en" onExit={jest.fn()} />;
};

async function open(opening: Opening = {}) {
  const { unmount } = render(screenOf(opening));
  await settle();
  // Lets a test leave the screen and open it again with the same storage.
  return unmount;
}

test('a long name of a profile is cut to fit, and the face of the profile stays', async () => {
  answers = [viewOf()];
  // The emoji takes two UTF-16 units, the 24th and 25th. It is dropped whole instead of being cut
  // in half, which leaves the 23 letters.
  await open({ name: `${'x'.repeat(23)}😀 of the hills` });
  expect(field('Your name').props.value).toBe('x'.repeat(23));
  type('Your name', ' Lina ');
  await press('Create a challenge');
  // The blanks around the typed name are not sent.
  expect(requests[0]!.body).toMatchObject({ name: 'Lina', avatarId: 5, locale: 'en' });
});

test('with a friend’s code in its field, accepting their challenge is the next step', async () => {
  await open();
  // The mint border is the mark of a secondary button, so the one without it is the suggested
  // step.
  const quiet = { borderColor: palette.mint };
  expect(button('Create a challenge')).not.toHaveStyle(quiet);
  type('Challenge link or code', CODE);
  expect(button('Create a challenge')).toHaveStyle(quiet);
  expect(button('Accept challenge')).not.toHaveStyle(quiet);
});

test('without a profile the face follows the name until it is chosen', async () => {
  const face = (id: number) => button(`Choose your avatar ${id}`);
  await open({ name: '' });
  expect(face(5)).toBeSelected();
  type('Your name', 'Omar');
  expect(face(5)).not.toBeSelected();
  // From here on the face is the player's own choice, and typing another name must not change it.
  await press('Choose your avatar 9');
  type('Your name', 'Lina');
  expect(face(9)).toBeSelected();
});

test('a profile that is known only later fills in what the player has not typed or chosen', async () => {
  const screenFor = (name: string) => screenOf({ name, code: CODE });
  // Rendered directly, since `open` does not hand out `rerender`.
  const { rerender } = render(screenFor(''));
  await settle();
  rerender(screenFor('Lina'));
  expect(field('Your name').props.value).toBe('Lina');
  expect(button('Choose your avatar 5')).toBeSelected();

  await press('Choose your avatar 9');
  // Name and face are tracked separately: the face was chosen, but the name was not typed, so it
  // still follows the profile.
  rerender(screenFor('Rana'));
  expect(field('Your name').props.value).toBe('Rana');
  type('Your name', 'Om');
  rerender(screenFor('Lina'));
  expect(field('Your name').props.value).toBe('Om');
  expect(button('Choose your avatar 9')).toBeSelected();
});

test('a typed code has to be one of a challenge', async () => {
  await open();
  // The code itself is well formed, but the link belongs to another site. It is refused on the
  // device, so no request goes out.
  type('Challenge link or code', 'https://elsewhere.test/en/play/0A1B2C3D4E5F');
  await press('Accept challenge');
  expect(await screen.findByRole('alert')).toHaveTextContent(/12-character code/);
  expect(requests).toEqual([]);

  // Small letters are accepted.
  type('Challenge link or code', CODE.toLowerCase());
  answers = [viewOf({ selfId: omar! })];
  await press('Accept challenge');
  expect(screen.getByRole('heading', { name: question.prompt })).toBeVisible();
});

test('a player whose name is taken can change it and join as the same player', async () => {
  await open({ code: CODE });
  // The link has already supplied the code, so neither creating nor a code field is offered.
  expect(screen.queryByRole('button', { name: 'Create a challenge' })).toBeNull();
  expect(screen.queryByLabelText('Challenge link or code')).toBeNull();
  answers = [{ error: 'name_taken' }, viewOf({ selfId: omar! })];
  await press('Accept challenge');
  // It may be the challenger, who has opened the link in another browser.
  expect(await screen.findByRole('alert')).toHaveTextContent(
    /Your own challenge\?.* add a nickname\./,
  );
  type('Your name', 'Lina B.');
  await press('Accept challenge');
  const [refused, taken] = requests.map(({ body }) => body);
  // Apart from the name, both requests have to be identical. A new identity on the second try
  // would make the service see another player.
  expect(taken).toEqual({ ...refused, name: 'Lina B.' });
  expect(screen.getByRole('heading', { name: question.prompt })).toBeVisible();
  // Omar is not the host.
  expect(screen.queryByRole('button', { name: 'Close challenge' })).toBeNull();
});

test.each([
  [{ error: 'room_full' }, 'Both seats are taken. Ask for a new link.'],
  ['lost' as const, 'Could not connect. Your progress is saved; try again.'],
])('after the answer %j, the player can try again', async (answer, text) => {
  answers = [answer, viewOf()];
  await open({ code: CODE });
  await press('Accept challenge');
  expect(await screen.findByRole('alert')).toHaveTextContent(text);
  // After a lost reply it is open whether the service took the player in, so the seat stays saved
  // and is resumed. A clear refusal leaves nothing to resume.
  await press(answer === 'lost' ? 'Resume saved challenge' : 'Accept challenge');
  expect(screen.getByText(CODE)).toBeVisible();
});

test.each(['room_full', 'expired', 'unauthorized'])(
  'a player who was refused (%s) is not offered to resume when the link is opened again',
  async (error) => {
    // The only reply in the list, so it answers all requests of this test.
    answers = [{ error }];
    const leave = await open({ code: CODE });
    await press('Accept challenge');
    leave();
    await open({ code: CODE });
    expect(screen.queryByRole('button', { name: 'Resume saved challenge' })).toBeNull();
    expect(button('Accept challenge')).toBeEnabled();
  },
);

test('a seat that the service no longer knows can be taken again by the same player', async () => {
  answers = [viewOf()];
  const leave = await open({ code: CODE });
  await press('Accept challenge');
  leave();
  // The first reply meets the attempt to return to the saved seat, the second the new acceptance.
  answers = [{ error: 'unauthorized' }, viewOf()];
  await open({ code: CODE });
  await press('Accept challenge');
  expect(screen.getByRole('heading', { name: question.prompt })).toBeVisible();
  const [first, again] = requests.filter(({ method }) => method === 'POST');
  // The same body means the same identity, which is how the player gets the old seat back.
  expect(again).toEqual(first);
});

test('a link returns to its challenge from a newer one, but does not interrupt a player who is in it', async () => {
  await open({ code: CODE });
  const tapLink = async (taps: number) => {
    // Renders the same screen again with a higher count, as happens when the link is opened while
    // the app is running.
    screen.rerender(screenOf({ code: CODE, taps }));
    await settle();
  };
  type('Your name', 'Lina B.');
  await tapLink(2);
  expect(field('Your name').props.value).toBe('Lina B.');
  answers = [viewOf()];
  await press('Accept challenge', 'tea');
  await tapLink(3);
  // The selection lives in the question component, so it would be gone if the tap had mounted the
  // challenge anew.
  expect(button('tea')).toBeSelected();

  answers = [viewOf({ code: 'F5E4D3C2B1A0' })];
  await press('New challenge', 'Create a challenge');
  expect(screen.queryByText(CODE)).toBeNull();
  answers = [viewOf()];
  await tapLink(4);
  expect(screen.getByText(CODE)).toBeVisible();
  // A GET shows that the saved seat was used; accepting again would have been a POST.
  expect(requests.at(-1)!.method).toBe('GET');
});

test('after an expired challenge a new one can be created', async () => {
  answers = [{ error: 'expired' }];
  await open({ code: CODE });
  type('Your name', 'Lina B.');
  await press('Accept challenge');
  expect(screen.getByText('This challenge has expired or does not exist.')).toBeVisible();
  await press('New challenge');
  expect(button('Create a challenge')).toBeEnabled();
  expect(field('Your name').props.value).toBe('Lina B.');
  // The expired code is dropped along with the invitation, while the typed name stays.
  expect(field('Challenge link or code').props.value).toBe('');
});

test('an answer without a reply has to be repeated first, even after the screen was reopened', async () => {
  answers = [viewOf(), 'lost'];
  const leave = await open();
  // Creating uses up the first reply. The answer then gets "lost", and so does each request after
  // it.
  await press('Create a challenge', 'tea', 'Confirm answer');
  expect(button('Confirm answer')).toBeDisabled();
  expect(button('never')).toBeDisabled();
  // Closing is blocked as well while the answer is unconfirmed.
  expect(button('Close challenge')).toBeDisabled();
  leave();

  // Opening again gets the first view, still in round 0, and the repeated answer gets the second.
  answers = [viewOf(), viewOf({ revision: 2, round: 1, progress: [1, 0] })];
  await open();
  await press('Try again');
  const [first, again] = requests.filter(({ method }) => method === 'PATCH');
  // The repeat carries the same round and choice, so a service that already has the answer can
  // tell it is the same one.
  expect(again).toEqual(first);
  expect(first!.body).toMatchObject({ type: 'answer', round: 0, choice: 2 });
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();
  expect(button('Confirm answer')).toBeDisabled();
  // Round 1 has the same question in this test, so "tea" is on screen again and is unselected only
  // because the component was mounted anew.
  expect(button('tea')).not.toBeSelected();
});

test('once the connection is back, its error disappears and a saved challenge opens by itself', async () => {
  answers = [viewOf()];
  const leave = await open();
  await press('Create a challenge');
  answers = ['lost'];
  // One interval of the automatic update.
  await settle(5000);
  expect(screen.getByText(/^Could not connect/)).toBeVisible();
  answers = [viewOf()];
  await settle(5000);
  expect(screen.queryByText(/^Could not connect/)).toBeNull();
  leave();

  // The first attempt on opening fails, and the next comes five seconds later without a tap.
  answers = ['lost', viewOf()];
  await open();
  expect(screen.getByText(/^Could not connect/)).toBeVisible();
  await settle(5000);
  expect(screen.getByText(CODE)).toBeVisible();
  expect(screen.queryByText(/^Could not connect/)).toBeNull();
});

test('a challenge is updated by itself while it is open and the app is in the foreground', async () => {
  answers = [viewOf({ players: players.slice(0, 1), progress: [0] })];
  await open();
  await press('Create a challenge', 'Close challenge');
  expect(screen.getByText(/^Closing stops both players/)).toBeVisible();
  act(() => appState('background'));
  await settle(20_000);
  // The one request is the creation. Neither asking whether to close nor 20 seconds in the
  // background sent another.
  expect(requests).toHaveLength(1);

  act(() => appState('active'));
  // Omar appears with the first update, and the second reports the challenge as closed.
  answers = [viewOf({ revision: 2 }), viewOf({ revision: 3, phase: 'closed' })];
  await settle(5000);
  expect(screen.getByText('Omar')).toBeVisible();
  await settle(5000);
  expect(screen.getByRole('heading', { name: 'Challenge closed' })).toBeVisible();
  await settle(20_000);
  // Creation and two updates: a closed challenge is not asked for again.
  expect(requests).toHaveLength(3);
});

test('a finished challenge shows both players’ answers, and is added to the history by itself only once', async () => {
  const reviewed = (index: number) => ({ ...question, prompt: `${index}`, correct: 0 });
  // Lina picks option 0, the correct one, five times and Omar picks option 3, which gives the
  // scores 5 and 0. The prompts are numbered because they serve as React keys.
  const review = [0, 1, 2, 3, 4].map((index) => ({ ...reviewed(index), answers: [0, 3] }));
  const scores = [5, 0];
  // The reply to the creation is already finished, which skips the five rounds.
  answers = [viewOf({ phase: 'finished', round: 5, question: undefined, scores, review })];
  const leave = await open();
  await press('Create a challenge');
  // The `.*` leaves room for the invisible characters that `isolate` puts around a text.
  expect(screen.getAllByText(/Correct answer: .*never/)).toHaveLength(5);
  expect(screen.getAllByText(/Omar.*: .*rain/)).toHaveLength(5);
  leave();

  const leaveAgain = await open();
  expect(screen.getByText('Result saved in this device’s hall of fame.')).toBeVisible();
  // The array has to match in length, so a second copy of the result would fail here.
  expect(await readGameHistory(await openGameHistory())).toMatchObject([
    { id: CODE, game: 'challenge', players: [{ score: 5 }, { score: 0 }] },
  ]);
  leaveAgain();

  await clearGameHistory(await openGameHistory());
  await open();
  // A result deleted by the user does not come back on its own, only through the button below.
  expect(await readGameHistory(await openGameHistory())).toEqual([]);
  await press('Save result');
  expect(screen.getByText('Result saved in this device’s hall of fame.')).toBeVisible();
  expect(await readGameHistory(await openGameHistory())).toHaveLength(1);
});
