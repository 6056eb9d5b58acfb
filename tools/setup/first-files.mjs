import { readdir, readFile, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/**
 * Names in the page what the first screen needs, so that a browser fetches it beside the script
 * that will ask for it; until that runs, the app's sign stands where it will draw it itself.
 */
export async function nameFirstFiles(folder) {
  const names = await readdir(folder, { recursive: true });
  const fonts = names
    .filter((name) => name.endsWith('.ttf'))
    .map((name) => `<link rel="preload" href="/${name}" as="font" type="font/ttf" crossorigin>`);
  const sign = names.find((name) => /splash\.\w+\.png$/.test(name));
  const style = `<style>#root:empty{background:url("/${sign}") center/220px no-repeat}</style>`;

  const page = join(folder, 'index.html');
  const html = await readFile(page, 'utf8');
  await writeFile(page, html.replace('</head>', `${fonts.join('')}${style}</head>`));
}

/** Most tables wear the classic set, and whoever chooses another one has seen all its pictures. */
const isRare = (name) =>
  name.includes('/themes/') && !/\/((bg|back)-classic|tx-(felt|walnut))\./.test(name);

/** Lists the pictures, small ones first, for a page that fetches them before they are needed. */
export async function listPictures(folder) {
  const names = await readdir(folder, { recursive: true });
  const pictures = await Promise.all(
    names
      .filter((name) => /\.(webp|png)$/.test(name) && !isRare(name))
      .map(async (name) => ({ name, size: (await stat(join(folder, name))).size })),
  );
  pictures.sort((one, other) => one.size - other.size);
  const list = pictures.map(({ name }) => `/${name}`);
  await writeFile(join(folder, 'pictures.json'), JSON.stringify(list));
}
