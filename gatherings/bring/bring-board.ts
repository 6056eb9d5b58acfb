import type { InvitationClient } from '@/account/gatherings/client';
import { Pace } from '@/account/gatherings/pace';
import { InvitationError } from '@/account/invitation-error';
import type { BringList, CreateBringInput } from '@/contracts/bring';
import { keepEqual } from '@/platform/keep-equal';
import { Observable } from '@/platform/observable';

import { isListed } from './new-item';

type BringProblem =
  'conflict' | 'removed' | 'closed' | 'forbidden' | 'dayLimit' | 'limit' | 'network';

type BringState = {
  /** Null until it has been read once. */
  list: BringList | null;
  busy: boolean;
  problem: BringProblem | null;
};

type BringClient = Pick<InvitationClient, 'bring'>;

type Reading = { action: 'list' };
type Step =
  | { action: 'add'; itemId: string; input: CreateBringInput }
  | { action: 'claim' | 'unclaim' | 'remove'; itemId: string };

/** Whether the list shows that `step` was done, or can no longer be done. */
function isDone(step: Reading | Step, { items }: BringList): boolean {
  if (step.action === 'list') return true;
  const item = items.find(({ id }) => id === step.itemId);
  // An earlier try may have added the item with another text.
  if (step.action === 'add') return isListed(item, step.input);
  if (!item) return true;
  return step.action !== 'remove' && item.mine === (step.action === 'claim');
}

/** Applies an action to the list that was read last. */
function applyStep(step: Step, list: BringList): BringList {
  const { action, itemId } = step;
  const others = list.items.filter(({ id }) => id !== itemId);
  if (action === 'remove') return { ...list, items: others };
  if (action === 'add') {
    const { label, mode, icon, appearance } = step.input;
    const look = { label: label.trim(), mode, icon, appearance, photoUrl: null };
    const item = { ...look, id: itemId, addedByGuestId: null, mine: false, claimants: [] };
    return { ...list, items: [...others, item] };
  }
  const mine = action === 'claim';
  const items = list.items.map((item) => (item.id === itemId ? { ...item, mine } : item));
  return { ...list, items };
}

function problemOf(error: unknown, { action }: Step): BringProblem {
  if (!(error instanceof InvitationError)) return 'network';
  if (action === 'claim' && error.code === 'not_found') return 'removed';
  if (error.code === 'taken') return 'conflict';
  if (error.code === 'closed') return 'closed';
  if (error.status === 403) return 'forbidden';
  // The service counts by the day how much each address adds and claims.
  if (error.code === 'rate_limited') return 'dayLimit';
  return error.status === 429 || error.code === 'limit' ? 'limit' : 'network';
}

/** The list of who brings what to one gathering, read from and changed through the service. */
export class BringBoard extends Observable<BringState> {
  /** Counts the user's actions: a list that was requested before the latest action is outdated. */
  private steps = 0;
  /**
   * Whether a reading is under way, and whether one has succeeded since the last `follow`; null
   * while the list is not shown.
   */
  private readingState: { reading: boolean; known: boolean } | null = null;
  /**
   * The request that got no answer, until the list shows its result or the user does something
   * else.
   */
  private unanswered: Reading | Step | null = null;
  private readonly pace = new Pace();

  constructor(
    private readonly code: string,
    private readonly client: () => Promise<BringClient>,
  ) {
    super({ list: null, busy: false, problem: null });
  }

  /**
   * Reads the list, and lets `read` and `poll` read it again until the returned function is called.
   */
  follow(): () => void {
    this.readingState = { reading: false, known: false };
    void this.read();
    return () => (this.readingState = null);
  }

  /**
   * Reads the list; called every few seconds. Pauses for a minute once the service gets too many
   * requests.
   */
  readonly poll = (): void => {
    if (this.pace.isDue()) void this.read();
  };

  readonly read = async (): Promise<void> => {
    const { readingState, steps } = this;
    if (!readingState || readingState.reading || this.snapshot().busy) return;
    const isWanted = () => readingState === this.readingState && steps === this.steps;
    readingState.reading = true;
    try {
      const list = await this.ask();
      if (isWanted()) {
        readingState.known = true;
        this.show(list);
      }
    } catch (error) {
      this.pace.noteResult(error);
      if (isWanted() && !readingState.known) {
        this.unanswered ??= { action: 'list' };
        this.change({ problem: 'network' });
      }
    } finally {
      readingState.reading = false;
    }
  };

  /**
   * An item that is sent again because the answer was lost must keep its id, or it is listed twice.
   */
  add(input: CreateBringInput, itemId: string): Promise<boolean> {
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

  /** Does one action at a time; returns whether it was done. */
  private async step(step: Step): Promise<boolean> {
    if (this.snapshot().busy) return false;
    this.steps += 1;
    this.unanswered = null;
    this.change({ busy: true, problem: null });
    try {
      this.change({ list: await this.ask(step), busy: false });
      return true;
    } catch (error) {
      if (error instanceof InvitationError && error.made) {
        // The service made the change, but the new list could not be read. Unless the change is
        // shown, the user would make it again.
        const { list } = this.snapshot();
        this.change({ list: list && applyStep(step, list), busy: false });
        return true;
      }
      const problem = problemOf(error, step);
      if (problem === 'network') {
        this.unanswered = step;
        this.change({ problem });
      }
      const list = await this.ask().catch(() => null);
      if (list) this.show(list);
      // Shown after the list: new items of other people would push an earlier message out of sight.
      if (problem !== 'network') this.change({ problem });
      this.change({ busy: false });
      return this.snapshot().problem === null;
    }
  }

  /** Shows the list, and drops the error if the list proves that the action was done after all. */
  private show(list: BringList): void {
    const done = this.unanswered && isDone(this.unanswered, list);
    if (done) this.unanswered = null;
    this.change({ list, ...(done && { problem: null }) });
  }

  private async ask(step?: Step): Promise<BringList> {
    const input = step?.action === 'add' ? { ...step.input, id: step.itemId } : undefined;
    const list = await (await this.client()).bring(this.code, step?.action, input, step?.itemId);
    return keepEqual(this.snapshot().list, list);
  }
}
