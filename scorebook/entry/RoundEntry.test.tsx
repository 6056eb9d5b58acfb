/*
 * Plays through `RoundEntry` as players would, by taps, and checks the questions, the preview and
 * the input that would be recorded. `Table` holds the entry and runs the engine's real reducer, so
 * screen and engine are tested together. `enter` renders a new sheet, `tap` and `tapId` answer,
 * and `question` and `shown` read the screen. Timers are fake and move on just in `rest`, so a
 * button that waits before it works stays disabled until a test calls it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import type { SheetGame } from '@/contracts/results';
import { entryInput, entryReducer, startEntry } from '@/scorebook/engine/entry/entry';
import type { EntryAction } from '@/scorebook/engine/entry/form';
import { entryPreview } from '@/scorebook/engine/entry/preview';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, newSheet, played, type TableOptions } from '@/scorebook/engine/test-sheets';

import type { RoundEntryProps } from './entry-props';
import { RoundEntry } from './RoundEntry';

jest.useFakeTimers();

/**
 * Filled by `Table` when a round is recorded. Null means that the current test has recorded
 * nothing yet.
 */
let input: RoundInput | null;
const onRecord = jest.fn();
const onRedeal = jest.fn();
const onBids = jest.fn();

/**
 * These props are spread after the defaults of `Table`, so a test can replace even the computed
 * preview or refusal.
 */
type TableProps = { sheet: ScoreSheet } & Partial<RoundEntryProps>;

/** Keeps the entry, as the score book's own screen does. */
function Table({ sheet, ...props }: TableProps) {
  // The entry is started once per mount. A test that moves on to another sheet must unmount first,
  // or the old entry would stay.
  const [entry, setEntry] = useState(() => startEntry(sheet));
  // The updater form builds on the newest entry, even if several actions come before the next
  // render.
  const onAction = (action: EntryAction) => setEntry((now) => entryReducer(sheet, now, action));
  return (
    <RoundEntry
      busy={false}
      editing={null}
      entry={entry}
      lang="en"
      onAction={onAction}
      onBack={() => onAction({ type: 'back' })}
      onBids={onBids}
      onRecord={() => {
        input = entryInput(sheet, entry);
        onRecord();
      }}
      onRedeal={onRedeal}
      preview={entryPreview(sheet, entry)}
      refusal={null}
      sheet={sheet}
      {...props}
    />
  );
}

beforeEach(() => {
  jest.clearAllMocks();
  input = null;
});

/**
 * Names and numbers on the screen are wrapped in invisible direction marks, which are removed here
 * so that tests can compare plain text. The tree is written out in order, so the position of a
 * test id in this string also tells what comes below what.
 */
const shown = () => JSON.stringify(screen.toJSON()).replace(/[\u2066-\u2069]/g, '');
/**
 * Each name is looked up when its turn comes, after the taps before it have changed the screen.
 * One call can therefore answer several questions in a row. A name that fits no button, or more
 * than one, fails the test.
 */
const tap = (...names: string[]) =>
  names.forEach((name) => fireEvent.press(screen.getByRole('button', { name })));
const tapId = (...ids: string[]) => ids.forEach((id) => fireEvent.press(screen.getByTestId(id)));
/** Waits until a tap no longer counts as the second one on what was there before. */
const rest = () => act(() => jest.advanceTimersByTime(1000));
const enter = (game: SheetGame, options: TableOptions = {}, props: Partial<TableProps> = {}) =>
  render(<Table sheet={newSheet(game, options)} {...props} />);
const question = () => {
  // The last heading is the question being asked now; headings before it belong to the rest of the
  // screen.
  const headings = screen.getAllByRole('heading');
  return String(headings[headings.length - 1].props.children).replace(/[\u2066-\u2069]/g, '');
};

