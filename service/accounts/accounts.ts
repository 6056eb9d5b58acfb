import type { GameResult } from '@/contracts/results';
import { normalizeTyped } from '@/contracts/typed-digits';
import type { Store } from '@/service/database';
import { Refusal } from '@/service/refusal';
import { newToken, passwordHash, passwordMatches, tokenHash } from '@/service/secrets';

import type { GoogleIdentity } from './google';

export type Account = {
  id: number;
  email: string;
  name: string | null;
  avatarId: number | null;
};
type StoredAccount = Account & { password: string | null; google: string | null };

/** How long a session lasts without being used. */
const SESSION_MS = 400 * 24 * 60 * 60 * 1000;
const KEPT_RESULTS = 100;

const COLUMNS = 'account.id, email, name, avatar AS avatarId, password, google';

/**
 * Returns the passwords with which an account may have been created by a user who types this one.
 * Older services kept it exactly as it was typed. In older apps, the phone's keyboard may have turned
 * its first letter into a capital, which the user could not see.
 */
function possiblePasswords(typed: string): Set<string> {
  const forms = [normalizeTyped(typed), typed];
  return new Set([...forms, ...forms.flatMap(inBothCases)]);
}

/** Returns the password with its first letter in lower case and as a capital. */
function inBothCases(password: string): string[] {
  const [letter = ''] = password.match(/\p{L}/u) ?? [];
  // The capital of "i" is "İ" on a Turkish keyboard, where "I" is that of "ı".
  const cases = /[iıIİ]/.test(letter) ? [...'iIİı'] : [letter.toLowerCase(), letter.toUpperCase()];
  return cases.map((other) => password.replace(letter, other));
}

export class Accounts {
  constructor(
    private readonly store: Store,
    private readonly now: () => number = Date.now,
  ) {}

  async signUp(email: string, password: string): Promise<Account> {
    const hash = await passwordHash(normalizeTyped(password));
    if (this.byEmail(email)) throw new Refusal('email_taken');
    return this.create(email, { password: hash });
  }

  async logIn(email: string, password: string): Promise<Account> {
    const account = this.byEmail(email);
    for (const possible of possiblePasswords(password)) {
      // Without an account, all are tried as well, or the time of the answer would tell which
      // addresses have one.
      const matches = await passwordMatches(possible, account?.password ?? null);
      if (!matches || !account) continue;
      if (possible !== normalizeTyped(possible)) {
        await this.keepPassword(account, normalizeTyped(password));
      }
      return account;
    }
    throw new Refusal('unauthorized');
  }

  /**
   * Returns the account of a Google user, and creates it if there is none yet. If the phone signs in
   * by itself (`silent`), it creates none: the user may have deleted it on another phone.
   */
  enterWithGoogle({ subject, email }: GoogleIdentity, silent = false): Account {
    const linked = this.byGoogle(subject);
    if (linked) return linked;
    if (silent) throw new Refusal('unauthorized');
    // An e-mail address alone does not open an account that already exists.
    const owner = this.byEmail(email);
    if (owner) throw new Refusal(owner.google ? 'google_other' : 'email_taken');
    return this.create(email, { google: subject });
  }

  googleLink({ id }: Account): { linked: boolean; canUnlink: boolean } {
    const { google, password } = this.byId(id);
    return { linked: google !== null, canUnlink: google !== null && password !== null };
  }

  linkGoogle({ id }: Account, { subject, email }: GoogleIdentity): void {
    const own = this.byId(id);
    const linked = this.byGoogle(subject);
    if (linked && linked.id !== id) throw new Refusal('google_taken');
    if (own.google !== null && own.google !== subject) throw new Refusal('google_other');
    const owner = this.byEmail(email);
    if (owner && owner.id !== id) throw new Refusal('google_taken');
    this.store.run('UPDATE account SET google = ? WHERE id = ?', subject, id);
  }

