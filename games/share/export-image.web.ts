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

async function drawingOf(source: HTMLElement): Promise<string> {
  const { offsetWidth: width, offsetHeight: height } = source;
  const copy = source.cloneNode(true) as HTMLElement;
  copy.style.transform = 'none';
  for (const element of Array.from(copy.querySelectorAll<HTMLElement>('[style*="url("]'))) {
    element.style.backgroundImage = await withData(element.style.backgroundImage);
  }
  // The browser's own image stands invisibly behind the picture that is shown.
  copy.querySelectorAll('img').forEach((image) => image.remove());

  const rules = Array.from(document.styleSheets).flatMap((sheet) =>
    Array.from(sheet.cssRules, ({ cssText }) => cssText),
  );
  const styles = document.createElement('style');
  styles.textContent = await withData(rules.join('\n'));
  copy.prepend(styles);

  const markup = new XMLSerializer().serializeToString(copy);
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">` +
    `<foreignObject width="100%" height="100%">${markup}</foreignObject></svg>`
  );
}

/** Puts the files themselves in the place of their addresses: a drawing may not load anything. */
async function withData(css: string): Promise<string> {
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
