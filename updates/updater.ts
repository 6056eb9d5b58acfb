import { fetchJson, type Transport } from '@/account/request';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';

import { type InstalledBuild, isOutdated, shouldPrompt } from './installed';
import { checkDue, type LatestBuild, parseCache, parseLatest, type UpdateCache } from './latest';
import { type Installer, installerFromReferrer } from './update-links';

export const UPDATE_CACHE_KEY = 'update.latest.v1';
export const UPDATE_PROMPTED_KEY = 'update.prompted.v1';

const TIMEOUT_MS = 8000;

type UpdaterState = {
  installed: InstalledBuild;
  latest: LatestBuild | null;
  outdated: boolean;
  installer: Installer;
  /** The sheet that offers the newer build. */
  sheet: boolean;
};

type UpdaterParts = {
  installed: InstalledBuild;
  referrer: () => Promise<string>;
  store: KeyValueStore;
  /** Where the newest build is announced. */
  url: string;
  now?: () => number;
  transport?: Transport;
};

/** Learns of newer builds, and says so once for each. Whatever fails, the app goes on as it is. */
export class Updater extends Observable<UpdaterState> {
  private cache: UpdateCache | null = null;
  /** Unknown until it has been read. */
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
    // A check may have been faster than the device; what it found is newer.
    this.learn(this.cache ?? parseCache(cache));
    await this.check();
  }

  readonly check = async (): Promise<void> => {
    const { store, url, now = Date.now, transport } = this.parts;
    if (this.checking || !checkDue(this.cache, now())) return;
    this.checking = true;
    try {
      const headers = { accept: 'application/json' };
      const answer = await fetchJson(url, { headers, timeoutMs: TIMEOUT_MS, transport });
      const latest = answer.ok ? parseLatest(answer.body) : null;
      if (latest) {
        this.learn({ checkedAt: now(), latest });
        await store.set(UPDATE_CACHE_KEY, JSON.stringify(this.cache));
      }
    } catch {
      // The next return to the app asks again.
    } finally {
      this.checking = false;
    }
  };

  /** While a game is played, the sheet waits. */
  hold(held: boolean): void {
    this.held = held;
    this.prompt();
  }

  readonly showSheet = (sheet: boolean): void => this.change({ sheet });

  private learn(cache: UpdateCache | null): void {
    this.cache = cache;
    const latest = cache?.latest ?? this.snapshot().latest;
    this.change({ latest, outdated: isOutdated(this.parts.installed, latest) });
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
