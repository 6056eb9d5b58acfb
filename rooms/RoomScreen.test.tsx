/*
 * Draws the whole room screen and uses it as a player would, against a service and a store in
 * memory. Requests through `httpFetch` reach `mockService`, where `answers` holds a status with a
 * body, or a function of the request, under each method and path; a missing answer acts like a
 * lost connection. A test therefore sets its answers before the step that needs them, and reads
 * `calls` afterwards. The player's id comes from the phone, so many answers copy it from the
 * request's body. The store outlives an unmount, but not a test.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { AppState, Dimensions } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { accountCopy } from '@/account/account-copy';
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { TOKEN_KEY } from '@/account/web-account/stored-account';
import { AppAudio } from '@/audio/app-audio';
import { DEFAULT_AUDIO } from '@/audio/preferences';
import { PEOPLE_ONLY } from '@/contracts/table/action';
import { colorTable } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';
import { writeCopy } from '@/games/write/copy';
import { watchForeground } from '@/platform/app-state';
import { MemoryStore } from '@/platform/memory-store';
import { touchWatch } from '@/platform/touches';
import { en } from '@/words/room/en';
import { scoreCopy } from '@/words/score/score-copy';
import { tableWords } from '@/words/trick-words';

import { gameSeatCopy } from './copy/game-seat';
import { layOut } from './intro/test-layout';
import { ACT, BIND, CREATE, JOIN, LOOK_UP, READ, refusal, viewOf } from './online-table/test-table';
import { RoomScreen } from './RoomScreen';
import { CODE, roomSession } from './seat/test-sessions';
import { sheddingRoom } from './shedding/test-room';

/**
 * With initial metrics the provider draws its children at once instead of waiting for a native
 * measurement. The top inset of 24 and the 8 that the screen keeps for its edges add up to the 32
 * in `TABLE_HEIGHT`.
 */
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 24, bottom: 0, left: 0, right: 0 },
};

/** The height that the test's window leaves for a table. */
const TABLE_HEIGHT = Dimensions.get('window').height - 32;

/**
 * Jest moves its mocks above the imports, and lets their factories use outer variables only if the
 * names begin with `mock`.
 */
let mockService: TestService;
const mockStore = new MemoryStore();

// The arrow function reads `mockService` at each request, so it finds the service that
// `beforeEach` made last.
jest.mock('@/platform/http', () => ({
  httpFetch: (...call: Parameters<TestService['transport']>) => mockService.transport(...call),
}));
// Each caller gets the same store, so a screen that is drawn later finds what an earlier one
// saved.
jest.mock('@/platform/private-store', () => ({ privateStore: async () => mockStore }));
jest.mock('@/games/share/export-image', () => ({}));
/**
 * This one instance serves the whole run, and its store is not `mockStore`. Audio choices
 * therefore carry over from test to test, and a test that depends on them must set them first.
 */
const mockAudio = new AppAudio({
  store: new MemoryStore(),
  driver: () => null,
  watchForeground,
  random: Math.random,
});
// Takes a snapshot at each call and subscribes to nothing, so a component sees a change only when
// it is drawn again.
jest.mock('@/audio/AudioProvider', () => ({
  useAudio: () => Object.assign({ ...mockAudio.snapshot() }, mockAudio),
}));

/**
 * Finding the button fails unless exactly one matches. The flush inside `act` lets the answers to
 * the tap reach the screen before the test goes on.
 */
const tap = async (name: string | RegExp) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await act(flushPromises);
};

/** Keeps a session on the phone; the service's answer tells whose it is. */
const keepSession = () => mockStore.entries.set(TOKEN_KEY, 't'.repeat(43));

/** The host's view, with `more` players beside them. */
const who = (selfId: string, more: number, changes: object = {}) =>
  viewOf({
    game: 'who',
    trix: undefined,
    bots: [],
    botTurn: undefined,
    selfId,
    hostId: selfId,
    players: [{ id: selfId, name: 'Salma', avatarId: 1 }, ...viewOf().players.slice(1, 1 + more)],
    ...changes,
  });

