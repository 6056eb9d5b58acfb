/** How wide each of so many players is drawn: in even rows of three or four, so that none is left over. */
export function faceWidth(players: number): '23%' | '31%' {
  const rows = Math.ceil(players / 4);
  return players / rows > 3 ? '23%' : '31%';
}
