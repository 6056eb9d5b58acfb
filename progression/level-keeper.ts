import {
  progressionBoard,
  type ProgressionBoard,
  type ProgressionPreference,
  progressionProfile,
  type ProgressionProfile,
} from '@/contracts/progression';
import { failedWith } from '@/contracts/refusals';
import { Observable } from '@/platform/observable';

import type { ProgressionHttp } from './client';

type ProgressState = {
  state: 'loading' | 'ready' | 'signIn' | 'unavailable' | 'error';
  profile: ProgressionProfile | null;
  board: ProgressionBoard | null;
  /** Whether the player's choice to be hidden from the board, or shown on it, is being saved. */
  saving: boolean;
};

/** The data that the pages of the "Me" tab show, with the actions that they offer. */
export type ProgressionView = ProgressState & {
  retry: () => void;
  setOptOut: (hidden: boolean) => void;
};

const PROFILE = '/api/account/progression';

const START: ProgressState = { state: 'loading', profile: null, board: null, saving: false };

function stateAfter(error: unknown): ProgressState['state'] {
  if (failedWith(error, 'unauthenticated')) return 'signIn';
  return failedWith(error, 'progression_unavailable') ? 'unavailable' : 'error';
}

/** The level of the signed-in user, and the board with their friends. */
export class LevelKeeper extends Observable<ProgressState> {
  /** The number of the newest load. Results of older loads are ignored. */
  private newest = 0;
  /** How many loads are under way. */
  private loading = 0;

  /** `client` is null in a build without levels. */
  constructor(private readonly client: Pick<ProgressionHttp, 'request'> | null) {
    super(client ? START : { ...START, state: 'unavailable' });
  }

  /**
   * Loads everything from the beginning: when the screen opens, and when another user signs in or
   * the user signs out.
   */
  async start(): Promise<void> {
    this.change(START);
    await this.load();
  }

  /** Ignores the results of all loads under way. */
  stop(): void {
    this.newest += 1;
  }

  /** Loads the level and the board. What is shown stays until there is newer data. */
  async load(): Promise<void> {
    const { client } = this;
    if (!client) return;
    const turn = ++this.newest;
    const current = () => turn === this.newest;
    let profile: ProgressionProfile | null = null;
    this.loading += 1;
    try {
      profile = progressionProfile.parse(await client.request(PROFILE));
      if (!current()) return;
      this.change({ profile, state: 'ready' });
      const board = progressionBoard.parse(await client.request(`${PROFILE}/weekly`));
      if (current()) this.change({ board });
    } catch (error) {
      if (current()) this.change({ state: profile ? 'error' : stateAfter(error) });
    } finally {
      this.loading -= 1;
    }
  }

  /**
   * Loads again, unless a load is under way. A new load would discard its result, so on a slow
   * connection none would ever succeed.
   */
  async reloadIfIdle(): Promise<void> {
    if (this.loading === 0) await this.load();
  }

  async retry(): Promise<void> {
    const { state, profile } = this.snapshot();
    if (state === 'error' && !profile) this.change({ state: 'loading' });
    await this.load();
  }

  /** Hides the player on their friends' boards, or shows them again. */
  async setOptOut(weeklyBoardOptOut: boolean): Promise<void> {
    const { client } = this;
    const { saving, profile } = this.snapshot();
    if (!client || saving || !profile) return;
    this.change({ saving: true });
    const preference: ProgressionPreference = { weeklyBoardOptOut };
    try {
      await client.request(PROFILE, preference, 'PATCH');
    } catch (error) {
      if (failedWith(error, 'identity_changed')) return;
      // An earlier load must not replace this error with its result.
      this.newest += 1;
      this.change({ state: 'error', saving: false });
      return;
    }
    await this.load();
    this.change({ saving: false });
  }
}
