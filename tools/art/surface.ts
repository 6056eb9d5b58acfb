import sharp from 'sharp';

import { channels } from './emoji';
import { canvas } from './picture';

/** The length of a tile's side, first in pixels, then in the units of its pattern. */
const side = 256;
export const unit = 128;

/**
 * Returns the height at a place of the tile, from 0 to 1. Opposite edges fit together, as the tile
 * repeats.
 */
type Field = (x: number, y: number) => number;

const wrap = (value: number, count: number) => ((value % count) + count) % count;
const mix = (from: number, to: number, part: number) => from + (to - from) * part;
const smooth = (part: number) => part * part * (3 - 2 * part);

/**
 * Returns a number from 0 to 1 for each cell of a grid. The numbers look random but are always the
 * same for a seed.
 */
function seededGrid(columns: number, rows: number, seed: number): Float32Array {
  return Float32Array.from({ length: columns * rows }, (_, index) => {
    let value = Math.imul(index + 1, 668265263) ^ Math.imul(seed, 1274126177);
    value = Math.imul(value ^ (value >>> 13), 1103515245);
    value = Math.imul(value ^ (value >>> 16), 374761393);
    return ((value ^ (value >>> 15)) >>> 0) / 2 ** 32;
  });
}

/** Soft spots. `across` and `down` say how many of them a tile has in each direction. */
export function spots(across: number, down = across, seed = 1): Field {
  const heights = seededGrid(across, down, seed);
  return (x, y) => {
    const [column, row] = [Math.floor(x * across), Math.floor(y * down)];
    const [left, right] = [wrap(column, across), wrap(column + 1, across)];
    const [top, below] = [wrap(row, down) * across, wrap(row + 1, down) * across];
    const part = smooth(x * across - column);
    return mix(
      mix(heights[top + left], heights[top + right], part),
      mix(heights[below + left], heights[below + right], part),
      smooth(y * down - row),
    );
  };
}

export const blend =
  (...parts: [field: Field, share: number][]): Field =>
  (x, y) =>
    parts.reduce((sum, [field, share]) => sum + field(x, y) * share, 0);

/** Large clouds with ever smaller ones in them. */
export const clouds = (across: number, down = across, seed = 1): Field =>
  blend(
    [spots(across, down, seed), 0.5],
    [spots(across * 2, down * 2, seed + 1), 0.27],
    [spots(across * 4, down * 4, seed + 2), 0.15],
    [spots(across * 8, down * 8, seed + 3), 0.08],
  );

/** Distorts a field, as if it were seen through uneven glass. */
export function bent(field: Field, strength: number): Field {
  const [aside, down] = [clouds(3, 3, 71), clouds(3, 3, 83)];
  return (x, y) => field(x + (aside(x, y) - 0.5) * strength, y + (down(x, y) - 0.5) * strength);
}

/** Pebbles that touch each other: 0 in the cracks, 1 on top. */
export function pebbles(count: number, steep = 2): Field {
  const [aside, down] = [seededGrid(count, count, 5), seededGrid(count, count, 6)];
  return (x, y) => {
    let [nearest, next] = [9, 9];
    const [column, row] = [Math.floor(x * count), Math.floor(y * count)];
    for (let right = column - 1; right <= column + 1; right += 1)
      for (let below = row - 1; below <= row + 1; below += 1) {
        const stone = wrap(below, count) * count + wrap(right, count);
        const away = Math.hypot(right + aside[stone] - x * count, below + down[stone] - y * count);
        if (away < nearest) [nearest, next] = [away, nearest];
        else if (away < next) next = away;
      }
    return Math.min(1, (next - nearest) * steep);
  };
}

/** Threads that pass over and under each other. */
export const weave =
  (threads: number): Field =>
  (x, y) => {
    const over = (Math.floor(x * threads) + Math.floor(y * threads)) % 2;
    const [across, down] = [x, y].map((at) => Math.sin(Math.PI * ((at * threads) % 1)));
    return over ? 0.35 + 0.65 * across * (0.6 + 0.4 * down) : 0.9 * down * (0.6 + 0.4 * across);
  };

/** Horizontal boards with their grain. */
export function boards(count: number, seed = 1): Field {
  const tones = seededGrid(1, count, seed);
  const [grain, curve, figure] = [
    spots(3, 64, seed),
    spots(3, 4, seed),
    clouds(2, 4 * count, seed),
  ];
  return (x, y) => {
    const within = (y * count) % 1;
    const edge = Math.min(1, Math.min(within, 1 - within) * 14);
    const rings = Math.sin(26 * figure(x, y)) * 0.5 + 0.5;
    const tone = tones[Math.floor(y * count)] * 0.25;
    return edge * (0.15 + tone + 0.35 * grain(x, y + 0.05 * curve(x, y)) + 0.25 * rings);
  };
}

/** Metal that was brushed in one direction. */
export const brushed = (seed = 1): Field =>
  blend([spots(4, 128, seed), 0.5], [spots(2, 32, seed + 1), 0.3], [spots(2, 4, seed + 2), 0.2]);

/**
 * Repeats a drawing around the tile, so that what crosses one edge continues at the opposite one.
 */
export const around = (motif: string) =>
  [-unit, 0, unit]
    .flatMap((x) => [-unit, 0, unit].map((y) => `<g transform="translate(${x} ${y})">${motif}</g>`))
    .join('');

export type Surface = {
  /** The colours from the lowest parts of the surface to the highest. */
  colours: string[];
  shape: Field;
  /** How strongly light from the upper left shades the surface. */
  relief?: number;
  /** A drawing of 128 by 128 that is worked into the surface, and how far it stands out. */
  pattern?: string;
  raised?: number;
};

export async function drawSurface(surface: Surface): Promise<Buffer> {
  const { colours, shape, relief = 1, pattern = '', raised = 0.25 } = surface;
  const inlay = await sharp(Buffer.from(canvas([side, side], pattern, [unit, unit])))
    .ensureAlpha()
    .raw()
    .toBuffer();
  const ramp = colours.map(channels);
  const heights = Float32Array.from({ length: side * side }, (_, index) =>
    shape((index % side) / side, Math.floor(index / side) / side),
  );
  const top = (x: number, y: number) => {
    const index = wrap(y, side) * side + wrap(x, side);
    return heights[index] + (inlay[index * 4 + 3] / 255) * raised;
  };

  const pixels = Buffer.alloc(side * side * 3);
  heights.forEach((height, index) => {
    const [x, y] = [index % side, Math.floor(index / side)];
    const light = 1 + (top(x, y) - top(x - 1, y - 1)) * relief;
    const step = Math.min(Math.max(height, 0), 0.9999) * (ramp.length - 1);
    const [from, to] = [ramp[Math.floor(step)], ramp[Math.floor(step) + 1]];
    for (let part = 0; part < 3; part += 1) {
      const ground = mix(from[part], to[part], step % 1);
      const worked = inlay[index * 4 + part] * (0.75 + height * 0.4);
      const colour = mix(ground, worked, inlay[index * 4 + 3] / 255) * light;
      pixels[index * 3 + part] = Math.min(255, Math.max(0, colour));
    }
  });
  return sharp(pixels, { raw: { width: side, height: side, channels: 3 } })
    .webp({ quality: 80, effort: 4 })
    .toBuffer();
}
