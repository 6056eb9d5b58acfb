import type { TalkKind } from './situations';

export type TalkValues = { n?: number; bid?: number; short?: number; pts?: number; color?: string };

/** Something that a computer player could say about what has just changed at the table. */
export type TalkCandidate = {
  kind: TalkKind;
  seat: number;
  /** The seat that the remark is about. */
  target?: number;
  values?: TalkValues;
};

export type Add = (
  kind: TalkKind,
  seat: number,
  about?: Omit<TalkCandidate, 'kind' | 'seat'>,
) => void;
