/** How much the user's font-size setting may enlarge a text drawn at a fixed size. */
export const FIXED_TEXT_SCALE = 1.2;

export const NARROW_WIDTH = 340;
export const HEADER_NARROW_WIDTH = 360;
/** How far the plate of a free chair in the lobby reaches past its seat, on each side. */
export const FREE_PLATE_SPILL = 6;
export const LOBBY_MIN_HEIGHT = 480;

const PHONE_WIDTH = 328;
const WIDE_WINDOW = 600;
const LARGEST_SCALE = 1.45;

export type Size = { width: number; height: number };

export type FrameKind = 'reading' | 'catalog' | 'table' | 'score';

const contentCaps: Record<FrameKind, number> = {
  reading: 640,
  catalog: 1040,
  table: 1040,
  score: 840,
};

/** Measurements arrive late or as zero: until there is a width, a phone's is used. */
function usableWidth(width: number, otherwise = PHONE_WIDTH): number {
  return Number.isFinite(width) && width > 0 ? width : otherwise;
}

function amount(value: number): number {
  return Number.isFinite(value) ? Math.max(0, value) : 0;
}

function clamp(value: number, least: number, most: number): number {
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

/** The widest that the column of a screen may be. */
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

/** The grid of the games library. */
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

/** How much larger the seats and cards of a card table are drawn in a large window. */
export function tablePresentationScale(width: number, height?: number): number {
  return presentationScale(width, height, 480);
}

/** The same for the card stacks of the trix ladder, which start out narrower. */
export function ladderPresentationScale(width: number, height?: number): number {
  return presentationScale(width, height, 264);
}

/** From this width on, the controls stand beside a board. */
export const BOARD_COLUMNS = 640;

/** What stands around the board, as heights. */
type BoardSurroundings = Size & {
  seats: number;
  cue: number;
  controls: number;
  /** There is more room beside the board than under it. */
  lying?: boolean;
};

/** With `columns` the board and its controls stand side by side. */
export function boardTableLayout(surroundings: BoardSurroundings) {
  const { width, height, seats, cue, controls, lying = false } = surroundings;
  const w = usableWidth(width);
  const rest = amount(amount(height) - amount(seats) - amount(cue) - 20);
  const columns = lying || w >= BOARD_COLUMNS;
  const board = columns
    ? Math.min(480, (w - 16) * 0.6, rest)
    : Math.min(480, w, rest - amount(controls) - 10);
  return { columns, board: Math.floor(Math.max(1, board)), gap: 10 };
}

export function remainingFrameHeight(bottom: number, top: number, reserve: number): number {
  return Math.floor(amount(amount(bottom) - amount(top) - amount(reserve)));
}

/** With `columns` the preview's details stand beside its stage, as wide as `details`. */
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
 * A modal may measure taller than the window when it reaches under the system bars; one that
 * measures wider was measured before the window turned.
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
