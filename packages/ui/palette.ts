/**
 * The shared colours, named by their look; the palettes name them by their purpose. Each has
 * exactly six digits, so that two digits for transparency can be added.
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

/**
 * The app's general colours. Some screens, such as the card tables, have a palette of their own.
 */
export const palette = {
  night: '#100C2B',
  navy: '#1A1540',
  indigo: '#2A2260',
  cream: '#FFF4E0',
  lavender: '#BDB5DA',
  /** For less important text, such as the hint in an empty field. */
  faint: '#9088B4',
  mint: hues.jade,
  coral: hues.coral,
  gold: '#F2B84B',
  error: '#FF9C94',
  /** The thin line around a surface. */
  line: 'rgba(255, 244, 224, 0.18)',
} as const;

export const gradients = {
  background: ['#1B1547', '#140F36', '#0C0920'],
  // Dark enough in the middle for cream-coloured labels to be readable.
  primary: ['#D63F30', '#C23022', '#A5241A'],
  secondary: ['#1F6E6A', hues.teal, '#103B3B'],
  panel: ['#312868', '#272054', '#1D1842'],
} as const;

export const fonts = {
  bold: 'Changa_700Bold',
  text: 'ReadexPro_400Regular',
  label: 'ReadexPro_600SemiBold',
} as const;
