import { seatRings } from '@/games/kit/GameIdentity';
import { SheetFace } from '@/games/kit/notebook';

import type { WriteSnapshot } from './record';

type SeatFaceProps = { roster: WriteSnapshot['roster']; seat: number; size?: number };

/**
 * Shows the face that the player had when the game began, even if another was chosen in the setup
 * since.
 */
export function SeatFace({ roster, seat, size = 44 }: SeatFaceProps) {
  const { name, face } = roster[seat];
  return (
    <SheetFace face={face} label={name} ring={seatRings[seat % seatRings.length]} size={size} />
  );
}
