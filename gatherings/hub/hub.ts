import type { z } from 'zod';

import type { InvitationClient } from '@/account/gatherings/client';
import { InvitationError, isGatheringGone } from '@/account/gatherings/invitation-error';
import { Pace } from '@/account/gatherings/pace';
import type { GatheringEntry } from '@/account/gatherings/records';
import { type Guard, Stay } from '@/account/stay';
import { avatarIdFromIndex } from '@/contracts/avatars';
import type { createNuvraInput, Gathering } from '@/contracts/gathering';
import { followEdit } from '@/gatherings/rules/edit';
import {
  BLANK_REPLY,
  blankReply,
  type DeviceUser,
  followReply,
  formOf,
  type ReplyForm,
  replyIn,
} from '@/gatherings/rules/reply-form';
import { nightIsNear, nuvraOver } from '@/gatherings/rules/stage';
import { inZone } from '@/gatherings/rules/time';
import { Observable } from '@/platform/observable';
import { invitationCodeOf } from '@/updates/update-links';

import { GuestDraft } from './guest-draft';
import { firstState, type HubState, NEW_PAGE, NO_SELECTION, type PageState } from './hub-state';
import {
  isExpired,
  isListProblem,
  isUnanswered,
  type Notice,
  type Problem,
  problemOf,
} from './messages';

export { type HubState, NEW_PAGE, type PageState } from './hub-state';

export type HubScreen = 'home' | 'gatherings' | 'create' | 'invite';

/** What the gatherings need from outside, so that tests can be the service, the clock and the user. */
type HubPorts = {
  client: () => Promise<InvitationClient>;
  now: () => number;
  identityRevision: () => number;
  onIdentityChange: (listener: () => void) => () => void;
  /** Whether the user plays and replies without an account. */
  isGuest: () => Promise<boolean>;
};

/** The frame around the hub, as it is at the moment. */
export type HubFrame = {
  screen: string;
  me: DeviceUser;
  onNavigate: (screen: HubScreen) => void;
  onBusyChange: (busy: boolean) => void;
};

/** How to tell that a change was made though its answer was lost, and what follows then. */
export type Change = {
  isMade: (event: Gathering) => boolean;
  notice?: Notice;
  page?: Partial<PageState>;
};

/** `startsAt` is the time of day there, as the phone's date picker gave it. */
type NewGathering = Omit<z.input<typeof createNuvraInput>, 'hostAvatarId' | 'timezone'> & {
  timezone: string;
  changed?: boolean;
};

/** Behind a wheel; or failures are only told; or not even those, as long as there is a list. */
type Reading = 'wheel' | 'told' | 'quiet';

/** The gatherings of the user, and the one whose page is open. */
export class GatheringsHub extends Observable<HubState> {
  /** Its screen is the one where the user is, or is being led. */
  private frame!: HubFrame;
  /** Begins anew with each step and each user: what was asked for before may be outdated by then. */
  private readonly stay = new Stay();
  /** What the last step was to change. */
  private unanswered: Change | null = null;
  /** The last reading of the list, until it is answered. */
  private reading: Guard | null = null;
  /** A step has overtaken the last reading of the list. */
  private isListStale = false;
  /** Nobody has answered yet whether the waiting invitation opens. */
  private retrying = false;
  /** The gathering that was open last, also while its page is not shown. */
  private code: string | null = null;
  /** The gathering that the user comes back to, until it opens or they do something else. */
  private returnTo: string | null = null;
  private readonly draft = new GuestDraft();
  private readonly listPace = new Pace();
  private readonly pagePace = new Pace();
  private readonly retryPace = new Pace();

  constructor(
    private readonly ports: HubPorts,
    waitingCode: string | null = null,
  ) {
    super(firstState(waitingCode));
  }

  /** Must be told before anything else, and again whenever it changes. */
  setFrame(frame: HubFrame): void {
    const left = this.frame?.screen !== frame.screen;
    this.frame = { ...frame };
    // Whoever has gone elsewhere stays there.
    if (left) this.returnTo = null;
    const { joining, waitingCode } = this.snapshot();
    const waits = joining && waitingCode !== null;
    if (left && !(waits && this.isLooking)) this.clearMessages();
  }