/**
 * The changes are spread last, so they replace the defaults, which open a "who" table without
 * creating or joining one. The two returned mocks show whether the screen asked to leave or to
 * sign in.
 */
async function open(changes: Partial<Parameters<typeof RoomScreen>[0]> = {}) {
  const onExit = jest.fn();
  const onSignIn = jest.fn();
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <RoomScreen
        createNow={false}
        initialGame="who"
        joinNow={false}
        lang="en"
        onExit={onExit}
        onIdentity={jest.fn()}
        onSignIn={onSignIn}
        profile={{ name: 'Salma', avatar: 0, ring: '#3DE0B0' }}
        sitNow={false}
        solo={false}
        {...changes}
      />
    </SafeAreaProvider>,
  );
  await act(flushPromises);
  return { onExit, onSignIn };
}

// Each test starts in the foreground, with nothing saved and nobody signed in. Tests with an
// account replace the session's answer before they call `open`.
beforeEach(() => {
  AppState.currentState = 'active';
  mockStore.entries.clear();
  mockService = new TestService({ 'GET /api/account/session': refusal('unauthenticated') });
});

// Runs after a failed test too, so a faked clock cannot stop the tests that follow.
afterEach(() => jest.useRealTimers());

test('a host opens a table, votes, and sees what everybody chose', async () => {
  let self = '';
  const { answers, calls } = mockService;
  // The answer must name the id from the request as `selfId` and host, or the screen would not
  // belong to the player who opened the table.
  answers[CREATE] = ({ body }) => {
    self = body.playerId;
    return [200, who(self, 2, { phase: 'lobby', revision: 1 })];
  };
  await open();
  await tap(en.create);
  expect(screen.getByTestId('room-code')).toHaveTextContent(viewOf().code);

  answers[ACT] = () => [200, who(self, 2, { revision: 2 })];
  await tap(en.start);
  // Votes are indexes into the players, in the players' order: Salma (0) chose player 2, player 1
  // chose Salma, and player 2 has not voted.
  answers[ACT] = () => [200, who(self, 2, { revision: 3, phase: 'reveal', votes: [2, 0, null] })];
  await tap(viewOf().players[2]!.name);
  // Keeps only the moves, because `calls` also holds the requests that create and read the table.
  const sent = calls.filter(({ to }) => to === ACT).map(({ body }) => [body.type, body.choice]);
  expect(sent).toEqual([
    ['start', undefined],
    ['vote', 2],
  ]);
  expect(screen.getByText(`Salma: ${viewOf().players[2]!.name}`)).toBeOnTheScreen();
});

test('a game of Levantine domino waits for four players', async () => {
  const lobby = { game: 'domino', dominoRules: 'levantine', phase: 'lobby' };
  // One more player beside the host makes two, so two of the four are still missing, and
  // `en.short(2)` must appear.
  mockService.answers[CREATE] = ({ body }) => [200, who(body.playerId, 1, lobby)];
  await open({ initialGame: 'domino' });
  await tap(en.create);
  expect(screen.getByText(en.short(2))).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: en.start })).toBeDisabled();
});

test('a table that cannot be read shows an error, and appears at the next try', async () => {
  mockService.answers[CREATE] = ({ body }) => [200, who(body.playerId, 0, { phase: 'lobby' })];
  await open();
  await tap(en.create);
  // The saved session stays in `mockStore`, so the second screen tries to read the same table.
  // `READ` has no answer yet, hence the alert.
  screen.unmount();

  const { onExit } = await open();
  expect(await screen.findByRole('alert')).toHaveTextContent(en.error);
  // The view must carry the id that the first screen sent, since that is the identity saved on the
  // phone.
  const { playerId } = mockService.calls.find(({ to }) => to === CREATE)!.body;
  mockService.answers[READ] = [200, who(playerId, 0, { phase: 'lobby' })];
  await tap(en.restore);
  expect(screen.getByTestId('room-code')).toBeOnTheScreen();
  await tap(en.back);
  expect(onExit).toHaveBeenCalledTimes(1);
});

