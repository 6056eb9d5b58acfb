import type { FaceColors } from './theme';
import { themeLooks } from './theme-looks';

const LEGIBLE = 4.5;

function luminance(color: string): number {
  const digits = color.replace('#', '');
  const [red, green, blue] = [0, 2, 4].map((start) => {
    const value = parseInt(digits.slice(start, start + 2), 16) / 255;
    return value <= 0.03928 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** Returns the contrast of two colours: from 1, the same, to 21, black and white. */
export function contrast(one: string, other: string): number {
  const [darker, lighter] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (lighter + 0.05) / (darker + 0.05);
}

/**
 * Returns larger font sizes for rank and suit that still fit one above the other on a card of this
 * height.
 */
export function widePrintSizes(rank: number, pip: number, height: number) {
  const room = height - 8;
  const wideRank = Math.min(Math.round(rank * 1.5), Math.floor(room * 0.48));
  return {
    rank: wideRank,
    pip: Math.min(Math.round(pip * 1.7), Math.floor(room - wideRank - 4)),
  };
}

/**
 * Returns the theme's own inks if both have enough contrast to be read from afar, else those of the
 * classic theme.
 */
export function wideFaceInks(face: Pick<FaceColors, 'bg' | 'red' | 'black'>) {
  const legible = [face.red, face.black].every((ink) => contrast(ink, face.bg) >= LEGIBLE);
  const { red, black } = legible ? face : themeLooks.classic.face;
  return { red, black };
}
