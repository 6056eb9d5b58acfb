/*
 * Lays jade marks over the places that the player's next tap can use. Both components compute
 * positions from the measures in `BoardLook` and return bare SVG elements, so they must be
 * rendered inside an `Svg`.
 */
import { Circle, Rect } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';

import type { BoardLook } from './columns';
import { barFrame, checkersOnPoint, placeOnPoint, trayFrame } from './layout';

/** Highlights the half of the bar and the tray that the player can tap. */
export function OpenPlaces({ measures, barMovable, trayTarget }: BoardLook) {
  // Seat 0 is a valid value here, so the check is for null and not for falsiness.
  const open = [
    ...(barMovable == null ? [] : [barFrame(measures, barMovable)]),
    ...(trayTarget == null ? [] : [trayFrame(measures, trayTarget)]),
  ];
  return open.map(({ left, top, width, height }) => (
    <Rect
      fill={hues.jade}
      fillOpacity={0.28}
      height={height - 2}
      key={left}
      rx={4}
      stroke={hues.jade}
      strokeWidth={2}
      width={width - 2}
      x={left + 1}
      y={top + 1}
    />
  ));
}

/** Shows on which points the picked checker can land. */
export function LandingMarks({ position, measures, targets }: BoardLook) {
  return [...(targets ?? [])].map((point) => {
    // Trapped checkers count too. A point with five or more has no free place, so its mark lies
    // over the fifth.
    const { x, y } = placeOnPoint(measures, point, checkersOnPoint(position.points[point]));
    return (
      <Circle
        cx={x}
        cy={y}
        fill={hues.jade}
        fillOpacity={0.3}
        key={point}
        r={measures.checker / 2 - 1}
        stroke="#D9FFF3"
        strokeDasharray="4 2.5"
        strokeWidth={2}
        testID="tawla-ghost"
      />
    );
  });
}
