import type { View } from 'react-native';

/**
 * A browser cannot photograph its page. The poster is written into a drawing instead, together with
 * every style, font and picture that it needs, and the drawing is painted at its full size.
 */
export async function exportShareImage(poster: View, story: boolean): Promise<void> {
  const source = poster as unknown as HTMLElement;
  const canvas = document.createElement('canvas');
  canvas.width = 1080;
  canvas.height = story ? 1920 : 1080;

  const picture = new Image();
  picture.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(await drawingOf(source))}`;
  await picture.decode();
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height);

  const image = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/png'));
  if (!image) throw new Error('unavailable');
  download(image);
}

/** What no drawing can hold: control characters, and half an emoji at the end of a name cut short. */
const UNDRAWABLE = /[^\t\n\r -\uD7FF\uE000-\uFFFD\u{10000}-\u{10FFFF}]/gu;

/**
 * What React Native and the fonts write: all that a poster is drawn with. Translators and extensions
 * lay styles of their own on the page, which may not even be read.
 */
const OWN_STYLES = '#react-native-stylesheet, #expo-generated-fonts';

async function drawingOf(source: HTMLElement): Promise<string> {
  const { offsetWidth: width, offsetHeight: height } = source;
  const copy = source.cloneNode(true) as HTMLElement;
  copy.style.transform = 'none';
  // Safari paints a background before it has decoded it. Each picture stands there once more, as an
  // invisible image of the browser's own.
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
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">` +
    `<foreignObject width="100%" height="100%">${markup}</foreignObject></svg>`
  );
}

/** Puts the files themselves in the place of their addresses: a drawing may not load anything. */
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

function download(image: Blob): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(image);
  link.download = 'lumora.png';
  link.click();
  // The browser reads the file after this call.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
