/*
 * Tests the whole board through what a player can read and tap. Sheets are built with the real
 * engine helpers and passed to a small wrapper that holds the open panel, while the handlers are
 * mocks. A tap therefore never changes the sheet by itself: a test that needs the next state
 * renders again with another sheet. The short helpers below do the tapping and reading by test id.
 */
import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { useState } from 'react';

import { entryReducer, startEntry } from '@/scorebook/engine/entry/entry';
import { undoneRounds } from '@/scorebook/engine/pile';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, newSheet, played } from '@/scorebook/engine/test-sheets';

import type { BoardPanel, SheetBoardProps } from './board-props';
import { SheetBoard } from './SheetBoard';
import { KINGDOM } from './test-kingdom';

/**
 * Shared by all tests, so the calls are cleared before each one; otherwise a toHaveBeenCalled
 * could pass on a tap from an earlier test.
 */
const calls = {
  onBack: jest.fn(),
  onRecord: jest.fn(),
  onUndo: jest.fn(),
  onRedo: jest.fn(),
  onEdit: jest.fn(),
  onChangeBids: jest.fn(),
  onSetRules: jest.fn(),
  onEndEarly: jest.fn(),
  onNewGame: jest.fn(),
  onRename: jest.fn(),
  onSetKing: jest.fn(),
};
beforeEach(() => jest.clearAllMocks());

type BoardProps = { sheet: ScoreSheet } & Partial<SheetBoardProps>;

/**
 * Stands in for the parent that owns the panel. Rendering again with a new sheet keeps this state,
 * so a menu page opened before stays open, which several tests rely on. The given props are spread
 * last and override the defaults; leaving out undone on a later render brings back the empty list.
 */
function Board(props: BoardProps) {
  const [panel, setPanel] = useState<BoardPanel | null>(null);
  return (
    <SheetBoard
      busy={false}
      lang="en"
      message={null}
      onPanel={setPanel}
      panel={panel}
      undone={[]}
      unsaved={false}
      {...calls}
      {...props}
    />
  );
}

const show = (sheet: ScoreSheet, props: Partial<SheetBoardProps> = {}) =>
  render(<Board sheet={sheet} {...props} />);
/**
 * Presses one after the other; getByTestId throws when an element is missing, so the order of the
 * ids must follow what each press opens. has, below, uses queryByTestId and can check for absence.
 */
const tap = (...ids: string[]) => ids.forEach((id) => fireEvent.press(screen.getByTestId(id)));
const has = (id: string) => screen.queryByTestId(id) !== null;

/** The text of an element, without the invisible marks around names and numbers. */
const read = (id: string): string =>
  textOf(within(screen.getByTestId(id)).getAllByText(/./)).replace(/[\u2066-\u2069]/g, '');
/**
 * Joins the pieces inside one text without a space and separate texts with a space, so a tile
 * reads as name, place and total: "Amal 1 9".
 */
const textOf = (elements: { props: { children?: unknown } }[]) =>
  elements.map(({ props }) => [props.children].flat().join('')).join(' ');

const free = (...points: number[]): RoundInput => ({ kind: 'free', facts: { points } });
/**
 * bidderTeamTricks counts the tricks of both partners, not those of the bidder alone.
 */
const tarneeb = (bidder: number, bid: number, bidderTeamTricks: number): RoundInput => ({
  kind: 'tarneeb',
  facts: { bidder, bid, trump: 'hearts', bidderTeamTricks },
});
const [king] = KINGDOM;

