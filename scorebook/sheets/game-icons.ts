/*
 * Gives every game of the score sheets an icon; the Record type rejects a missing game.
 */
import type { SheetGame } from '@/contracts/results';
import type { IconName } from '@/packages/ui/pictures';

export const SHEET_GAME_ICONS: Record<SheetGame, IconName> = {
  trix: 'game-trix',
  tarneeb: 'game-tarneeb',
  fortyone: 'ui-cards',
  baloot: 'tpl-cards',
  uno: 'game-color-cards',
  other: 'ui-dice',
};
