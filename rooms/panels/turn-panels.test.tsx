/*
 * Checks the panels of team games, the word chain and yes or no, where the controls and texts
 * depend on the seat, the phase and the time. `testTeamGame` and `testParty` supply a running turn
 * in which seat 0 acts and seat 1 referees, and the cases change a few fields of it; seat 0 is
 * also the host. `buttons` lists all buttons on the screen, so the tables of cases fail on an
 * extra control as well as on a missing one. `RemoteTeam` and `RemoteParty` report to the shared
 * `onAction` mock.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';

import type { PartyView, TeamGameView } from '@/contracts/table/party';
import type { RoomView } from '@/contracts/table/view';

import { AnswersLine, RoundLine } from './lines';
import { RemoteParty } from './RemoteParty';
import { RemoteTeam } from './RemoteTeam';
import { TeamLobby } from './TeamLobby';
import { testParty, testRoom, testTeamGame } from './test-room';
import { button, press, shown } from './test-screen';

const onAction = jest.fn();
beforeEach(() => {
  // The tests move the time on themselves. `Date.now()` starts at the real present, which differs
  // from `NOW`, so the panels have to count from `serverNow`.
  jest.useFakeTimers();
  onAction.mockClear();
});

/**
 * Names a button by its label or, without one, by its text, in the order of the tree, so a changed
 * order fails the tests too.
 */
const buttons = () =>
  screen.queryAllByRole('button').map((one) => one.props['aria-label'] ?? textOf(one));
type Drawn = { children: (string | Drawn)[] };
const textOf = (node: Drawn): string =>
  node.children.map((child) => (typeof child === 'string' ? child : textOf(child))).join('');

describe('team games', () => {
  const names = ['Rima', 'Sami', 'Nour', 'Ziad'];
  const view = (self: number, game: Partial<TeamGameView>, more: Partial<RoomView> = {}) => (
    <RemoteTeam
      busy={false}
      lang="en"
      onAction={onAction}
      room={testRoom(names, self, {
        game: 'banned',
        teams: [0, 1, 0, 1],
        scores: [1, 0, 1, 0],
        teamGame: testTeamGame(game),
        ...more,
      })}
    />
  );
  const card = ['Lamp', 'light', 'bulb'];

  // The defaults are a running turn in round 1 of 4. Rounds count from 0, so round 3 is the last
  // and its button leads to the results. The referee of charades has no button for a forbidden
  // word. A deadline of 0 lies long before `serverNow`, so the time is up, and then not even the
  // host has a control.
  test.each<[string, number, Partial<TeamGameView>, string[]]>([
    ['actor and host', 0, { card }, ['Hide card', 'Skip', 'Pause for everyone']],
    ['referee', 1, { card }, ['Hide card', 'Correct — they got it!', 'Forbidden word spoken!']],
    ['referee of charades', 1, { kind: 'charades' }, ['Correct — they got it!']],
    [
      'referee and host',
      0,
      { referee: 0, actor: 2 },
      ['Correct — they got it!', 'Forbidden word spoken!', 'Pause for everyone'],
    ],
    ['player who guesses', 2, {}, []],
    [
      'referee in a dispute',
      1,
      { phase: 'dispute' },
      ['Said it — end turn', 'Did not say it — resume'],
    ],
    ['host after a turn', 0, { phase: 'result' }, ['Next turn']],
    ['host after the last turn', 0, { phase: 'result', round: 3 }, ['Table results']],
    ['host when the time is up', 0, { deadline: 0 }, []],
  ])('controls of the %s', (_, self, game, expected) => {
    render(view(self, game));
    expect(buttons()).toEqual(expected);
  });

  // Hiding lasts through a pause of the same turn, but not into the result or round 2. A card with
  // one entry has no words to avoid, so the heading for them is missing.
  test('a hidden card stays hidden until the next turn or the result', () => {
    render(view(0, { card }));
    press('Hide card');
    expect(screen.queryByText('Lamp')).toBeNull();
    screen.rerender(view(0, { card, phase: 'paused' }));
    expect(screen.queryByText('Lamp')).toBeNull();
    screen.rerender(view(0, { card, phase: 'result' }));
    expect(screen.getByText('Lamp')).toBeVisible();
    screen.rerender(view(0, { card: ['Sea'], round: 2 }));
    expect(screen.getByText('Sea')).toBeVisible();
    expect(screen.queryByText('Do not say')).toBeNull();
  });

  test.each([
    [1, 'Correct — they got it!'],
    [0, 'Points this turn: 0'],
  ])('after a turn that earned %i, all players read how it went', (award, text) => {
    render(view(3, { phase: 'result', award }));
    expect(shown(text)).toBe(true);
    // An older service does not tell.
    screen.rerender(view(3, { phase: 'result' }));
    expect(shown(text)).toBe(false);
  });

  test('after the last turn, the others read that the results follow', () => {
    // The round of the room itself may be behind that of the game.
    render(view(3, { phase: 'result', round: 3 }));
    expect(shown('The host will show the results.')).toBe(true);
  });

  test('only the team whose turn it is is told to guess', () => {
    const guessing = [0, 1, 2, 3].filter((self) => {
      const { unmount } = render(view(self, { activeTeam: 1 }));
      const isTold = screen.queryByText(/^Guess with your team/) !== null;
      unmount();
      return isTold;
    });
    expect(guessing).toEqual([1, 3]);
  });

  test('the referee writes the title', () => {
    render(view(1, { kind: 'charades', phase: 'prepare' }));
    const field = screen.getByLabelText('Film or series title');
    fireEvent.changeText(field, '  ');
    expect(button('Save title')).toBeDisabled();
    fireEvent.changeText(field, ' Night Train ');
    press('Save title');
    expect(onAction).toHaveBeenCalledWith('team-prepare', 'Night Train');
  });

  // Seat 5 belongs to Fire. With 4 players against 2, Mint is full; with 3 against 3, a fourth may
  // still join. The button of the player's own team is disabled as well.
  test('a player can’t join a full team', () => {
    const onSelect = jest.fn();
    const lobby = (teams: (0 | 1)[]) => (
      <TeamLobby
        busy={false}
        lang="en"
        onSelect={onSelect}
        room={testRoom(['A', 'B', 'C', 'D', 'E', 'F'], 5, { phase: 'lobby', teams })}
      />
    );
    render(lobby([0, 0, 0, 0, 1, 1]));
    expect(button('Choose this team: Team Mint')).toBeDisabled();
    expect(button('Your team: Team Fire')).toBeDisabled();
    screen.rerender(lobby([0, 0, 0, 1, 1, 1]));
    press('Choose this team: Team Mint');
    expect(onSelect).toHaveBeenCalledWith(0);
  });
});

