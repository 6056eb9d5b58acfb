import { createHash } from 'node:crypto';
import { cpSync, existsSync, readFileSync, rmSync } from 'node:fs';

import { replaceFolder } from './build.mjs';
import { makeIfChanged } from './fresh.mjs';
import { reasonOf } from './prepare.mjs';

/** Where `npm run release` leaves the app, or where it is copied to from another machine. */
const delivered = 'data/android';
/** The last whole app, which the service hands out: a copy can be under way, or have broken off. */
const handedOut = 'dist/apk';

export const digestOf = (file) => createHash('sha256').update(readFileSync(file)).digest('hex');

/** Returns the settings that lie beside the app in a folder; none if they are missing or broken. */
export function settingsIn(folder) {
  try {
    return JSON.parse(readFileSync(`${folder}/settings.json`, 'utf8'));
  } catch {
    return {};
  }
}

/** Whether all of the file has arrived. Older releases did not write the digest. */
function isWhole(file, digest) {
  if (!existsSync(file)) return false;
  if (digest) return digest === digestOf(file);
  // The last record of an Android file has at most 66,000 bytes, and begins like this.
  return readFileSync(file).includes('PK\x05\x06', -66_000);
}

/** Fails if one of the app's files is missing or was copied only in part. */
function checkDelivery() {
  const { LUMORA_APK, LUMORA_APK_SHA256: digest } = settingsIn(delivered);
  if (!LUMORA_APK) throw new Error(`${delivered}/settings.json is broken.`);
  const file = `${delivered}/lumora.apk`;
  if (!isWhole(file, digest)) throw new Error(`${file} is broken.`);
}

/**
 * Takes over the Android app, if all of it has arrived. Returns what the service has to know about
 * the app that it hands out.
 */
export async function takeAndroidApp() {
  if (!existsSync(delivered)) rmSync(handedOut, { recursive: true, force: true });
  else {
    await makeIfChanged(handedOut, { inputs: [delivered] }, () => {
      checkDelivery();
      const draft = `${handedOut}-new`;
      rmSync(draft, { recursive: true, force: true });
      cpSync(delivered, draft, { recursive: true });
      replaceFolder(handedOut, draft);
    }).catch((error) => {
      const found = existsSync(handedOut) ? 'the previous Android app' : 'no Android app';
      console.error(
        `${reasonOf(error)} Copy ${delivered} here once more, then start the service again. Until then, phones get ${found}.`,
      );
    });
  }
  const settings = settingsIn(handedOut);
  if (settings.LUMORA_BUILD && !settings.LUMORA_LATEST) {
    // The first releases did not write their version, which was the same for all.
    const latest = { version: '1.0.0', build: Number(settings.LUMORA_BUILD) + 1 };
    settings.LUMORA_LATEST = JSON.stringify(latest);
  }
  return settings;
}
