/** How much the user's font-size setting may enlarge text whose space cannot grow. */
export const FIXED_TEXT_SCALE = 1.2;

export const NARROW_WIDTH = 340;
export const HEADER_NARROW_WIDTH = 360;
/** How far the label of a free chair in the lobby extends past the chair on each side. */
export const FREE_PLATE_SPILL = 6;
export const LOBBY_MIN_HEIGHT = 480;

const PHONE_WIDTH = 328;
export const WIDE_WINDOW = 600;
const LARGEST_SCALE = 1.45;

export type Size = { width: number; height: number };

export type FrameKind = 'reading' | 'catalog' | 'table' | 'score';

const contentCaps: Record<FrameKind, number> = {
  reading: 640,
  catalog: 1040,
  table: 1040,
  score: 840,
};

/** Measured widths may come late or as zero. Until there is a valid one, `otherwise` is used. */
export function usableWidth(width: number, otherwise = PHONE_WIDTH): number {
  return Number.isFinite(width) && width > 0 ? width : otherwise;
}

function amount(value: number): number {
  return Number.isFinite(value) ? Math.max(0, value) : 0;
}

export function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(most, value));
}

export function isNarrow(width: number): boolean {
  return width < NARROW_WIDTH;
}

export function headerFit(width: number): { wordmark: number; padding: number } {
  return width < HEADER_NARROW_WIDTH
    ? { wordmark: 32, padding: 16 }
    : { wordmark: 40, padding: 22 };
}

/** Returns the greatest width for the content column of a screen. */
export function contentFrameWidth(
  width: number,
  kind: FrameKind,
  { left, right } = { left: 0, right: 0 },
): number {
  const available = Math.max(1, usableWidth(width) - amount(left) - amount(right));
  return available < WIDE_WINDOW
    ? Math.min(430, available)
    : Math.min(contentCaps[kind], available - 32);
}

export type CatalogLayout = { columns: number; gap: number; itemWidth: number; artSize: number };

/** Returns the measures of the grid in which the library shows its games. */
export function catalogLayout(width: number): CatalogLayout {
  const w = usableWidth(width);
  const columns = w < 300 ? 2 : w < 520 ? 3 : w < 880 ? 4 : w < 1100 ? 5 : 6;
  const gap = w < 520 ? 8 : 12;
  const itemWidth = Math.max(0, (w - gap * (columns - 1)) / columns);
  return { columns, gap, itemWidth, artSize: Math.round(clamp(itemWidth * 0.52, 64, 96)) };
}

function presentationScale(width: number, height: number | undefined, base: number): number {
  const byHeight =
    height !== undefined && Number.isFinite(height) ? Math.max(1, height / 380) : LARGEST_SCALE;
  return clamp(usableWidth(width, base) / base, 1, Math.min(LARGEST_SCALE, byHeight));
}

/** Returns the factor by which the seats and cards of a card table grow in a large window. */
export function tablePresentationScale(width: number, height?: number): number {
  return presentationScale(width, height, 480);
}

/**
 * Like `tablePresentationScale`, for the card stacks of the trix ladder. They start out narrower,
 * so they grow from a smaller width on.
 */
export function ladderPresentationScale(width: number, height?: number): number {
  return presentationScale(width, height, 264);
}

/** From this width on, a board's controls stand beside it. */
export const BOARD_COLUMNS = 640;

/**
 * The size of the space for a board with everything around it. `seats`, `cue` and `controls` are
 * the heights of these parts.
 */
type BoardSurroundings = Size & {
  seats: number;
  cue: number;
  controls: number;
  /**
   * Whether the window is that of a laptop: the controls stand beside the board, which may be larger
   * than on a tablet.
   */
  large?: boolean;
};

/** Returns the size of a board. With `columns`, its controls stand beside it. */
export function boardTableLayout(surroundings: BoardSurroundings) {
  const { width, height, seats, cue, controls, large = false } = surroundings;
  const w = usableWidth(width);
  const rest = amount(amount(height) - amount(seats) - amount(cue) - 20);
  const columns = large || w >= BOARD_COLUMNS;
  const board = columns
    ? Math.min(large ? Infinity : 480, (w - 16) * 0.6, rest)
    : Math.min(480, w, rest - amount(controls) - 10);
  return { columns, board: Math.floor(Math.max(1, board)), gap: 10 };
}

/**
 * Returns the width of a board for players around one device, so that all that stands above and
 * below it is in sight, too: `around` is the height of that. `shape` is the board's height in
 * relation to its width.
 */
export function sharedBoardWidth({ width, height }: Size, around: number, shape = 1): number {
  return Math.floor(Math.min(contentFrameWidth(width, 'table') - 32, (height - around) / shape));
}

export function remainingFrameHeight(bottom: number, top: number, reserve: number): number {
  return Math.floor(amount(amount(bottom) - amount(top) - amount(reserve)));
}

/** With `columns`, the details of the preview stand beside its stage and are `details` wide. */
export function previewLayout(
  width: number,
  height?: number,
): { columns: boolean; details?: number } {
  const landscape = height !== undefined && Number.isFinite(height) && width > height;
  return landscape && usableWidth(width) >= 900
    ? { columns: true, details: 300 }
    : { columns: false };
}

/**
 * Returns the size that a modal's content can use. A modal that is taller than the window reaches
 * under the system bars; one that is wider was measured before the phone was turned.
 */
export function modalFrame(window: Size, measured: Size | null): Size {
  const { width, height } = window;
  if (measured === null || !(measured.width > 0) || !(measured.height > 0)) {
    return { width, height };
  }
  if (measured.width > width + 1) return { width, height };
  return { width: measured.width, height: Math.max(height, measured.height) };
}

export function chairMenuWidth(windowWidth: number, available: number, normal: number): number {
  return isNarrow(windowWidth) ? Math.min(260, available - 32) : normal;
}

type LobbyBottom = { settings: boolean; note: boolean; fontScale?: number };

export function lobbyBottomHeight({ settings, note, fontScale = 1 }: LobbyBottom): number {
  const scale = clamp(fontScale, 1, FIXED_TEXT_SCALE);
  const bar = 4 + Math.max(52, Math.ceil(30 * scale));
  const settingsLine = settings ? Math.max(44, Math.ceil(39 * scale)) + 6 : 0;
  const noteLine = note ? Math.ceil(21 * scale) + 6 : 0;
  return bar + settingsLine + noteLine;
}

export function lobbyHeight(available: number): number {
  return Math.max(LOBBY_MIN_HEIGHT, Math.floor(available));
}