describe('the word chain, and yes or no', () => {
  const names = ['Rima', 'Sami', 'Nour'];
  const view = (self: number, party: Partial<PartyView>, lang: 'en' | 'de' = 'en') => (
    <RemoteParty
      busy={false}
      lang={lang}
      onAction={onAction}
      room={testRoom(names, self, { game: 'chain', party: testParty(party) })}
    />
  );
  const words = ['بيت', 'قمر'];

  // Without changes, seat 0 is on turn in the chain and seat 1 is the referee. In yes or no, a
  // listener can report a forbidden word but the player on turn cannot. Once the deadline has
  // passed, both of them can confirm it. Round 2 of 3 is the last.
  test.each<[string, number, Partial<PartyView>, string[]]>([
    ['player and host', 0, {}, ['Done — let the group check', 'Pause for everyone']],
    ['listener', 2, { words }, []],
    ['listener of yes or no', 2, { kind: 'yesno' }, ['Forbidden word spoken!']],
    ['player of yes or no', 0, { kind: 'yesno' }, ['Pause for everyone']],
    ['player when the time is up', 0, { deadline: 0 }, ['Confirm time is up']],
    ['listener when the time is up', 2, { deadline: 0 }, ['Confirm time is up']],
    ['host after the last turn', 0, { phase: 'result', round: 2 }, ['See results']],
  ])('controls of the %s', (_, self, party, expected) => {
    render(view(self, party));
    expect(buttons()).toEqual(expected);
  });

  test('the referee can only add a single word that is new to the chain', () => {
    render(view(1, { phase: 'judge', words }));
    const field = screen.getByLabelText('New word');
    // The first is بيت with vowel signs, which do not make it a new word; the second has a digit
    // after the word, and the third is two words.
    for (const refused of ['بَيْت', 'قمر 2', 'بيت كبير']) {
      fireEvent.changeText(field, refused);
      expect(screen.getByText(/^Enter one new word/)).toBeVisible();
      expect(button('Correct — add and pass')).toBeDisabled();
    }
    fireEvent.changeText(field, 'شمس ');
    press('Correct — add and pass');
    // Unlike the title in charades, the word is passed on as typed, with the space at its end.
    expect(onAction).toHaveBeenCalledWith('party-correct', 'شمس ');
  });

  // An empty chain cannot be recited wrongly, so the button that eliminates and the reminder of
  // the order appear only once there are words.
  test('before the first word, the referee has nothing to check and can put nobody out', () => {
    render(view(1, { phase: 'judge', words: [], wordCount: 0 }));
    expect(buttons()).toEqual(['Correct — add and pass']);
    expect(shown('Check the exact order before adding the new word.')).toBe(false);
    screen.rerender(view(1, { phase: 'judge', words }));
    expect(buttons()).toEqual(['Correct — add and pass', 'Wrong — eliminate']);
    expect(shown('Check the exact order before adding the new word.')).toBe(true);
  });

  // Seat 0 is on turn and does not get the chain even in the result. Seat 2 reads it numbered from
  // 1 and sees seat 1 marked as out.
  test('the chain is hidden from the player who recites it', () => {
    render(view(0, { phase: 'result' }));
    expect(screen.getByText(/^The chain stays hidden/)).toBeVisible();
    screen.rerender(view(2, { words, alive: [true, false, true] }));
    expect(screen.getByText('2. قمر')).toBeVisible();
    expect(screen.getByText('Eliminated')).toBeVisible();
  });

  test.each<[string, Partial<PartyView>, RegExp]>([
    ['to begin the chain', { phase: 'ready', wordCount: 0 }, /^First turn: choose a word/],
    ['to recite the chain and add a word', { phase: 'ready' }, /then add a word/],
    ['the same while the time runs', {}, /then add a word/],
    ['to answer without some words', { kind: 'yesno', phase: 'ready' }, /^The others ask you/],
    ['which words, before the time runs', { kind: 'yesno', phase: 'ready' }, /^Do not say/],
    ['this also while the time runs', { kind: 'yesno' }, /^The others ask you/],
    ['to wait for the others', { phase: 'judge' }, /^The group judges/],
  ])('the player on turn is told %s', (_, party, task) => {
    render(view(0, party));
    expect(screen.getByText(task)).toBeVisible();
  });

  // Seat 2 is not on turn, not the referee and not the host, so the text alone has to tell who
  // acts next.
  test.each<[PartyView['phase'], RegExp]>([
    ['ready', /^Waiting for the player or referee$/],
    ['dispute', /^Waiting for the player or referee$/],
    ['paused', /^Waiting for the host/],
    ['result', /^Waiting for the host/],
  ])('in the phase “%s”, who has no button reads whom the table waits for', (phase, wait) => {
    render(view(2, { kind: 'yesno', phase }));
    expect(buttons()).toEqual([]);
    expect(screen.getByText(wait)).toBeVisible();
  });

  test('a new question comes every eight seconds', () => {
    const asked = () => screen.getAllByRole('heading').map(textOf).at(-1);
    render(view(2, { kind: 'yesno' }));
    const first = asked();
    act(() => jest.advanceTimersByTime(7_000));
    expect(asked()).toBe(first);
    // 7 + 2 = 9 seconds, which is past the change at 8.
    act(() => jest.advanceTimersByTime(2_000));
    expect(asked()).not.toBe(first);
  });

  test('the players are drawn only once a second while time passes', () => {
    const onRender = jest.fn();
    render(
      <Profiler id="party" onRender={onRender}>
        {view(2, {})}
      </Profiler>,
    );
    onRender.mockClear();
    // 50 steps of 100 ms make 5 seconds, so about 5 drawings are expected, and the limit of 6
    // leaves room for one more. A separate `act` for each step keeps React from merging the
    // updates of several steps.
    for (let tick = 0; tick < 50; tick += 1) act(() => jest.advanceTimersByTime(100));
    expect(onRender.mock.calls.length).toBeLessThanOrEqual(6);
  });
});

test('in Arabic, no panel counts with a slash', () => {
  const room = testRoom(['Rima', 'Sami', 'Nour', 'Ziad'], 1, {
    teams: [0, 1, 0, 1],
    teamGame: testTeamGame({ round: 0 }),
    party: testParty({ kind: 'yesno' }),
  });
  // `as const` keeps `lang` as the literal `ar`; as a plain `string` it would not fit a `Locale`.
  const panel = { busy: false, lang: 'ar', onAction, room } as const;
  render(
    <>
      <RoundLine label="سؤال" lang="ar" room={room} />
      <AnswersLine lang="ar" room={room} />
      <RemoteTeam {...panel} />
      <RemoteParty {...panel} />
    </>,
  );
  // `\d` matches only the digits 0–9, so the four counts have to use these and not Arabic-Indic
  // ones.
  expect(screen.getAllByText(/\d من \d/)).toHaveLength(4);
  expect(screen.queryByText(/\d\s*\/\s*\d/)).toBeNull();
});
