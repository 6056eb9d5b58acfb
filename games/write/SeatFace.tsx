import { SheetFace } from '@/games/kit/notebook';

import type { WriteSnapshot } from './record';

const rings = ['#FF5A4E', '#3DE0B0', '#4F7BFF', '#E9A23B'];

type SeatFaceProps = { roster: WriteSnapshot['roster']; seat: number; size?: number };

/** The face that a player chose when the game began, whatever the setup shows now. */
export function SeatFace({ roster, seat, size = 44 }: SeatFaceProps) {
  const { name, face } = roster[seat];
  return <SheetFace face={face} label={name} ring={rings[seat % rings.length]} size={size} />;
}
