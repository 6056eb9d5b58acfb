import sharp, { type PngOptions } from 'sharp';

export type Picture = {
  /** Where the picture is stored, as a path from the root of the project. */
  file: string;
  draw(): Promise<Buffer>;
};

export function png(svg: string, options?: PngOptions): Promise<Buffer> {
  return sharp(Buffer.from(svg))
    .png({ compressionLevel: 9, ...options })
    .toBuffer();
}

export function webp(svg: string, quality = 88): Promise<Buffer> {
  return sharp(Buffer.from(svg)).webp({ quality, alphaQuality: 90, effort: 4 }).toBuffer();
}

/** An SVG of the given size in pixels, drawn in the units of `box`. */
export function canvas(size: [number, number], content: string, box = size): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size[0]}" height="${size[1]}" viewBox="0 0 ${box[0]} ${box[1]}">${content}</svg>`;
}

/** Moves the point 0 0 of a drawing to `x` and `y`, and scales and turns the drawing around it. */
export const place = (x: number, y: number, scale: number, art: string, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${art}</g>`;
