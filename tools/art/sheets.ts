/*
 * Renders picture families to PNG sheets, one file per family, so that all pictures of a family
 * can be seen side by side at the size the app shows them. Pictures are drawn and scaled first,
 * because their real heights decide the grid; then a background with the names is drawn and the
 * pictures are laid on top.
 */
import { mkdir } from 'node:fs/promises';
import { basename } from 'node:path';

import sharp from 'sharp';

import { gradients, palette } from '@/packages/ui/palette';

import { familyNames, picturesOf, shownAt } from './families';
import { canvas } from './picture';

const folder = 'test-results/sheets';
/** How many pixels of the sheet show one point of the app. */
const density = 2;
const gap = 12;

/**
 * Draws one sheet with all pictures of a family, as wide as families.json says, on two of the app's
 * background colours.
 */
async function drawSheet(family: (typeof familyNames)[number]) {
  const pictures = await picturesOf(family);
  const width = shownAt(family);
  const tiles = await Promise.all(
    pictures.map(async ({ draw }) =>
      sharp(await draw())
        .resize({ width: width * density })
        .png()
        .toBuffer({ resolveWithObject: true }),
    ),
  );
  // Tile heights are in pixels, and dividing by the density brings them back to points, the unit
  // of the whole grid. The family needs at least one picture, as the maximum of nothing is minus
  // infinity.
  const tallest = Math.max(...tiles.map(({ info }) => info.height)) / density;
  const cell = { width: Math.max(width, 64) + gap, height: tallest + gap + 12 };
  // A picture 100 points wide takes a cell of 112, so eight fit into 960. Widths up to 948 leave
  // room for at least one column.
  const columns = Math.min(pictures.length, Math.floor(960 / cell.width));
  const rows = Math.ceil(pictures.length / columns);
  const size = { width: columns * cell.width + gap, height: rows * cell.height + gap };
  const at = (index: number) => ({
    x: gap + (index % columns) * cell.width,
    y: gap + Math.floor(index / columns) * cell.height,
  });

  const names = pictures.map(({ file }, index) => {
    const { x, y } = at(index);
    const name = basename(file).replace(/\.\w+$/, '');
    return `<text x="${x}" y="${y + tallest + 9}">${name}</text>`;
  });
  const ground = `<rect width="100%" height="100%" fill="${gradients.background[1]}"/>
    <rect width="50%" height="100%" fill="${gradients.panel[1]}"/>
    <g font-family="sans-serif" font-size="7.5" fill="${palette.faint}">${names.join('')}</g>`;
  await sharp(
    Buffer.from(
      canvas([size.width * density, size.height * density], ground, [size.width, size.height]),
    ),
  )
    .composite(
      tiles.map(({ data }, index) => {
        const { x, y } = at(index);
        return { input: data, left: Math.round(x * density), top: Math.round(y * density) };
      }),
    )
    .png()
    .toFile(`${folder}/${family}.png`);
}

await mkdir(folder, { recursive: true });
/**
 * Without arguments all families are drawn; a name that matches no family is ignored.
 */
const wanted = process.argv.slice(2);
await Promise.all(
  familyNames.filter((name) => wanted.length === 0 || wanted.includes(name)).map(drawSheet),
);
console.log(`The sheets are in ${folder}.`);
