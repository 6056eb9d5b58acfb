import type { Coordinates, GatheringPlace } from '@/contracts/place';
import { leftToRight } from '@/packages/ui/numbers';

/** A spot on the map, with its address where that is known. */
export type Pin = Coordinates & { address?: string };

export const pinOf = ({ latitude, longitude }: GatheringPlace): Coordinates | null =>
  latitude === null || longitude === null ? null : { latitude, longitude };

/** Marked as left-to-right text, so that the two numbers keep their order in Arabic. */
export const coordinatesText = ({ latitude, longitude }: Coordinates) =>
  leftToRight(`${latitude.toFixed(5)}, ${longitude.toFixed(5)}`);