  /** Reads the list, and opens the gathering that the user comes back to. */
  mount(openCode: string | null): () => void {
    this.stay.renew();
    const stopListening = this.ports.onIdentityChange(() => void this.changeIdentity());
    this.returnTo = openCode;
    void this.load();
    return () => {
      this.stay.end();
      stopListening();
    };
  }

  readonly client = (): Promise<InvitationClient> => this.ports.client();

  async load(way: Reading = 'wheel'): Promise<void> {
    const reading = this.stay.guard();
    const { signal } = reading;
    this.reading = reading;
    if (way === 'wheel') this.change({ loading: true });
    try {
      const list = await (await this.clientWithSpace()).list();
      if (!signal.aborted) this.applyList(list, way);
    } catch (error) {
      if (!signal.aborted) this.failToLoad(error, way);
    }
    if (!signal.aborted) this.reopenLast();
    if (this.reading !== reading) return;
    this.reading = null;
    this.change({ loading: false });
    this.isListStale = signal.aborted;
    this.reloadIfStale();
  }

  /** Without a line, several readings at a time would keep what the user taps waiting. */
  async loadAgain(): Promise<void> {
    if (!this.reading && this.listPace.isDue()) await this.load('quiet');
  }

  /** Does one thing at a time; a tap in the meantime is ignored. Tells whether it was done. */
  async run(step: () => Promise<Notice | void>, change: Change | null = null): Promise<boolean> {
    if (this.snapshot().busy || this.stay.isOver) return false;
    this.stay.renew();
    const { signal } = this.stay.guard();
    this.unanswered = change;
    this.returnTo = null;
    const { onBusyChange } = this.frame;
    this.change({ busy: true, problem: null, notice: null, joining: false, fallbackCode: null });
    onBusyChange(true);
    let done = false;
    try {
      const notice = await step();
      done = true;
      if (notice && !signal.aborted) this.change({ notice });
    } catch (error) {
      if (!signal.aborted) this.fail(error);
    }
    this.change({ busy: false, arriving: null });
    onBusyChange(false);
    this.reloadIfStale();
    return done;
  }

  /** Whoever turns to one gathering is not taken away to another that they waited for before. */
  private goTo(step: () => Promise<void>): Promise<boolean> {
    return this.run(() => {
      this.change({ waitingCode: null });
      return step();
    });
  }

  open(code: string): Promise<boolean> {
    return this.goTo(() => this.read(code, (entry) => this.select(entry)));
  }

  /** `tapped`: the invitation came by a link, and home shows nothing else until it has been read. */
  join(text: string, tapped = false): Promise<boolean> {
    return this.goTo(async () => {
      this.change({ joining: true, arriving: tapped ? 'home' : null });
      // Another invitation may have opened since the tap.
      if (tapped && this.frame.screen !== 'home') this.navigate('home');
      try {
        this.select(await (await this.clientWithSpace()).join(text));
      } catch (error) {
        const code = invitationCodeOf(text);
        // The link was right once.
        if (code && isGatheringGone(error) && (await (await this.client()).knows(code))) {
          return this.dropDeleted(code);
        }
        if (!isExpired(error)) this.change({ fallbackCode: code });
        this.retryPace.noteResult(error);
        if (isUnanswered(problemOf(error))) this.change({ waitingCode: code });
        throw error;
      }
    });
  }

  /** Asks again for the invitation that waits, as often as for the list. */
  async retryInvitation(): Promise<void> {
    const { waitingCode } = this.snapshot();
    const isWanted = () => {
      const now = this.snapshot();
      return !now.busy && this.isLooking && now.waitingCode === waitingCode;
    };
    if (waitingCode === null || this.retrying || !this.retryPace.isDue() || !isWanted()) return;
    this.retrying = true;
    try {
      const entry = await (await this.client()).join(waitingCode);
      if (isWanted()) this.select(entry);
    } catch (error) {
      this.retryPace.noteResult(error);
      if (isWanted()) await this.explainWaiting(waitingCode, problemOf(error));
    }
    this.retrying = false;
  }

