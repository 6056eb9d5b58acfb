import type { TextStyle } from 'react-native';

import { fonts } from '@/packages/ui/palette';

/** The notebook's colours, always of seven characters: two digits of alpha are put behind them. */
export const INK = {
  navy: '#0F1233',
  panel: '#1A1E47',
  cream: '#FFF4E6',
  muted: '#B9BCD6',
  faint: '#8C90B8',
  mint: '#64EDCD',
  mintDeep: '#3DE0B0',
  coral: '#FF5A4E',
  coralSoft: '#FF8578',
  gold: '#FFC940',
  petrol: '#1A3C4F',
} as const;

export const font = {
  title: { fontFamily: fonts.bold, color: INK.cream },
  number: { fontFamily: fonts.bold, color: INK.cream, fontVariant: ['tabular-nums'] },
  text: { fontFamily: fonts.text, color: INK.muted },
  strong: { fontFamily: fonts.label, color: INK.cream },
} satisfies Record<string, TextStyle>;

export { lineStyle as rowOf, textStyle as alignOf } from '@/packages/ui/text';

export function teamInk(team: number | null | undefined): string {
  return team === 0 ? INK.mint : team === 1 ? INK.coral : INK.cream;
}

export function nameInput(fontSize: number, minHeight = 48): TextStyle {
  return {
    minHeight,
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: '#FFFFFF2E',
    backgroundColor: '#0B0E2A',
    fontSize,
    lineHeight: Math.round(fontSize * 1.8),
    textAlignVertical: 'center',
  };
}
