import { cellNumber } from '@/packages/ui/numbers';
import { TABLE } from '@/table/look';

import { type Points, shortNames } from './model';

/** A column of the score sheet, for a pair or for one player. */
export type RecordColumn = {
  key: string;
  /** The seats whose points the column adds up. */
  seats: readonly number[];
  faces: readonly (number | undefined)[];
  label: string;
  tint: string;
  mine: boolean;
};

/** One player's part of the points of a pair. */
export type RecordShare = { seat: number; name: string; label: string; value: number };

type Sitting = {
  names: readonly string[];
  faces: readonly (number | undefined)[];
  selfSeat: number;
};

type Sides = { us: string; them: string };

/** Returns a column for each pair, the player's own first. */
export function pairColumns({ faces, selfSeat }: Sitting, words: Sides): RecordColumn[] {
  const column = (key: keyof Sides, pair: number, tint: string) => ({
    key,
    label: words[key],
    tint,
    mine: key === 'us',
    seats: [pair, pair + 2],
    faces: [faces[pair], faces[pair + 2]],
  });
  const own = selfSeat % 2;
  return [column('us', own, TABLE.mint), column('them', 1 - own, TABLE.coralSoft)];
}

/**
 * Returns a column for each player: the one on this phone first, then their partner if there is
 * one.
 */
export function playerColumns(
  { names, faces, selfSeat }: Sitting,
  paired: boolean,
): RecordColumn[] {
  const labels = shortNames(names);
  const order = paired
    ? [0, 2, 1, 3].map((offset) => (selfSeat + offset) % 4)
    : [selfSeat, ...[0, 1, 2, 3].filter((seat) => seat !== selfSeat)];
  const tints = paired
    ? [TABLE.mint, `${TABLE.mint}CC`, TABLE.coralSoft, TABLE.coralSoft]
    : [TABLE.mint, TABLE.cream, TABLE.cream, TABLE.cream];
  return order.map((seat, place) => ({
    key: `seat-${seat}`,
    seats: [seat],
    faces: [faces[seat]],
    label: labels[seat] ?? '',
    tint: tints[place],
    mine: seat === selfSeat,
  }));
}

/** Returns the points of each column, from those of the four seats. */
export const columnValues = (columns: readonly RecordColumn[], points: Points): number[] =>
  columns.map(({ seats }) => seats.reduce((sum, seat) => sum + (points[seat] ?? 0), 0));

/** Returns what each player has contributed to the points of their column. */
export function columnShares(
  columns: readonly RecordColumn[],
  points: Points,
  names: readonly string[],
): RecordShare[][] {
  const labels = shortNames(names);
  return columns.map(({ seats }) =>
    seats.map((seat) => ({
      seat,
      name: names[seat] ?? '',
      label: labels[seat] ?? '',
      value: points[seat] ?? 0,
    })),
  );
}

const LIST = '، ';
const SENTENCE = '. ';

export const spokenValues = (columns: readonly RecordColumn[], values: Points): string =>
  columns.map(({ label }, place) => `${label} ${cellNumber(values[place] ?? 0)}`).join(LIST);

export const spokenShares = (
  columns: readonly RecordColumn[],
  shares: readonly RecordShare[][],
): string =>
  columns
    .map(({ label }, place) => {
      const parts = shares[place].map(({ name, value }) => `${name} ${cellNumber(value)}`);
      return `${label}: ${parts.join(LIST)}`;
    })
    .join(SENTENCE);
