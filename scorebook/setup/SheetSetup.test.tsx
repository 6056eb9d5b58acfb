/*
 * Plays through the setup screens as a user would: each test mounts a start state in a small host
 * component, presses or types, and then checks the screen, the mocks or the state that came out.
 * `setup` holds the last state that the screens handed to `onChange`. It is not reset between
 * tests, so a test has to cause a change before it reads it. The three mocks are shared as well,
 * but they are cleared before each test.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { FEMININE_FACES, MASCULINE_FACES } from '@/contracts/avatars';
import { emptySetup, type SheetSetupState } from '@/scorebook/engine/setup/setup';
import { setupFor } from '@/scorebook/engine/test-sheets';
import type { OpenSheetRow } from '@/scorebook/sheets/open-games';

import type { GatheringGuests } from './GuestChips';
import { SheetSetup } from './SheetSetup';
import { applyActions } from './step-props';

const onPlay = jest.fn();
const onResume = jest.fn();
const onDelete = jest.fn();
beforeEach(() => jest.clearAllMocks());

let setup: SheetSetupState;

type WizardProps = { start: SheetSetupState; guests?: GatheringGuests; open?: OpenSheetRow[] };

/**
 * `SheetSetup` only shows the setup that it is given, so this host holds the state and feeds each
 * change back. Without that, a second press would start again from `start`.
 */
function Wizard({ start, guests = [], open }: WizardProps) {
  const [held, setHeld] = useState(start);
  return (
    <SheetSetup
      busy={false}
      error={null}
      fromGathering={false}
      guests={guests}
      lang="en"
      onBack={() => {}}
      onChange={(next) => {
        // Copied out of the component so that the tests can read the state after a press.
        setup = next;
        setHeld(next);
      }}
      onDelete={onDelete}
      onPlay={onPlay}
      onResume={onResume}
      open={open}
      setup={held}
    />
  );
}

const show = (start: SheetSetupState, props: Partial<WizardProps> = {}) =>
  render(<Wizard start={start} {...props} />);
/**
 * Opens the wizard directly at a step, without walking through the ones before it.
 */
const at = (start: SheetSetupState, step: SheetSetupState['step']) => ({ ...start, step });
/**
 * Each ID is looked up just before its own press, so a later one may belong to an element that
 * only an earlier press brings up, as `mode-teams` does after `game-trix`.
 */
const tap = (...ids: string[]) => ids.forEach((id) => fireEvent.press(screen.getByTestId(id)));
const has = (id: string) => screen.queryByTestId(id) !== null;
/**
 * Finds a field by the text it shows now. If several match, the first one is changed, so an empty
 * `text` fills the first empty field.
 */
const retype = (text: string, next: string) =>
  fireEvent.changeText(screen.getAllByDisplayValue(text)[0], next);
const names = () => setup.players.map(({ name }) => name);

test('the players choose a game on the first page, then its mode', () => {
  show(emptySetup());
  // `\W` lets characters such as invisible direction marks stand around the numbers.
  expect(screen.getByLabelText(/1\W+of \W*5/)).toBeTruthy();
  expect(screen.getByText('What are you playing?')).toBeTruthy();
  tap('game-trix', 'mode-teams');
  expect(setup).toMatchObject({ game: 'trix', mode: 'teams', step: 'players' });
  expect(screen.getByLabelText(/3\W+of \W*5/)).toBeTruthy();
});

/** An open game that was last changed so many hours ago. */
const openGame = (id: string, hours: number): OpenSheetRow => ({
  id,
  game: 'other',
  teams: false,
  status: 'playing',
  rounds: 2,
  updatedAt: new Date(Date.now() - hours * 3_600_000).toISOString(),
  sides: [],
});

