/*
 * Renders the trix table from room views built by `trixRoom` and checks what the player sees and
 * which actions are sent. Tests of a table in play go through `show`, or call `layOut` themselves,
 * while those of a finished game only render. They share one `onAction` mock, cleared before each
 * test, so a test can compare the whole list of calls. Timers are faked, so a pause ends only when
 * a test moves the clock. The last test draws `TableTalkLine` alone and feeds it through a
 * `TalkChannel`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import type { RoomView } from '@/contracts/table/view';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { layOut } from '@/rooms/intro/test-layout';
import { TableTalkLine } from '@/rooms/score-sheets/TableTalkLine';
import { TalkChannel } from '@/table/talk/channel';
import { GAME_OVER_TALK } from '@/table/talk/situations';
import type { TalkSaid } from '@/table/talk/table-talk';

import { RemoteTrix } from './RemoteTrix';
import { trixCard, trixRoom } from './test-room';

// The table is rendered here without an audio provider around it, so the hook is replaced and
// returns null.
jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => null }));

const onAction = jest.fn();
beforeEach(() => {
  jest.useFakeTimers();
  // A table may be covered when the app is not in front, so each test has to start with the app
  // active.
  AppState.currentState = 'active';
  onAction.mockClear();
});
afterEach(() => void jest.useRealTimers());

/**
 * Returns the element without rendering it, so that a test can hand it to `render` first and to
 * `screen.rerender` later. The second keeps the state of the mounted table, which the tests about
 * changing rooms depend on.
 */
const table = (room: RoomView, busy = false, chrome?: RoomChrome) => (
  <RemoteTrix busy={busy} chrome={chrome} lang="en" onAction={onAction} room={room} />
);

/** The table is drawn once it knows its width. */
function show(room: RoomView, busy = false) {
  render(table(room, busy));
  layOut(760);
}

test('a table that fills the screen has a menu with a way out, and shows problems', () => {
  const back = { label: 'Back to games', onPress: jest.fn() };
  const retry = { label: 'Try again', onPress: jest.fn() };
  const chrome = { height: 700, theme: {}, back, notice: 'No connection', retry };
  render(table(trixRoom({}), false, chrome));
  layOut(700);
  const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
  expect(screen.getByText(/No connection/)).toBeVisible();
  press(/Try again/);
  expect(retry.onPress).toHaveBeenCalled();
  press('Menu');
  expect(screen.getByRole('button', { name: /Score sheet/ })).toBeVisible();
  press(/Back to games/);
  expect(back.onPress).toHaveBeenCalled();

  // Without `chrome` the same table still has its menu, but no way back in it.
  screen.rerender(table(trixRoom({})));
  press('Menu');
  expect(screen.queryByText(/Back to games/)).toBeNull();
});

// Queens is not in `callable`, so pressing it must send nothing. Diamonds goes out as 2, its index
// in `CONTRACTS`.
test('the king calls a contract, which is sent as its number', () => {
  show(trixRoom({ phase: 'calling', king: 0, contract: null, callable: ['diamonds', 'ladder'] }));
  fireEvent.press(screen.getByRole('button', { name: /^Diamonds/ }));
  fireEvent.press(screen.getByRole('button', { name: /^Queens/ }));
  expect(onAction.mock.calls).toEqual([['trix-call', { choice: 2 }]]);
});

test('a player without a card for the ladder passes, but only once', () => {
  const ladder = trixRoom({ phase: 'ladder', contract: 'ladder', canPass: true });
  show(ladder);
  // The panel for passing stands in for the cue about the turn, so both must never show together.
  expect(screen.queryByText(/Your turn/)).toBeNull();
  const pass = () => fireEvent.press(screen.getByRole('button', { name: 'Nothing I can lay' }));
  pass();
  // The table doesn't count presses itself. The parent reports through `busy` that the move is
  // being sent, and that is what blocks the second press.
  screen.rerender(table(ladder, true));
  pass();
  expect(onAction.mock.calls).toEqual([['trix-pass']]);
});

