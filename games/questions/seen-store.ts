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

  /**
   * Without `total`, no question is forgotten: `pickNext` needs the whole list if several decks
   * share it.
   */
  remember(key: PoolKey, shown: readonly number[], total?: number, size?: number): Promise<void> {
    return this.edit((seen) => ({ [key]: remember(seen[key] ?? [], shown, total, size) }));
  }

  /**
   * Forgets one of the players' own questions, which they have removed. The questions after it move
   * up by one, and so do their numbers here. Otherwise, the next new question would count as shown.
   */
  forgetOwn(removed: number): Promise<void> {
    const without = (list: readonly number[] = []) =>
      list.filter((id) => id !== removed).map((id) => (id > removed ? id - 1 : id));
    return this.edit(({ who, two }) => ({ who: without(who), two: without(two) }));
  }

  private async edit(change: (seen: SeenRecord) => SeenRecord): Promise<void> {
    await this.load();
    await this.record.edit((seen) => ({ ...seen, ...change(seen) })).catch(() => undefined);
  }
}