/** Puts the app into the background and brings it back. */
const sleep = async () => {
  // The mock remembers each registration, including those removed since, so listeners of screens
  // that are gone are called too.
  const listeners = jest.mocked(AppState.addEventListener).mock.calls;
  for (const state of ['background', 'active'] as const) {
    await act(async () => {
      // The flush between the two states lets work begun on the way to the background finish
      // before the app returns.
      for (const [, listener] of listeners) listener(state);
      await flushPromises();
    });
  }
};

describe('a phone that wakes up before it has a connection', () => {
  const session = 'GET /api/account/session';

  test('offers the way back to the table, but no new table', async () => {
    keepSession();
    const { answers } = mockService;
    answers[CREATE] = ({ body }) => {
      answers[READ] = [200, who(body.playerId, 2)];
      return [200, who(body.playerId, 2)];
    };
    await open();
    await tap(en.create);
    // Sets both answers aside, so that each connection can be cut and later restored on its own.
    const { [session]: account, [READ]: table } = answers;
    // First the account cannot be reached while the table can, for two awakenings; then the
    // account is back and the table is gone. Neither may lead to the form for a new table, as the
    // player still has a seat.
    delete answers[session];
    await sleep();
    await sleep();
    answers[session] = account!;
    delete answers[READ];
    await sleep();
    expect(screen.queryByText(en.create)).toBeNull();

    answers[READ] = table!;
    await tap(en.restore);
    expect(screen.getByRole('button', { name: viewOf().players[2]!.name })).toBeOnTheScreen();
  });

  test('keeps the secret answer that was being typed', async () => {
    const { answers } = mockService;
    answers[CREATE] = ({ body }) => {
      const question = { id: 'q', version: 1, prompt: 'What is for dinner?' };
      const writing = who(body.playerId, 2, { game: 'write', phase: 'writing', question });
      // Waking reads the table again, so `READ` must return the same question, or the form would
      // change for another reason.
      answers[READ] = [200, writing];
      return [200, writing];
    };
    await open({ initialGame: 'write' });
    await tap(en.create);
    // The answer is typed but not sent, so no view from the service could bring it back.
    fireEvent.changeText(screen.getByLabelText(writeCopy.en.answer), 'Figs');
    await sleep();
    expect(screen.getByLabelText(writeCopy.en.answer)).toHaveDisplayValue('Figs');
  });
});

test.each([
  ['trix', viewOf()],
  ['color-cards', roomView.parse(colorTable)],
  ['shedding', sheddingRoom],
] as const)('muted music stays muted after a look at another app: %s', async (game, view) => {
  const { answers } = mockService;
  // Gives the first seat to the id that joins. The assignment also stores the same view for
  // `READ`, so that later reads agree with the answer to joining.
  answers[JOIN] = ({ body: { playerId } }) => {
    const [me, ...others] = view.players;
    const players = [{ ...me, id: playerId }, ...others];
    return (answers[READ] = [200, { ...view, selfId: playerId, players }]);
  };
  await open({ initialCode: CODE, initialGame: game, joinNow: true });
  // `toggleMute` only flips the state, and the three runs share `mockAudio`. Without a common
  // starting point, a run would depend on what the one before it left behind.
  await mockAudio.choose(DEFAULT_AUDIO);
  mockAudio.toggleMute();
  await sleep();
  expect(mockAudio.snapshot().muted).toBe(true);
});