  private async explainWaiting(code: string, reason: Problem): Promise<void> {
    // What keeps it from opening now is for its guest to hear.
    if (!isUnanswered(reason)) return void (await this.join(code));
    // Whoever has been elsewhere has to hear again that it waits.
    if (this.snapshot().problem === 'sessionExpired') return;
    this.change({ problem: reason, joining: true, fallbackCode: code });
  }

  create({ changed, ...draft }: NewGathering): Promise<boolean> {
    return this.goTo(async () => {
      const startsAt = inZone(draft.startsAt, draft.timezone);
      if (!(Date.parse(startsAt) > this.ports.now())) throw new InvitationError('invalid');
      const hostAvatarId = avatarIdFromIndex(this.frame.me.face);
      const client = await this.clientWithSpace();
      const entry = await client.create({ ...draft, startsAt, hostAvatarId }, changed);
      this.select(entry);
      this.change({ justCreated: entry.code, inviteSheet: true });
    });
  }

  /** Reads again what is on the screen. */
  async refresh(): Promise<void> {
    const { code } = this;
    if (this.frame.screen !== 'invite' || code === null) return void (await this.load('told'));
    await this.run(() => this.read(code, (entry) => this.update(entry)));
  }

  /** Keeps the open page fresh, unless the user is changing something. */
  async poll(): Promise<void> {
    const code = this.snapshot().selected?.code;
    if (!code || this.snapshot().busy || !this.pagePace.isDue()) return;
    const { signal } = this.stay.guard();
    const isWanted = () => !signal.aborted && this.snapshot().selected?.code === code;
    try {
      const client = await this.client();
      const entry = await client.get(code);
      if (!isWanted()) return;
      this.update(entry);
      if (!(await this.reportNight(entry))) return;
      const begun = await client.get(code);
      if (isWanted()) this.update(begun);
    } catch (error) {
      this.pagePace.noteResult(error);
      if (!isWanted()) return;
      if (isGatheringGone(error)) await this.dropDeleted(code);
      else if (isExpired(error)) this.fail(error);
    }
  }

  /** Shows a gathering's page, with the user's reply or, if `prefill`, what is known of them. */
  select(entry: GatheringEntry, prefill = true): void {
    if (!this.isCurrent(entry)) return;
    const { selected, page, inviteSheet } = this.snapshot();
    const { code, event } = entry;
    const isNew = selected?.code !== code;
    this.code = code;
    this.change({
      selected: entry,
      entries: this.withEntry(entry),
      page: isNew ? NEW_PAGE : page,
      inviteSheet: inviteSheet && !isNew,
      ...this.openReply(event, prefill),
      separate: false,
      problem: null,
      notice: null,
      waitingCode: null,
    });
    this.navigate('invite');
    void this.readNight(entry);
  }

  /** A fresher reading of the same gathering: what is being typed stays. */
  update(entry: GatheringEntry): void {
    if (!this.isCurrent(entry)) return;
    const { event } = entry;
    const before = this.snapshot().selected?.event;
    if (before) this.followChange(before, entry);
    else this.change(this.openReply(event));
    this.change({ selected: entry, entries: this.withEntry(entry) });
    if (!before || this.snapshot().page.nightStarted) void this.readNight(entry);
    if (this.snapshot().problem !== 'network' || !event || !this.unanswered?.isMade(event)) return;
    const { notice = null, page = {} } = this.unanswered;
    this.updatePage(page);
    this.change({ problem: null, notice });
  }

  forget(code: string): void {
    this.drop(code);
    this.navigate('gatherings');
  }

  /** Its host has deleted it: the page says so, and the device lets go of it. */
  async dropDeleted(code: string): Promise<void> {
    this.clearMessages();
    this.drop(code);
    this.change({ notice: 'cancelled' });
    if (this.frame.screen !== 'invite') this.navigate('invite');
    await (await this.client()).forget(code).catch(() => undefined);
  }

  /** Nobody is called away from what they are doing to an invitation. */
  private get isLooking(): boolean {
    return ['home', 'gatherings'].includes(this.frame.screen);
  }

  isCurrent({ identityRevision }: GatheringEntry): boolean {
    const revision = identityRevision ?? this.ports.identityRevision();
    return !this.stay.isOver && revision === this.ports.identityRevision();
  }

