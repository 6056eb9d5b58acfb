import sharp from 'sharp';

export type Picture = {
  /** Where the app looks for it, from the root of the project. */
  file: string;
  draw(): Promise<Buffer>;
};

export function png(svg: string): Promise<Buffer> {
  return sharp(Buffer.from(svg)).png({ compressionLevel: 9 }).toBuffer();
}