test('the service is told for how long the player has neither typed nor touched the phone', async () => {
  // With a faked clock, minutes pass at once. `setImmediate` stays real, so that whatever waits
  // for it goes on without the clock being moved.
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const { answers, calls } = mockService;
  const question = { id: 'write-1', version: 1, prompt: 'Why?' };
  answers[CREATE] = ({ body }) => {
    const view = { game: 'write', phase: 'writing', question, received: 2, required: 3 };
    const writing = who(body.playerId, 2, view);
    answers[READ] = [200, writing];
    return [200, writing];
  };
  await open({ initialGame: 'write' });
  await tap(en.create);
  // Looks at the latest read alone; a read without the header counts as zero.
  const told = () =>
    Number(calls.findLast(({ to }) => to === READ)!.headers['x-lumora-untouched'] ?? 0);
  /** Lets two minutes pass, and returns after how many minutes without a touch the phone last read. */
  const minutes = async () => {
    await act(() => jest.advanceTimersByTimeAsync(2 * 60_000));
    // Rounding allows for a last read shortly before the two minutes are over: 115,000 ms is 1.92
    // minutes, and becomes 2.
    return Math.round(told() / 60_000);
  };
  // The waits run one after the other, and the untouched time adds up from 2 to 4.
  expect([await minutes(), await minutes()]).toEqual([2, 4]);
  fireEvent.changeText(screen.getByLabelText(writeCopy.en.answer), 'Figs');
  // Without the typing it would be 6 by now.
  expect(await minutes()).toBe(2);
  touchWatch.onTouchStart();
  await act(flushPromises);
  // The clock has not moved since the touch, so this zero comes from a read that the touch itself
  // set off.
  expect(told()).toBe(0);
});

test('a table without computer players stays so when its host returns from the gathering’s page', async () => {
  const gathering = { nuvraCode: 'ABCDEFGH', nuvraName: 'Eid', guests: [], myGuestId: null };
  // Only the saved seat says `computer: false`; the gathering passed to `open` below does not. The
  // choice must therefore survive through the store.
  const seat = roomSession({ gathering: { ...gathering, computer: false } });
  mockStore.entries.set(`room.v2.room.${CODE}`, JSON.stringify(seat));
  const selfId = seat.identity.playerId;
  const players = [{ ...viewOf().players[0]!, id: selfId }, viewOf().players[1]!];
  const { id: guestId, name, avatarId } = viewOf().players[2]!;
  // Two of the four chairs are taken, chair 2 is reserved and chair 3 is free, while the service
  // would allow computer players to fill up the table.
  const lobby = viewOf({
    game: 'color-cards',
    phase: 'lobby',
    trix: undefined,
    bots: [],
    botTurn: undefined,
    lobby: { leave: true, bots: true, fill: true },
    selfId,
    hostId: selfId,
    players,
    seating: {
      seats: [selfId, players[1]!.id, null, null],
      first: null,
      reserved: [{ seat: 2, guestId, name, avatarId }],
    },
  });
  mockService.answers[READ] = [200, lobby];
  mockService.answers[ACT] = [200, lobby];
  await open({ initialCode: CODE, initialGame: 'color-cards', gathering });
  // Nothing is measured in a test, so the height has to be given by hand.
  layOut(TABLE_HEIGHT);
  expect(screen.getByTestId('card-lobby')).toBeOnTheScreen();
  expect(screen.queryByText(/The computer fills the free chairs/)).toBeNull();
  // Otherwise the computer would take the chair that is reserved for the guest.
  await act(async () => fireEvent.press(screen.getByTestId('lobby-start')));
  const sent = mockService.calls.find(({ to }) => to === ACT);
  expect(sent!.body).toMatchObject({ type: 'start', choice: PEOPLE_ONLY });
});

test('a move made without a connection is reported as saved, not as failed', async () => {
  const ladder = { phase: 'ladder', contract: 'ladder', turn: 0, canPass: true };
  const trix = { ...viewOf().trix, ...ladder };
  // `ACT` gets no answer, so passing below fails for want of a connection and not through a
  // refusal.
  mockService.answers[JOIN] = ({ body }) => [200, viewOf({ selfId: body.playerId, trix })];
  await open({ initialCode: viewOf().code, joinNow: true });
  layOut(TABLE_HEIGHT);
  await tap('Nothing I can lay');
  expect(screen.getByText(new RegExp(en.offline))).toBeOnTheScreen();
  expect(screen.queryByText(new RegExp(en.error))).toBeNull();
});

