import { createSuggestionInput, suggestionReceipt } from '@/contracts/suggestion';
import type { Store } from '@/service/database';
import type { Api } from '@/service/http';
import { PHONES_OF_A_HOME, RateLimit } from '@/service/limits';
import { Refusal } from '@/service/refusal';

const HOUR = 60 * 60_000;

/**
 * Stores ideas for games, which the app's developers can read in the database. The sender stays
 * unknown, unless they give a name to be thanked by.
 */
export function suggestionsApi(api: Api, store: Store, now: () => number): void {
  const perAddress = new RateLimit(PHONES_OF_A_HOME, HOUR, now);

  api.on('POST', '/api/suggestions', {
    body: createSuggestionInput,
    reply: suggestionReceipt,
    handle: ({ address, body: { requestId, ...suggestion } }) => {
      const record = JSON.stringify(suggestion);
      const sent = store.get<{ record: string }>(
        'SELECT record FROM suggestion WHERE id = ?',
        requestId,
      );
      if (sent && sent.record !== record) throw new Refusal('request_conflict');
      if (!sent) {
        perAddress.countAttempt(address);
        store.run(
          'INSERT INTO suggestion (id, record, sent) VALUES (?, ?, ?)',
          requestId,
          record,
          now(),
        );
      }
      return { id: requestId, status: 'pending' as const };
    },
  });
}
