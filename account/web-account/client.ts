import type { z } from 'zod';

import { fetchJson, type JsonRequest, type Transport } from '@/account/request';
import { Stay } from '@/account/stay';
import { normalEmail } from '@/contracts/credentials';
import { refusalCode } from '@/contracts/refusals';
import type { GameResult } from '@/contracts/results';
import { normalizeTyped } from '@/contracts/typed-digits';
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

import { validateWebAccountInput } from './credentials';
import { refusalKind, throwAsNetworkFailure, WebAccountFailure } from './failure';
import {
  googleIdToken,
  googleLink,
  type GoogleLinkState,
  newSession,
  readProfile,
  sessionToken,
  type WebAccount,
  webAccount,
  type WebProfile,
} from './records';
import {
  GATE_SEEN_KEY,
  GOOGLE_KEY,
  OWNER_KEY,
  PENDING_LOGOUT_KEY,
  pendingEditKey,
  StoredAccount,
  TOKEN_KEY,
} from './stored-account';

function parse<T>(schema: z.ZodType<T>, value: unknown): T {
  const { success, data } = schema.safeParse(value);
  if (!success) throw new WebAccountFailure('invalid');
  return data;
}

const SIGN_UP = '/api/account/signup';

/**
 * Reports a failed store as "storage", not as "network" like everywhere else: the user must know
 * that the sign-in could not be kept.
 */
const failToStore = (): never => {
  throw new WebAccountFailure('storage');
};

const isKind = (error: unknown, ...kinds: WebAccountFailure['kind'][]) =>
  error instanceof WebAccountFailure && kinds.includes(error.kind);

type Options = {
  apiBase: string;
  store: KeyValueStore | (() => Promise<KeyValueStore>);
  /** Returns the id by which the service knows this device. */
  deviceId?: () => Promise<string>;
  transport?: Transport;
  timeoutMs?: number;
};

type Call = Pick<JsonRequest, 'method' | 'body' | 'repeatable'> & {
  token?: string;
  deviceId?: string | null;
  /**
   * Called before and after each wait, and throws if the answer is no longer wanted. The request
   * itself is not cancelled: an edit that is on its way still counts when its user signs out.
   */
  check?: () => void;
};

/**
 * Manages the account that a user may have at the web service. It keeps the session on this device,
 * and notifies the rest of the app whenever the user signs in or out.
 */
export class WebAccountClient {
  /**
   * Renewed by every sign-in, sign-out and deletion, also by those in another page of the browser.
   */
  private readonly stay = new Stay(() => new WebAccountFailure('network'));
  /** Whether the user has signed out, although the store may still hold the session. */
  private blocked = false;
  /**
   * Whether a sign-in is under way. Until it ends, requests may be sent neither with the old
   * session nor without one.
   */
  private transitioning = false;
  /**
   * The e-mail address of a failed sign-up that may have created the account all the same, or null.
   */
  private uncertainSignUp: string | null = null;
  /**
   * The token of a session whose account may have been deleted, although the answer was lost; or
   * null.
   */
  private uncertainDeletion: string | null = null;
  private identityEpoch = 0;
  private readonly identityListeners = new Set<() => void>();
  /** The token that was last read from the store, and the `identityEpoch` at that time. */
  private seen: { epoch: number; token: string | null } | null = null;

  private readonly stored: StoredAccount;
  private readonly profiles = new OperationChain();
  /**
   * The running request for the account, which new callers share; null if there is none, or if its
   * answer would be out of date.
   */
  private reading: Promise<WebAccount | null> | null = null;
  private logoutWork: Promise<void> = Promise.resolve();

  private readonly base: string;

  constructor(private readonly options: Options) {
    const { apiBase, store } = options;
    this.base = apiBase.replace(/\/+$/, '');
    this.stored = new StoredAccount(typeof store === 'function' ? store : async () => store);
  }

  get identityRevision(): number {
    return this.identityEpoch;
  }

  subscribeIdentity(listener: () => void): () => void {
    this.identityListeners.add(listener);
    return () => this.identityListeners.delete(listener);
  }

  get isSigningIn(): boolean {
    return this.transitioning;
  }

  /** Resolves once no sign-in is under way. */
  async settled(): Promise<void> {
    while (this.transitioning) {
      await new Promise<void>((resolve) => {
        const stop = this.subscribeIdentity(() => {
          stop();
          resolve();
        });
      });
    }
  }

