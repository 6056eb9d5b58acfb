import type { TalkKind } from './situations';

export type TalkValues = { n?: number; bid?: number; short?: number; pts?: number; color?: string };

/** Something that a computer player could say about a change of the table. */
export type TalkCandidate = {
  kind: TalkKind;
  seat: number;
  /** Whom it is about. */
  target?: number;
  values?: TalkValues;
};

export type Add = (
  kind: TalkKind,
  seat: number,
  about?: Omit<TalkCandidate, 'kind' | 'seat'>,
) => void;
