/*
 * Checks that an arriving `LiveRegion` puts its view on the page before its first text, by logging
 * when the layout effects around each of them run.
 */
import { render, screen } from '@testing-library/react-native';
import { type ReactNode, useDeferredValue, useLayoutEffect } from 'react';

import { LiveRegion } from './LiveRegion';
import { Text } from './text-views';

function Drawn({ onDraw, children }: { onDraw: () => void; children?: ReactNode }) {
  useLayoutEffect(onDraw, [onDraw]);
  return children;
}

/** Card tables draw each new state of the game like this. */
function Deferred({ children }: { children: ReactNode }) {
  // The first drawing gets `false` and shows nothing; the children follow in the deferred one.
  return useDeferredValue(true, false) && children;
}

test.each(['at once', 'in a deferred drawing'])(
  'the first text of a live region is added after its view, so that Android speaks it: %s',
  (when) => {
    const steps: string[] = [];
    const view = () => void steps.push('view');
    const news = () => void steps.push('news');
    const table = (
      <Drawn onDraw={view}>
        <LiveRegion arriving>
          <Drawn onDraw={news}>
            <Text>The computer is playing for you now</Text>
          </Drawn>
        </LiveRegion>
      </Drawn>
    );
    render(when === 'at once' ? table : <Deferred>{table}</Deferred>);
    expect(screen.getByText('The computer is playing for you now')).toBeVisible();
    // Within one commit, React runs a child's layout effects before its parent's. If the text came
    // together with the view, the order would be 'news', 'view'.
    expect(steps).toEqual(['view', 'news']);
  },
);
