import { LOCALES, type Locale } from '@/contracts/locales';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { SharedRecord } from '@/platform/shared-record';

import { remember } from './question-order';

const SEEN_RECORD = 'seen.v1';

/**
 * Games whose questions differ from language to language, so that each language has a list of its
 * own.
 */
export type LocalPool = 'proverb' | 'write' | 'banned' | 'yesno';
export type PoolKey = 'who' | 'two' | `${LocalPool}:${Locale}`;
type SeenRecord = Partial<Record<PoolKey, readonly number[]>>;

export const poolKey = (game: LocalPool, lang: Locale): PoolKey => `${game}:${lang}`;

const POOLS: ReadonlySet<string> = new Set<PoolKey>([
  'who',
  'two',
  ...LOCALES.flatMap((lang) =>
    (['proverb', 'write', 'banned', 'yesno'] as const).map((game) => poolKey(game, lang)),
  ),
]);

export function parseSeen(text: string | null): SeenRecord {
  let stored: unknown;
  try {
    stored = JSON.parse(text ?? '');
  } catch {
    return {};
  }
  const isId = (id: unknown) => Number.isInteger(id) && (id as number) >= 0;
  return Object.fromEntries(
    Object.entries(stored ?? {}).filter(
      ([key, list]) => POOLS.has(key) && Array.isArray(list) && list.every(isId),
    ),
  );
}

/**
 * Remembers which questions this device has shown lately, so that the next round brings others.
 * Errors of the store are ignored: games can be played without it.
 */
export class SeenStore extends Observable<{ seen: SeenRecord }> {
  private loading: Promise<void> | null = null;
  private readonly record: SharedRecord<SeenRecord>;

  constructor(open: () => Promise<KeyValueStore>) {
    super({ seen: {} });
    const show = (seen: SeenRecord) => this.change({ seen });
    this.record = new SharedRecord({ open, key: SEEN_RECORD, read: parseSeen, show });
  }

  load(): Promise<void> {
    this.loading ??= this.record.load().then(
      () => undefined,
      () => undefined,
    );
    return this.loading;
  }

  seen(key: PoolKey): readonly number[] {
    return this.snapshot().seen[key] ?? [];
  }

  remember(key: PoolKey, shown: readonly number[], total: number, size?: number): Promise<void> {
    return this.keep(key, (seen) => remember(seen, shown, total, size));
  }

  /**
   * Remembers a round dealt from `deck`, without forgetting the questions of other decks in the
   * same list.
   */
  rememberRound(key: PoolKey, deck: readonly number[], shown: readonly number[]): Promise<void> {
    return this.keep(key, (seen) => {
      const others = seen.filter((id) => !deck.includes(id));
      const own = seen.filter((id) => deck.includes(id));
      return [...others, ...remember(own, shown, deck.length)];
    });
  }

  private async keep(
    key: PoolKey,
    change: (seen: readonly number[]) => readonly number[],
  ): Promise<void> {
    await this.load();
    await this.record
      .edit((record) => ({ ...record, [key]: change(record[key] ?? []) }))
      .catch(() => undefined);
  }
}