  /**
   * Returns the token that tells the service who is signed in, or null if the user is not. Rejects
   * during a sign-in.
   */
  async accessToken(): Promise<string | null> {
    if (this.transitioning) throw new WebAccountFailure('network');
    const epoch = this.identityEpoch;
    const signedOut = this.blocked || (await this.stored.read(PENDING_LOGOUT_KEY));
    const token = signedOut ? null : await this.stored.token();
    // The user has signed in or out during the reading, so the token is read again.
    if (epoch !== this.identityEpoch) return this.accessToken();
    this.followOtherPages(token);
    return token;
  }

  /**
   * Reads the account from the service. Callers share a request that is already under way, unless
   * the user has signed in or out or edited the profile since it began.
   */
  currentAccount(): Promise<WebAccount | null> {
    if (this.reading) return this.reading;
    const { check } = this.stay.guard();
    const reading = this.profiles.run(() => this.loadAccount(check));
    const end = () => {
      if (this.reading === reading) this.reading = null;
    };
    reading.then(end, end);
    return (this.reading = reading);
  }

  /** Returns the account as this device remembers it, for when the service cannot be asked. */
  async keptAccount(): Promise<WebAccount | null> {
    const token = await this.accessToken();
    const account = token && (await this.stored.owner(token));
    return account ? { ...account, ...(await this.stored.pendingEdit(account.email)) } : null;
  }

  async signUp(email: string, password: string): Promise<WebAccount> {
    // Checks the length of the password after `normalizeTyped`, for example without invisible
    // characters. Logging in checks it as typed, because the password of an older account may be
    // shorter afterwards.
    const fault = validateWebAccountInput(email, normalizeTyped(password));
    if (fault) throw new WebAccountFailure(fault);
    const address = normalEmail(email);
    try {
      return await this.authenticate(SIGN_UP, email, password);
    } catch (error) {
      if (isKind(error, 'network', 'storage')) this.uncertainSignUp = address;
      if (!isKind(error, 'emailTaken') || this.uncertainSignUp !== address) throw error;
      // An earlier try may have created the account. If the password opens it, it is this user's.
      return this.login(email, password).catch((refusal) => {
        throw isKind(refusal, 'wrongCredentials') ? error : refusal;
      });
    }
  }

  login(email: string, password: string): Promise<WebAccount> {
    return this.authenticate('/api/account/login', email, password);
  }

  /**
   * Creates the account if there is none yet, but not with `silent`, which is for a sign-in without
   * asking the user. Older services create it all the same.
   */
  async signInWithGoogle(idToken: string, silent?: true): Promise<WebAccount> {
    parse(googleIdToken, idToken);
    return this.establish('/api/account/google', { idToken, silent }, true);
  }

  /**
   * Keeps the edit on the device until the service has taken or refused it. Returns the account as
   * edited, also while the service cannot be reached, or null if the user is not signed in.
   */
  saveProfile(profile: WebProfile): Promise<WebAccount | null> {
    const { check } = this.stay.guard();
    this.reading = null;
    return this.profiles.run(async () => {
      const token = await this.accessToken();
      if (!token) return null;
      check();
      const account = (await this.stored.owner(token)) ?? (await this.askAccount(token, check));
      const edit = JSON.stringify(readProfile(profile));
      await this.stored.write({ [pendingEditKey(account.email)]: edit }, check);
      return this.flushProfile(token, account, check, 'fail');
    });
  }

  /**
   * Ends the session on this device at once. If the service cannot be told now, it is told before
   * the next sign-in.
   */
  signOut(): Promise<void> {
    this.stay.renew();
    this.blocked = true;
    this.transitioning = false;
    this.identityChanged();
    this.logoutWork = this.logoutWork.catch(() => undefined).then(() => this.performLogout());
    return this.logoutWork;
  }

  async deleteAccount(email: string, password: string): Promise<void> {
    const fault = validateWebAccountInput(email, password);
    // No account has a password this short.
    if (fault) throw new WebAccountFailure(fault === 'weakPassword' ? 'wrongCredentials' : fault);
    const body = { email: normalEmail(email), password };
    const session = await this.ownSession();
    await this.requestDeletion('/api/account/delete', body, session);
    await this.forgetDeleted(session, body.email);
  }

  async deleteAccountWithGoogle(idToken: string): Promise<void> {
    parse(googleIdToken, idToken);
    const session = await this.ownSession();
    const owner = await this.stored.owner(session ?? '').catch(() => null);
    await this.requestDeletion('/api/account/delete/google', { idToken }, session);
    await this.forgetDeleted(session, owner?.email);
  }

  /** Returns null if the user is not signed in, or if the request fails. */
  async googleLink(): Promise<GoogleLinkState | null> {
    try {
      const token = await this.accessToken();
      if (!token) return null;
      return googleLink.parse(await this.request('/api/account/google', { token }));
    } catch {
      return null;
    }
  }

