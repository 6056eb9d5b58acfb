/*
 * Checks the size calculations of the pages with plain numbers, without rendering anything. Most
 * cases sit on or beside a limit, so that a moved breakpoint, minimum or maximum shows up here.
 * Unusable input such as 0, a negative width or NaN is expected to give a usable size instead of
 * an error.
 */
import {
  boardTableLayout,
  catalogLayout,
  chairMenuWidth,
  contentFrameWidth,
  type FrameKind,
  headerFit,
  isNarrow,
  ladderPresentationScale,
  lobbyBottomHeight,
  lobbyHeight,
  modalFrame,
  previewLayout,
  remainingFrameHeight,
  tablePresentationScale,
} from './layout';

// From 600 on, 32 is left free and each kind has its own maximum: 700 would leave 668, but
// "reading" stops at 640. With insets of 24, 640 shrinks to 592 and falls under the narrow limit
// of 430. Negative insets count as none.
test.each<[number, FrameKind, number, number]>([
  [360, 'reading', 0, 360],
  [0, 'reading', 0, 328],
  [-5, 'table', 0, 328],
  [599, 'score', 0, 430],
  [600, 'reading', 0, 568],
  [600, 'catalog', 0, 568],
  [700, 'reading', 0, 640],
  [1200, 'score', 0, 840],
  [1200, 'table', 0, 1040],
  // The insets leave less than a wide window.
  [640, 'table', 24, 430],
  [640, 'table', -24, 608],
])(
  'in a window %d wide, the column for "%s" with insets of %d is %d',
  (width, kind, inset, column) => {
    expect(contentFrameWidth(width, kind, { left: inset, right: inset })).toBe(column);
  },
);

// The items share what the gaps leave: (880 - 4 × 12) / 5 = 166.4. The art sizes fit 52 percent of
// that, rounded and kept between 64 and 96. A width of 0 gives the same layout as 328.
test.each([
  [0, 3, 8, 104, 64],
  [280, 2, 8, 136, 71],
  [328, 3, 8, 104, 64],
  [412, 3, 8, 132, 69],
  [520, 4, 12, 121, 64],
  [800, 4, 12, 191, 96],
  [880, 5, 12, 166.4, 87],
  [1100, 6, 12, 173.33, 90],
])('a library %d wide has %d columns', (width, columns, gap, itemWidth, artSize) => {
  const layout = catalogLayout(width);
  expect(layout).toEqual({ columns, gap, itemWidth: expect.closeTo(itemWidth), artSize });
});

test('cards grow with a large window, but not past its height', () => {
  const table = [[300], [480], [600], [800, 500], [800, 300], [1000], [1000, NaN], [NaN]];
  // The width counts from 480 and the height from 380, and the smaller ratio wins, within 1 and
  // 1.45: 800 × 500 gives 500 / 380, not 800 / 480.
  expect(table.map(([width, height]) => tablePresentationScale(width, height))).toEqual(
    [1, 1, 1.25, 500 / 380, 1, 1.45, 1.45, 1].map((scale) => expect.closeTo(scale)),
  );
  expect([264, 300, 400].map((width) => ladderPresentationScale(width))).toEqual([
    1,
    expect.closeTo(1.136, 3),
    1.45,
  ]);
});

// Beside its controls, a board loses only seats, cue and two gaps of height: 600 - 90 - 32 - 20 =
// 458. At 640 × 900 the width decides instead. Without enough height, the size stops at 1.
test.each([
  [328, 600, false, 328],
  [800, 600, true, 458],
  [640, 900, true, 374],
  [328, 100, false, 1],
])(
  'in %d × %d, a board has its controls beside it: %p; its size is %d',
  (width, height, columns, board) => {
    const room = { width, height, seats: 90, cue: 32, controls: 96 };
    expect(boardTableLayout(room)).toEqual({ columns, board, gap: 10 });
  },
);

test('a large board is limited only by its window and its controls', () => {
  const room = { width: 1008, seats: 90, cue: 32, controls: 96, large: true };
  const boards = [400, 700, 900].map((height) => boardTableLayout({ ...room, height }).board);
  expect(boards).toEqual([258, 558, 595]);
});

test('only a wide landscape window has room for details beside the preview', () => {
  expect(previewLayout(1000, 800)).toEqual({ columns: true, details: 300 });
  // The three sizes fail for different reasons: higher than wide, just too narrow, and no height
  // given.
  for (const [width, height] of [[1000, 1200], [899, 500], [1000]]) {
    expect(previewLayout(width, height)).toEqual({ columns: false });
  }
});

// A measured width may exceed the window by 1, but at 2 the whole measurement is dropped. A
// smaller height is replaced by the window's.
test.each([
  [null, 400, 680],
  [{ width: 0, height: 700 }, 400, 680],
  [{ width: 400, height: 700 }, 400, 700],
  [{ width: 390, height: 600 }, 390, 680],
  [{ width: 401, height: 700 }, 401, 700],
  [{ width: 402, height: 700 }, 400, 680],
])('the content of a modal measured as %j is %d × %d', (measured, width, height) => {
  expect(modalFrame({ width: 400, height: 680 }, measured)).toEqual({ width, height });
});

test('the bottom of the lobby grows with its settings, its note and the font size', () => {
  const heights = (fontScale?: number) =>
    [
      { settings: false, note: false },
      { settings: true, note: false },
      { settings: false, note: true },
      { settings: true, note: true },
    ].map((lines) => lobbyBottomHeight({ ...lines, fontScale }));
  // Settings add 50 and a note 27, and both together add 77. A font scale below 1 does not shrink
  // them.
  expect(heights()).toEqual([56, 106, 83, 133]);
  expect(heights(0.8)).toEqual([56, 106, 83, 133]);
  expect(heights(2)).toEqual([56, 109, 88, 141]);
  expect([300.7, 612.9].map(lobbyHeight)).toEqual([480, 612]);
  expect([chairMenuWidth(339, 280, 212), chairMenuWidth(340, 280, 212)]).toEqual([248, 212]);
});

test('narrow windows have a smaller header, and the height that remains is never negative', () => {
  expect([339, 340].map(isNarrow)).toEqual([true, false]);
  expect([359, 360].map((width) => headerFit(width).wordmark)).toEqual([32, 40]);
  // 700.9 - 100 - 88 is 512.9, which is rounded down.
  expect(remainingFrameHeight(700.9, 100, 88)).toBe(512);
  expect(remainingFrameHeight(100, 300, 88)).toBe(0);
});
