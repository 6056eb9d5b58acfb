import type { ColorTable } from '@/contracts/table/color-cards';

/** Sends a change of the chairs or of the table's settings to the service. */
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
