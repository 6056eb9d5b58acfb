import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';

import { ar } from './stories/ar';
import { de } from './stories/de';
import { en } from './stories/en';
import { fr } from './stories/fr';
import { nl } from './stories/nl';

type ThemeStory = {
  /** What makes one want it. */
  pitch: string;
  felt: string;
  rim: string;
  room: string;
  /** What moves in the air. */
  ambience: string;
  /** What happens when a trick is won. */
  win: string;
};
export type ThemeStories = Record<TableThemeId, ThemeStory>;

export const THEME_STORIES: Record<Locale, ThemeStories> = { ar, en, nl, de, fr };
