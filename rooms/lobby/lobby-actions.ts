import type { ColorTable } from '@/contracts/table/color-cards';

/** Changes around the chairs; the screen of the table sends them. */
export type OnSeat = (
  type:
    | 'seat-move'
    | 'seat-release'
    | 'seat-first'
    | 'seat-shuffle'
    | 'bot-add'
    | 'bot-fill'
    | 'table-speed',
  fields: { choice?: number; playerId?: string; seat?: number },
) => void;

export type OnColorTable = (table: ColorTable) => void;
