import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';

import { type InstalledBuild, isOutdated, shouldPrompt } from './installed';
import { checkDue, type LatestBuild, parseCache, type UpdateCache } from './latest';
import { type Installer, installerFromReferrer } from './update-links';

export const UPDATE_CACHE_KEY = 'update.latest.v1';
export const UPDATE_PROMPTED_KEY = 'update.prompted.v1';

/** How long a check may take. */
export const TIMEOUT_MS = 8000;

type UpdaterState = {
  installed: InstalledBuild;
  latest: LatestBuild | null;
  outdated: boolean;
  installer: Installer;
  /** Whether the sheet that offers the newer build is open. */
  sheet: boolean;
};

export type UpdaterParts = {
  installed: InstalledBuild;
  referrer: () => Promise<string>;
  store: KeyValueStore;
  /** Asks the service for the newest build. Null if something else has answered in its place. */
  fetchLatest: () => Promise<LatestBuild | null>;
  now?: () => number;
};

/**
 * Checks for newer builds, and offers each of them once by itself. If anything fails, the app
 * simply goes on as it is.
 */
export class Updater extends Observable<UpdaterState> {
  private cache: UpdateCache | null = null;
  /**
   * The last build that the user was told about, or null. Undefined until it has been read from the
   * store.
   */
  private prompted: number | null | undefined;
  private checking = false;
  private held = true;

  constructor(private readonly parts: UpdaterParts) {
    const { installed } = parts;
    super({ installed, latest: null, outdated: false, installer: 'unknown', sheet: false });
  }

  async start(): Promise<void> {
    const { store, referrer } = this.parts;
    const read = (key: string) => store.get(key).catch(() => null);
    void referrer().then(
      (text) => this.change({ installer: installerFromReferrer(text) }),
      () => undefined,
    );
    const [cache, prompted] = await Promise.all([
      read(UPDATE_CACHE_KEY),
      read(UPDATE_PROMPTED_KEY),
    ]);
    const build = Number(prompted);
    this.prompted = Number.isInteger(build) && build > 0 ? build : null;
    // A check may have finished before the store was read. What it found is newer.
    this.learn(this.cache ?? parseCache(cache));
    await this.check();
  }

  readonly check = async (): Promise<void> => {
    const { store, fetchLatest, now = Date.now } = this.parts;
    if (this.checking || !checkDue(this.cache, now())) return;
    this.checking = true;
    try {
      const latest = await fetchLatest();
      if (latest) {
        this.learn({ checkedAt: now(), latest });
        await store.set(UPDATE_CACHE_KEY, JSON.stringify(this.cache));
      }
    } catch {
      // The next check comes when the user returns to the app.
    } finally {
      this.checking = false;
    }
  };

  /** Keeps the sheet from opening by itself while `held` is true, for example during a game. */
  hold(held: boolean): void {
    this.held = held;
    this.prompt();
  }

  readonly isHeld = (): boolean => this.held;

  readonly showSheet = (sheet: boolean): void => this.change({ sheet });

  private learn(cache: UpdateCache | null): void {
    this.cache = cache;
    const { sheet, latest: known } = this.snapshot();
    const latest = cache?.latest ?? known;
    const outdated = isOutdated(this.parts.installed, latest);
    // The service may have taken back what the open sheet offers.
    this.change({ latest, outdated, sheet: sheet && outdated });
    this.prompt();
  }

  private prompt(): void {
    const { installed, latest } = this.snapshot();
    if (this.held || this.prompted === undefined) return;
    if (!latest || !shouldPrompt(installed, latest, this.prompted)) return;
    this.prompted = latest.build;
    this.parts.store.set(UPDATE_PROMPTED_KEY, String(latest.build)).catch(() => undefined);
    this.change({ sheet: true });
  }
}