// With two cards nothing is picked at first, so the button for doubling stays disabled until a
// card is ticked. The queen of clubs alone is sent as 8, and declining is sent as 0.
test('the player chooses which queens to double', () => {
  const mine = [trixCard('spades', 12), trixCard('clubs', 12)];
  show(trixRoom({ turn: 1 }, { trixDouble: { open: true, mine, doubled: [] } }));
  const double = () => screen.getByRole('button', { name: 'Double' });
  expect(double()).toBeDisabled();
  fireEvent.press(screen.getByRole('checkbox', { name: 'Queen of Clubs' }));
  fireEvent.press(double());
  fireEvent.press(screen.getByRole('button', { name: 'No double' }));
  expect(onAction.mock.calls).toEqual([
    ['trix-double', { choice: 8 }],
    ['trix-double', { choice: 0 }],
  ]);
});

// With a single card there is no checkbox to press, and the king of hearts is sent as 2 straight
// away.
test('a king that is the only card to double is already chosen', () => {
  const mine = [trixCard('hearts', 13)];
  show(trixRoom({ contract: 'king' }, { trixDouble: { open: true, mine, doubled: [] } }));
  fireEvent.press(screen.getByRole('button', { name: 'Double' }));
  expect(onAction).toHaveBeenCalledWith('trix-double', { choice: 2 });
});

type Drawn = {
  type: unknown;
  props: { style?: StyleProp<ViewStyle> };
  findAll: (fits: (node: Drawn) => boolean) => Drawn[];
};

/** Whether `upper` is drawn over `lower` where they overlap. */
function covers(upper: Drawn, lower: Drawn): boolean {
  // Keeps host elements only, whose `type` is a string. Components have a function or an object as
  // their type and draw nothing of their own.
  const drawn = (screen.root as Drawn).findAll(({ type }) => typeof type === 'string');
  // Lists the part and all elements around it, from the root inwards, because a parent comes
  // before its children in `drawn`. Position in the list is therefore the depth in the tree.
  const around = (part: Drawn) =>
    drawn.filter((node) => node === part || node.findAll((inner) => inner === part).length > 0);
  const [above, below] = [around(upper), around(lower)];
  // The first depth at which the two paths differ gives two children of the same parent, and only
  // their order decides which part is on top. For root, A, note and root, B, button that is depth
  // 1, so A is compared with B. Neither part may contain the other, or there is no such pair.
  const fork = above.findIndex((node, depth) => node !== below[depth]);
  const layer = ({ props }: Drawn) => StyleSheet.flatten(props.style)?.zIndex ?? 0;
  const lift = layer(above[fork]) - layer(below[fork]);
  // The higher `zIndex` wins. If both are equal, the element drawn later lies on top.
  return lift > 0 || (lift === 0 && drawn.indexOf(above[fork]) > drawn.indexOf(below[fork]));
}

test('a question covers the note about the contract, because its clock is running', () => {
  show(trixRoom({ phase: 'calling', contract: null }));
  // The room is shown twice, first while calling and then with the contract called, since the note
  // belongs to that change.
  const trixDouble = { open: true, mine: [trixCard('hearts', 13)], doubled: [] };
  screen.rerender(table(trixRoom({ contract: 'king' }, { trixDouble, revision: 213 })));
  const note = screen.getByLabelText(/contract، King of Hearts/);
  expect(covers(screen.getByRole('button', { name: 'Double' }), note)).toBe(true);
});

test('after the player has left the app, the table is covered, even if the game is over', () => {
  const listen = jest.mocked(AppState.addEventListener);
  // Drops the listeners recorded by earlier tests, so that `change` below reaches only those of
  // the table rendered here.
  listen.mockClear();
  const room = trixRoom({ phase: 'finished', hand: [], remaining: 0 });
  render(table(room));
  const change = (state: 'background' | 'active') =>
    act(() => listen.mock.calls.forEach(([, listener]) => listener(state)));
  expect(screen.getByTestId('trix-over')).toBeTruthy();
  change('background');
  // While the app is in the background, the table is not drawn.
  screen.unmount();
  // This is a newly mounted table, so the fact that the player was away has to outlive the
  // component that noticed it.
  render(table(room));
  expect(screen.queryByTestId('trix-over')).toBeNull();
  fireEvent.press(screen.getByText('Show my cards'));
  expect(screen.getByTestId('trix-over')).toBeTruthy();
});

