import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

import { throwAsNetworkFailure } from './failure';
import {
  readProfile,
  sessionOwner,
  sessionToken,
  type WebAccount,
  type WebProfile,
} from './records';

export const TOKEN_KEY = 'web-account.token.v1';
export const OWNER_KEY = 'web-account.owner.v1';
/** Holds the token of the session that the service must still end, or "1" if there was none. */
export const PENDING_LOGOUT_KEY = 'web-account.logout.v1';
/** Holds "1" while Google may sign the user in again without asking. */
export const GOOGLE_KEY = 'web-account.google.v1';
export const GATE_SEEN_KEY = 'web-account-gate.v1';

/**
 * Returns the key of a profile edit that the service has not taken yet. It contains the account's
 * e-mail address, so that the edit never reaches another account.
 */
export function pendingEditKey(email: string): string {
  const code = Array.from(email.toLowerCase(), (character) =>
    character.codePointAt(0)!.toString(16),
  );
  return `web-account.profile.pending.v1.${code.join('_')}`;
}

/** Unreadable text counts as missing, because the user could not repair it. */
function parsed(text: string | null): unknown {
  try {
    return JSON.parse(text || 'null');
  } catch {
    return null;
  }
}

/**
 * Stores what this device keeps of the web account. Writes that belong together are not mixed with
 * others.
 */
export class StoredAccount {
  private readonly writes = new OperationChain();

  constructor(private readonly open: () => Promise<KeyValueStore>) {}

  async token(): Promise<string | null> {
    return sessionToken.safeParse(await this.read(TOKEN_KEY)).data ?? null;
  }

  /** Returns the account that was last read with this token, or null. */
  async owner(token: string): Promise<WebAccount | null> {
    const { data } = sessionOwner.safeParse(parsed(await this.read(OWNER_KEY)));
    return data?.token === token ? data.account : null;
  }

  async pendingEdit(email: string): Promise<WebProfile | null> {
    const edit = parsed(await this.read(pendingEditKey(email)));
    return edit === null ? null : readProfile(edit);
  }

  read(key: string): Promise<string | null> {
    return this.open()
      .then((store) => store.get(key))
      .catch(throwAsNetworkFailure);
  }

  /**
   * `check` throws if the entries are no longer wanted, because the user has signed in or out
   * meanwhile.
   */
  write(entries: Record<string, string>, check = () => {}): Promise<void> {
    return this.inTurn(async (store) => {
      check();
      for (const [key, value] of Object.entries(entries)) await store.set(key, value);
      check();
    });
  }

  /** Removes the token from the store, unless another page has stored a newer one. */
  forget(token: string, check: () => void): Promise<void> {
    return this.inTurn(async (store) => {
      check();
      if ((await store.get(TOKEN_KEY)) === token) await store.set(TOKEN_KEY, '');
      check();
    });
  }

  /**
   * Removes what a deleted account leaves on this device. If another session has begun since, only
   * the account's pending edit is removed.
   */
  forgetDeleted(session: string | null, email?: string): Promise<void> {
    return this.inTurn(async (store) => {
      const kept = await store.get(TOKEN_KEY);
      const traces =
        !kept || kept === session ? [TOKEN_KEY, OWNER_KEY, PENDING_LOGOUT_KEY, GOOGLE_KEY] : [];
      if (email) traces.push(pendingEditKey(email));
      for (const key of traces) await store.set(key, '');
    });
  }

  /** Ends the session on this device, and notes that the service must still be told. */
  setPendingLogout(): Promise<void> {
    return this.inTurn(async (store) => {
      const owed = (await store.get(PENDING_LOGOUT_KEY)) || (await store.get(TOKEN_KEY)) || '1';
      await store.set(PENDING_LOGOUT_KEY, owed);
      for (const key of [TOKEN_KEY, OWNER_KEY, GOOGLE_KEY]) await store.set(key, '');
    });
  }

  clearPendingLogout(owed: string): Promise<void> {
    return this.inTurn(async (store) => {
      // Another sign-in may have finished the same logout already, and have stored a new session.
      if ((await store.get(PENDING_LOGOUT_KEY)) !== owed) return;
      for (const key of [TOKEN_KEY, OWNER_KEY, PENDING_LOGOUT_KEY]) await store.set(key, '');
    });
  }

  private inTurn(work: (store: KeyValueStore) => Promise<void>): Promise<void> {
    return this.writes.run(async () => work(await this.open())).catch(throwAsNetworkFailure);
  }
}
