import { render, screen } from '@testing-library/react-native';

import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, newSheet, played } from '@/scorebook/engine/test-sheets';

import { KINGDOM } from '../test-kingdom';
import { SheetLog } from './SheetLog';

const nothing = () => undefined;
const show = (sheet: ScoreSheet, open: string | null = null) =>
  render(
    <SheetLog
      busy={false}
      canDelete
      lang="en"
      onDeleteLast={nothing}
      onEdit={nothing}
      onOpen={nothing}
      open={open}
      sheet={sheet}
    />,
  );
const plain = (text: string) => text.replace(/[\u2066-\u2069]/g, '');
const spoken = (id: string) => plain(screen.getByTestId(`log-row-${id}`).props.accessibilityLabel);
const has = (id: string) => screen.queryByTestId(id) !== null;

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

  screen.unmount();
  show(played(sheet, hand(8)), 'r0');
  expect(spoken('r2')).toMatch(/^2 /);
  expect([has('log-edit-r0'), has('log-delete-r0')]).toEqual([true, false]);
});

test('a kept result is not touched any more', () => {
  const ended = after(played(newSheet('tarneeb'), hand(7)), { type: 'endEarly' });
  show(after(ended, { type: 'confirm' }), 'r0');
  expect([has('log-edit-r0'), has('log-delete-r0')]).toEqual([false, false]);
});

test('a whole kingdom is ticked when its points cancel out', () => {
  show(played(newSheet('trix'), ...KINGDOM, KINGDOM[0]));
  const heads = screen.getAllByText(/kingdom/).map(({ props }) => plain(props.children));
  expect(heads).toEqual([
    "Basel's kingdom · 1/5 · total \u221275",
    "Amal's kingdom · 5/5 · total 0 ✓",
  ]);
});

test('a time that cannot be formatted is shown as it was stored', () => {
  jest.spyOn(Intl, 'DateTimeFormat').mockImplementation(() => {
    throw new RangeError('locale');
  });
  show(played(newSheet('tarneeb'), hand(7)), 'r0');
  expect(screen.getByText(/At .*20:00/)).toBeTruthy();
  jest.restoreAllMocks();
});
