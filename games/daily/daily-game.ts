import type { Locale } from '@/contracts/locales';
import type { Proverb } from '@/games/questions/dealing';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';

import { addDailyGuess, dailyDone, dailyPuzzle, type DailyRecord, restoreDaily } from './rules';

type DailyState = {
  record: DailyRecord;
  /** Whether the stored guesses have been read. Only then can the player guess. */
  loaded: boolean;
  /** Whether guesses are being read or stored. */
  busy: boolean;
  failure: 'invalid' | 'error' | null;
};

/**
 * Shared by all `DailyGame` objects, so that a puzzle that is opened again is read only after the
 * last guess has been stored.
 */
const storage = new OperationChain();

/** One day's puzzle in one language. A guess counts only once the device has stored it. */
export class DailyGame extends Observable<DailyState> {
  readonly puzzle: Proverb;
  private readonly key: string;

  constructor(
    lang: Locale,
    private readonly day: string,
    private readonly open: () => Promise<KeyValueStore>,
  ) {
    super({ record: { day, guesses: [] }, loaded: false, busy: true, failure: null });
    this.puzzle = dailyPuzzle(lang, day);
    this.key = `v1.${lang}`;
  }

  async load(): Promise<void> {
    this.change({ loaded: false, busy: true, failure: null });
    try {
      const text = await storage.run(async () => (await this.open()).get(this.key));
      const record = restoreDaily(text, this.day, this.puzzle.answer);
      this.change({ record, loaded: true, busy: false });
    } catch {
      this.change({ busy: false, failure: 'error' });
    }
  }

  /** Returns false if nothing was stored. The typed word then stays in its field. */
  async guess(typed: string): Promise<boolean> {
    const { record, loaded, busy } = this.snapshot();
    const { answer } = this.puzzle;
    if (!loaded || busy || dailyDone(record, answer)) return false;
    if (addDailyGuess(record, typed, answer) === record) {
      this.change({ failure: 'invalid' });
      return false;
    }
    this.change({ busy: true, failure: null });
    try {
      const next = await storage.run(async () => {
        const store = await this.open();
        // Reads the guesses again, because another browser tab may have added one.
        const kept = restoreDaily(await store.get(this.key), this.day, answer);
        const guessed = addDailyGuess(kept, typed, answer);
        await store.set(this.key, JSON.stringify(guessed));
        return guessed;
      });
      this.change({ record: next, busy: false });
      return true;
    } catch {
      this.change({ busy: false, failure: 'error' });
      return false;
    }
  }
}
