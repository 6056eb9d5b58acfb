import { Observable } from '@/platform/observable';
import { randomUuid } from '@/platform/random-uuid';

import {
  canLeave,
  type CreateStep,
  type DraftProblem,
  draftToSend,
  draftTouched,
  freshDraft,
  type GatheringDraft,
  stepProblems,
} from './draft';
import type { DraftStore } from './draft-store';
import { decodeDraft, encodeDraft } from './stored-draft';

const AUTOSAVE_MS = 400;

type WizardState = {
  draft: GatheringDraft;
  step: CreateStep;
  /** Whether the kept draft has been looked for. */
  loaded: boolean;
  /** Whether the draft was begun earlier and read from the device. */
  restored: boolean;
  problems: DraftProblem[];
};

/**
 * Takes the host through preparing a gathering. Keeps the draft on the device, so that the host can
 * go on with it later.
 */
export class CreateWizard extends Observable<WizardState> {
  private timer: ReturnType<typeof setTimeout> | undefined;
  private wasCreated = false;
  /** Whether this wizard has sent the draft: the gathering may exist even if no answer came. */
  private wasSent = false;

  constructor(
    private readonly key: string,
    private readonly drafts: DraftStore,
    private profileName = '',
    private readonly now: () => number = Date.now,
  ) {
    super({
      draft: freshDraft(profileName, now()),
      step: 1,
      loaded: false,
      restored: false,
      problems: [],
    });
  }

  /**
   * Reads the kept draft. The returned function closes the wizard and saves what is not saved yet.
   */
  open(): () => void {
    let closed = false;
    const load = async () => {
      const text = await this.drafts.read(this.key).catch(() => null);
      if (closed) return;
      const kept = decodeDraft(text, this.now());
      this.change({ ...(kept && { ...kept, restored: true }), loaded: true });
      this.saveSoon();
    };
    void load();
    return () => {
      closed = true;
      if (this.timer !== undefined) this.save();
    };
  }

  edit(change: Partial<GatheringDraft>): void {
    const { draft } = this.snapshot();
    const name = this.wasSent ? { changed: true } : { requestId: undefined, changed: undefined };
    this.change({ draft: { ...draft, ...change, ...name }, problems: [] });
    this.saveSoon();
  }

  /** Fills in the profile's name as the host's, unless the draft already has one. */
  setProfileName(name = ''): void {
    this.profileName = name;
    const { draft } = this.snapshot();
    if (!name.trim() || draft.hostName?.trim()) return;
    this.change({ draft: { ...draft, hostName: name.trim() } });
    this.saveSoon();
  }

  next(): void {
    const { draft, step } = this.snapshot();
    const problems = stepProblems(draft, step, this.now());
    if (problems.length > 0) this.change({ problems });
    else if (step !== 3) this.goToStep(step === 1 ? 2 : 3);
  }

  /** Goes back one step; returns false if this is the first. */
  back(): boolean {
    const { step } = this.snapshot();
    if (step === 1) return false;
    this.goToStep(step === 3 ? 2 : 1);
    return true;
  }

  /** Checks the draft and hands it to `create`, which returns whether the gathering was created. */
  async send(create: (draft: GatheringDraft) => Promise<boolean>): Promise<void> {
    const { draft } = this.snapshot();
    const now = this.now();
    const problems = stepProblems(draft, 3, now);
    if (problems.length > 0) {
      this.goToStep(canLeave(draft, 1, now) ? 2 : 1);
      this.change({ problems });
      return;
    }
    this.save();
    this.wasSent = true;
    if (!(await create(draftToSend(this.ensureRequestId())))) return;
    this.wasCreated = true;
    this.stopTimer();
    this.clear();
  }

  startOver(): void {
    const draft = freshDraft(this.profileName, this.now());
    this.stopTimer();
    this.wasSent = false;
    this.change({ draft, step: 1, restored: false, problems: [] });
    this.clear();
  }

  /** Saves at once, if there is anything to keep. */
  save(): void {
    this.stopTimer();
    const { step, loaded } = this.snapshot();
    const now = this.now();
    const fresh = freshDraft(this.profileName, now);
    if (this.wasCreated || !loaded || !draftTouched(this.snapshot().draft, fresh)) return;
    const draft = this.ensureRequestId();
    // The wizard also works without a kept draft, and the next change saves again.
    void this.drafts.write(this.key, encodeDraft(draft, step, now)).catch(() => undefined);
  }

  /**
   * Gives the draft a request ID before it is stored. If the draft is sent twice, for example after
   * a restart, the service then creates only one gathering.
   */
  private ensureRequestId(): GatheringDraft {
    const { draft } = this.snapshot();
    const named = { ...draft, requestId: draft.requestId ?? randomUuid() };
    this.change({ draft: named });
    return named;
  }

  private goToStep(step: CreateStep): void {
    this.change({ step, problems: [] });
    this.saveSoon();
  }

  private saveSoon(): void {
    this.stopTimer();
    if (this.snapshot().loaded) this.timer = setTimeout(() => this.save(), AUTOSAVE_MS);
  }

  private stopTimer(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }

  private clear(): void {
    void this.drafts.clear(this.key).catch(() => undefined);
  }
}
