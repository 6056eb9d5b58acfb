/**
 * Returns the number by which phones know the Android app that is built with the setting
 * LUMORA_BUILD. They refuse an app with a lower number than the one they have.
 */
export function buildNumber(own = ''): number {
  if (!/^\d{0,6}$/.test(own)) throw new Error(`LUMORA_BUILD is no number up to 999999: ${own}`);
  // Without the setting, it is the first build.
  return Number(own) + 1;
}

/**
 * Returns LUMORA_BUILD for a new build, whose number must be higher than `last`: the hours since
 * 1970, or more if the last build was made in this hour.
 */
export function nextBuild(last: number): string {
  return String(Math.max(Math.floor(Date.now() / 3_600_000), last));
}
