/**
 * Returns how wide to draw each player: in rows of three or four, so that no player is left alone
 * in the last row.
 */
export function faceWidth(players: number): '23%' | '31%' {
  const rows = Math.ceil(players / 4);
  return players / rows > 3 ? '23%' : '31%';
}

/** Whether a list of players needs lower rows, so that the button below it stays on the screen. */
export const needsLowRows = (players: number): boolean => players > 4;
