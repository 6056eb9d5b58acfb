/*
 * Adds the callback that sends table actions; `choice` carries a pawn's index or a tile's id.
 */
import type { PanelProps } from './panel-props';

type TableActionType = 'roll' | 'table-move' | 'table-next' | 'draw' | 'pass' | 'next';

export type RemoteTableProps = PanelProps & {
  onAction: (type: TableActionType, choice?: number, end?: 'left' | 'right') => void;
};
