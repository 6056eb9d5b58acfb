import { type PlaceCandidate, placeCandidate } from '@/contracts/place-search';
import { Refusal } from '@/service/refusal';
import { release } from '@/updates/release';

export const MOST_HITS = 5;

const DAY = 24 * 60 * 60 * 1000;
const ANSWER_MS = 4000;
/** Both sources are free to use as long as nobody burdens them. */
const PACE_MS = 500;
const MOST_WAITING = 6;
const MOST_KEPT = 2000;

/** Asks one public source of addresses: slowly, and never twice for the same within a day. */
export class Source {
  private readonly answers = new Map<string, { at: number; hits: Promise<PlaceCandidate[]> }>();
  private nextFreeAt = 0;

  constructor(
    private readonly read: (answer: unknown) => PlaceCandidate[],
    private readonly now: () => number,
  ) {}

  ask(url: URL): Promise<PlaceCandidate[]> {
    const known = this.answers.get(url.href);
    if (known && this.now() - known.at < DAY) return known.hits;
    const hits = this.fetch(url);
    this.answers.delete(url.href);
    this.answers.set(url.href, { at: this.now(), hits });
    hits.catch(() => this.answers.delete(url.href));
    const [oldest] = this.answers.keys();
    if (this.answers.size > MOST_KEPT) this.answers.delete(oldest!);
    return hits;
  }

  private async fetch(url: URL): Promise<PlaceCandidate[]> {
    await this.waitForTurn();
    const signal = AbortSignal.timeout(ANSWER_MS);
    try {
      const headers = { 'user-agent': `Lumora/${release.version}` };
      const hits = this.read(await (await fetch(url, { signal, headers })).json());
      return hits.filter((hit) => placeCandidate.safeParse(hit).success).slice(0, MOST_HITS);
    } catch {
      throw new Refusal('unavailable');
    }
  }

  /** Everybody waits for those before them; who would wait too long is told at once. */
  private async waitForTurn(): Promise<void> {
    const now = performance.now();
    const wait = Math.max(0, this.nextFreeAt - now);
    if (wait > MOST_WAITING * PACE_MS) throw new Refusal('rate_limited');
    this.nextFreeAt = now + wait + PACE_MS;
    await new Promise((resolve) => setTimeout(resolve, wait));
  }
}

/** As much of an address as fits, without saying anything twice. */
export function addressOf(parts: (string | undefined)[], comma = ', '): string {
  const told = parts.filter((part, place) => part && parts.indexOf(part) === place);
  while (told.length > 1 && told.join(comma).length > 120) told.pop();
  return told.join(comma).slice(0, 120);
}
