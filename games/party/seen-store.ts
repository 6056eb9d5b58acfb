import { LOCALES, type Locale } from '@/contracts/locales';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';

import { remember } from './question-order';

const SEEN_RECORD = 'seen.v1';

/** Questions in the players' own language are remembered for each language apart. */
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
 * What this device's groups were asked lately, so that the next round is fresh. No game waits for it,
 * and none fails with it.
 */
export class SeenStore extends Observable<SeenRecord> {
  private loading: Promise<void> | null = null;
  private readonly writes = new OperationChain();

  constructor(private readonly open: () => Promise<KeyValueStore>) {
    super({});
  }

  load(): Promise<void> {
    this.loading ??= this.read().catch(() => undefined);
    return this.loading;
  }

  seen(key: PoolKey): readonly number[] {
    return this.snapshot()[key] ?? [];
  }

  async remember(key: PoolKey, shown: readonly number[], total: number, size?: number) {
    await this.load();
    await this.keep(key, remember(this.seen(key), shown, total, size));
  }

  /** For a round of one `deck` among those that share a list: what the others have asked stays. */
  async rememberRound(key: PoolKey, deck: readonly number[], shown: readonly number[]) {
    await this.load();
    const [own, others] = [true, false].map((wanted) =>
      this.seen(key).filter((id) => deck.includes(id) === wanted),
    );
    await this.keep(key, [...others!, ...remember(own!, shown, deck.length)]);
  }

  private async keep(key: PoolKey, seen: readonly number[]): Promise<void> {
    this.change({ [key]: seen });
    await this.writes
      .run(async () => (await this.open()).set(SEEN_RECORD, JSON.stringify(this.snapshot())))
      .catch(() => undefined);
  }

  private async read(): Promise<void> {
    const store = await this.open();
    this.change(parseSeen(await store.get(SEEN_RECORD)));
  }
}
