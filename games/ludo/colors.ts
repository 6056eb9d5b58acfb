/** The lists in this file go by colour number: 0 red, 1 green, 2 yellow, 3 blue. */
export const ludoInk = ['#FF5A4E', '#3DE0B0', '#FFC940', '#4F7BFF'] as const;

export const yardShades = [
  ['#FF8A7E', '#E8392C'],
  ['#8DF5DD', '#1FB88C'],
  ['#FFE08A', '#E5A91E'],
  ['#9DB9FF', '#2F55D0'],
] as const;

export const seatShades = [
  ['#743347', '#351D3A'],
  ['#20595A', '#182D44'],
  ['#65502F', '#332640'],
  ['#304B80', '#202447'],
] as const;