test('a match of colour cards that could not be saved in the history can be saved again', async () => {
  const colorCards = { ...colorTable.colorCards, phase: 'finished', winnerSides: [1] };
  const colorOutcome = { match: 1, winners: [1], places: [2, 1, 4, 3], rounds: 2 };
  const over = { ...colorTable, phase: 'finished', colorCards, colorOutcome };
  const [me, ...others] = colorTable.players;
  const { answers } = mockService;
  answers[JOIN] = ({ body: { playerId } }) => {
    const players = [{ ...me, id: playerId }, ...others];
    return (answers[READ] = [200, { ...over, selfId: playerId, players }]);
  };
  // Fails only for results. Other keys are written directly, since the spy replaces the real
  // `set`, and the seat must still be saved.
  const full = jest.spyOn(mockStore, 'set').mockImplementation(async (key, text) => {
    if (key.startsWith('result.')) throw new Error('The disk is full');
    mockStore.entries.set(key, text);
  });
  await open({ initialCode: CODE, joinNow: true });
  const { hallFailed } = scoreCopy.en;
  expect(screen.getByText(new RegExp(hallFailed))).toBeOnTheScreen();

  full.mockRestore();
  await tap(en.retry);
  expect(screen.queryByText(new RegExp(hallFailed))).toBeNull();
  // The code stands in the index exactly once, so the retry completed the save without a
  // duplicate.
  expect(JSON.parse(mockStore.entries.get('index.v1')!)).toEqual([CODE]);
});

test.each([
  ['in the lobby of a card table', viewOf({ phase: 'lobby' })],
  ['while they play cards', viewOf()],
  ['while they play shedding', sheddingRoom],
])('a player is told %s that their seat could not be saved to the account', async (_at, room) => {
  const email = 'salma@example.com';
  // A seat saved for an account has the encoded email in its key, where "@" becomes "%40".
  const key = `room.account.v1.${encodeURIComponent(email)}.room.v2.room.${CODE}`;
  mockStore.entries.set(key, JSON.stringify(roomSession()));
  keepSession();
  // The phone has a seat that the account does not know, and the attempt to bind it is refused
  // because it is claimed. Reading still works, so the game goes on and the refusal appears only
  // as a remark.
  Object.assign(mockService.answers, {
    'GET /api/account/session': [200, { email }],
    [LOOK_UP]: [200, { seat: null }],
    [READ]: [200, room],
    [BIND]: refusal('seat_claimed'),
  });
  await open({ initialCode: CODE });
  const remark = new RegExp(gameSeatCopy.en.autoFailed);
  // The remark follows several requests that depend on each other, so one flush may not be enough.
  await waitFor(() => screen.getByText(remark));
  await tap(tableWords.en.dismiss);
  expect(screen.queryByText(remark)).toBeNull();
});

test('a player whose sign-in has ended during a game can log in, and is not led back in vain', async () => {
  const email = 'salma@example.com';
  const key = `room.account.v1.${encodeURIComponent(email)}.room.v2.room.${CODE}`;
  const seat = roomSession({ accountBound: true });
  mockStore.entries.set(key, JSON.stringify(seat));
  keepSession();
  // Everything but a move still succeeds, so the end of the sign-in shows only when the player
  // votes.
  Object.assign(mockService.answers, {
    'GET /api/account/session': [200, { email }],
    [LOOK_UP]: [200, { seat: seat.identity }],
    [READ]: [200, who(seat.identity.playerId, 2, { phase: 'voting' })],
    [ACT]: refusal('unauthenticated'),
  });
  const { onSignIn } = await open({ initialCode: CODE });
  await tap(viewOf().players[1]!.name);
  expect(screen.getByText(gameSeatCopy.en.sessionExpired)).toBeOnTheScreen();
  // A way back would lead to the same refusal, as the seat is bound to the account.
  expect(screen.queryByRole('button', { name: en.restore })).toBeNull();
  await tap(new RegExp(accountCopy.en.login));
  expect(onSignIn).toHaveBeenCalled();
});

