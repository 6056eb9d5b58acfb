/** The colours that every screen shares: a night sky, lamplight, and two accents. */
export const palette = {
  night: '#100C2B',
  navy: '#1A1540',
  indigo: '#2A2260',
  cream: '#FFF4E0',
  lavender: '#BDB5DA',
  /** For what may step back, like the hint in an empty field. */
  faint: '#9088B4',
  mint: '#3DE0B0',
  coral: '#FF5A4E',
  gold: '#F2B84B',
  error: '#FF9C94',
  /** The hairline round a surface. */
  line: 'rgba(255, 244, 224, 0.18)',
} as const;

export const gradients = {
  background: ['#1B1547', '#140F36', '#0C0920'],
  // Dark enough in the middle for a cream label to read.
  primary: ['#D63F30', '#C23022', '#A5241A'],
  secondary: ['#1F6E6A', '#175450', '#103B3B'],
  panel: ['#312868', '#272054', '#1D1842'],
} as const;

export const fonts = {
  bold: 'Changa_700Bold',
  text: 'ReadexPro_400Regular',
  label: 'ReadexPro_600SemiBold',
} as const;
