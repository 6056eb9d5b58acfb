import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

import { run } from './run.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) {
      const file = join(folder, name);
      try {
        accessSync(file, constants.X_OK);
        return file;
      } catch {
        // Not here.
      }
    }
  }
  return undefined;
}

/** The browser tests need a Chromium: the one on PATH, else the system's package. */
export async function needChromium() {
  if (!findChromium() && process.getuid?.() === 0) {
    console.log('Installing Chromium …');
    await run('apt-get', ['update', '-qq'])
      .then(() => run('apt-get', ['install', '-y', '-qq', 'chromium']))
      .catch(() => undefined);
  }
  const found = findChromium();
  if (!found) {
    throw new Error(
      'The browser tests need Chromium: install the package "chromium", or name one in CHROMIUM.',
    );
  }
  return found;
}
