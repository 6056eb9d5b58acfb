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
  /** While the service is told whether the player wants to be on the board. */
  saving: boolean;
};

/** What the pages of the "Me" tab show, and what they can ask for. */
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

/** The level and the friends board of whoever is signed in. */
export class Progress extends Observable<ProgressState> {
  /** The newest load. What an older one still finds out is dropped. */
  private newest = 0;
  /** How many loads have not ended. */
  private loading = 0;

  /** Without a client there are no levels in this build. */
  constructor(private readonly client: Pick<ProgressionHttp, 'request'> | null) {
    super(client ? START : { ...START, state: 'unavailable' });
  }

  /** Loads everything afresh: at the beginning, and when somebody else is signed in. */
  async start(): Promise<void> {
    this.change(START);
    await this.load();
  }

  /** Nothing that is still on its way will be heard. */
  stop(): void {
    this.newest += 1;
  }

  /** Keeps what is shown until there is something newer. */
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

  /** Loads once more, unless an answer is on its way: it would be dropped, and a slow line never heard. */
  async reloadIfIdle(): Promise<void> {
    if (this.loading === 0) await this.load();
  }

  async retry(): Promise<void> {
    const { state, profile } = this.snapshot();
    if (state === 'error' && !profile) this.change({ state: 'loading' });
    await this.load();
  }

  /** Takes the player off their friends' boards, or puts them back. */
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
      // A load that began earlier must not cover this up.
      this.newest += 1;
      this.change({ state: 'error', saving: false });
      return;
    }
    await this.load();
    this.change({ saving: false });
  }
}
