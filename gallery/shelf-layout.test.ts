/*
 * Pins the page sizes and column counts of shelf-layout at ordinary widths, at the limits, and for
 * widths of 0 and NaN.
 */
import { galleryLayout, indexColumns, shelfColumns } from './shelf-layout';

test.each([
  [0, 304, 401, 28],
  [NaN, 304, 401, 28],
  [200, 220, 340, 0],
  [320, 264, 348, 28],
  [393, 337, 445, 28],
  [480, 424, 520, 28],
  [700, 560, 520, 70],
])(
  'in a gallery %d wide, a page of %d × %d begins %d from the edge',
  (width, page, height, inset) => {
    expect(galleryLayout(width)).toEqual({ page, height, gap: 10, inset, interval: page + 10 });
  },
);

// Width 0 gives 4 backs but 299 gives 3, because an unmeasured width is replaced by a default.
test('a wider shelf has more items in a row', () => {
  const widths = [0, 299, 300, 519, 520, 879, 880];
  expect(widths.map((width) => shelfColumns(width, 'backs'))).toEqual([4, 3, 4, 4, 6, 6, 8]);
  expect(widths.map((width) => shelfColumns(width, 'frames'))).toEqual([3, 3, 3, 3, 4, 4, 6]);
  expect(widths.map(indexColumns)).toEqual([2, 1, 2, 2, 3, 3, 4]);
});