describe('standings', () => {
  const other = (rules: object, ...rounds: RoundInput[]) =>
    played(newSheet('other', { players: 3, rules }), ...rounds);

  test.each([
    ['ties share a place', other({}, free(9, 4, 9)), ['1 9', '3 4', '1 9']],
    [
      'the lowest total leads where the rules say so',
      other({ lowerWins: true }, free(9, 4, 7)),
      ['3 9', '1 4', '2 7'],
    ],
  ])('%s', (_, sheet, places) => {
    show(sheet);
    // Removing the name leaves place and total: "3 4" means third place with 4 points. With 9, 4
    // and 9 the two leaders share place 1, and place 2 is skipped.
    const tiles = sheet.players.map(({ name }, seat) =>
      read(`player-tile-${seat}`).replace(`${name} `, ''),
    );
    expect(tiles).toEqual(places);
  });

  // The target is 31. A bid of 7 with 9 tricks earns 9, leaving 22, and the other team stays at
  // 31. A bid of 8 with 7 tricks costs 8, so 39 are missing, while the other team takes its 6
  // tricks and needs 25.
  test.each([
    ['after a bid that was made', [tarneeb(0, 7, 9)], ['22 to go to 31', '31 to go to 31']],
    ['with a total below zero', [tarneeb(0, 8, 7)], ['39 to go to 31', '25 to go to 31']],
  ])('tarneeb teams see how many points they still need %s', (_, rounds, lines) => {
    show(played(newSheet('tarneeb'), ...rounds));
    expect([0, 1].map((team) => read(`team-line-${team}`))).toEqual(lines);
  });

  // After this round the second team's line is empty and is therefore not drawn at all; just the
  // leading team states the difference.
  test('trix teams see whether they are level, or by how much one is ahead', () => {
    const sheet = newSheet('trix', { mode: 'teams' });
    show(sheet);
    expect([read('team-line-0'), read('team-line-1')]).toEqual(['Level', 'Level']);
    screen.rerender(<Board sheet={played(sheet, king)} />);
    expect(read('team-line-0')).toBe('Ahead by 75');
    expect(has('team-line-1')).toBe(false);
  });

  // The same round as above puts Basel at minus 75. The expected text uses the real minus sign,
  // U+2212, not a hyphen.
  test('trix teams see their lowest single score where it can lose them the game', () => {
    const rules = { teamScoring: 'worstLoses' } as const;
    show(played(newSheet('trix', { mode: 'teams', rules }), king));
    expect(read('team-line-1')).toBe('Lowest: Basel \u221275');
  });

  // All bid 3 and take 4, 5, 2 and 2 tricks, so the seats end at 3, 3, −3 and −3. Seats 0 and 1
  // get the mark, and the first team, seats 0 and 2, adds up to 0.
  test('forty-one marks the players whose own total is above zero', () => {
    const bids = after(newSheet('fortyone'), { type: 'bids', bids: [3, 3, 3, 3] });
    show(played(bids, { kind: 'fortyone', facts: { taken: [4, 5, 2, 2] } }));
    expect([0, 1, 2, 3].filter((seat) => has(`seat-above-${seat}`))).toEqual([0, 1]);
    expect(read('seat-total-2')).toBe('\u22123');
    expect(read('team-total-0')).toBe('0');
  });
});

