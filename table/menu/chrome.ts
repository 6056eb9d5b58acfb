import type { TableThemeId } from '@/contracts/table/themes';

type LabelledAction = { label: string; onPress: () => void };

/** A step that cannot be undone, with the question before it. */
export type Confirmation = {
  label: string;
  ask: string;
  confirm: string;
  cancel: string;
  onConfirm: () => void;
};

/** What an online table lets this user do, in the user's words. */
export type TableChrome = {
  theme: {
    /** The set that holds for everyone at the table. */
    id?: TableThemeId;
    /** For the host alone: chooses it. */
    onChoose?: (id: TableThemeId) => void;
  };
  back: LabelledAction;
  /** Reports a move of a computer player. */
  report?: LabelledAction;
  leave?: Confirmation;
  close?: Confirmation;
  notice?: string;
};
