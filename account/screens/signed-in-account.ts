import type { WebAccountClient } from '@/account/web-account/client';
import type { WebAccount } from '@/account/web-account/records';
import { Observable } from '@/platform/observable';

export type SignedInState = {
  account: WebAccount | null;
  /** The last reading has ended, however it went. */
  ready: boolean;
  /** The service could not be asked: the account is the one that the device knows. */
  unread: boolean;
};

const UNKNOWN: SignedInState = { account: null, ready: false, unread: false };

/** Who is signed in, as one screen shows it. */
export class SignedInAccount extends Observable<SignedInState> {
  /** The newest reading or change of identity; what an older reading still finds out is dropped. */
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