test('open games can be resumed, and deleted after a confirmation', () => {
  const row = openGame('a', 0);
  // Both rows were changed just now, so both count as fresh and the heading for new games replaces
  // the question.
  show(emptySetup(), { open: [row, { ...row, id: 'b', status: 'ended' }] });
  expect(screen.queryByText('What are you playing?')).toBeNull();
  expect(screen.getByText('New game')).toBeTruthy();
  expect(screen.getByText('See the result')).toBeTruthy();

  // Asking about b takes back the question about a, and neither press deletes anything yet.
  tap('open-delete-a', 'open-delete-b');
  expect([has('open-delete-yes-a'), onDelete.mock.calls]).toEqual([false, []]);
  tap('open-delete-yes-b', 'open-resume-a');
  expect([onDelete.mock.calls, onResume.mock.calls]).toEqual([[['b']], [['a']]]);
});

test('open games that nobody has touched for a day stand below the new ones', () => {
  // The matches come in the order in which they are rendered, so this list shows what stands above
  // what. `game-trix` stands for the choice of a new game.
  const places = () =>
    screen.getAllByTestId(/^(open-game-\w+|game-trix)$/).map(({ props }) => props.testID);
  // 23 and 25 hours lie on either side of the limit of one day.
  show(emptySetup(), { open: [openGame('tonight', 23), openGame('before', 25)] });
  expect(places()).toEqual(['open-game-tonight', 'game-trix', 'open-game-before']);
  screen.unmount();

  show(emptySetup(), { open: [openGame('before', 25)] });
  expect(places()).toEqual(['game-trix', 'open-game-before']);
  expect(screen.getByText('What are you playing?')).toBeTruthy();
});

test('missing names are pointed out when the players try to go on, duplicate names at once', () => {
  const start = applyActions(setupFor('uno', { players: 2 }), {
    type: 'RENAME_PLAYER',
    id: 'p1',
    name: '',
  });
  show(at(start, 'players'));
  // With only two players nobody can be removed, and the missing name is not mentioned before the
  // first try.
  expect([has('player-remove-p0'), screen.queryByText('Type a name')]).toEqual([false, null]);
  tap('setup-play');
  expect(screen.getByText('Type a name')).toBeTruthy();
  expect(onPlay).not.toHaveBeenCalled();

  // Spaces and capitals do not make a name different: " amal " clashes with the first player's
  // name, and both rows say so.
  retype('', ' amal ');
  expect(screen.getAllByText('This name is taken')).toHaveLength(2);
  retype(' amal ', 'Rana');
  tap('player-face-p1', 'face-41', 'player-me-p1', 'setup-play');
  expect(setup.players[1]).toEqual({ id: 'p1', name: 'Rana', face: 41, me: true });
  expect(onPlay).toHaveBeenCalledTimes(1);
  // A second press on the same mark takes it away again, and a third player makes removing
  // possible.
  tap('player-me-p1', 'player-add');
  expect([setup.players.some(({ me }) => me), has('player-remove-p0')]).toEqual([false, true]);
});

test('a face follows the name as it is typed, until the players choose one', () => {
  const start = applyActions(setupFor('tarneeb'), { type: 'RENAME_PLAYER', id: 'p1', name: '' });
  show(at(start, 'players'));
  retype('', 'ليلى');
  // The lists of faces count from one, while a player's `face` counts from zero.
  expect(FEMININE_FACES).toContain(setup.players[1].face + 1);
  retype('ليلى', 'عمر');
  expect(MASCULINE_FACES).toContain(setup.players[1].face + 1);
  tap('player-face-p1', 'face-41');
  retype('عمر', 'ليلى');
  expect(setup.players[1]).toMatchObject({ name: 'ليلى', face: 41 });
});

test('namesakes get different faces, unless somebody chooses the same one', () => {
  show(at(setupFor('other', { players: 2 }), 'players'));
  tap('player-add', 'player-add', 'player-add');
  const faces = () => setup.players.slice(2).map(({ face }) => face);
  // The three added players have no names yet, so each round fills the next empty field: p2, then
  // p3, then p4.
  for (const name of ['محمد', 'Mohammed', 'Mohamed']) retype('', name);
  expect(new Set(faces()).size).toBe(3);
  for (const face of faces()) expect(MASCULINE_FACES).toContain(face + 1);

  // p4 takes the face of p2 by choice, and a new spelling of the name must not change it again.
  tap('player-face-p4', `face-${faces()[0]}`);
  retype('Mohamed', 'Muhammad');
  expect(faces()[2]).toBe(faces()[0]);
});

