import { fetchJson, type Transport } from '@/account/request';
import type { Locale } from '@/contracts/locales';
import { createSuggestionInput, suggestionReceipt } from '@/contracts/suggestion';
import type { KeyValueStore } from '@/platform/key-value-store';

import {
  decodeSuggestion,
  emptySuggestion,
  type SuggestionDraft,
  type SuggestionState,
} from './suggestion';

const KEY = 'suggestion.v1';

const refusals: Record<number, string> = { 409: 'request_conflict', 429: 'rate_limited' };

type Connection = { store: KeyValueStore; api: string; uuid: () => string; transport?: Transport };

/**
 * Keeps and sends one suggestion at a time. It is stored with an id before it is sent, so that
 * sending it again after a lost answer or a restart never creates a second one.
 */
export class SuggestionClient {
  state: SuggestionState = emptySuggestion();
  /** Whether a receipt has arrived that is not stored on this device yet. */
  private unsaved = false;

  constructor(private readonly connection: Connection) {}

  async load(): Promise<SuggestionState> {
    try {
      const text = await this.connection.store.get(KEY);
      this.state = text ? decodeSuggestion(text) : emptySuggestion();
    } catch {
      throw new Error('storage');
    }
    return this.state;
  }

  async save(draft: SuggestionDraft): Promise<SuggestionState> {
    if (this.state.pending) throw new Error('pending');
    return this.persist({ draft, pending: null, receipt: null });
  }

  reset(): Promise<SuggestionState> {
    return this.persist(emptySuggestion());
  }

  /**
   * Sends the suggestion, unless it has been received already. `saved` tells whether the receipt is
   * stored on this device.
   */
  async send(locale: Locale): Promise<{ state: SuggestionState; saved: boolean }> {
    if (!this.state.receipt) {
      const pending = this.state.pending ?? (await this.prepare(locale));
      const receipt = await this.post(pending);
      this.state = { ...this.state, receipt };
      this.unsaved = true;
    }
    if (this.unsaved) await this.persist(this.state).catch(() => undefined);
    return { state: this.state, saved: !this.unsaved };
  }

  private async prepare(locale: Locale) {
    const { draft } = this.state;
    const request = { requestId: this.connection.uuid(), ...draft, locale };
    const { data: pending } = createSuggestionInput.safeParse(request);
    if (!pending) throw new Error('invalid');
    await this.persist({ draft, pending, receipt: null });
    return pending;
  }

  private async post(pending: NonNullable<SuggestionState['pending']>) {
    const { api, transport } = this.connection;
    const { ok, status, body } = await fetchJson(`${api}/api/suggestions`, {
      method: 'POST',
      body: pending,
      transport,
    });
    if (!ok) throw new Error(refusals[status] ?? 'network');
    const { data: receipt } = suggestionReceipt.safeParse(body);
    if (receipt?.id !== pending.requestId) throw new Error('network');
    return receipt;
  }

  private async persist(next: SuggestionState): Promise<SuggestionState> {
    try {
      const text = JSON.stringify(next);
      decodeSuggestion(text);
      await this.connection.store.set(KEY, text);
    } catch {
      throw new Error('storage');
    }
    this.state = next;
    this.unsaved = false;
    return next;
  }
}
