import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

import { unreachable } from './failure';
import {
  readProfile,
  sessionOwner,
  sessionToken,
  type WebAccount,
  type WebProfile,
} from './records';

export const TOKEN = 'web-account.token.v1';
export const OWNER = 'web-account.owner.v1';
/** The token that the service must still be told to end, or "1" when there was none. */
export const PENDING_LOGOUT = 'web-account.logout.v1';
/** Whether Google may let the user in again without asking. */
export const GOOGLE = 'web-account.google.v1';
export const GATE_SEEN_KEY = 'web-account-gate.v1';

/** An edit waits under the address of its account, so that it never reaches another one. */
export function pendingEditKey(email: string): string {
  const code = Array.from(email.toLowerCase(), (character) =>
    character.codePointAt(0)!.toString(16),
  );
  return `web-account.profile.pending.v1.${code.join('_')}`;
}

/** What cannot be read counts as missing: there is nobody who could repair it. */
function parsed(text: string | null): unknown {
  try {
    return JSON.parse(text || 'null');
  } catch {
    return null;
  }
}

/** What the device keeps of the web account. Writes that belong together let no other in between. */
export class StoredAccount {
  private readonly writes = new OperationChain();

  constructor(private readonly open: () => Promise<KeyValueStore>) {}

  async token(): Promise<string | null> {
    return sessionToken.safeParse(await this.read(TOKEN)).data ?? null;
  }

  /** The account that was last seen with this token. */
  async owner(token: string): Promise<WebAccount | null> {
    const { data } = sessionOwner.safeParse(parsed(await this.read(OWNER)));
    return data?.token === token ? data.account : null;
  }

  async pendingEdit(email: string): Promise<WebProfile | null> {
    const edit = parsed(await this.read(pendingEditKey(email)));
    return edit === null ? null : readProfile(edit);
  }

  read(key: string): Promise<string | null> {
    return this.open()
      .then((store) => store.get(key))
      .catch(unreachable);
  }

  /** `check` throws when the writes have lost their reason meanwhile. */
  write(entries: Record<string, string>, check = () => {}): Promise<void> {
    return this.inTurn(async (store) => {
      check();
      for (const [key, value] of Object.entries(entries)) await store.set(key, value);
      check();
    });
  }

  /** Another page may have a new session by now. */
  forget(token: string, check: () => void): Promise<void> {
    return this.inTurn(async (store) => {
      check();
      if ((await store.get(TOKEN)) === token) await store.set(TOKEN, '');
      check();
    });
  }

  /** What a deleted account leaves behind, but nothing of whoever has signed in since. */
  forgetDeleted(session: string | null, email?: string): Promise<void> {
    return this.inTurn(async (store) => {
      const kept = await store.get(TOKEN);
      const traces = !kept || kept === session ? [TOKEN, OWNER, PENDING_LOGOUT, GOOGLE] : [];
      if (email) traces.push(pendingEditKey(email));
      for (const key of traces) await store.set(key, '');
    });
  }

  /** Ends the session on this device, and notes that the service must hear of it. */
  setPendingLogout(): Promise<void> {
    return this.inTurn(async (store) => {
      const owed = (await store.get(PENDING_LOGOUT)) || (await store.get(TOKEN)) || '1';
      await store.set(PENDING_LOGOUT, owed);
      for (const key of [TOKEN, OWNER, GOOGLE]) await store.set(key, '');
    });
  }

  clearPendingLogout(owed: string): Promise<void> {
    return this.inTurn(async (store) => {
      // Another sign-in may have settled the same logout, and have a session by now.
      if ((await store.get(PENDING_LOGOUT)) !== owed) return;
      for (const key of [TOKEN, OWNER, PENDING_LOGOUT]) await store.set(key, '');
    });
  }

  private inTurn(work: (store: KeyValueStore) => Promise<void>): Promise<void> {
    return this.writes.run(async () => work(await this.open())).catch(unreachable);
  }
}
