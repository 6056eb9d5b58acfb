import { readdir, readFile, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/**
 * Adds the fonts to the head of the page, so that a browser loads them along with the script. At the
 * links to tables and challenges, also the code of their screens, for which the script would ask only
 * once it runs. The page itself shows the app's sign until the boot screen does, in the element that
 * `Sign` draws.
 */
export async function nameFirstFiles(folder) {
  const names = await readdir(folder, { recursive: true });
  const fonts = names
    .filter((name) => name.endsWith('.ttf'))
    .map((name) => `<link rel="preload" href="/${name}" as="font" type="font/ttf" crossorigin>`);
  const screens = names.find((name) => /\/LazyScreens-[^/]*\.js$/.test(name));
  const preload = `<script>
      if (/\\/(game|play)\\//.test(location.pathname)) {
        const code = { rel: 'preload', as: 'script', href: '/${screens}' };
        document.head.append(Object.assign(document.createElement('link'), code));
      }
    </script>`;
  const drawing = await readFile('packages/ui/assets/brand/splash.svg', 'utf8');
  const sign = `data:image/svg+xml,${encodeURIComponent(drawing.replace(/\s+/g, ' '))}`;
  // For a moment, the app has only an empty element while it measures the window.
  const places = '#root:empty,#root>:empty,#sign';
  const style = `<style>${places}{background:url("${sign}") center/220px no-repeat}</style>`;

  const page = join(folder, 'index.html');
  const html = await readFile(page, 'utf8');
  await writeFile(page, html.replace('</head>', `${fonts.join('')}${preload}${style}</head>`));
}

/**
 * Writes into the page how its build is announced: open pages read there what the service now has.
 * `last` is the page of the last build, if there is one.
 */
export async function announcePage(folder, last) {
  // Imported only now, as the packages may have been missing when this process began.
  await import('tsx');
  const { nextBuild } = (await import('../../updates/build-number.ts')).default;
  const { describeRelease } = (await import('../../updates/release.ts')).default;
  const [, build = 0] = /"build":(\d+)/.exec(await readFile(last, 'utf8').catch(() => '')) ?? [];
  // A "<" in a note could end the element.
  const release = JSON.stringify(describeRelease(nextBuild(Number(build)))).replaceAll(
    '<',
    '\\u003c',
  );

  const page = join(folder, 'index.html');
  const html = await readFile(page, 'utf8');
  const element = `<script type="application/json" id="release">${release}</script>`;
  await writeFile(
    page,
    html.replace('</head>', () => `${element}</head>`),
  );
}

/**
 * Whether the picture belongs to a rarely used look of the card table, as most tables have the
 * classic one, or is only shown in wide windows.
 */
const isRare = (name) =>
  /\/town\./.test(name) ||
  (name.includes('/themes/') && !/\/((bg|back)-classic|tx-(felt|walnut))\./.test(name));

/**
 * Lists the pictures that the page loads before they are needed: all but the rare ones, small ones
 * first.
 */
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

/** Draws the icon that an iPhone shows for the page on its home screen. */
export async function drawHomeIcon(folder) {
  // Imported only now, as the packages may have been missing when this process began.
  const { default: sharp } = await import('sharp');
  const icon = sharp('packages/ui/assets/brand/icon.png').resize(180).removeAlpha();
  await icon.toFile(join(folder, 'apple-touch-icon.png'));
}