describe('the next round', () => {
  // Saves an entry that has been started but not finished; the button then offers to continue it
  // instead of naming the step.
  const drafted = (sheet: ScoreSheet) =>
    after(sheet, { type: 'saveDraft', draft: { step: 'bids', facts: startEntry(sheet) } });
  const bids = after(newSheet('fortyone'), { type: 'bids', bids: [3, 4, 5, 6] });

  test.each([
    ['Record round 1', newSheet('trix')],
    ['Record round 2', played(newSheet('tarneeb'), tarneeb(0, 7, 7))],
    ['Record the bids', newSheet('fortyone')],
    ['Record the tricks', bids],
    ['Continue the round', drafted(newSheet('fortyone'))],
  ])('the button says "%s"', (label, sheet) => {
    show(sheet);
    expect(read('board-record')).toBe(label);
    tap('board-record');
    expect(calls.onRecord).toHaveBeenCalled();
  });

  test('until the tricks are entered, the bids can be changed, but no round undone', () => {
    show(bids);
    expect(read('pending-bids')).toBe('Bids: Basel 4 · Carla 5 · Dana 6 · Amal 3');
    // The menu is opened as well, because the missing menu-end-open would prove nothing while the
    // menu is shut.
    tap('change-bids', 'board-menu');
    expect(calls.onChangeBids).toHaveBeenCalled();
    expect(['board-undo', 'menu-end-open'].filter(has)).toEqual([]);
  });

  test('a king can be chosen only before a kingdom begins, from the players with contracts left', () => {
    const sheet = newSheet('trix');
    show(sheet);
    tap('not-king');
    expect(screen.getByText(/^Who holds the seven of hearts/)).toBeTruthy();
    tap('set-king-3');
    expect(calls.onSetKing).toHaveBeenCalledWith(3);
    // Four contracts of the kingdom are played and the fifth is due, so the king is fixed. Once
    // all five are played, seat 0 has none left and the choice is between seats 1, 2 and 3.
    screen.rerender(<Board sheet={played(sheet, ...KINGDOM.slice(0, 4))} />);
    expect(read('kingdom-strip')).toBe("Amal's kingdom\u00a0· 5\u00a0of\u00a05");
    expect(has('not-king')).toBe(false);

    screen.rerender(<Board sheet={played(sheet, ...KINGDOM)} />);
    tap('not-king');
    expect([0, 1, 2, 3].filter((seat) => has(`set-king-${seat}`))).toEqual([1, 2, 3]);
    // The king picker and the menu share one panel value, so opening the menu closes the picker.
    // The next line closes the menu again before it reopens the picker.
    tap('board-menu');
    expect(has('set-king-2')).toBe(false);
    tap('board-menu', 'not-king', 'set-king-2');
    expect(calls.onSetKing).toHaveBeenCalledWith(2);
    expect(has('set-king-2')).toBe(false);
  });
});

describe('the menu', () => {
  test('typed names stay until the menu is closed, and are saved together', () => {
    show(newSheet('tarneeb'));
    tap('board-menu', 'menu-names-open');
    const secondPlayer = () => screen.getByLabelText(/^Player .*2/);
    fireEvent.changeText(secondPlayer(), 'Bassel');
    fireEvent.changeText(screen.getByLabelText(/^Name of .*Team A/), ' Owls ');
    fireEvent.changeText(screen.getByLabelText(/^Name of .*Team B/), 'Cats');
    // Resetting the second team discards the typed "Cats" and saves null, while " Owls " is saved
    // without its outer spaces. Players are keyed by id, and unchanged names are sent along too.
    tap('rename-team-reset-1', 'rename-save');
    expect(calls.onRename).toHaveBeenCalledWith({
      players: { p0: 'Amal', p1: 'Bassel', p2: 'Carla', p3: 'Dana' },
      teams: ['Owls', null],
    });
    // The score book may fail to save the names, so they stay until the menu is closed.
    expect(secondPlayer().props.value).toBe('Bassel');
    // The first tap closes the menu, which drops the typed text, and the second opens it anew.
    // onRename is a mock, so the sheet still says Basel.
    tap('board-menu', 'board-menu', 'menu-names-open');
    expect(secondPlayer().props.value).toBe('Basel');
  });

  test('the rules can no longer be changed after the first round, even if it was a redeal', () => {
    const sheet = newSheet('tarneeb');
    show(sheet);
    tap('board-menu', 'menu-rules-open');
    expect(has('rules-open')).toBe(true);
    // A redeal is stored as a round without a score. That is enough to lock the rules and to offer
    // an undo, but not to offer ending the game, the statement or a line of score changes.
    const redealt = after(sheet, { type: 'redeal', id: 'r0', reason: 'allPass' });
    screen.rerender(<Board sheet={redealt} />);
    expect(has('rules-locked')).toBe(true);
    tap('rules-close', 'board-menu');
    expect(['menu-end-open', 'board-statement', 'last-round-deltas'].filter(has)).toEqual([]);
    expect(has('board-undo')).toBe(true);
  });

  test('a game is ended early only after a confirmation', () => {
    show(played(newSheet('tarneeb'), tarneeb(0, 7, 7)));
    tap('board-menu', 'menu-end-open');
    expect(calls.onEndEarly).not.toHaveBeenCalled();
    tap('end-yes');
    expect(calls.onEndEarly).toHaveBeenCalled();
    expect(has('menu-end')).toBe(false);
  });
});

