/*
 * Translates between the session's needs and the HTTP answers of the account service. The
 * constructor builds an `AccountSession` whose ports lead back to the private methods here and to
 * two entries in the store. The panel signs in and out through `session`, and calls the adapter
 * directly for signing up and for mails. Expected refusals are kept in `lastSignIn` and
 * `lastSignUp`, and other failures are thrown.
 */
import {
  ACCOUNT_STORE_KEYS,
  accountRequest,
  type AccountReply,
  type AccountRequest,
  type AccountRequestConfig,
} from './account-request';
import { AccountSession, logoutPhase, PASSWORD_MAX } from './account-session';

/**
 * Accepts whatever the service sent: a null body, or a `code` that is not a string, gives an empty
 * text that matches no known code.
 */
function errorCode(body: unknown): string {
  const { code } = (body ?? {}) as { code?: unknown };
  return typeof code === 'string' ? code : '';
}

const unavailable = () => new Error('Account service unavailable');

/** Sends the requests of `AccountSession` and of the account panel to the account service. */
export class AccountAdapter {
  /** The last clear answer to a sign-in; "ok" before the first one. */
  lastSignIn: 'ok' | 'credentials' | 'verify-email' = 'ok';
  lastSignUp: 'pending-verification' | 'exists' | 'error' = 'pending-verification';
  readonly session: AccountSession;

  constructor(private readonly config: AccountRequestConfig) {
    const { store } = config;
    this.session = new AccountSession({
      refresh: (signal) => this.refresh(signal),
      signIn: (email, password, signal) => this.signIn(email, password, signal),
      // A 401 means that there is no session left to end. Treating it as a failure would keep the
      // logout pending for good.
      revoke: (signal) => this.post('/v1/auth/sign-out', {}, signal, [200, 401]),
      // A stored text that is no known phase counts as no pending logout.
      loadLogout: async () =>
        logoutPhase.safeParse(await store.get(ACCOUNT_STORE_KEYS.logout)).data ?? null,
      // The empty text written for null is no known phase, so `loadLogout` reads it back as null.
      saveLogout: (phase) => store.set(ACCOUNT_STORE_KEYS.logout, phase ?? ''),
      // Leaves the logout entry alone, because the session still needs it until the cleanup is
      // done.
      clearLocal: () => store.set(ACCOUNT_STORE_KEYS.cookies, ''),
    });
  }

  async signUp(
    body: { name: string; email: string; password: string },
    signal?: AbortSignal,
  ): Promise<AccountAdapter['lastSignUp']> {
    // Set first, so that each way of throwing below leaves "error" behind.
    this.lastSignUp = 'error';
    // With a longer password the user could never sign in: `AccountSession` refuses it.
    if (body.password.length > PASSWORD_MAX) throw new Error('Invalid sign-up input');
    const reply = await this.call('/v1/auth/sign-up/email', { method: 'POST', body, signal });
    if (reply.status === 200) this.lastSignUp = 'pending-verification';
    else if (errorCode(reply.body) === 'USER_ALREADY_EXISTS') this.lastSignUp = 'exists';
    else throw unavailable();
    return this.lastSignUp;
  }

  requestPasswordReset(email: string, signal?: AbortSignal): Promise<void> {
    const redirectTo = `${this.config.baseURL}/reset`;
    return this.post('/v1/auth/request-password-reset', { email, redirectTo }, signal);
  }

  resendVerification(email: string, signal?: AbortSignal): Promise<void> {
    return this.post('/v1/auth/send-verification-email', { email }, signal);
  }

  private call(path: string, request: AccountRequest): Promise<AccountReply> {
    return accountRequest(this.config, path, request);
  }

  private async post(
    path: string,
    body: object,
    signal?: AbortSignal,
    done = [200],
  ): Promise<void> {
    const { status } = await this.call(path, { method: 'POST', body, signal });
    if (!done.includes(status)) throw unavailable();
  }

  private async refresh(signal: AbortSignal): Promise<unknown> {
    const { status, body } = await this.call('/v1/account/me', { method: 'GET', signal });
    if (status === 200) return body;
    // Null says that nobody is signed in, while the error below says that the answer is unknown.
    if (status === 401 || status === 403) return null;
    throw unavailable();
  }

  /**
   * Also resolves after a refusal, so the caller must look at `lastSignIn` for the reason.
   */
  private async signIn(email: string, password: string, signal: AbortSignal): Promise<void> {
    const request = { method: 'POST', body: { email, password }, signal } as const;
    const { status, body } = await this.call('/v1/auth/sign-in/email', request);
    if (status === 200) this.lastSignIn = 'ok';
    else if (status === 401) this.lastSignIn = 'credentials';
    else if (status === 403 && errorCode(body) === 'EMAIL_NOT_VERIFIED') {
      this.lastSignIn = 'verify-email';
    } else throw unavailable();
  }
}