  async linkGoogle(idToken: string): Promise<GoogleLinkState> {
    parse(googleIdToken, idToken);
    return this.changeGoogleLink('/api/account/google/link', { idToken }, true);
  }

  async unlinkGoogle(): Promise<GoogleLinkState> {
    return this.changeGoogleLink('/api/account/google/unlink', {}, false);
  }

  async usedGoogle(): Promise<boolean> {
    try {
      return (
        !(await this.stored.read(PENDING_LOGOUT_KEY)) &&
        (await this.stored.read(GOOGLE_KEY)) === '1'
      );
    } catch {
      return false;
    }
  }

  /** Returns whether the account took the result. A failed request is not repeated here. */
  async keepResult(result: GameResult): Promise<boolean> {
    try {
      const token = await this.accessToken();
      if (!token) return false;
      await this.request('/api/account/history', { method: 'PUT', body: result, token });
      return true;
    } catch {
      return false;
    }
  }

  /**
   * Returns the results unchecked: if this version of the app cannot read one of them, the caller
   * can still show the rest.
   */
  async keptResults(): Promise<unknown[]> {
    try {
      const token = await this.accessToken();
      if (!token) return [];
      const reply = await this.request('/api/account/history', { token });
      const { results } = reply as { results?: unknown };
      return Array.isArray(results) ? results : [];
    } catch {
      return [];
    }
  }

  async clearKeptResults(): Promise<boolean> {
    try {
      const token = await this.accessToken();
      if (token) await this.request('/api/account/history', { method: 'DELETE', token });
      return true;
    } catch {
      return false;
    }
  }

  async gateSeen(): Promise<boolean> {
    return (await this.stored.read(GATE_SEEN_KEY).catch(() => null)) === '1';
  }

  async markGateSeen(): Promise<void> {
    await this.stored.write({ [GATE_SEEN_KEY]: '1' }).catch(() => undefined);
  }

  /**
   * If the user has signed in or out in another page of the browser, cancels the work of this page
   * and notifies its listeners.
   */
  private followOtherPages(token: string | null): void {
    const { seen, identityEpoch } = this;
    if (seen?.epoch === identityEpoch && seen.token !== token) {
      this.stay.renew();
      this.identityChanged();
    }
    this.seen = { epoch: this.identityEpoch, token };
  }

  private identityChanged(): void {
    this.identityEpoch += 1;
    this.reading = null;
    for (const listener of [...this.identityListeners]) listener();
  }

  private async request(path: string, { token, deviceId, check, ...call }: Call): Promise<unknown> {
    const { transport, timeoutMs } = this.options;
    const answer = await fetchJson(this.base + path, {
      ...call,
      guard: { check },
      headers: {
        'x-client': 'native',
        ...(token && { authorization: `Bearer ${token}` }),
        ...(deviceId && { 'x-device-id': deviceId }),
      },
      transport,
      timeoutMs,
    }).catch(throwAsNetworkFailure);
    if (answer.ok) return answer.body;
    throw new WebAccountFailure(refusalKind(answer.status, refusalCode(answer.body)));
  }

  private async askAccount(token: string, check: () => void): Promise<WebAccount> {
    const reply = await this.request('/api/account/session', { token, check });
    const account = parse(webAccount, reply);
    await this.stored.write({ [OWNER_KEY]: JSON.stringify({ token, account }) }, check);
    return account;
  }

  private async loadAccount(check: () => void): Promise<WebAccount | null> {
    const token = await this.accessToken();
    if (!token) return null;
    try {
      const account = await this.askAccount(token, check);
      return await this.flushProfile(token, account, check);
    } catch (error) {
      if (!isKind(error, 'wrongCredentials')) throw error;
      await this.stored.forget(token, check);
      this.identityChanged();
      return null;
    }
  }

  /**
   * Sends the edit that waits for this account, if there is one. An edit that the service refuses
   * as invalid is dropped, or it would block every later sign-in. Only `saveProfile` reports that
   * refusal (`refused`), to the user who has just made the edit.
   */
  private async flushProfile(
    token: string,
    account: WebAccount,
    check: () => void,
    refused: 'fail' | 'ignore' = 'ignore',
  ): Promise<WebAccount> {
    check();
    const edit = await this.stored.pendingEdit(account.email);
    if (!edit) return account;

    const pending = pendingEditKey(account.email);
    let reply: unknown;
    try {
      const call = { method: 'PUT', body: edit, token, check } as const;
      reply = await this.request('/api/account/profile', call);
    } catch (error) {
      check();
      if (isKind(error, 'network', 'tooManyTries')) return { ...account, ...edit };
      if (!isKind(error, 'invalid')) throw error;
      await this.stored.write({ [pending]: '' }, check);
      if (refused === 'fail') throw error;
      return account;
    }
    const saved = parse(webAccount, reply);
    if (saved.email !== account.email) throw new WebAccountFailure('invalid');
    const owner = JSON.stringify({ token, account: saved });
    await this.stored.write({ [OWNER_KEY]: owner, [pending]: '' }, check);
    return saved;
  }

