import type { SheetGame } from '@/contracts/results';

export const SHEET_GAME_ICONS: Record<SheetGame, string> = {
  trix: 'game-trix',
  tarneeb: 'game-tarneeb',
  fortyone: 'ui-cards',
  baloot: 'tpl-cards',
  uno: 'game-color-cards',
  other: 'ui-dice',
};
