import type { View } from 'react-native';

import { POSTER_WIDTH, posterHeight } from './poster-kit';

/** The picture that was drawn last, and what the poster showed then. */
let drawn: { content: string; picture: Promise<File> } | null = null;

/** How long the sheet with the poster takes to slide in. Drawing would halt it on a slow phone. */
const SLIDE_MS = 300;

/**
 * Draws the poster's picture in advance: browsers share only within a few seconds after a tap, and
 * slow phones draw for longer. If this fails, `exportShareImage` tries again.
 */
export async function prepareShareImage(poster: View, story: boolean): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, SLIDE_MS));
  const isShown = (poster as unknown as HTMLElement).isConnected;
  if (isShown) await pictureOf(poster, story).catch(() => undefined);
}

/**
 * Shares the poster as a picture with an app that the user chooses, or downloads it if the browser
 * does not share files. Returns whether it was shared.
 */
export async function exportShareImage(poster: View, story: boolean): Promise<boolean> {
  const picture = await pictureOf(poster, story);
  try {
    await navigator.share({ files: [picture] });
    return true;
  } catch (error) {
    const isCancelled = (error as Error).name === 'AbortError';
    if (!isCancelled) download(picture);
    return false;
  }
}

function pictureOf(poster: View, story: boolean): Promise<File> {
  const source = poster as unknown as HTMLElement;
  const images = Array.from(source.querySelectorAll('img'), ({ src }) => src);
  const content = [story, source.textContent, ...images].join('\n');
  // The poster may have changed since, for example because the host has changed the gathering.
  if (drawn?.content !== content) {
    const picture = draw(source, story);
    drawn = { content, picture };
    picture.catch(() => (drawn = null));
  }
  return drawn.picture;
}

/**
 * A browser cannot capture a part of the page, so the poster is copied into an SVG image with all
 * styles, fonts and pictures that it needs, which is then painted onto a canvas.
 */
async function draw(source: HTMLElement, story: boolean): Promise<File> {
  const canvas = document.createElement('canvas');
  canvas.width = 1080;
  canvas.height = story ? 1920 : 1080;

  const picture = new Image();
  picture.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(await drawingOf(source, story))}`;
  await picture.decode();
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height);

  const image = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/png'));
  if (!image) throw new Error('unavailable');
  return new File([image], 'lumora.png', { type: 'image/png' });
}

/**
 * Characters that XML does not allow, such as control characters, or half an emoji at the end of a
 * shortened name.
 */
const UNDRAWABLE = /[^\t\n\r -\uD7FF\uE000-\uFFFD\u{10000}-\u{10FFFF}]/gu;

/**
 * The style sheets of React Native and of the fonts, which contain all that a poster needs. Others,
 * which translators and browser extensions add to the page, may not even be readable.
 */
const OWN_STYLES = '#react-native-stylesheet, #expo-generated-fonts';

async function drawingOf(source: HTMLElement, story: boolean): Promise<string> {
  const copy = source.cloneNode(true) as HTMLElement;
  copy.style.transform = 'none';
  // Each picture is in the page twice: as a background, which Safari paints before it is decoded,
  // and as an invisible <img>. The copy uses only the <img>.
  copy.querySelectorAll('[style*="url("]').forEach((background) => background.remove());
  await Promise.all(
    Array.from(copy.querySelectorAll('img'), async (image) => {
      image.src = await dataOf(image.src);
      image.decoding = 'sync';
      Object.assign(image.style, { opacity: '1', objectFit: 'cover' });
    }),
  );

  const rules = Array.from(document.querySelectorAll<HTMLStyleElement>(OWN_STYLES)).flatMap(
    ({ sheet }) => Array.from(sheet!.cssRules, ({ cssText }) => cssText),
  );
  const styles = document.createElement('style');
  styles.textContent = await inlineFiles(rules.join('\n'));
  copy.prepend(styles);

  const markup = new XMLSerializer().serializeToString(copy).replace(UNDRAWABLE, '\uFFFD');
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${POSTER_WIDTH}" height="${posterHeight(story)}">` +
    `<foreignObject width="100%" height="100%">${markup}</foreignObject></svg>`
  );
}

/**
 * Replaces the addresses in a style sheet by the contents of the files, because an SVG image may
 * not load anything.
 */
async function inlineFiles(css: string): Promise<string> {
  const addresses = new Set(
    Array.from(css.matchAll(/url\("([^"]+)"\)/g), ([, address]) => address),
  );
  const files = await Promise.all(
    Array.from(addresses, async (address) => [address, await dataOf(address)] as const),
  );
  return files.reduce((text, [address, data]) => text.replaceAll(address, data), css);
}

async function dataOf(address: string): Promise<string> {
  const file = await (await fetch(address)).blob();
  return new Promise((done, fail) => {
    const reader = new FileReader();
    reader.onload = () => done(reader.result as string);
    reader.onerror = () => fail(new Error('unavailable'));
    reader.readAsDataURL(file);
  });
}

function download(image: File): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(image);
  link.download = image.name;
  link.click();
  // The browser may read the file only after `click` has returned, so its address has to stay valid
  // for a while.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