describe('trix', () => {
  test('asks who took the king of hearts, who doubled it, and who led the trick', () => {
    enter('trix');
    expect(shown()).toContain("Amal's kingdom");
    tapId('contract-king');
    tap('Basel');
    expect(question()).toBe('Did anyone double the king?');
    expect(screen.queryByTestId('entry-typed')).toBeNull();
    // Basel took the king and also doubled it, the one case in which the leader of the trick is
    // asked for.
    tap('Basel');
    expect(question()).toBe('Who led the first card of that trick?');
    tap('Carla');
    expect(shown()).toContain('on Basel · doubled by Basel · led by Carla');
    tap('Record');
    expect(input).toEqual({
      kind: 'trix',
      facts: { contract: 'king', takenBy: 1, doubled: { holder: 1, ledBy: 2 } },
    });
  });

  test('does not ask who led the trick when the king was not doubled', () => {
    enter('trix');
    tapId('contract-king');
    tap('Basel', 'No');
    // The minus is the sign U+2212 between two direction marks, so a typed hyphen would not match.
    expect(screen.getByTestId('preview-seat-1')).toHaveTextContent('\u2066\u221275\u2069');
    expect(shown()).toContain('Total \u221275 ✓');
  });

  test('queens are asked for one by one, or only counted', () => {
    enter('trix');
    tapId('contract-queens');
    expect(question()).toBe('How many queens did each player take?');
    // The two taps on Dana answer two questions: who took the queen and who doubled it. As both
    // are Dana, the leader is asked for next.
    tap('Was a queen doubled?', 'Dana', 'Dana');
    expect(question()).toBe('Who led the first card of that trick?');
    tap('Amal');
    expect(question()).toMatch(/^Who took the /);
    expect(screen.getByTestId('queen-spades').props['aria-label']).toMatch(/ Dana$/);
    tap('No doubles · just count');
    expect(question()).toBe('How many queens did each player take?');
  });

  test('the places of the ladder are tapped, and can be taken back', () => {
    enter('trix');
    tapId('contract-ladder');
    // Three places are enough for a preview, because the fourth can only be Basel's.
    tap('Carla', 'Amal', 'Dana');
    expect(screen.getByTestId('preview-seat-2')).toHaveTextContent('\u2066+200\u2069');
    // Dana's place is gone, so the order is open again and the preview disappears, while Amal
    // keeps the second place.
    tap('Take one back');
    expect(screen.queryByTestId('entry-preview')).toBeNull();
    expect(screen.getByRole('button', { name: 'Amal 2' })).toBeTruthy();
  });

  test('typed points can be recorded only once they add up', () => {
    enter('trix');
    tapId('contract-king');
    // The digits build up one number: minus and 7 give -7, and the 5 that follows makes it -75,
    // the whole worth of the king. The other seats then count as 0.
    tap("I'll type the numbers", 'Minus or plus', '7');
    expect(shown()).toContain('Total \u22127 of \u221275');
    expect(screen.queryByTestId('entry-preview')).toBeNull();
    tap('5', 'Record');
    expect(input).toEqual({ kind: 'trix-typed', contract: 'king', points: [-75, 0, 0, 0] });
  });

  test('a redeal is offered only until the king has played the ladder', () => {
    const sheet = newSheet('trix');
    render(<Table sheet={sheet} />);
    // The redeal button ignores taps until it has been on the screen for a moment.
    rest();
    tap('Redeal');
    expect(onRedeal).toHaveBeenCalledWith('trixTwos');
    const next = played(sheet, {
      kind: 'trix',
      facts: { contract: 'ladder', order: [0, 1, 2, 3] },
    });
    screen.unmount();
    render(<Table sheet={next} />);
    expect(screen.queryByRole('button', { name: 'Redeal' })).toBeNull();
    expect(screen.queryByTestId('contract-ladder')).toBeNull();
  });
});

describe('tarneeb', () => {
  test('asks for the bidder, the bid, the trump suit and the tricks', () => {
    enter('tarneeb', { rules: { allowNoTrump: true } });
    tap('Basel', '9', 'No trump');
    expect(question()).toBe('How many tricks did Basel & Dana take?');
    tap('9');
    // A second tap on the 9 must not hit the button that records.
    expect(shown().indexOf('entry-preview')).toBeGreaterThan(shown().indexOf('choice-13'));
    expect(shown()).toContain('Made ✓');
    // The 9 tricks of Basel and Dana leave 13 - 9 = 4 for the other team.
    expect(shown()).toContain('Amal & Carla: 4');
    // The tricks can still be changed after the preview has appeared, and one fewer than the bid
    // turns the result around.
    tap('8');
    expect(shown()).toContain('Broken ✗');
    tap('Record');
    const facts = { bidder: 1, bid: 9, trump: 'none', bidderTeamTricks: 8 };
    expect(input).toEqual({ kind: 'tarneeb', facts });
  });

  test('a second tap on the button that opened the round does not record that all passed', () => {
    enter('tarneeb');
    tap('All passed');
    expect(onRedeal).not.toHaveBeenCalled();
    rest();
    tap('All passed');
    expect(onRedeal).toHaveBeenCalledWith('allPass');
  });

  test('a round that is corrected cannot turn into a redeal', () => {
    enter('tarneeb', {}, { editing: 1 });
    expect(question()).toBe('Who won the bid?');
    expect(screen.queryByRole('button', { name: 'All passed' })).toBeNull();
  });

  test('nothing can be recorded while the sheet is being saved', () => {
    enter('tarneeb', {}, { busy: true });
    expect(screen.getByRole('button', { name: 'All passed' })).toBeDisabled();
    tap('Basel', '7');
    expect(screen.queryByRole('button', { name: 'No trump' })).toBeNull();
    // Completes the round, so that `busy` is what keeps the button disabled and not a missing
    // answer.
    tapId('choice-hearts', 'choice-7');
    expect(screen.getByRole('button', { name: 'Record' })).toBeDisabled();
  });
});

