/*
 * Checks the table layout with exact coordinates for seats, felt, trick cards and speech bubbles.
 * One phone-sized table is computed up front and shared by several tests, so changing its measures
 * shifts the expected numbers in all of them.
 */
import { bubbleSpot, placeOf, tableFaceSize, tableGeometry, trickSpot } from './geometry';

const phone = tableGeometry({ width: 360, height: 520, top: 108, bottom: 104 });

test('everyone sits in playing order, the player at this phone at the bottom', () => {
  // Seat 0 seen from seat 1 gives (0 - 1 + 4) % 4 = 3, which is 'left'.
  const places = (self: number) => [0, 1, 2, 3].map((seat) => placeOf(seat, self));
  expect(places(0)).toEqual(['bottom', 'right', 'top', 'left']);
  expect(places(1)).toEqual(['left', 'bottom', 'right', 'top']);
});

test('a table fits its seats and felt into a given height', () => {
  // The felt starts at 6 + 43 = 49, where 43 is 40% of the top seat's 108. The free box runs from
  // 6 + 108 + 4 = 118 to 2 above the bottom seat at 520 - 104 = 416, so it is 296 high with its
  // centre at 266.
  expect(phone).toMatchObject({
    presentationScale: 1,
    side: 88,
    felt: { top: 49, height: 409 },
    seats: {
      top: { left: 105, top: 6, width: 150 },
      left: { left: 0, top: 194 },
      right: { left: 272, top: 194 },
      bottom: { top: 416 },
    },
    box: { left: 92, top: 118, width: 176, height: 296 },
    center: { x: 180, y: 266 },
  });
});

test('a table without a given height is as high as it needs to be', () => {
  // Here the width sets the height: the felt is 360 × 1.1 = 396 high from 24 on, which ends at
  // 420. The trick centre is the felt's middle, 222, not the middle of the box.
  expect(tableGeometry({ width: 360, top: 108 })).toMatchObject({
    height: 420,
    felt: { top: 24, height: 396 },
    seats: { top: { top: 0 }, bottom: { top: 330 }, left: { top: 164 } },
    box: { left: 92, top: 112, width: 176, height: 216 },
    center: { x: 180, y: 222 },
  });
});

test('seats grow with a large table, and stay small beside a ladder', () => {
  const large = tableGeometry({ width: 600, height: 700 });
  expect(large).toMatchObject({ presentationScale: 1.25, side: 110 });
  expect(large.seats.top.width).toBe(188);
  expect(tableGeometry({ width: 360, height: 520, narrowSides: true }).side).toBe(68);
  expect([
    tableFaceSize('bottom'),
    tableFaceSize('left', true),
    tableFaceSize('top', false, 1.25),
  ]).toEqual([58, 48, 70]);
});

test('on a tall screen the felt stays an oval, and the seats keep to it', () => {
  // The felt may be at most 300 × 1.42 = 426 high, but 794 are free. Half of the surplus, 184,
  // moves the top seat down and the bottom seat up. Unmoved, the felt would start at 46 and the
  // bottom seat at 800.
  const { felt, seats } = tableGeometry({ width: 300, height: 900, top: 100, bottom: 100 });
  expect(felt.height).toBe(426);
  const above = seats.top.top - 6;
  expect(felt.top - 46).toBe(above);
  expect(800 - seats.bottom.top).toBe(above);
});

test('without any room there is no felt, and nothing breaks', () => {
  // The felt's end lies above its start here, and the height is held at 0 instead of going
  // negative.
  expect(tableGeometry({ width: 300, height: -20, top: 100, bottom: 100 }).felt.height).toBe(0);
});

test('each card of a trick lies towards its player', () => {
  // The sideways offset is 55 × 1.08 = 59.4, so the left card starts at 180 - 59.4 - 27.5, rounded
  // to 93.
  const spot = (side: Parameters<typeof trickSpot>[0]) => trickSpot(side, phone, { w: 55, h: 78 });
  expect(spot('top')).toEqual({ left: 153, top: 179, rotate: -4 });
  expect(spot('left')).toEqual({ left: 93, top: 227, rotate: -10 });
  expect(spot('right')).toEqual({ left: 212, top: 227, rotate: 9 });
  expect(spot('bottom')).toEqual({ left: 153, top: 275, rotate: 3 });
});

test('on a low, wide table no card of a trick covers another', () => {
  const size = { w: 63, h: 88 };
  // The box is just 108 high, so top and bottom cards could part by only 10 each way. That is less
  // than half a card, and all four move into one row.
  const table = tableGeometry({ width: 1024, height: 344, top: 111, bottom: 113 });
  const row = (['left', 'top', 'bottom', 'right'] as const).map(
    (side) => trickSpot(side, table, size).left,
  );
  // Neighbours in the row stand 63 × 1.08 = 68.04 apart before rounding, a little more than a
  // card's width.
  const steps = row.slice(1).map((left, at) => left - row[at]);
  expect(Math.min(...steps)).toBeGreaterThan(size.w);
});

test('speech bubbles stand at every seat except the player’s own', () => {
  expect(bubbleSpot('bottom', phone, 360)).toBeNull();
  // At width 320 the bubble starts at 160 + 44 = 204 and keeps 6 free at the edge, which leaves
  // 110.
  expect(bubbleSpot('top', phone, 320)).toMatchObject({ left: 204, top: 8, maxWidth: 110 });
  // `bottom` is measured from the table's lower edge: 520 - 194 + 8 = 334 puts the bubble 8 above
  // the seat.
  expect(bubbleSpot('right', phone, 360)).toEqual({
    right: 4,
    bottom: 334,
    maxWidth: 135,
    tail: { side: 'down', at: 34 },
  });
});
