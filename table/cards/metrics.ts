import { widePrintSizes } from '@/table/themes/wide-print';

/** `rank`, `pip` and `center`, the large pip in the middle, are font sizes. */
export type CardMetrics = {
  w: number;
  h: number;
  rank: number;
  pip: number;
  center: number;
  radius: number;
};

const sizes = {
  hand: { w: 58, h: 82, rank: 19, pip: 15, center: 30, radius: 9 },
  table: { w: 44, h: 62, rank: 13, pip: 11, center: 22, radius: 7 },
  trick: { w: 54, h: 76, rank: 17, pip: 13, center: 28, radius: 8 },
  mini: { w: 28, h: 38, rank: 11, pip: 9, center: 0, radius: 5 },
} satisfies Record<string, CardMetrics>;

export type CardKind = keyof typeof sizes;

export const cardSize = (kind: CardKind): CardMetrics => sizes[kind];

/**
 * The print in the corner grows and shrinks with the card only within limits, so that it stays
 * legible on a small card and modest on a large one.
 */
export function faceMetrics(kind: CardKind, w?: number, h?: number): CardMetrics {
  const base = cardSize(kind);
  const width = w || base.w;
  const factor = width / base.w;
  if (factor === 1 && h === undefined) return base;
  const print = Math.min(width > 90 ? 1.65 : 1.25, Math.max(0.85, factor));
  return {
    w: width,
    h: h ?? Math.round(base.h * factor),
    rank: Math.round(base.rank * print),
    pip: Math.round(base.pip * print),
    center: Math.round(base.center * factor),
    radius: Math.round(base.radius * factor),
  };
}

/**
 * The font sizes in a card's corner, and by which factor each sign is narrowed; 1 leaves it as it
 * is.
 */
export type CornerSizes = { rank: number; pip: number; squeeze: { rank: number; pip: number } };

type CornerOptions = {
  ten: boolean;
  wide: boolean;
  /**
   * For a card in the hand: how much of its width stays in sight at least. Its neighbour may hide
   * the rest.
   */
  strip?: number;
};

export function cornerSizes(
  { rank, pip, h }: CardMetrics,
  { ten, wide, strip }: CornerOptions,
): CornerSizes {
  const unsqueezed = { rank: 1, pip: 1 };
  if (wide) {
    const print = widePrintSizes(rank, pip, h);
    if (strip === undefined) return { ...print, squeeze: unsqueezed };
    const room = Math.max(9, strip - 5);
    return {
      ...print,
      squeeze: {
        rank: Math.min(1, room / wideRankWidth(print.rank, ten)),
        pip: Math.min(1, room / print.pip),
      },
    };
  }
  if (strip === undefined) return { rank, pip, squeeze: unsqueezed };
  const fitting = (strip - 4) / (ten ? 1.02 : 0.62);
  return {
    rank: Math.round(Math.max(14, Math.min(rank * 1.12, fitting))),
    pip: Math.round(Math.max(pip, Math.min(pip * 1.12, strip - 5))),
    squeeze: unsqueezed,
  };
}

/** Returns how wide a rank is in large print. */
export const wideRankWidth = (fontSize: number, ten: boolean): number =>
  fontSize * (ten ? 1.45 : 0.85);
