/*
 * Renders one table effect at a time under fake timers and counts how often it reports its end,
 * both when it runs out and when it is removed early. The last test needs no rendering: it asks
 * `topCardFrom` from which seat the top card should fly in. `show` holds the shared setup, a table
 * of four players seen from seat 0.
 */
import { act, render, screen } from '@testing-library/react-native';

import { tableGeometry } from '@/table/geometry';

import { ColorFx } from './ColorFx';
import { colorCardsCopy } from './copy';
import { type FxMoment, topCardFrom } from './fx';
import { colorFeltSpots } from './layout';
import { colorPlaceOf } from './sides';
import { card, colorEvent, colorView } from './test-view';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const geometry = tableGeometry({ width: 360, height: 500, top: 70, bottom: 70 });
const onDone = jest.fn();
/**
 * The cast turns off the check that the fields fit the kind, so each test must supply the ones its
 * effect reads, such as `target` for a skip.
 */
const moment = (rest: object) => ({ key: '1', seat: 1, ...rest }) as FxMoment;

function show(shown: FxMoment, reduced = false) {
  // The mock is shared by the tests, so its count has to start from zero here.
  onDone.mockClear();
  const { en } = colorCardsCopy;
  render(
    <ColorFx
      colorName={(color) => en.colors[color]}
      g={geometry}
      moment={shown}
      onDone={onDone}
      placeOf={(seat) => colorPlaceOf(seat, 0, 4)}
      reduced={reduced}
      selfSeat={0}
      spots={colorFeltSpots(geometry.box)}
      words={{ ...en.fx, one: en.one }}
    />,
  );
}

test.each<[string, object, boolean]>([
  ['a skip', { kind: 'skip', target: 3 }, false],
  ['the "One left!" call', { kind: 'one' }, false],
  ['six drawn cards', { kind: 'draw', count: 6 }, false],
  ['a wild card with reduced motion', { kind: 'wild', color: 'red' }, true],
  ['drawn cards with reduced motion', { kind: 'draw', count: 6 }, true],
])('the effect of %s reports its end once', (_, shown, reduced) => {
  show(moment(shown), reduced);
  // Longer than the longest effect, a text of 1300 ms; six drawn cards take 650 ms.
  act(() => jest.advanceTimersByTime(2000));
  expect(onDone).toHaveBeenCalledTimes(1);
});

test('an effect that is removed early does not report its end', () => {
  show(moment({ kind: 'stack', total: 4 }));
  screen.unmount();
  act(() => jest.advanceTimersByTime(2000));
  expect(onDone).not.toHaveBeenCalled();
});

test('the top card flies in from its player only if it was played after the table was opened', () => {
  const top = card('red 1');
  const events = [colorEvent({ revision: 5, seat: 3, card: top })];
  const view = colorView({ round: { top }, events });
  expect(topCardFrom(view, { roundKey: '1:2', revision: 4 })).toBe(3);
  expect(topCardFrom(view, { roundKey: '1:2', revision: 5 })).toBeNull();
  // Revisions are compared only within one round: 5 is below 9, but the round key differs, so the
  // card still counts as new.
  expect(topCardFrom(view, { roundKey: '1:1', revision: 9 })).toBe(3);
  expect(topCardFrom({ ...view, events: [] }, { roundKey: '1:1', revision: 0 })).toBeNull();
});