  private async authenticate(path: string, email: string, password: string): Promise<WebAccount> {
    const fault = validateWebAccountInput(email, password);
    if (fault) throw new WebAccountFailure(fault);
    return this.establish(path, { email: normalEmail(email), password }, false);
  }

  private async establish(path: string, body: object, google: boolean): Promise<WebAccount> {
    this.stay.renew();
    const { check, signal } = this.stay.guard();
    this.transitioning = true;
    this.identityChanged();
    try {
      // If the last sign-out could not be stored, it is tried again.
      await this.logoutWork.catch(() => this.performLogout());
      await this.finishLogout();
      check();
      this.blocked = false;

      // A second sign-up would find the address taken by the first.
      const repeatable = path !== SIGN_UP;
      const reply = await this.request(path, { method: 'POST', body, check, repeatable });
      const { token, ...account } = parse(newSession, reply);
      const session = {
        [OWNER_KEY]: JSON.stringify({ token, account }),
        [TOKEN_KEY]: token,
        [GOOGLE_KEY]: google ? '1' : '',
      };
      await this.stored.write(session, check).catch(() => {
        check();
        failToStore();
      });
      return await this.profiles.run(() => this.flushProfile(token, account, check));
    } finally {
      // An aborted signal means that a newer sign-in, sign-out or deletion notifies the listeners
      // itself.
      if (!signal.aborted) {
        this.transitioning = false;
        this.identityChanged();
      }
    }
  }

  private async performLogout(): Promise<void> {
    await this.stored.setPendingLogout();
    // From now on the store itself says that the user is signed out, until a sign-in, also one in
    // another page.
    this.blocked = false;
    // If the service cannot be told now, it is told before the next sign-in.
    await this.finishLogout().catch(() => undefined);
  }

  private async finishLogout(): Promise<void> {
    const owed = await this.stored.read(PENDING_LOGOUT_KEY).catch(failToStore);
    if (!owed) return;
    if (sessionToken.safeParse(owed).success) {
      try {
        await this.request('/api/account/logout', { method: 'POST', token: owed });
      } catch (error) {
        if (!isKind(error, 'wrongCredentials')) throw error;
      }
    }
    await this.stored.clearPendingLogout(owed).catch(failToStore);
  }

  /**
   * Returns the token of the user whom this page shows: another user may have signed in in another
   * page since.
   */
  private async ownSession(): Promise<string | null> {
    const { seen, identityEpoch } = this;
    return seen?.epoch === identityEpoch ? seen.token : this.accessToken().catch(() => null);
  }

  /**
   * Asks the service to delete the account. For an account that is already deleted, the service
   * answers as for a wrong password; only the ended session tells the two apart.
   */
  private async requestDeletion(path: string, body: object, token: string | null): Promise<void> {
    // The service also deletes what it keeps about the device itself.
    const deviceId = await this.options.deviceId?.().catch(() => null);
    try {
      await this.request(path, { method: 'POST', body, deviceId });
    } catch (error) {
      if (isKind(error, 'network')) this.uncertainDeletion = token;
      const unsure = isKind(error, 'wrongCredentials') && token === this.uncertainDeletion;
      if (!token || !unsure || !(await this.hasEnded(token))) throw error;
    }
  }

  private async hasEnded(token: string): Promise<boolean> {
    try {
      await this.request('/api/account/session', { token });
      return false;
    } catch (error) {
      if (isKind(error, 'wrongCredentials')) return true;
      throw error;
    }
  }

  private async forgetDeleted(session: string | null, email?: string): Promise<void> {
    this.stay.renew();
    this.blocked = false;
    this.transitioning = false;
    try {
      await this.stored.forgetDeleted(session, email);
    } finally {
      this.identityChanged();
    }
  }

  private async changeGoogleLink(
    path: string,
    body: object,
    linked: boolean,
  ): Promise<GoogleLinkState> {
    const { check } = this.stay.guard();
    const token = await this.accessToken();
    if (!token) throw new WebAccountFailure('wrongCredentials');
    const link = googleLink.parse(await this.request(path, { method: 'POST', body, token }));
    if (linked && !link.linked) throw new WebAccountFailure('invalid');
    // `check` prevents this after a sign-out, when Google must not sign the user in again without
    // asking.
    await this.stored.write({ [GOOGLE_KEY]: linked ? '1' : '' }, check).catch(() => undefined);
    return link;
  }
}