// The four samples are: shown at once, gone after 4 seconds, still gone when a newer revision
// repeats the same twos, and shown again after a view without twos has come in between.
test('the twos are announced once', () => {
  const twos = { trixTwos: [{ seat: 1, card: trixCard('clubs', 2) }] };
  const ladder = (rest: Partial<RoomView>) => trixRoom({ phase: 'ladder' }, rest);
  const note = () => screen.queryByText('The twos are on the table') !== null;
  show(ladder(twos));
  const seen = [note()];
  act(() => jest.advanceTimersByTime(4000));
  seen.push(note());
  screen.rerender(table(ladder({ ...twos, revision: 213 })));
  seen.push(note());
  screen.rerender(table(ladder({ revision: 214 })));
  screen.rerender(table(ladder({ ...twos, revision: 215 })));
  seen.push(note());
  expect(seen).toEqual([true, false, false, true]);
});

// Each row gives a title, the scores by seat, whether pairs play, and the texts expected in the
// headline and the verdict. In the third row seats 0 and 2 have 120 + 90 = 210 against 0 + 200 =
// 200, so they win although seat 3 has the best single score. In the last row both pairs have 100.
test.each<[string, number[], boolean, string, string]>([
  ['a single winner', [120, 300, 0, 0], false, 'Ziad', 'Not yours this time'],
  ['a shared first place', [300, 300, 0, 0], false, 'tie', 'tie'],
  ['the better pair', [120, 0, 90, 200], true, 'Salma & Lubna', 'You two win'],
  ['two equal pairs', [100, 50, 0, 50], true, 'tie', 'tie'],
])('the end of the game names %s', (_, scores, partners, headline, verdict) => {
  // Having `sides` marks the game as one of pairs. Its zeros don't matter for the winner, which is
  // worked out from `scores`.
  const sides = partners ? [0, 0] : null;
  render(table(trixRoom({ phase: 'finished', hand: [], scores, partners, sides, remaining: 0 })));
  // Removes the invisible marks that isolate names from the direction of the text around them, as
  // they would break the comparison with plain names.
  const texts = screen
    .getAllByText(/./)
    .map(({ props }) => String(props.children).replace(/[\u2066-\u2069]/g, ''));
  const told = (part: string) =>
    texts.some((text) => text.toLowerCase().includes(part.toLowerCase()));
  expect([told(headline), told(verdict)]).toEqual([true, true]);
});

test('what a computer player says at the end of the game is shown with its name', () => {
  const channel = new TalkChannel();
  const names = ['Maximiliane Sophie'];
  const line = { id: '1', seat: 0, text: 'Again!', accessibilityText: 'Again, friends!' };
  render(
    <TableTalkLine
      channel={channel}
      faceOf={() => 1}
      kinds={GAME_OVER_TALK}
      lang="en"
      nameOf={(seat) => names[seat]}
    />,
  );
  act(() => channel.say({ ...line, kind: 'gameWon' } as TalkSaid));
  expect(screen.getByLabelText('Maximiliane Sophie: Again, friends!')).toBeTruthy();
  // The drawn name is shortened and wrapped in isolating marks, while the label above keeps the
  // full name for screen readers.
  expect(screen.getByText('\u2068Maximilian\u2069: Again!')).toBeTruthy();
  // A kind that is not in `kinds` is not shown, and it also takes away the line that was there
  // before.
  act(() => channel.say({ ...line, kind: 'wonTrick' } as unknown as TalkSaid));
  expect(screen.queryByText(/Again/)).toBeNull();
});
