import { z } from 'zod';

import { withDeadline } from '@/account/deadline';
import { isEmailAddress } from '@/account/web-account/credentials';
import { uuid } from '@/contracts/fields';
import { OperationChain } from '@/platform/operation-chain';

const accountProjection = z.strictObject({
  principalId: uuid,
  trust: z.literal('verified'),
  displayName: z.string().max(256),
});
export type AccountProjection = z.infer<typeof accountProjection>;

export type AccountStatus =
  | 'restoring'
  | 'verified'
  | 'needs-login'
  | 'unavailable'
  | 'logout-pending'
  | 'logout-cleanup-pending';

export type AccountSnapshot = Readonly<{
  status: AccountStatus;
  account: Readonly<AccountProjection> | null;
}>;

/**
 * What is left of a logout. "revoke": the service must still end the session. "cleanup": only the
 * cookies on this device must still be deleted.
 */
export const logoutPhase = z.enum(['revoke', 'cleanup']);
export type LogoutPhase = z.infer<typeof logoutPhase>;

export type AccountSessionPorts = {
  loadLogout(): Promise<LogoutPhase | null>;
  saveLogout(phase: LogoutPhase | null): Promise<void>;
  /** Returns the account as the service describes it, or null when the user is not signed in. */
  refresh(signal: AbortSignal): Promise<unknown>;
  /** Also resolves when the service refused the credentials. */
  signIn(email: string, password: string, signal: AbortSignal): Promise<void>;
  revoke(signal: AbortSignal): Promise<void>;
  clearLocal(): Promise<void>;
};

const EMAIL_MAX = 320;
export const PASSWORD_MAX = 128;

/**
 * Knows who is signed in at the account service. A logout survives a restart of the app: its phase
 * is stored before each of its two parts. Until it is finished, this class sends no other request.
 */
export class AccountSession {
  private current: AccountSnapshot = { status: 'restoring', account: null };
  private readonly listeners = new Set<() => void>();
  private readonly operations = new OperationChain();
  private loading: Promise<void> | null = null;
  private phase: LogoutPhase | null = null;
  private wantsLogout = false;
  private intent: Promise<void> | null = null;
  /**
   * Counts the logouts: the result of a sign-in or restore that began before the latest one is
   * ignored.
   */
  private generation = 0;

  constructor(
    private readonly ports: AccountSessionPorts,
    private readonly timeoutMs = 10_000,
  ) {
    if (!Number.isInteger(timeoutMs) || timeoutMs < 100 || timeoutMs > 10_000) {
      throw new Error('Invalid account deadline');
    }
  }

  readonly snapshot = (): AccountSnapshot => this.current;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  restore(): Promise<AccountSnapshot> {
    const { generation } = this;
    return this.run(async () => {
      await this.load();
      if (this.wantsLogout) return this.finishLogout();
      if (generation !== this.generation) return;
      this.publish('restoring');
      await this.refresh(generation);
    });
  }

  signIn(email: string, password: string): Promise<AccountSnapshot> {
    const { generation } = this;
    const current = () => generation === this.generation && !this.wantsLogout;
    return this.run(async () => {
      await this.load();
      if (!current()) return;
      const address = email.trim();
      const fits = email.length <= EMAIL_MAX && password.length <= PASSWORD_MAX;
      if (!fits || !password || !isEmailAddress(address)) throw new Error('Invalid sign-in input');

      this.publish('restoring');
      await withDeadline(this.timeoutMs, (signal) => this.ports.signIn(address, password, signal));
      if (current()) await this.refresh(generation);
    });
  }

  /**
   * Takes effect at once. The promise resolves to the state after the attempt to finish the logout.
   */
  logout(): Promise<AccountSnapshot> {
    this.generation += 1;
    this.wantsLogout = true;
    // A failure is ignored here, because the work below tries again.
    this.ensureIntent().catch(() => undefined);
    this.publish(this.pendingStatus());
    return this.run(async () => {
      if (!this.wantsLogout) return;
      await this.load();
      await this.finishLogout();
    });
  }

  private publish(status: AccountStatus, account: AccountProjection | null = null): void {
    this.current = { status, account };
    for (const listener of [...this.listeners]) {
      try {
        listener();
      } catch {
        // A broken screen must not stop a logout.
      }
    }
  }

  private pendingStatus(): AccountStatus {
    return this.phase === 'cleanup' ? 'logout-cleanup-pending' : 'logout-pending';
  }

  private run(operation: () => Promise<void>): Promise<AccountSnapshot> {
    return this.operations.run(async () => {
      try {
        await operation();
      } catch {
        this.publish(this.wantsLogout ? this.pendingStatus() : 'unavailable');
      }
      return this.current;
    });
  }

  /**
   * Reads whether an earlier run of the app has left a logout unfinished. Later calls share the
   * result, but try again after a failure.
   */
  private load(): Promise<void> {
    const read = async () => {
      this.phase = logoutPhase.nullable().parse(await this.ports.loadLogout());
      if (!this.phase) return;
      this.wantsLogout = true;
      this.publish(this.pendingStatus());
    };
    this.loading ??= read().catch((error) => {
      this.loading = null;
      throw error;
    });
    return this.loading;
  }

  /** Makes sure that the logout is stored, so that it survives a restart of the app. */
  private ensureIntent(): Promise<void> {
    const record = async () => {
      await this.load();
      if (this.phase === 'cleanup') return;
      this.phase = 'revoke';
      await this.ports.saveLogout('revoke');
    };
    this.intent ??= record().catch((error) => {
      this.intent = null;
      throw error;
    });
    return this.intent;
  }

  private async finishLogout(): Promise<void> {
    if (this.phase !== 'cleanup') {
      this.publish('logout-pending');
      await this.ensureIntent();
      await withDeadline(this.timeoutMs, (signal) => this.ports.revoke(signal));
      await this.ports.saveLogout('cleanup');
      this.phase = 'cleanup';
    }
    this.publish('logout-cleanup-pending');
    await this.ports.clearLocal();
    await this.ports.saveLogout(null);
    this.phase = null;
    this.intent = null;
    this.wantsLogout = false;
    this.publish('needs-login');
  }

  private async refresh(generation: number): Promise<void> {
    const answer = await withDeadline(this.timeoutMs, (signal) => this.ports.refresh(signal));
    const account = accountProjection.nullable().parse(answer);
    if (generation !== this.generation || this.wantsLogout) return;
    this.publish(account ? 'verified' : 'needs-login', account);
  }
}