test('a latecomer who still waits for a chair when the game ends can only leave, and sees no result', async () => {
  mockService.answers[JOIN] = ({ body }) => {
    // The request is still pending, so this player watches the end without ever having held a
    // chair.
    const request = { seat: 1, status: 'pending' };
    const tableSeats = { standIns: [], requests: [], request };
    const waiting = { selfId: body.playerId, trix: undefined, phase: 'finished', tableSeats };
    return [200, viewOf(waiting)];
  };
  const { onExit } = await open({ initialCode: viewOf().code, joinNow: true });
  expect(screen.getByText(en.closed)).toBeOnTheScreen();
  const ways = screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel);
  // Comparing the full list also rules out buttons for another game or a result.
  expect(ways).toEqual([en.back, 'Done']);
  fireEvent.press(screen.getByTestId('late-leave'));
  await act(flushPromises);
  expect(onExit).toHaveBeenCalled();
});

test('a player who opens a table’s link on another phone can sign in there and is offered their seat', async () => {
  const { haveAccount, login } = accountCopy.en;
  const way = `${haveAccount} ${login}`;
  const player = { name: 'Salma', avatarId: 1 };
  const session = { ...player, email: 'salma@example.com', token: 't'.repeat(43) };
  // Logs in through the account itself, because `onSignIn` is a mock that opens no page. The catch
  // lets the refused attempt end without failing the test.
  const signIn = async () => {
    await mobileWebAccount()
      .login(session.email, 'trix and tarneeb')
      .catch(() => undefined);
    await flushPromises();
  };
  const profile = { name: '', avatar: 0, ring: '' };
  const { onSignIn } = await open({ initialCode: CODE, profile });
  fireEvent.changeText(screen.getByLabelText(en.name), 'Salma');
  await tap(way);
  expect(onSignIn).toHaveBeenCalled();

  const { answers } = mockService;
  answers['POST /api/account/login'] = [401];
  await act(signIn);
  // A refused log-in must not clear the name typed before it.
  expect(screen.getByLabelText(en.name)).toHaveProp('value', 'Salma');

  answers['POST /api/account/login'] = [200, session];
  answers['GET /api/account/session'] = [200, session];
  // Only now does the service know a seat for this account, so the offer to recover it replaces
  // the way to sign in.
  answers[LOOK_UP] = [200, { seat: { ...player, playerId: roomSession().identity.playerId } }];
  await act(signIn);
  expect(screen.getByRole('button', { name: gameSeatCopy.en.recover })).toBeEnabled();
  expect(screen.queryByRole('button', { name: way })).toBeNull();
});

test.each([
  ['fails', () => undefined],
  ['is cancelled', () => mobileWebAccount().signOut()],
])(
  'the page of a table’s link shows no error during a log-in, and can be used after one that %s',
  async (_how, cancel) => {
    await open({ initialCode: CODE });
    const { answers, calls } = mockService;
    const login = laterAnswer();
    answers['POST /api/account/login'] = login.answer;
    // Drops the requests made while opening, so the check below sees only those sent during the
    // log-in.
    calls.length = 0;
    let ended: Promise<unknown> = Promise.resolve();
    await act(async () => {
      // The promise is kept rather than awaited: its answer is still held back, and waiting here
      // would never end.
      ended = mobileWebAccount()
        .login('salma@example.com', 'trix and tarneeb')
        .catch(() => undefined);
      await flushPromises();
    });
    expect(screen.queryByText(en.error)).toBeNull();
    expect(calls.map(({ to }) => to)).toEqual(['POST /api/account/login']);

    await act(async () => {
      // Signing out comes before the late 401, so the cancelled case covers an answer that arrives
      // for a log-in already given up. In the other case this step does nothing.
      await cancel();
      login.give([401]);
      await ended;
      await flushPromises();
    });
    expect(screen.queryByText(en.error)).toBeNull();
    expect(screen.getByRole('button', { name: en.join })).toBeEnabled();
  },
);
