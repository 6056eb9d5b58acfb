/*
 * Loads the language at the start, saves new choices one at a time and tells observers about both
 * through one state. `load` falls back on the device's languages when nothing usable is stored.
 */
import { DEFAULT_LOCALE, isLocale, type Locale } from '@/contracts/locales';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';

import { startLocale } from './locale-rules';

const KEY = 'locale.v1';

type State = { lang: Locale; ready: boolean; busy: boolean; failed: boolean };

/**
 * Holds the app's language and stores it on this device. A new choice takes effect only once it is
 * stored.
 */
export class LanguageKeeper extends Observable<State> {
  private readonly saves = new OperationChain();
  /**
   * Counts unfinished saves: with two requested it goes 2, 1, 0, and `busy` ends only at 0.
   */
  private waiting = 0;

  constructor(
    private readonly openStore: () => Promise<KeyValueStore>,
    private readonly deviceTags: () => string[],
  ) {
    super({ lang: DEFAULT_LOCALE, ready: false, busy: false, failed: false });
  }

  async load(): Promise<void> {
    let stored: string | null = null;
    let failed = false;
    try {
      const store = await this.openStore();
      stored = await store.get(KEY);
    } catch {
      failed = true;
    }
    // After a failed read `stored` is still null, so the device decides.
    this.change({ lang: startLocale(stored, this.deviceTags()), failed, ready: true });
  }

  /** Returns whether the language was saved; never rejects. */
  async setLanguage(language: string): Promise<boolean> {
    this.waiting += 1;
    this.change({ busy: true });
    // Turning a failure into null ensures that the count goes down again.
    const saved = await this.saves.run(() => this.save(language)).catch(() => null);
    this.waiting -= 1;
    // Spreading null adds nothing, so a failed save keeps the current language.
    this.change({
      busy: this.waiting > 0,
      failed: saved === null,
      ...(saved && { lang: saved }),
    });
    return saved !== null;
  }

  private async save(language: string): Promise<Locale> {
    if (!isLocale(language)) throw new Error('unknown_language');
    const store = await this.openStore();
    await store.set(KEY, language);
    return language;
  }
}