  unlinkGoogle({ id }: Account): void {
    if (this.byId(id).password === null) throw new Refusal('password_required');
    this.store.run('UPDATE account SET google = NULL WHERE id = ?', id);
  }

  /** Starts a session and returns the token that proves it. */
  openSession({ id }: Account): string {
    const token = newToken();
    this.store.run(
      'INSERT INTO session (hash, account, used) VALUES (?, ?, ?)',
      tokenHash(token),
      id,
      this.now(),
    );
    return token;
  }

  /** Deletes the sessions that have expired. */
  deleteExpired(): void {
    this.store.run('DELETE FROM session WHERE used < ?', this.now() - SESSION_MS);
  }

  closeSession(token: string): void {
    this.store.run('DELETE FROM session WHERE hash = ?', tokenHash(token));
  }

  bySession(token: string): Account | null {
    const hash = tokenHash(token);
    const found = this.store.get<StoredAccount & { used: number }>(
      `SELECT ${COLUMNS}, used FROM session JOIN account ON account.id = session.account WHERE hash = ?`,
      hash,
    );
    if (!found) return null;
    const unused = this.now() - found.used;
    if (unused > SESSION_MS) return null;
    // Notes the use only once a day, because a write for each request would burden the disk.
    if (unused > 24 * 60 * 60 * 1000) {
      this.store.tryRun('UPDATE session SET used = ? WHERE hash = ?', this.now(), hash);
    }
    return found;
  }

  saveProfile({ id }: Account, name: string | null, avatarId: number | null): Account {
    this.store.run('UPDATE account SET name = ?, avatar = ? WHERE id = ?', name, avatarId, id);
    return this.byId(id);
  }

  delete({ id }: Account): void {
    this.store.run('DELETE FROM account WHERE id = ?', id);
    this.store.checkpoint();
  }

  byEmail(email: string): StoredAccount | undefined {
    return this.find('email = ?', email);
  }

  byGoogle(subject: string): StoredAccount | undefined {
    return this.find('google = ?', subject);
  }

  keepResult({ id }: Account, result: GameResult): void {
    this.store.transaction(() => {
      this.store.run(
        `INSERT INTO result (account, id, record, kept) VALUES (?, ?, ?, ?)
         ON CONFLICT DO UPDATE SET record = excluded.record`,
        id,
        result.id,
        JSON.stringify(result),
        this.now(),
      );
      this.store.run(
        `DELETE FROM result WHERE account = ?1 AND id NOT IN
         (SELECT id FROM result WHERE account = ?1 ORDER BY kept DESC, rowid DESC LIMIT ?2)`,
        id,
        KEPT_RESULTS,
      );
    });
  }

  keptResults({ id }: Account): GameResult[] {
    return this.store
      .all<{ record: string }>('SELECT record FROM result WHERE account = ? ORDER BY kept DESC', id)
      .map(({ record }) => JSON.parse(record) as GameResult);
  }

  forgetResults({ id }: Account): void {
    this.store.run('DELETE FROM result WHERE account = ?', id);
  }

  private create(
    email: string,
    { password = null, google = null }: { password?: string | null; google?: string | null },
  ): Account {
    const { id } = this.store.run(
      'INSERT INTO account (email, password, google, created) VALUES (?, ?, ?, ?)',
      email,
      password,
      google,
      this.now(),
    );
    return { id, email, name: null, avatarId: null };
  }

  private async keepPassword({ id }: Account, password: string): Promise<void> {
    const hash = await passwordHash(password);
    this.store.run('UPDATE account SET password = ? WHERE id = ?', hash, id);
  }

  private byId(id: number): StoredAccount {
    const account = this.find('id = ?', id);
    if (!account) throw new Refusal('unauthorized');
    return account;
  }

  private find(condition: string, value: string | number): StoredAccount | undefined {
    return this.store.get(`SELECT ${COLUMNS} FROM account WHERE ${condition}`, value);
  }
}
