import { spawnSync } from 'node:child_process';
import { delimiter, resolve } from 'node:path';

import { run, runTool } from './run.mjs';

const names = [
  // Has no windows, so the tests cost a quarter less.
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/**
 * Whether this Chromium starts and is not a snap, which could not see the folders that the tests
 * give to it.
 */
function isUsable(file) {
  const { status, stdout } = spawnSync(file, ['--version'], { encoding: 'utf8' });
  return status === 0 && !/\bsnap\b/.test(stdout);
}

/**
 * Returns the Chromium that CHROMIUM names, or the one on PATH. Without either, Playwright uses its
 * own.
 */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  return names.flatMap((name) => folders.map((folder) => resolve(folder, name))).find(isUsable);
}

/**
 * Makes sure that the browser tests have a Chromium: the one of `findChromium`, else the system's
 * package (which only root can install), else Playwright's own.
 */
export async function needChromium() {
  if (!findChromium() && process.getuid?.() === 0) {
    console.log('Installing Chromium …');
    // Leaves out some hundred recommended packages, which only desktops need.
    const install = (name) =>
      run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', name]);
    await run('apt-get', ['update', '-qq'])
      // Some systems have only the whole browser.
      .then(() => install('chromium-headless-shell').catch(() => install('chromium')))
      .catch(() => undefined);
  }
  const found = findChromium();
  if (!found) await tryPlaywrightChromium().catch(downloadOwn);
  return found;
}

async function tryPlaywrightChromium() {
  const { chromium } = await import('@playwright/test');
  await (await chromium.launch()).close();
}

async function downloadOwn() {
  console.log('Downloading Chromium …');
  await runTool('playwright', ['install', '--only-shell', 'chromium']).catch(({ message }) => {
    const [reason] = /^Error: .*/m.exec(message) ?? [message];
    throw new Error(
      `The browser tests need Chromium: install the package "chromium", or name one in CHROMIUM. Its download failed. ${reason}`,
    );
  });
  await tryPlaywrightChromium().catch(({ message }) => {
    throw new Error(
      `Chromium does not start. What it lacks comes with: sudo npx playwright install-deps chromium\n${message}`,
    );
  });
}