  type(form: Partial<ReplyForm>): void {
    this.change({ form: { ...this.snapshot().form, ...form } });
  }

  chooseFace(avatarId: number, color: ReplyForm['color']): void {
    this.type({ avatarId, color });
    this.change({ faceChosen: true });
  }

  /** Leaves the reply of this device to whoever gave it. */
  replyAnew(): void {
    const form = this.blankReply();
    this.change({ form, faceChosen: form.name !== '', separate: true, notice: 'separate' });
  }

  updatePage(page: Partial<PageState>): void {
    this.change({ page: { ...this.snapshot().page, ...page } });
  }

  /** Another part of the page comes up, and what was said about the last one goes. */
  showPart(page: Partial<Pick<PageState, 'preview' | 'inRoom' | 'chosen' | 'editing'>>): void {
    this.clearMessages();
    this.updatePage(page);
  }

  showInviteSheet(inviteSheet: boolean): void {
    this.change({ inviteSheet });
  }

  /** Without a line there may be neither a list nor its gathering yet: the page waits for them. */
  private reopenLast(): void {
    const { returnTo: code } = this;
    const { entries, isListRead, outdated } = this.snapshot();
    if (code === null || !(isListRead || outdated)) return;
    this.returnTo = null;
    const known = entries.find((entry) => entry.code === code);
    if (known || outdated) this.select(known ?? this.unreadEntry(code));
  }

  private unreadEntry(code: string): GatheringEntry {
    const identityRevision = this.ports.identityRevision();
    return { code, event: null, isHost: false, unavailable: true, identityRevision };
  }

  private applyList(list: readonly GatheringEntry[], way: Reading): void {
    const { entries, problem } = this.snapshot();
    const known = new Map(entries.map((entry) => [entry.code, entry]));
    const latest = (entry: GatheringEntry) => (entry.unanswered && known.get(entry.code)) || entry;
    this.change({ entries: list.map(latest) });
    const unanswered = new Set(list.map((entry) => entry.unanswered));
    if (unanswered.has('limited')) return this.failToLoad(new InvitationError('http', 429), way);
    if (unanswered.has('network')) return this.failToLoad(new InvitationError('network'), way);
    const rest = problem === 'loadError' ? null : problem;
    this.change({ isListRead: true, outdated: false, problem: rest });
  }

  /** The form as it begins: with the user's reply or, if `prefill`, what is known of them. */
  private openReply(event: Gathering | null, prefill = true) {
    const typed = event && this.draft.take(event);
    if (typed) return typed;
    const mine = event && replyIn(event);
    const form = mine ? formOf(mine) : prefill ? this.blankReply() : BLANK_REPLY;
    return { form, faceChosen: form.name !== '' };
  }

  private followChange(before: Gathering, { event }: GatheringEntry): void {
    const { page, form, faceChosen, separate } = this.snapshot();
    if (!event || event === before) return;
    const { editing } = page;
    if (editing) this.updatePage({ editing: followEdit(editing, before, event) });
    if (separate) return;
    this.change({
      form: followReply(form, before, event, this.blankReply()),
      faceChosen: faceChosen || replyIn(event) !== null,
    });
  }

  private drop(code: string): void {
    this.code = null;
    const entries = this.snapshot().entries.filter((entry) => entry.code !== code);
    this.change({ ...NO_SELECTION, entries });
  }

  private async read(code: string, show: (entry: GatheringEntry) => void): Promise<void> {
    try {
      show(await (await this.client()).get(code));
    } catch (error) {
      if (!isGatheringGone(error)) throw error;
      await this.dropDeleted(code);
    }
  }

  /** For what reads or lengthens the device's list; without room it fails by itself. */
  private async clientWithSpace(): Promise<InvitationClient> {
    const client = await this.client();
    const now = this.ports.now();
    await client.freeSpace((event) => nuvraOver(event, now)).catch(() => undefined);
    return client;
  }

  /** What a step has to say is said where it leads to. */
  private navigate(screen: HubScreen): void {
    this.frame.screen = screen;
    this.frame.onNavigate(screen);
  }

