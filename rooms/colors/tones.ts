import type { CardColor } from '@/contracts/table/color-cards';

type Tones = {
  /**
   * The gradient of a card's face, from the top left to the bottom right. Where one tone is enough,
   * it is `from`.
   */
  from: string;
  to: string;
  /** The colour of what is printed in a card's corners. */
  ink: string;
  edge: string;
  glyph: string;
};

export const COLOR_TONES: Record<CardColor, Tones> = {
  red: { from: '#FF5A4E', to: '#D01E2C', ink: '#FFFFFF', edge: '#FFB7AE', glyph: '#FFFFFF' },
  yellow: { from: '#FFDC3C', to: '#F2A400', ink: '#151A3F', edge: '#FFF2A8', glyph: '#FFFFFF' },
  blue: { from: '#3F8DFF', to: '#1450C8', ink: '#FFFFFF', edge: '#B8D5FF', glyph: '#FFFFFF' },
  green: { from: '#38CA6C', to: '#0F8743', ink: '#FFFFFF', edge: '#B4F5C8', glyph: '#FFFFFF' },
};
