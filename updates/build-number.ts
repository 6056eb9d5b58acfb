import { release } from './release';

/**
 * Returns the number of the Android app that is built from this code. `own` is the setting
 * LUMORA_BUILD, which rises with each build of those who run their own service. It is added, so
 * that the number rises with each new build of theirs and with each new version of the code: phones
 * refuse an app with a lower number than the one they have.
 */
export function buildNumber(own = ''): number {
  if (!/^\d{0,6}$/.test(own)) throw new Error(`LUMORA_BUILD is no number up to 999999: ${own}`);
  return release.build + Number(own);
}
