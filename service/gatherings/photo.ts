export type Photo = { type: string; bytes: Buffer<ArrayBuffer> };

const BEGINNINGS: Record<string, RegExp> = {
  'image/png': /^\x89PNG\r\n\x1a\n/,
  'image/jpeg': /^\xff\xd8\xff/,
  'image/webp': /^RIFF[^]{4}WEBP/,
};

/**
 * Returns the picture in a data address. Null if it is of no type listed above, or if its bytes are
 * not of the type that the address names.
 */
export function readPhoto(address: string): Photo | null {
  const [, type = '', data = ''] = /^data:([^;]+);base64,(.+)$/.exec(address) ?? [];
  const bytes = Buffer.from(data, 'base64');
  return BEGINNINGS[type]?.test(bytes.toString('latin1', 0, 12)) ? { type, bytes } : null;
}
