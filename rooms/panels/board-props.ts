import type { PanelProps } from './panel-room';

type TableActionType = 'roll' | 'table-move' | 'table-next' | 'draw' | 'pass' | 'next';

export type RemoteTableProps = PanelProps & {
  onAction: (type: TableActionType, choice?: number, end?: 'left' | 'right') => void;
};
