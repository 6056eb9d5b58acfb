import { cutName } from '@/contracts/names';
import type { NightMemory } from '@/contracts/night';
import type { NightMemoryShareData } from '@/games/share/share-data';

const clamp = (value: number, most: number) => Math.max(0, Math.min(most, Math.round(value)));

const withCutName = <Face extends { name: string }>(face: Face): Face => ({
  ...face,
  name: cutName(face.name),
});

/**
 * Cuts the memory of an evening down to what its picture has room for. Throws if the evening has no
 * name or no date.
 */
export function memoryShareData(memory: NightMemory): NightMemoryShareData {
  const { startsAt, timezone, faces, star, games } = memory;
  const name = memory.name.trim().slice(0, 60);
  if (name === '' || Number.isNaN(Date.parse(startsAt))) throw new Error('invalid_memory');
  return {
    kind: 'memory',
    name,
    startsAt,
    timezone,
    faces: faces.slice(0, 12).map(withCutName),
    star: star && {
      ...withCutName(star),
      wins: clamp(star.wins, 99),
      faces: star.faces?.map(withCutName),
    },
    games: clamp(games, 999),
  };
}
