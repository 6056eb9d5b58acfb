import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';

import type { TextureName } from './art';
import type { BurstName } from './win-recipes';

export type Rarity = 'basic' | 'rare' | 'epic' | 'legend';

export type FaceColors = {
  bg: string;
  red: string;
  black: string;
  /** A colour or "none". */
  border: string;
  inner?: string;
  /** Whether ranks and suits glow, as on a screen. */
  glow?: true;
};

export type ThemeLook = {
  names: Record<Locale, string>;
  rarity: Rarity;
  /** The day on which the theme came out, as "2026-10-06". */
  released: string;
  /** `tint` lies over the texture, from the middle outwards. */
  felt: { texture: TextureName; tint: [string, string, string, string]; tintOpacity: number };
  rim: { texture: TextureName | null; colors: [string, string, string]; trim: string };
  /** `base` has six digits, because views append an opacity to it. So has `accent`. */
  room: { base: string; scrim: number };
  face: FaceColors;
  /** The plate with a player's name. */
  plate: { bg: [string, string]; text: string; score: string; glow?: string };
  accent: string;
  /** The colour and the kind of the effect at the seat that won a trick. */
  trail: string;
  win: BurstName;
};

/** A theme's look, together with its id and its pictures. */
export type TableTheme = Omit<ThemeLook, 'room'> & {
  id: TableThemeId;
  /** `back` and the room's `image` are keys of `themeImages`. */
  back: `back-${TableThemeId}`;
  room: ThemeLook['room'] & { image: `bg-${TableThemeId}` };
};
