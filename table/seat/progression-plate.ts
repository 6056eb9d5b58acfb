import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { progressionWords } from '@/progression/words';

import type { SeatModel } from './seat-model';

/** Returns the level of the player at a seat, or an empty record if the service tells none. */
export function progressionPlate(
  { players, playerLevels }: Pick<RoomView, 'players' | 'playerLevels'>,
  seat: number,
  lang: Locale,
): Pick<SeatModel, 'level'> {
  const value = playerLevels?.[players[seat]?.id];
  return value === undefined
    ? {}
    : { level: { value, label: `${progressionWords(lang).level} ${value}` } };
}
