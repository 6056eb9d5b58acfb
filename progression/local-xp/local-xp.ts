/*
 * Connects LocalXpReporter to the app: the queue is kept in the web origin's store, the web
 * account tells whether someone is signed in, and the progression client sends the games. The
 * reporter is built on first use and then shared.
 */
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { webOriginStore } from '@/account/web-origin';
import { randomUuid } from '@/platform/random-uuid';
import { progressionClient, watchProgressionIdentity } from '@/progression/client';

import { LocalXpReporter } from './reporter';

const KEY = 'local-xp.v1';
/** Older versions of the app kept e-mail addresses under this key. */
const OLD_KEY = 'local-xp.earners.v1';

/**
 * Undefined means not built yet, while null is a final result: a build without a client does not
 * try again.
 */
let reporter: LocalXpReporter | null | undefined;

/** Returns the app's only reporter, or null in a build without levels. */
export function localXp(): LocalXpReporter | null {
  if (reporter === undefined) reporter = connect();
  return reporter;
}

function connect(): LocalXpReporter | null {
  const client = progressionClient();
  if (!client) return null;
  const made = new LocalXpReporter({
    load: async () => (await webOriginStore()).get(KEY),
    save: async (text) => (await webOriginStore()).set(KEY, text),
    // A failure to get the token counts as signed out, so report() returns null without queueing
    // the game.
    signedIn: async () =>
      (await mobileWebAccount()
        .accessToken()
        .catch(() => null)) !== null,
    post: (entry) => client.request('/api/account/progression/local-game', entry),
    now: Date.now,
    uuid: randomUuid,
  });
  // Nobody waits for either of these tasks, so their errors are swallowed here to avoid unhandled
  // rejections.
  watchProgressionIdentity(client, () => void made.forget().catch(() => undefined));
  void forgetEarners().catch(() => undefined);
  return made;
}

async function forgetEarners(): Promise<void> {
  const store = await webOriginStore();
  if (await store.get(OLD_KEY)) await store.set(OLD_KEY, '');
}
