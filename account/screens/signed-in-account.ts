import { Observable } from '@/platform/observable';

import type { WebAccountClient } from '../web-account/client';
import type { WebAccount } from '../web-account/records';

export type SignedInState = {
  account: WebAccount | null;
  /** The last reading has ended, however it went. */
  ready: boolean;
};

/** Who is signed in, as one screen shows it. */
export class SignedInAccount extends Observable<SignedInState> {
  /** The newest reading or change of identity; what an older reading still finds out is dropped. */
  private newest = 0;

  constructor(
    private readonly client: Pick<WebAccountClient, 'currentAccount' | 'subscribeIdentity'>,
  ) {
    super({ account: null, ready: false });
  }

  /** Follows the account until the returned function is called. */
  connect(): () => void {
    const unsubscribe = this.client.subscribeIdentity(() => {
      this.change({ account: null, ready: false });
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
    const read = await this.client.currentAccount().then(
      (account) => ({ account }),
      () => undefined,
    );
    if (turn === this.newest) this.change({ ...read, ready: true });
  };
}