describe('forty-one', () => {
  test('asks for the bids from the seat after the dealer on, and lets the players correct them', () => {
    enter('fortyone');
    expect(question()).toBe("Basel's bid?");
    // Seats 1, 2 and 3 bid first and Amal in seat 0 comes last, so the bids by seat are 4, 1, 2,
    // 3. They add up to 10, one short of the 11 needed.
    tapId('choice-1', 'choice-2', 'choice-3');
    expect(question()).toBe("Amal's bid?");
    tapId('choice-4');
    expect(shown()).toContain('Under 11 · redeal');
    rest();
    tap('Redeal');
    expect(onRedeal).toHaveBeenCalledWith('bidsTooLow', [4, 1, 2, 3]);

    tapId('bid-of-2');
    expect(question()).toBe("Carla's bid?");
    // Label and value are separate texts, read here without a space between them. The 7 counts as
    // 14, which makes the total 4 + 1 + 14 + 3 = 22.
    expect(screen.getByTestId('choice-7')).toHaveTextContent('7= 14');
    tapId('choice-7');
    expect(shown()).toContain('Bids worth 22 of 11');
    tap('Start playing');
    // The changed bid has brought a new button, so the earlier wait does not count for it.
    expect(onBids).not.toHaveBeenCalled();
    rest();
    tap('Start playing');
    expect(onBids).toHaveBeenCalledWith([4, 1, 7, 3]);
  });

  test('shows the bids while the tricks are entered', () => {
    // With the bids already on the sheet, the entry opens at the tricks.
    const sheet = after(newSheet('fortyone'), { type: 'bids', bids: [4, 1, 7, 3] });
    render(<Table sheet={sheet} />);
    expect(shown()).toContain('Bid 7');
    // Gives Carla the tricks that nobody has yet, here all 13. The input holds no bids, since the
    // sheet has them.
    tapId('count-rest-2');
    tap('Record');
    expect(input).toEqual({ kind: 'fortyone', facts: { taken: [0, 0, 13, 0] } });
  });
});

describe('games whose points are typed', () => {
  test('colour cards: only the player who went out scores', () => {
    enter('uno', { players: 3 });
    tap('Carla');
    expect(question()).toBe('Round points for Carla');
    expect(screen.getByTestId('points-0')).toBeDisabled();
    expect(screen.queryByRole('button', { name: 'Minus or plus' })).toBeNull();
    tap('4', '2');
    expect(screen.getByTestId('preview-seat-2')).toHaveTextContent('\u2066+42\u2069');
  });

  test('colour cards with penalties: only the other players score', () => {
    enter('uno', { players: 3, rules: { scoring: 'penalties' } });
    tap('Carla');
    expect(screen.getByTestId('points-2')).toBeDisabled();
    // "Done" goes on to the next side that can be typed. Carla's points are fixed, so the second
    // one closes the number pad.
    tap('4', 'Done', '7', 'Done');
    expect(screen.queryByTestId('number-pad')).toBeNull();
    tap('Record');
    expect(input).toEqual({ kind: 'free', facts: { points: [4, 7, 0], wentOut: 2 } });
  });

  test('the first digit replaces points that were typed before, also of the side just typed', () => {
    // Team 0 goes from 45 to 54 and then to 6, and team 1 from 45 to 54. If digits were added to
    // the old number instead, the totals would be far longer.
    enter('baloot');
    tap('4', '5');
    tapId('points-0');
    tap('5', '4', 'Done', '4', '5');
    tapId('points-0');
    tap('6');
    tapId('points-1');
    tap('5', '4');
    expect(screen.getByTestId('preview-team-0')).toHaveTextContent('\u2066+6\u2069');
    expect(screen.getByTestId('preview-team-1')).toHaveTextContent('\u2066+54\u2069');
  });
});

// Both cases tap three of the four seats, which is enough for a preview. `last` is the start of
// the test id of the fourth seat's control.
test.each([
  { keys: 'counters', contract: 'diamonds', taps: ['Amal +', 'Basel +', 'Carla +'], last: 'count' },
  { keys: 'faces', contract: 'ladder', taps: ['Carla', 'Amal', 'Basel'], last: 'seat' },
])('the preview appears below the $keys, which must not move while they are tapped', (round) => {
  enter('trix');
  tapId(`contract-${round.contract}`);
  tap(...round.taps);
  // A preview that is missing gives -1 and fails here too.
  expect(shown().indexOf('entry-preview')).toBeGreaterThan(shown().indexOf(`${round.last}-3`));
});

test('a refused round says why and cannot be recorded', () => {
  enter('trix', {}, { refusal: 'The sheet is full', preview: null });
  expect(screen.getByRole('alert')).toHaveTextContent('The sheet is full');
  expect(screen.getByRole('button', { name: 'Record' })).toBeDisabled();
});

test('an earlier round is corrected under its own number', () => {
  // Nothing is entered in this test, so the preview is given by hand to make the button work.
  const preview = { seat: [0, 0, 0, -75], team: null };
  enter('trix', {}, { editing: 3, preview });
  expect(shown()).toContain('Editing round 3');
  expect(shown()).not.toContain('Contract 1 of 20');
  tap('Save the change');
  expect(onRecord).toHaveBeenCalled();
});
