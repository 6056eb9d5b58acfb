/**
 * The hues that the palettes share, each named by what it looks like; a palette says what it is for.
 * Always of seven characters: two digits of alpha may be put behind them.
 */
export const hues = {
  ivory: '#FFF4E6',
  straw: '#FFE08A',
  saffron: '#FFC940',
  ochre: '#E9A23B',
  coral: '#FF5A4E',
  salmon: '#FF8578',
  foam: '#7CF2D4',
  aqua: '#64EDCD',
  jade: '#3DE0B0',
  teal: '#175450',
  cobalt: '#4F7BFF',
  haze: '#8C90B8',
  dusk: '#1A1E47',
  twilight: '#151A3F',
  midnight: '#0F1233',
  abyss: '#0B0E2A',
} as const;

/** The colours that every screen shares: a night sky, lamplight, and two accents. */
export const palette = {
  night: '#100C2B',
  navy: '#1A1540',
  indigo: '#2A2260',
  cream: '#FFF4E0',
  lavender: '#BDB5DA',
  /** For what may step back, like the hint in an empty field. */
  faint: '#9088B4',
  mint: hues.jade,
  coral: hues.coral,
  gold: '#F2B84B',
  error: '#FF9C94',
  /** The hairline round a surface. */
  line: 'rgba(255, 244, 224, 0.18)',
} as const;

export const gradients = {
  background: ['#1B1547', '#140F36', '#0C0920'],
  // Dark enough in the middle for a cream label to read.
  primary: ['#D63F30', '#C23022', '#A5241A'],
  secondary: ['#1F6E6A', hues.teal, '#103B3B'],
  panel: ['#312868', '#272054', '#1D1842'],
} as const;

export const fonts = {
  bold: 'Changa_700Bold',
  text: 'ReadexPro_400Regular',
  label: 'ReadexPro_600SemiBold',
} as const;
