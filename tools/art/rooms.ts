/*
 * Joins each table theme's SVG parts into one WebP background, drawn only when `draw` is called.
 */
import type { TableThemeId } from '@/contracts/table/themes';

import { width } from './levant';
import { canvas, type Picture, webp } from './picture';
import { indoors } from './rooms/indoors';
import { landscapes } from './rooms/landscapes';
import { outings } from './rooms/outings';
import { height } from './stage';

/**
 * The type demands a scene for every theme; for a repeated name, the last spread wins.
 */
const scenes: Record<TableThemeId, string[]> = { ...indoors, ...outings, ...landscapes };

export const rooms: Picture[] = Object.entries(scenes).map(([set, parts]) => ({
  file: `assets/themes/bg-${set}.webp`,
  draw: () => webp(canvas([900, 1800], parts.join(''), [width, height]), 74),
}));
