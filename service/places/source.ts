import { type PlaceCandidate, placeCandidate } from '@/contracts/place-search';
import { logSeldom } from '@/service/log';
import { messageOf } from '@/service/process';
import { Refusal } from '@/service/refusal';
import { everyHour } from '@/service/timers';

export const MOST_HITS = 5;

/**
 * How long answers are used. They are deleted up to an hour later, so that no search is remembered
 * for more than a day, as the privacy page promises.
 */
const KEPT_MS = 23 * 60 * 60 * 1000;
const ANSWER_MS = 4000;
/**
 * How long to wait between two requests: both sources are free to use as long as they are not
 * overloaded.
 */
const PACE_MS = 500;
const MOST_WAITING = 6;
const MOST_KEPT = 2000;

/**
 * Asks one public source of addresses. Requests are spaced out, and answers are kept for almost a
 * day.
 */
export class AddressSource {
  private readonly answers = new Map<string, { at: number; hits: Promise<PlaceCandidate[]> }>();
  private nextFreeAt = 0;

  constructor(
    private readonly read: (answer: unknown) => PlaceCandidate[],
    private readonly now: () => number,
  ) {
    everyHour(() => this.forgetOld());
  }

  ask(url: URL): Promise<PlaceCandidate[]> {
    const known = this.answers.get(url.href);
    if (known && this.isFresh(known)) return known.hits;
    const hits = this.fetch(url);
    this.answers.delete(url.href);
    this.answers.set(url.href, { at: this.now(), hits });
    hits.catch(() => this.answers.delete(url.href));
    const [oldest] = this.answers.keys();
    if (this.answers.size > MOST_KEPT) this.answers.delete(oldest!);
    return hits;
  }

  private isFresh({ at }: { at: number }): boolean {
    return this.now() - at < KEPT_MS;
  }

  private forgetOld(): void {
    for (const [url, answer] of this.answers) if (!this.isFresh(answer)) this.answers.delete(url);
  }

  private async fetch(url: URL): Promise<PlaceCandidate[]> {
    await this.waitForTurn();
    const signal = AbortSignal.timeout(ANSWER_MS);
    let answer: Response | undefined;
    try {
      const headers = { 'user-agent': 'Lumora/1.0' };
      answer = await fetch(url, { signal, headers });
      const hits = this.read(await answer.json());
      return hits.filter((hit) => placeCandidate.safeParse(hit).success).slice(0, MOST_HITS);
    } catch (error) {
      // An error that comes after the answer may quote what the user has typed.
      const reason = answer ? `status ${answer.status}` : messageOf(error as Error);
      logSeldom(`The address search gets no addresses from ${url.origin} (${reason}).`);
      throw new Refusal('unavailable');
    }
  }

  /** Waits until the next request may be sent. Refuses at once if that would take too long. */
  private async waitForTurn(): Promise<void> {
    const now = performance.now();
    const wait = Math.max(0, this.nextFreeAt - now);
    if (wait > MOST_WAITING * PACE_MS) throw new Refusal('rate_limited');
    this.nextFreeAt = now + wait + PACE_MS;
    await new Promise((resolve) => setTimeout(resolve, wait));
  }
}

/** Joins the parts of an address, as many as fit and each of them only once. */
export function addressOf(parts: (string | undefined)[], comma = ', '): string {
  const told = parts.filter((part, place) => part && parts.indexOf(part) === place);
  while (told.length > 1 && told.join(comma).length > 120) told.pop();
  return told.join(comma).slice(0, 120);
}
