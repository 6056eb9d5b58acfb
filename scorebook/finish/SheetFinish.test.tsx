/*
 * Renders the finish view and the resume card from sheets built by the engine's own helpers, then
 * checks the texts and buttons found by test ID. `played` adds rounds to a sheet and `after`
 * applies an action, so the cases depend on the engine's rules for when a game ends. `show`
 * supplies the props that stay the same, and `textOf` makes texts comparable. Expected words are
 * the English ones, since both components get `lang="en"`.
 */
import { fireEvent, render, screen, within } from '@testing-library/react-native';

import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { scoreSheetResult } from '@/scorebook/engine/storage/result';
import { after, newSheet, played } from '@/scorebook/engine/test-sheets';

import { ResumeCard } from './ResumeCard';
import { SheetFinish } from './SheetFinish';

/**
 * The tests look at what is drawn and not at these calls, so one set of mocks serves every render
 * and is never reset.
 */
const calls = {
  onUndoLast: jest.fn(),
  onReopen: jest.fn(),
  onKeep: jest.fn(),
  onShare: jest.fn(),
  onRematch: jest.fn(),
  onExit: jest.fn(),
};

const show = (sheet: ScoreSheet, kept = false, busy = false) =>
  render(
    <SheetFinish
      busy={busy}
      kept={kept}
      lang="en"
      message={null}
      result={scoreSheetResult(sheet, { lang: 'en' })}
      sheet={sheet}
      xp={null}
      {...calls}
    />,
  );

const free = (...points: number[]): RoundInput => ({ kind: 'free', facts: { points } });
const stopped = (sheet: ScoreSheet) => after(sheet, { type: 'endEarly' });
/**
 * The order matters: the expected words in the table below are compared by position, and null
 * there means that the element is not rendered.
 */
const WORDS = ['finish-heading', 'finish-tied', 'finish-sub'];
const STEPS = ['keep', 'undo', 'reopen', 'kept'];

/** Returns the text of an element without the invisible marks around names and numbers. */
const textOf = (id: string): string | null => {
  const element = screen.queryByTestId(id);
  if (!element) return null;
  // The ID may sit on a container or on the text itself: the first text inside is taken, or else
  // the element. Its children should be a single string, because `String` would join an array with
  // commas.
  const [text] = within(element).queryAllByText(/./);
  return String((text ?? element).props.children).replace(/[\u2066-\u2069]/g, '');
};

const toTarget = newSheet('other', { players: 3, rules: { target: 50 } });
// With a target of 50, the points 50, 20, 50 leave the first and third seats level, hence "Amal &
// Carla". The team games have one score per team: 3 against 4 lets the second team win, and with
// three players that team is Basel alone, so the verb becomes "wins".
test.each<[string, ScoreSheet, (string | null)[]]>([
  ['a shared win', played(toTarget, free(50, 20, 50)), ['Tie', 'Amal & Carla', 'Target 50']],
  ['one winner', played(toTarget, free(50, 20, 40)), ['Amal wins!', null, 'Target 50']],
  [
    'teams that stopped level',
    stopped(played(newSheet('other', { mode: 'teams' }), free(3, 3))),
    ['Tie', null, 'Finished at round 1'],
  ],
  [
    'a team that led',
    stopped(played(newSheet('other', { mode: 'teams' }), free(3, 4))),
    ['Basel & Dana win!', null, 'Finished at round 1'],
  ],
  [
    'a team of one',
    stopped(played(newSheet('other', { mode: 'teams', players: 3 }), free(3, 4))),
    ['Basel wins!', null, 'Finished at round 1'],
  ],
])('the heading says how the game ended: %s', (_, sheet, words) => {
  show(sheet);
  expect(WORDS.map(textOf)).toEqual(words);
});

test('the last round can be undone only until the result is kept', () => {
  const early = stopped(played(newSheet('other'), free(1, 2, 3, 4)));
  const natural = played(toTarget, free(50, 20, 40));
  const confirmed = after(early, { type: 'confirm' });
  // Reopening is offered only for the game that was ended early, not for the one that reached its
  // target. Confirming removes undo and reopen, but the keep button stays until the `kept` prop is
  // true. The steps are listed in the order of `STEPS`, which the filter preserves.
  const cases: [ScoreSheet, boolean, string[]][] = [
    [early, false, ['keep', 'undo', 'reopen']],
    [natural, false, ['keep', 'undo']],
    [confirmed, false, ['keep']],
    [confirmed, true, ['kept']],
  ];
  for (const [sheet, kept, steps] of cases) {
    const { unmount } = show(sheet, kept);
    expect(STEPS.filter((step) => screen.queryByTestId(`finish-${step}`))).toEqual(steps);
    unmount();
  }

  // Uses the unconfirmed early ending because it has both undo and reopen on screen; `getByTestId`
  // throws for a missing button.
  show(early, false, true);
  for (const step of ['keep', 'undo', 'reopen', 'share', 'rematch', 'exit']) {
    expect(screen.getByTestId(`finish-${step}`)).toBeDisabled();
  }
  // The statement only displays the game, so it still opens while the other buttons are disabled.
  fireEvent.press(screen.getByTestId('finish-statement'));
  expect(screen.getByTestId('statement')).toBeTruthy();
});

test('the resume card says which round comes next', () => {
  const { rerender } = render(<ResumeCard lang="en" sheet={newSheet('trix')} />);
  expect(textOf('resume-stand')).toBe("Amal's kingdom · Contract 1 of 20");
  // The target of 50 is not reached by 1, 2 and 3 points, so the game is still open and its second
  // round is next.
  rerender(<ResumeCard lang="en" sheet={played(toTarget, free(1, 2, 3))} />);
  expect(textOf('resume-stand')).toBe('Round 2');
});