test('people of the gathering can be added as players, each only once', () => {
  const long = 'x'.repeat(30);
  // A name of spaces only leaves the place free for a guest.
  const start = applyActions(setupFor('tarneeb'), { type: 'RENAME_PLAYER', id: 'p1', name: ' ' });
  const guests = [
    { name: 'AMAL ', avatarId: 1 },
    { name: long, avatarId: 50 },
    { name: 'Zein', avatarId: 0 },
  ];
  show(at(start, 'players'), { guests });
  expect(screen.queryByLabelText('AMAL')).toBeNull();
  // The first guest is already playing as Amal and is not offered, so `guest-0` is the one with
  // the long name. Of its 30 letters, 24 are kept.
  tap('guest-0');
  expect(setup.players[1]).toMatchObject({ name: long.slice(0, 24), face: 41 });
  // No place is left, and the guest with the long name is not offered again.
  tap('guest-0');
  expect(names()).toEqual(['Amal', long.slice(0, 24), 'Carla', 'Dana']);
  expect(has('guest-1')).toBe(false);
});

test('players are put into teams by a draw or by taps', () => {
  const start = applyActions(
    setupFor('tarneeb'),
    { type: 'ASSIGN_TEAM', id: 'p3', team: null },
    { type: 'SET_TEAM_NAME', team: 0, name: 'Winners' },
  );
  show(at(start, 'teams'));
  expect(screen.getByTestId('setup-next')).toBeDisabled();
  // p3 leaves the pool first. Then p0 changes sides, and since that team now has two members, p1
  // comes over in exchange.
  tap('pool-p3', 'member-p0');
  expect(setup.teams).toEqual([
    ['p2', 'p1'],
    ['p3', 'p0'],
  ]);
  tap('team-reset-0');
  expect(setup.teamNames).toEqual([null, null]);
  // The draw is random, so only the size of the teams can be checked.
  tap('teams-draw', 'setup-next');
  expect(setup).toMatchObject({ step: 'seats', teams: [{ length: 2 }, { length: 2 }] });
});

test('seats can be swapped, and the first king is chosen by a tap', () => {
  show(at({ ...setupFor('trix'), startId: null }, 'seats'));
  expect(screen.getByTestId('setup-play')).toBeDisabled();
  tap('seat-1');
  expect(setup.startId).toBe('p1');
  // Pressing the same seat twice while arranging swaps nothing, and `seats` stays null.
  tap('seats-arrange', 'seat-1', 'seat-1');
  expect(setup.seats).toBeNull();
  tap('seats-arrange', 'seat-1', 'seat-2');
  // The first king is stored as a player and not as a seat, so p1 remains king after moving to the
  // third place.
  expect([setup.seats, setup.startId]).toEqual([['p0', 'p2', 'p1', 'p3'], 'p1']);
  tap('setup-play');
  expect(onPlay).toHaveBeenCalledTimes(1);
});

test('house rules are changed by a tap, and the target on the number pad', () => {
  // A missing name also keeps the game from being started from the rules.
  const nameless = applyActions(setupFor('other'), { type: 'RENAME_PLAYER', id: 'p1', name: '' });
  show(at(nameless, 'rules'));
  expect(screen.getByTestId('setup-play')).toBeDisabled();
  tap('rule.other.lowerWins', 'target-set');
  // The sign key has no effect on a target: 1, sign, 2, 0 gives 120.
  tap(...['1', 'sign', '2', '0'].map((key) => `target-pad-${key}`), 'target-pad-done');
  expect(setup.rules).toEqual({ game: 'other', target: 120, lowerWins: true });
  tap('target-set');
  expect(screen.getByTestId('target-pad-display')).toHaveTextContent(/120/);
  // Three deletions empty the display, and confirming an empty number means that there is no
  // target.
  tap(...['delete', 'delete', 'delete', 'done'].map((key) => `target-pad-${key}`));
  expect(setup.rules).toMatchObject({ target: null });
  tap('rules-reset');
  expect(setup.rules).toMatchObject({ lowerWins: false });
});
