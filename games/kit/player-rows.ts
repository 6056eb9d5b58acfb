/** How wide each of so many players is drawn: in even rows of three or four, so that none is left over. */
export function faceWidth(players: number): '23%' | '31%' {
  const rows = Math.ceil(players / 4);
  return players / rows > 3 ? '23%' : '31%';
}

/** Whether the rows of a list must be lower, so that the way on stays on the screen. */
export const needsLowRows = (players: number): boolean => players > 5;
