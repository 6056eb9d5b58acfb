/*
 * Records the order of layout effects to tell which rows LongList draws in the first commit and
 * which later.
 */
import { render } from '@testing-library/react-native';
import { type ReactNode, useLayoutEffect } from 'react';

import { LongList } from './LongList';

test('the first rows are drawn at once and the others later, but those added afterwards at once', () => {
  const steps: string[] = [];
  function Step({ name, children }: { name: string; children?: ReactNode }) {
    // React runs the layout effects of children before those of their parent, so the page's name
    // closes its commit. Rows already drawn keep their name and are not recorded again.
    useLayoutEffect(() => void steps.push(name), [name]);
    return children;
  }
  const page = (name: string, ...rows: string[]) => (
    <Step name={name}>
      <LongList first={2}>
        {rows.map((row) => (
          <Step key={row} name={row} />
        ))}
      </LongList>
    </Step>
  );
  const { rerender } = render(page('opened', 'tea', 'figs', 'dates', 'nuts'));
  expect(steps.splice(0)).toEqual(['tea', 'figs', 'opened', 'dates', 'nuts']);
  rerender(page('changed', 'tea', 'figs', 'dates', 'nuts', 'cake'));
  expect(steps).toEqual(['cake', 'changed']);
});
