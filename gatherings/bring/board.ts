import type { InvitationClient } from '@/account/gatherings/client';
import { InvitationError } from '@/account/gatherings/invitation-error';
import type { BringAction } from '@/account/gatherings/records';
import type { BringList, CreateBringInput } from '@/contracts/bring';
import { Observable } from '@/platform/observable';

type BringProblem = 'conflict' | 'closed' | 'forbidden' | 'limit' | 'network';

type BringState = {
  /** Null until it has been read once. */
  list: BringList | null;
  busy: boolean;
  problem: BringProblem | null;
};

type BringClient = Pick<InvitationClient, 'bring'>;

function problemOf(error: unknown): BringProblem {
  if (!(error instanceof InvitationError)) return 'network';
  if (error.code === 'taken') return 'conflict';
  if (error.code === 'closed') return 'closed';
  if (error.status === 403) return 'forbidden';
  return error.status === 429 || error.code === 'limit' ? 'limit' : 'network';
}

/** Who brings what to one gathering, as the service has it. */
export class BringBoard extends Observable<BringState> {
  /** Counts the user's steps: a list asked for before one is outdated when it comes. */
  private steps = 0;
  /** The time since the user's rights last changed; null while nobody looks. */
  private following: { reading: boolean; known: boolean } | null = null;

  constructor(
    private readonly code: string,
    private readonly client: () => Promise<BringClient>,
  ) {
    super({ list: null, busy: false, problem: null });
  }

  /** Somebody looks at the list, and may read it from now on; returns how to end that. */
  follow(): () => void {
    this.following = { reading: false, known: false };
    void this.read();
    return () => (this.following = null);
  }

  readonly read = async (): Promise<void> => {
    const { following, steps } = this;
    if (!following || following.reading || this.snapshot().busy) return;
    const isWanted = () => following === this.following && steps === this.steps;
    following.reading = true;
    try {
      const list = await this.ask('list');
      if (isWanted()) {
        following.known = true;
        this.change({ list });
      }
    } catch {
      if (isWanted() && !following.known) this.change({ problem: 'network' });
    } finally {
      following.reading = false;
    }
  };

  add(input: CreateBringInput): Promise<boolean> {
    return this.step('add', input);
  }

  claim(itemId: string): Promise<boolean> {
    return this.step('claim', undefined, itemId);
  }

  unclaim(itemId: string): Promise<boolean> {
    return this.step('unclaim', undefined, itemId);
  }

  remove(itemId: string): Promise<boolean> {
    return this.step('remove', undefined, itemId);
  }

  /** One at a time; tells whether it was done. */
  private async step(
    action: BringAction,
    input?: CreateBringInput,
    itemId?: string,
  ): Promise<boolean> {
    if (this.snapshot().busy) return false;
    this.steps += 1;
    this.change({ busy: true, problem: null });
    try {
      this.change({ list: await this.ask(action, input, itemId), busy: false });
      return true;
    } catch (error) {
      // Said to have failed, it would be done a second time.
      const made = error instanceof InvitationError && error.made;
      if (!made) this.change({ problem: problemOf(error) });
      const list = await this.ask('list').catch(() => this.snapshot().list);
      this.change({ list, busy: false });
      return made;
    }
  }

  private async ask(
    action: BringAction,
    input?: CreateBringInput,
    itemId?: string,
  ): Promise<BringList> {
    return (await this.client()).bring(this.code, action, input, itemId);
  }
}
