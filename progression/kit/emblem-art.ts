/*
 * Maps the names that the service uses for badges to pictures bundled with the app. Emblems are
 * looked up by a key made of family and tier, icons by name through `badgeIcon`. The two behave
 * differently for unknown names: an emblem can be undefined, which the caller has to handle, while
 * an icon always falls back to a trophy. Not every family has every tier: there is no
 * `attend-legend` or `season-gold`, for example.
 */
import type { ImageSourcePropType } from 'react-native';

import { icons, isIconName } from '@/packages/ui/pictures';

/**
 * The emblems by family of pictures and tier. The badge's own icon is drawn on top of the emblem.
 */
export const emblemArt: Record<string, ImageSourcePropType | undefined> = {
  'host-bronze': require('@/assets/emblems/em-host-bronze.webp'),
  'host-silver': require('@/assets/emblems/em-host-silver.webp'),
  'host-gold': require('@/assets/emblems/em-host-gold.webp'),
  'host-legend': require('@/assets/emblems/em-host-legend.webp'),
  'attend-bronze': require('@/assets/emblems/em-attend-bronze.webp'),
  'attend-silver': require('@/assets/emblems/em-attend-silver.webp'),
  'attend-gold': require('@/assets/emblems/em-attend-gold.webp'),
  'games-bronze': require('@/assets/emblems/em-games-bronze.webp'),
  'games-silver': require('@/assets/emblems/em-games-silver.webp'),
  'games-gold': require('@/assets/emblems/em-games-gold.webp'),
  'games-legend': require('@/assets/emblems/em-games-legend.webp'),
  'online-bronze': require('@/assets/emblems/em-online-bronze.webp'),
  'online-silver': require('@/assets/emblems/em-online-silver.webp'),
  'online-gold': require('@/assets/emblems/em-online-gold.webp'),
  'streak-bronze': require('@/assets/emblems/em-streak-bronze.webp'),
  'streak-silver': require('@/assets/emblems/em-streak-silver.webp'),
  'streak-gold': require('@/assets/emblems/em-streak-gold.webp'),
  'streak-legend': require('@/assets/emblems/em-streak-legend.webp'),
  'social-bronze': require('@/assets/emblems/em-social-bronze.webp'),
  'social-silver': require('@/assets/emblems/em-social-silver.webp'),
  'social-gold': require('@/assets/emblems/em-social-gold.webp'),
  'season-bronze': require('@/assets/emblems/em-season-bronze.webp'),
  'season-silver': require('@/assets/emblems/em-season-silver.webp'),
};

/**
 * This picture is loaded here by its own path, and `badgeIcon` matches its name by hand.
 */
const newYear: ImageSourcePropType = require('@/packages/ui/assets/icons/tpl-newyear.webp');

/**
 * Returns the icon that the service names, or a trophy if this version of the app does not have it.
 */
export function badgeIcon(name: string): ImageSourcePropType {
  // The check has to come before the lookup, because the name is any string: `constructor`, for
  // example, must lead to the trophy and not to an inherited property.
  if (isIconName(name)) return icons[name];
  return name === 'tpl-newyear' ? newYear : icons['ui-trophy'];
}
