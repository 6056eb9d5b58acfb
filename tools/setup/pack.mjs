import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';

const packers = { br: promisify(brotliCompress), gz: promisify(gzip) };

/**
 * Whether a compressed copy is worth making. Most pictures and the music are compressed already.
 */
const isCompressible = (name) => /\.(js|css|json|svg|ttf|otf|ico|wasm)$/.test(name);

/**
 * Puts compressed copies beside the files, so that the service does not have to compress them for
 * each request.
 */
export async function compressFiles(folder) {
  const names = (await readdir(folder, { recursive: true })).filter(isCompressible);
  await Promise.all(
    names.map(async (name) => {
      const file = join(folder, name);
      const content = await readFile(file);
      const packed = Object.entries(packers).map(async ([ending, pack]) =>
        writeFile(`${file}.${ending}`, await pack(content)),
      );
      await Promise.all(packed);
    }),
  );
}
