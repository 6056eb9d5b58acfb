/*
 * Compares the installed build with the newest one announced, to decide whether it is outdated and
 * whether to tell the user, and gives it a short label. The functions keep no state.
 */
import type { LatestBuild } from './latest';

export type InstalledBuild = { version: string | null; build: number | null };

/**
 * Compares part by part as numbers, so 1.10 is above 1.9. A missing or unreadable part counts as
 * 0, so 1.2 equals 1.2.0.
 */
export function compareVersions(one: string, other: string): -1 | 0 | 1 {
  const [a, b] = [one, other].map((version) =>
    version.split('.').map((part) => Number.parseInt(part, 10) || 0),
  );
  for (let place = 0; place < Math.max(a.length, b.length); place += 1) {
    const difference = (a[place] ?? 0) - (b[place] ?? 0);
    if (difference !== 0) return difference < 0 ? -1 : 1;
  }
  return 0;
}

export function isOutdated({ version, build }: InstalledBuild, latest: LatestBuild | null) {
  if (!latest) return false;
  // A known build number decides alone: build 41 is older than 42, even if its version is 9.
  if (build !== null) return build < latest.build;
  return Boolean(version) && compareVersions(version!, latest.version) < 0;
}

/**
 * Whether to tell the user about the newest build. `prompted` is the last build that they were told
 * about.
 */
export function shouldPrompt(
  installed: InstalledBuild,
  latest: LatestBuild | null,
  prompted: number | null,
): boolean {
  return isOutdated(installed, latest) && (prompted === null || latest!.build > prompted);
}

export function versionLabel({ version, build }: InstalledBuild): string | null {
  if (version) return `v${version}`;
  return build === null ? null : `#${build}`;
}