  /** Takes away what was said of the last action, unless it is why the list cannot be read. */
  clearMessages(): void {
    const { problem, notice } = this.snapshot();
    const stays = problem !== null && isListProblem(problem);
    if (notice || (problem && !stays)) {
      this.change({ notice: null, problem: stays ? problem : null, fallbackCode: null });
    }
  }

  private blankReply(): ReplyForm {
    return blankReply(this.frame.me, this.ports.identityRevision() !== 0);
  }

  private reloadIfStale(): void {
    if (!this.isListStale || this.snapshot().busy || this.stay.isOver) return;
    this.isListStale = false;
    void this.load('quiet');
  }

  /**
   * An evening that began here and was then moved has yet to begin. Once the service has heard of it,
   * the service tells, also when the evening is put off on another phone.
   */
  private async readNight({ code, event }: GatheringEntry): Promise<void> {
    const client = await this.client();
    if (!(await client.nightStarted(code))) return;
    const nightStarted =
      event === null ||
      (!event.startedAt &&
        nightIsNear(event, this.ports.now()) &&
        (await client.nightStarted(code, event.startsAt)));
    if (!nightStarted) await client.forgetNight(code).catch(() => undefined);
    if (this.snapshot().selected?.code === code) this.updatePage({ nightStarted });
  }

  /** The evening has begun here, but the service has not heard of it: whether it does now. */
  private async reportNight({ code, event, isHost }: GatheringEntry): Promise<boolean> {
    const now = this.ports.now();
    if (!isHost || !event || event.startedAt) return false;
    if (!nightIsNear(event, now) || nuvraOver(event, now)) return false;
    const client = await this.client();
    if (!(await client.nightStarted(code, event.startsAt))) return false;
    return (await client.startNight(code, event.startsAt)) !== null;
  }

  private withEntry(entry: GatheringEntry): GatheringEntry[] {
    const { entries } = this.snapshot();
    const known = entries.some(({ code }) => code === entry.code);
    if (!known) return [entry, ...entries];
    return entries.map((old) => (old.code === entry.code ? entry : old));
  }

  private fail(error: unknown): void {
    if (isExpired(error)) this.change({ ...NO_SELECTION, entries: [], outdated: false });
    const problem = problemOf(error);
    // There is no name or date to look at, only a code or a link.
    const unread = problem === 'invalid' && this.snapshot().joining;
    this.change({ problem: unread ? 'notFound' : problem });
    // What was asked for may have been done, as a gathering made.
    if (problem === 'network') this.change({ outdated: true });
  }

  private failToLoad(error: unknown, way: Reading): void {
    this.listPace.noteResult(error);
    if (isExpired(error)) return this.fail(error);
    const { problem, isListRead } = this.snapshot();
    // What the user was told last stays.
    const told = problem === null && (way !== 'quiet' || !isListRead);
    this.change({ outdated: true, problem: told ? 'loadError' : problem });
  }

  /** Nothing that one user has seen stays for the next one. */
  private async changeIdentity(): Promise<void> {
    const { code } = this;
    this.stay.renew();
    this.draft.keep(this.snapshot(), this.frame.me);
    this.change({ ...NO_SELECTION, entries: [], isListRead: false, problem: null, notice: null });
    void this.load();
    if (code === null) return;
    if (this.frame.screen === 'invite') this.change({ arriving: 'invite' });

    const { signal } = this.stay.guard();
    try {
      const client = await this.client();
      const isGuest = await this.ports.isGuest();
      if (signal.aborted) return;
      if (!isGuest) this.draft.drop();
      const entry = await client.get(code);
      if (signal.aborted || !this.isCurrent(entry)) return;
      // Somebody may have signed in for another reason than to see that gathering again.
      if (this.frame.screen === 'invite') this.select(entry, false);
      else this.change({ entries: this.withEntry(entry) });
    } catch (error) {
      if (signal.aborted) return;
      const problem = problemOf(error);
      this.pagePace.noteResult(error);
      if (isUnanswered(problem) && this.frame.screen === 'invite')
        this.select(this.unreadEntry(code));
      else this.change({ problem });
    } finally {
      if (!signal.aborted) this.change({ arriving: null });
    }
  }
}
