import { readFile } from 'node:fs/promises';

import type { Picture } from './picture';

/**
 * Changa as Google publishes it. Its licence stands beside it and in the font itself, and lets a
 * changed font keep the name.
 */
export const changa = 'node_modules/@expo-google-fonts/changa/700Bold/Changa_700Bold.ttf';

/** The type of a lookup that draws several characters as one glyph. */
const LIGATURES = 4;

/**
 * Where the glyph of الله draws its shadda and, above that, its small alif. The flag before a part of
 * a glyph tells whether another part follows.
 */
const SHADDA = Buffer.from([986 >> 8, 986 & 255, 0, 150]);
const ALIF = Buffer.from([1115 >> 8, 1115 & 255, 418 >> 8, 418 & 255]);
const MORE_PARTS = 0x20;

/** What the numbers of a whole font add up to. */
const FONT_SUM = 0xb1b0afba;

/** Adds up numbers of 32 bits, as the checksums of a font do. */
function sumOf(bytes: Buffer): number {
  let sum = 0;
  for (let at = 0; at < bytes.length; at += 4) sum = (sum + bytes.readUInt32BE(at)) >>> 0;
  return sum;
}

/**
 * Returns the places of all lookups that the feature "ccmp" uses, which is applied to every text.
 * `table` is the font's table "GSUB".
 */
function findLookups(table: Buffer): number[] {
  const numberAt = (at: number) => table.readUInt16BE(at);
  /** Returns the places of a list's entries. The list begins with their number. */
  const entriesOf = (list: number, size: number) =>
    Array.from({ length: numberAt(list) }, (_, index) => list + 2 + index * size);

  const features = numberAt(6);
  const lookups = numberAt(8);
  const used = entriesOf(features, 6)
    .filter((at) => table.toString('latin1', at, at + 4) === 'ccmp')
    .flatMap((at) => entriesOf(features + numberAt(at + 4) + 2, 2).map(numberAt));
  return [...new Set(used)].map((index) => lookups + numberAt(entriesOf(lookups, 2)[index]));
}

/**
 * Returns Changa without the glyphs that draw a shadda and a vowel, or a hamza and a vowel, as one:
 * they take the space of a letter, which tears words such as "همًّا" apart. Also leaves out the small
 * alif over الله, which is so high that it would touch the line above.
 */
async function changeMarks(): Promise<Buffer> {
  const font = await readFile(changa);
  /** Returns a table, and its entry in the list at the beginning of the font. */
  const find = (name: string) => {
    const entry = font.subarray(font.indexOf(name));
    const start = entry.readUInt32BE(8);
    // Each table begins at a multiple of four, after zeros.
    const length = Math.ceil(entry.readUInt32BE(12) / 4) * 4;
    return { entry, table: font.subarray(start, start + length) };
  };

  const { entry, table } = find('GSUB');
  const ligatures = findLookups(table).filter((at) => table.readUInt16BE(at) === LIGATURES);
  const glyphs = find('glyf');
  const shadda = glyphs.table.indexOf(SHADDA);
  if (ligatures.length !== 1 || glyphs.table.indexOf(ALIF) !== shadda + 8) {
    throw new Error(`${changa} is not the font that this script knows.`);
  }
  // The lookup stays, as others are found by their place in the list, but it has no subtables.
  table.writeUInt16BE(0, ligatures[0] + 4);

  const flags = shadda - 4;
  glyphs.table.writeUInt16BE(glyphs.table.readUInt16BE(flags) & ~MORE_PARTS, flags);

  for (const changed of [{ entry, table }, glyphs]) {
    changed.entry.writeUInt32BE(sumOf(changed.table), 4);
  }
  const head = find('head').table;
  head.writeUInt32BE(0, 8);
  head.writeUInt32BE((FONT_SUM - sumOf(font)) >>> 0, 8);
  return font;
}

export const font: Picture[] = [{ file: 'assets/Changa_700Bold.ttf', draw: changeMarks }];
