import type { Locale } from '@/contracts/locales';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import type { UndoneRound } from '@/scorebook/engine/pile';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

export type MenuPage = 'menu' | 'names' | 'rules' | 'end';

export type BoardPanel = MenuPage | 'king';

export type Renaming = {
  /** By player id, as typed. */
  players: Record<string, string>;
  /** Null for a team without a name of its own, which is shown by its members' names. */
  teams: [string | null, string | null];
};

export type SheetBoardProps = {
  lang: Locale;
  sheet: ScoreSheet;
  busy: boolean;
  /** Whether the sheet is kept in memory only, because the device's store could not be used. */
  unsaved: boolean;
  message: string | null;
  /** The rounds that can be put back, in the order of play. */
  undone: UndoneRound[];
  /** The one open panel: a page of the menu, or the choice of the next king. */
  panel: BoardPanel | null;
  onPanel: (panel: BoardPanel | null) => void;
  onBack: () => void;
  onRecord: () => void;
  onUndo: () => void;
  onRedo: () => void;
  onEdit: (roundId: string) => void;
  onChangeBids: () => void;
  onSetRules: (rules: SheetRules) => void;
  onEndEarly: () => void;
  onNewGame: () => void;
  onRename: (names: Renaming) => void;
  onSetKing: (seat: number) => void;
};

export type ProgressProps = Pick<
  SheetBoardProps,
  'lang' | 'sheet' | 'busy' | 'panel' | 'onPanel' | 'onSetKing' | 'onChangeBids'
>;

export type BoardMenuProps = Pick<
  SheetBoardProps,
  | 'lang'
  | 'sheet'
  | 'busy'
  | 'undone'
  | 'onRecord'
  | 'onEndEarly'
  | 'onNewGame'
  | 'onRename'
  | 'onSetRules'
> & { menu: MenuPage; setMenu: (menu: MenuPage | null) => void };
