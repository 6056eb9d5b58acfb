/*
 * Renders SheetLog with sheets built by the engine's own helpers and checks what a player would
 * see or hear. Rows, buttons and details are found by test ids that contain the round's id. The
 * cases cover numbering, the edit and delete rights, kingdom heads, the shortened log, redrawing
 * and the fallback for times.
 */
import { render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { KINGDOM } from '@/scorebook/board/test-kingdom';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, newSheet, played } from '@/scorebook/engine/test-sheets';

import { SheetLog } from './SheetLog';

const nothing = () => undefined;
const log = (sheet: ScoreSheet, props: Partial<ComponentProps<typeof SheetLog>> = {}) => (
  <SheetLog
    busy={false}
    canDelete
    lang="en"
    onDeleteLast={nothing}
    onEdit={nothing}
    onOpen={nothing}
    open={null}
    sheet={sheet}
    showAll
    {...props}
  />
);
const show = (sheet: ScoreSheet, open: string | null = null) => render(log(sheet, { open }));
/**
 * Strips the invisible Unicode marks that isolate text direction, so that the expectations can be
 * written as plain text.
 */
const plain = (text: string) => text.replace(/[\u2066-\u2069]/g, '');
const spoken = (id: string) => plain(screen.getByTestId(`log-row-${id}`).props.accessibilityLabel);
const has = (id: string) => screen.queryByTestId(id) !== null;

/**
 * The bid stays at 7 and the calls pass 7 tricks or more, so the bid is made each time and only
 * the points differ.
 */
const hand = (bidderTeamTricks: number): RoundInput => ({
  kind: 'tarneeb',
  facts: { bidder: 0, bid: 7, trump: 'hearts', bidderTeamTricks },
});

test('a sheet without rounds has no log', () => {
  show(newSheet('trix'));
  expect(screen.toJSON()).toBeNull();
});

test('a redeal has no number, cannot be edited, and can be deleted while it is the last', () => {
  const redeal = { type: 'redeal', id: 'pass', reason: 'allPass' } as const;
  const sheet = after(played(newSheet('tarneeb'), hand(7)), redeal);
  show(sheet, 'pass');
  expect(spoken('pass')).toMatch(/^Redeal/);
  expect([has('log-edit-pass'), has('log-delete-pass')]).toEqual([false, true]);

  // The redeal is now the middle of three rounds: r2 is third in the list but reads as number 2,
  // and r0 can be edited but no longer deleted.
  screen.unmount();
  show(played(sheet, hand(8)), 'r0');
  expect(spoken('r2')).toMatch(/^2 /);
  expect([has('log-edit-r0'), has('log-delete-r0')]).toEqual([true, false]);
});

test('the rounds of a confirmed game cannot be edited or deleted', () => {
  const ended = after(played(newSheet('tarneeb'), hand(7)), { type: 'endEarly' });
  show(after(ended, { type: 'confirm' }), 'r0');
  expect([has('log-edit-r0'), has('log-delete-r0')]).toEqual([false, false]);
});

test('a complete kingdom has a tick when its points add up to zero', () => {
  // The sixth round opens a second kingdom, which comes first because the log runs newest first.
  // It has no tick with 1 of 5 played and a total of −75.
  show(played(newSheet('trix'), ...KINGDOM, KINGDOM[0]));
  const heads = screen.getAllByText(/kingdom/).map(({ props }) => plain(props.children));
  expect(heads).toEqual([
    "Basel's kingdom · 1/5 · total \u221275",
    "Amal's kingdom · 5/5 · total 0 ✓",
  ]);
});

test('a long log first shows only its newest rounds, with the same numbers as later', () => {
  // Ten rounds less the eight drawn at first leave index 2 as the oldest one shown. Both heads
  // still read 5/5, because they count the hidden rounds too.
  const sheet = played(newSheet('trix'), ...KINGDOM, ...KINGDOM);
  render(log(sheet, { showAll: false }));
  expect(spoken('r9')).toMatch(/^10 /);
  expect([has('log-row-r2'), has('log-row-r1')]).toEqual([true, false]);
  expect(screen.getAllByText(/5\/5/)).toHaveLength(2);
});

test('a round is not drawn again when another one changes', () => {
  const sheet = played(newSheet('tarneeb'), hand(7), hand(8), hand(9));
  show(sheet);
  // A new drawing would create a new props object, so finding the same object again proves that
  // the memoised row was skipped.
  const drawn = () => screen.getByTestId('log-row-r0').props;
  const first = drawn();
  for (const next of [
    log(sheet, { busy: true, open: 'r1' }),
    log(after(sheet, { type: 'undo' })),
    log(after(sheet, { type: 'editRound', id: 'r1', input: hand(13) })),
  ]) {
    screen.rerender(next);
    expect(drawn() === first).toBe(true);
  }
});

test('a time that cannot be formatted is shown as it was stored', () => {
  // Makes every formatter fail, so that clockTime has to fall back to the stored text.
  jest.spyOn(Intl, 'DateTimeFormat').mockImplementation(() => {
    throw new RangeError('locale');
  });
  show(played(newSheet('tarneeb'), hand(7)), 'r0');
  expect(screen.getByText(/At .*20:00/)).toBeTruthy();
  jest.restoreAllMocks();
});
