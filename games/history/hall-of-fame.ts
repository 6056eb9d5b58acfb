import { failure } from '@/contracts/refusals';
import { gameResult, type GameResult } from '@/contracts/results';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';

import { clearGameHistory, readGameHistory, repairGameHistory } from './game-history';
import { mergeHistory } from './merge';

type HallOfFameState = {
  results: GameResult[];
  /**
   * Whether it is known which results there are. Those of the device are enough; without any, the
   * account may still have some.
   */
  loaded: boolean;
  /**
   * Whether results will be lost when the page closes, because neither the device nor an account
   * keeps them.
   */
  unsaved: boolean;
  failed: boolean;
  busy: boolean;
};

type KeptByAccount = {
  /** Changes whenever a user signs in or out. */
  readonly identityRevision: number;
  /** Finds out who is signed in, also if that has changed in another page of the browser. */
  accessToken: () => Promise<unknown>;
  /** Returns an empty list if no user is signed in or the account does not answer. */
  keptResults: () => Promise<unknown[]>;
  clearKeptResults: () => Promise<boolean>;
};

/**
 * The latest results that are kept on this device or with the account of the user who is signed in
 * when it is created. The next user needs another one.
 */
export class HallOfFame extends Observable<HallOfFameState> {
  private readonly user: number;

  constructor(
    private readonly openStore: () => Promise<KeyValueStore>,
    private readonly account: KeptByAccount,
  ) {
    super({ results: [], loaded: false, unsaved: false, failed: false, busy: false });
    this.user = account.identityRevision;
  }

  readonly load = (): Promise<boolean> =>
    this.attempt(async () => {
      const store = await this.openStore();
      const local = await readGameHistory(store);
      if (local.length > 0) this.change({ results: local, loaded: true });
      const kept = (await this.account.keptResults()).flatMap(
        (result) => gameResult.safeParse(result).data ?? [],
      );
      const results = kept.length > 0 ? mergeHistory(local, kept) : local;
      const isKept = ({ id }: GameResult) => kept.some((result) => result.id === id);
      const unsaved = store.forgets === true && !local.every(isKept);
      this.change({ results, loaded: true, unsaved });
    });

  /** Repairs an unreadable index, which would make every attempt fail, and loads again. */
  readonly retry = async (): Promise<boolean> => {
    const mended = await this.attempt(async () => repairGameHistory(await this.openStore()));
    return mended && this.load();
  };

  readonly clear = (): Promise<boolean> =>
    this.attempt(async () => {
      await this.account.accessToken();
      // The user has agreed to delete what is on screen, not the history of the next user.
      if (this.account.identityRevision !== this.user) throw failure('identity_changed');
      await clearGameHistory(await this.openStore());
      if (!(await this.account.clearKeptResults())) throw new Error('account');
      this.change({ results: [] });
    });

  private async attempt(work: () => Promise<void>): Promise<boolean> {
    this.change({ busy: true, failed: false });
    const failed = await work().then(
      () => false,
      () => true,
    );
    this.change({ busy: false, failed });
    return !failed;
  }
}
