import type { InvitationClient } from '@/account/gatherings/client';
import { InvitationError } from '@/account/gatherings/invitation-error';
import type { BringAction } from '@/account/gatherings/records';
import type { BringList, CreateBringInput } from '@/contracts/bring';
import { Observable } from '@/platform/observable';
import { randomUuid } from '@/platform/random-uuid';

type BringProblem = 'conflict' | 'closed' | 'forbidden' | 'limit' | 'network';

type BringState = {
  /** Null until it has been read once. */
  list: BringList | null;
  busy: boolean;
  problem: BringProblem | null;
};

type BringClient = Pick<InvitationClient, 'bring'>;

type Step = { action: BringAction; itemId?: string; input?: CreateBringInput };

/** Whether the list shows that it was done. */
function isDone({ action, itemId }: Step, { items }: BringList): boolean {
  if (action === 'list') return true;
  const item = items.find(({ id }) => id === itemId);
  if (action === 'add') return item !== undefined;
  if (action === 'remove') return item === undefined;
  return (item?.mine ?? false) === (action === 'claim');
}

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
  /** The last step, while nobody has said how it went. */
  private unanswered: Step | null = null;
  /** Something to bring that came on the list though its answer was lost. */
  private arrived: Step | null = null;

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
        this.show(list);
      }
    } catch {
      if (isWanted() && !following.known) {
        this.unanswered ??= { action: 'list' };
        this.change({ problem: 'network' });
      }
    } finally {
      following.reading = false;
    }
  };

  /** The same thing, added again because nobody answered, comes on the list once. */
  async add(input: CreateBringInput): Promise<boolean> {
    const { unanswered, arrived } = this;
    const isAgain = (step: Step | null) => JSON.stringify(step?.input) === JSON.stringify(input);
    const { list } = this.snapshot();
    if (isAgain(arrived) && list && isDone(arrived!, list)) {
      this.arrived = null;
      return true;
    }
    const itemId = isAgain(unanswered) ? unanswered!.itemId : randomUuid();
    return this.step({ action: 'add', itemId, input });
  }

  claim(itemId: string): Promise<boolean> {
    return this.step({ action: 'claim', itemId });
  }

  unclaim(itemId: string): Promise<boolean> {
    return this.step({ action: 'unclaim', itemId });
  }

  remove(itemId: string): Promise<boolean> {
    return this.step({ action: 'remove', itemId });
  }

  /** One at a time; tells whether it was done. */
  private async step(step: Step): Promise<boolean> {
    if (this.snapshot().busy) return false;
    this.steps += 1;
    this.unanswered = null;
    this.change({ busy: true, problem: null });
    try {
      this.change({ list: await this.ask(step.action, step), busy: false });
      return true;
    } catch (error) {
      // Said to have failed, it would be done a second time.
      const made = error instanceof InvitationError && error.made;
      const problem = made ? null : problemOf(error);
      if (problem === 'network') {
        this.unanswered = step;
        this.change({ problem });
      }
      const list = await this.ask('list').catch(() => null);
      if (list) this.show(list);
      // Said before, it would be pushed out of sight by what others have put on the list.
      if (problem !== 'network') this.change({ problem });
      this.change({ busy: false });
      const done = this.snapshot().problem === null;
      if (done) this.arrived = null;
      return done;
    }
  }

  /** The list may tell that a step was done whose answer was lost. */
  private show(list: BringList): void {
    const done = this.unanswered && isDone(this.unanswered, list);
    if (done) {
      if (this.unanswered?.action === 'add') this.arrived = this.unanswered;
      this.unanswered = null;
    }
    this.change({ list, ...(done && { problem: null }) });
  }

  private async ask(action: BringAction, step?: Step): Promise<BringList> {
    const input = step?.input && { ...step.input, id: step.itemId };
    return (await this.client()).bring(this.code, action, input, step?.itemId);
  }
}
