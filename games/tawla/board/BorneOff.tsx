import { Rect } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';

import { seatInk } from './Checker';
import type { BoardLook } from './columns';
import { trayFrame } from './layout';

/** Draws a mark in the seat's tray for each checker that it has borne off. */
export function BorneOff({ position, measures, seat }: BoardLook & { seat: number }) {
  // Both seats share this column of the board; only the top of the frame differs.
  const { left, top, width, height } = trayFrame(measures, seat);
  const { trayMark } = measures;
  return Array.from({ length: position.off[seat] }, (_, index) => {
    // Distance from the tray's outer edge, which is the top for seat 1 and the bottom for seat 0.
    // On a board 460 wide, `trayMark` is about 6.17, so the fifteenth mark starts 110.3 away and
    // ends at 116.5 of the 141 available.
    const away = 3 + index * (trayMark + 1.5);
    return (
      <Rect
        fill={seat === 0 ? hues.ivory : '#4653B8'}
        height={trayMark}
        key={index}
        rx={1}
        stroke={seatInk[seat].rim}
        strokeWidth={0.6}
        width={width * 0.7}
        x={left + width * 0.15}
        y={seat === 1 ? top + away : top + height - away - trayMark}
      />
    );
  });
}
