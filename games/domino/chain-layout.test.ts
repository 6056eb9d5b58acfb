/*
 * Checks the geometry of the chain: that it stays within its space without overlaps, that tiles
 * remain legible, and that rows turn back correctly.
 */
import { chainLayout } from './chain-layout';
import { TILE } from './tile-size';

// The space for the chain on a phone that is 340 points wide, at two heights, and on a bigger one.
const rooms = [
  { width: 276, height: 96 },
  { width: 276, height: 150 },
  { width: 340, height: 220 },
];

test('a chain of any length fits the table, and no two tiles overlap', () => {
  for (const room of rooms) {
    // Covers every length up to the full set of 28 tiles.
    for (let count = 1; count <= 28; count += 1) {
      const { places, length, width, height } = chainLayout(count, room);
      // The tolerance of 0.01 absorbs rounding from the scaling.
      expect(width).toBeLessThanOrEqual(room.width + 0.01);
      expect(height).toBeLessThanOrEqual(room.height + 0.01);
      // The layout returns only the scaled long side, so the short one is derived by the same
      // ratio.
      const short = (length * TILE.short) / TILE.long;
      const boxes = places.map(({ x, y, upright }) => ({
        left: x,
        top: y,
        right: x + (upright ? short : length),
        bottom: y + (upright ? length : short),
      }));
      boxes.forEach((one, index) => {
        expect(Math.min(one.left, one.top)).toBeGreaterThanOrEqual(-0.01);
        expect(one.right).toBeLessThanOrEqual(width + 0.01);
        expect(one.bottom).toBeLessThanOrEqual(height + 0.01);
        for (const other of boxes.slice(index + 1)) {
          // Two boxes are apart if one ends before the other begins on at least one axis. No
          // tolerance is needed, as the layout leaves gaps between tiles.
          const apart =
            one.right <= other.left ||
            other.right <= one.left ||
            one.bottom <= other.top ||
            other.bottom <= one.top;
          expect(apart).toBe(true);
        }
      });
    }
  }
});

test('even with all 28 tiles on the narrowest table, the pips can be told apart', () => {
  expect(chainLayout(28, rooms[1]).length).toBeGreaterThan(30);
});

test('after an upright tile, the chain runs back in a row below it', () => {
  const { places } = chainLayout(9, { width: 300, height: 300 }, TILE.smallLong);
  const corner = places.findIndex(({ upright }) => upright);
  // Takes the tile before the first upright one, that tile itself and the one after it.
  const [last, turn, next] = places.slice(corner - 1);
  expect(last).toMatchObject({ y: turn.y, turned: false });
  expect(next.turned).toBe(true);
  expect(next.y).toBeGreaterThan(turn.y);
  expect(next.x).toBeLessThan(turn.x);
});