test('before a game is ended, the players are told of a round that would not count', () => {
  const sheet = played(newSheet('tarneeb'), tarneeb(0, 7, 7), tarneeb(1, 7, 7));
  // Two rounds stand and a third has been started with seat 2 as the bidder, so the warning names
  // round 3. In the undone sheet one round stands, and the warning names round 2. With neither a
  // draft nor an undone round there is no warning.
  const begun = entryReducer(sheet, startEntry(sheet), { type: 'seat', seat: 2 });
  const undone = after(sheet, { type: 'undo' });
  show(after(sheet, { type: 'saveDraft', draft: { step: 'bid', facts: begun } }));
  tap('board-menu', 'menu-end-open');
  expect(read('end-without')).toBe("Round 3 isn't recorded, so it won't count.");
  tap('end-continue');
  expect(calls.onRecord).toHaveBeenCalled();

  screen.rerender(<Board sheet={undone} undone={undoneRounds(undone)} />);
  expect(read('end-without')).toBe("Round 2 isn't recorded, so it won't count.");
  screen.rerender(<Board sheet={sheet} />);
  expect(has('end-without')).toBe(false);
});

test('of the undone rounds, the next one can be read as a whole, and redeals have no number', () => {
  const passed = after(
    played(newSheet('tarneeb'), tarneeb(0, 7, 7)),
    { type: 'redeal', id: 'redeal', reason: 'allPass' },
    { type: 'undo' },
  );
  show(passed, { undone: undoneRounds(passed) });
  // The round before the redeal still stands.
  expect(read('undo-snackbar')).toBe('Redeal — all passed Put it back');
  // Now both rounds are undone, and the older one is next to be put back. It comes first, with its
  // number and no line limit; the redeal after it has no number and is cut to one line.
  const sheet = after(passed, { type: 'undo' });
  screen.rerender(<Board sheet={sheet} undone={undoneRounds(sheet)} />);
  const lines = within(screen.getByTestId('undo-snackbar')).getAllByText(/7|passed/);
  expect(lines.map(({ props }) => [textOf([{ props }]), props.numberOfLines])).toEqual([
    [expect.stringMatching(/^1 · Bid/), undefined],
    ['Redeal — all passed', 1],
  ]);
});

test('while the sheet is being saved, the buttons that change it are disabled', () => {
  const sheet = played(newSheet('trix'), ...KINGDOM);
  // The entry is written by hand, since any undone round is enough to bring up the redo button.
  const undone = [{ round: sheet.rounds[0], number: 1 }];
  show(sheet, { busy: true, undone });
  // These two taps work while busy, because they merely open the king picker and a log row. The
  // buttons found inside are the ones that must be disabled; going back stays possible.
  tap('not-king', 'log-row-r4');
  const waiting = ['board-record', 'undo-redo', 'board-undo', 'set-king-1', 'log-edit-r4'];
  for (const id of [...waiting, 'log-delete-r4']) expect(screen.getByTestId(id)).toBeDisabled();
  expect(screen.getByTestId('board-back')).toBeEnabled();
});

test('the details of a round close when it is edited or deleted', () => {
  show(played(newSheet('trix'), king));
  tap('log-row-r0', 'log-edit-r0');
  expect(calls.onEdit).toHaveBeenCalledWith('r0');
  expect(has('log-detail-r0')).toBe(false);
  // Editing has closed the row, so it is opened again before the deletion. Deleting the last round
  // goes through onUndo, as there is no separate handler for it.
  tap('log-row-r0', 'log-delete-r0');
  expect(calls.onUndo).toHaveBeenCalled();
  expect(has('log-detail-r0')).toBe(false);
});
