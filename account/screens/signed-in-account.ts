import type { WebAccountClient } from '@/account/web-account/client';
import type { WebAccount } from '@/account/web-account/records';
import { Observable } from '@/platform/observable';

export type SignedInState = {
  account: WebAccount | null;
  /** Whether a reading has ended, successfully or not, since the user last signed in or out. */
  ready: boolean;
  /**
   * Whether the account could not be read from the service, so that `account` is the last known
   * one, if any.
   */
  unread: boolean;
};

const UNKNOWN: SignedInState = { account: null, ready: false, unread: false };

/** Holds who is signed in, for one screen. */
export class SignedInAccount extends Observable<SignedInState> {
  /** Counts the readings: the result of an older one is dropped. */
  private newest = 0;

  constructor(
    private readonly client: Pick<
      WebAccountClient,
      'currentAccount' | 'keptAccount' | 'subscribeIdentity'
    >,
  ) {
    super(UNKNOWN);
  }

  /** Follows the account until the returned function is called. */
  connect(): () => void {
    const unsubscribe = this.client.subscribeIdentity(() => {
      this.change(UNKNOWN);
      void this.refresh();
    });
    void this.refresh();
    return () => {
      this.newest += 1;
      unsubscribe();
    };
  }

  readonly refresh = async (): Promise<void> => {
    const turn = ++this.newest;
    this.change({ unread: false });
    const read = await this.client.currentAccount().then(
      (account) => ({ account }),
      () => this.kept(),
    );
    if (turn === this.newest) this.change({ unread: false, ...read, ready: true });
  };

  private async kept(): Promise<Partial<SignedInState>> {
    const account = await this.client.keptAccount().catch(() => null);
    return { account: account ?? this.snapshot().account, unread: true };
  }
}
