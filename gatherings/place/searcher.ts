/*
 * Runs the address search behind a form: it holds the typed text, the hits, a busy flag and a
 * message, and publishes their changes to observers. `search` checks the state, marks it busy,
 * posts the trimmed query and stores what `ask` returns, which turns failures into a message
 * instead of throwing. `stop` and `search` share `inFlight`, the mark by which a late answer is
 * recognised. `creditsFor` stands apart and derives the credits from the hits alone.
 */
import { fetchJson, type Transport } from '@/account/request';
import type { Locale } from '@/contracts/locales';
import { type PlaceCandidate, placeSearchResult } from '@/contracts/place-search';
import { Observable } from '@/platform/observable';

const FEWEST_LETTERS = 3;

type SearchMessage = 'none' | 'error' | 'limited' | 'review';

type SearchState = {
  query: string;
  hits: PlaceCandidate[];
  busy: boolean;
  message: SearchMessage | null;
};

export const canSearch = ({ query, busy }: Pick<SearchState, 'query' | 'busy'>) =>
  !busy && query.trim().length >= FEWEST_LETTERS;

/**
 * Returns which sources must be credited: those of the results or, without results, all that may be
 * asked.
 */
export function creditsFor(hits: Pick<PlaceCandidate, 'source'>[]): {
  osm: boolean;
  pdok: boolean;
} {
  // A hit without a source counts as `pdok`: `[{}, { source: 'photon' }]` gives `['pdok',
  // 'photon']`, so both are credited.
  const sources = hits.map(({ source = 'pdok' }) => source);
  const shows = (source: string) => hits.length === 0 || sources.some((used) => used === source);
  return { osm: shows('photon'), pdok: shows('pdok') };
}

/** Looks up addresses all over the world. */
export class PlaceSearcher extends Observable<SearchState> {
  private inFlight: AbortController | null = null;

  constructor(
    query: string,
    private readonly origin: string,
    private readonly transport?: Transport,
  ) {
    super({ query, hits: [], busy: false, message: null });
  }

  type(query: string): void {
    this.change({ query, hits: [], message: null });
  }

  choose({ address }: PlaceCandidate): void {
    this.change({ query: address, hits: [], message: 'review' });
  }

  async search(locale: Locale): Promise<void> {
    if (!canSearch(this.snapshot())) return;
    // The trimmed copy goes to the server while the state keeps the text as typed, so the field
    // doesn't change under the user.
    const query = this.snapshot().query.trim();
    const cancel = new AbortController();
    this.inFlight = cancel;
    this.change({ busy: true, hits: [], message: null });
    const found = await this.ask(query, locale, cancel.signal);
    // After `stop` has set `inFlight` to null, this comparison fails and the answer is dropped,
    // even if the transport ignored the abort signal.
    if (cancel === this.inFlight) this.change({ ...found, busy: false });
  }

  /** Cancels the search, whose result is no longer needed. */
  readonly stop = (): void => {
    this.inFlight?.abort();
    this.inFlight = null;
    this.change({ busy: false });
  };

  private async ask(
    query: string,
    locale: Locale,
    signal: AbortSignal,
  ): Promise<Pick<SearchState, 'hits' | 'message'>> {
    // Catches a failed or aborted request as well as an answer that doesn't fit the schema;
    // `search` relies on this to reach the line that clears `busy`.
    try {
      const { ok, status, body } = await fetchJson(`${this.origin}/api/places/search`, {
        method: 'POST',
        body: { query, locale, scope: 'world' },
        guard: { signal },
        transport: this.transport,
      });
      if (!ok) return { hits: [], message: status === 429 ? 'limited' : 'error' };
      const { results: hits } = placeSearchResult.parse(body);
      return { hits, message: hits.length > 0 ? null : 'none' };
    } catch {
      return { hits: [], message: 'error' };
    }
  }
}
