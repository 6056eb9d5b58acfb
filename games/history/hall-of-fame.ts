import { gameResult, type GameResult } from '@/contracts/results';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';

import { clearGameHistory, readGameHistory, repairGameHistory } from './game-history';
import { mergeHistory } from './merge';

type HallOfFameState = {
  results: GameResult[];
  /** Whether the device's own history has been read at least once. */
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
  /** Returns an empty list if no user is signed in or the account does not answer. */
  keptResults: () => Promise<unknown[]>;
  clearKeptResults: () => Promise<boolean>;
};

/** The latest results that are kept on this device or with the signed-in user's account. */
export class HallOfFame extends Observable<HallOfFameState> {
  constructor(
    private readonly openStore: () => Promise<KeyValueStore>,
    private readonly account: KeptByAccount,
  ) {
    super({ results: [], loaded: false, unsaved: false, failed: false, busy: false });
  }

  readonly load = (): Promise<boolean> =>
    this.attempt(async () => {
      const store = await this.openStore();
      const local = await readGameHistory(store);
      this.change({ results: local, loaded: true });
      const kept = (await this.account.keptResults()).flatMap(
        (result) => gameResult.safeParse(result).data ?? [],
      );
      if (kept.length > 0) this.change({ results: mergeHistory(local, kept) });
      const isKept = ({ id }: GameResult) => kept.some((result) => result.id === id);
      this.change({ unsaved: store.forgets === true && !local.every(isKept) });
    });

  /** Repairs an unreadable index, which would make every attempt fail, and loads again. */
  readonly retry = async (): Promise<boolean> => {
    const mended = await this.attempt(async () => repairGameHistory(await this.openStore()));
    return mended && this.load();
  };

  readonly clear = (): Promise<boolean> =>
    this.attempt(async () => {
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
