import type { TableThemeId } from '@/contracts/table/themes';

export type LabelledAction = { label: string; onPress: () => void };

/** An action that needs a confirmation, with the texts of the question. */
export type Confirmation = {
  label: string;
  ask: string;
  confirm: string;
  cancel: string;
  onConfirm: () => void;
};

/** What the menu of an online table offers to this user, in the user's language. */
export type TableChrome = {
  theme: {
    /** The theme that everyone at the table sees. */
    id?: TableThemeId;
    /** Changes the theme for everyone; missing unless the user is the host. */
    onChoose?: (id: TableThemeId) => void;
  };
  back: LabelledAction;
  /** Reports a move of a computer player. */
  report?: LabelledAction;
  leave?: Confirmation;
  close?: Confirmation;
  notice?: string;
};
