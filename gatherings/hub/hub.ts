import type { z } from 'zod';

import type { InvitationClient } from '@/account/gatherings/client';
import { Pace } from '@/account/gatherings/pace';
import { fillUnanswered, type GatheringEntry } from '@/account/gatherings/records';
import { InvitationError, isGatheringGone } from '@/account/invitation-error';
import { type Guard, Stay } from '@/account/stay';
import { avatarIdFromIndex, suggestFace } from '@/contracts/avatars';
import type { createNuvraInput, DeletedGathering, Gathering } from '@/contracts/gathering';
import { followEdit } from '@/gatherings/rules/edit';
import type { DeviceUser } from '@/gatherings/rules/reply-form';
import { nuvraOver } from '@/gatherings/rules/stage';
import { inZone } from '@/gatherings/rules/time';
import { keepEqual } from '@/platform/keep-equal';
import { Observable, withChange } from '@/platform/observable';
import { pauseTouches } from '@/platform/touch-pause';
import { invitationCodeOf } from '@/updates/update-links';

import { readStart, reportStart } from './evening-start';
import { firstState, type HubState, NEW_PAGE, NO_SELECTION, type PageState } from './hub-state';
import { mayMoveButtons } from './may-move-buttons';
import {
  isExpired,
  isListProblem,
  isUnanswered,
  type Notice,
  type Problem,
  problemOf,
} from './messages';
import { ReplyEditor } from './reply-editor';

export { type HubState, NEW_PAGE, type PageState } from './hub-state';

export type HubScreen = 'home' | 'gatherings' | 'create' | 'invite';

/** What the hub needs from outside; tests put their own service, clock and user in its place. */
type HubPorts = {
  client: () => Promise<InvitationClient>;
  now: () => number;
  identityRevision: () => number;
  onIdentityChange: (listener: () => void) => () => void;
  /** Whether a sign-in is under way in this app. */
  isSigningIn: () => boolean;
  /** Reads whether a user is signed in. */
  isSignedIn: () => Promise<boolean>;
};

/** What the hub needs to know of the app around it. */
export type HubFrame = {
  screen: string;
  /** Whether the app is about to open the link of an invitation. */
  isFollowingLink: boolean;
  me: DeviceUser;
  onNavigate: (screen: HubScreen) => void;
  onBusyChange: (busy: boolean) => void;
};

/** How to recognise that a change was made although its answer was lost, and what to show then. */
export type Change = {
  isMade: (event: Gathering) => boolean;
  notice?: Notice;
  page?: Partial<PageState>;
};

/**
 * For actions that only read a gathering: whatever is read next shows that there is a connection
 * again, and clears the message.
 */
export const NO_CHANGE: Change = { isMade: () => true };

/** `startsAt` is the time that was picked for `timezone`, as forms hold it (`inZone`). */
type NewGathering = Omit<z.input<typeof createNuvraInput>, 'hostAvatarId' | 'timezone'> & {
  timezone: string;
  changed?: boolean;
};

/**
 * What the user sees while the list is read: a spinner, only a failure, or nothing while there is an
 * earlier list.
 */
type Feedback = 'spinner' | 'failure' | 'quiet';

/** The gatherings of the user, and the one whose page is open. */
export class GatheringsHub extends Observable<HubState> {
  /** Its `screen` is already the new one while the hub takes the user there. */
  private frame!: HubFrame;
  /** Renewed with each action and each user, so that answers to earlier requests are dropped. */
  private readonly stay = new Stay();
  /**
   * The change of the last action: if its answer was lost, `update` finds out whether it was made.
   */
  private unconfirmedChange: Change | null = null;
  /** Whether the latest request about the open gathering got no answer. */
  private isOffline = false;
  /** The latest reading of the list, while it is under way. */
  private listReading: Guard | null = null;
  /**
   * Whether an action has made the last reading of the list useless, so that it must be repeated.
   */
  private isListStale = false;
  /** Whether the waiting invitation is being requested at the moment. */
  private retrying = false;
  /** The gathering that was open last, also while its page is not shown. */
  private code: string | null = null;
  /**
   * The screen from which the user has opened the page, as long as it shows the gathering as it was
   * read before. Null once it has been read since.
   */
  private openedFrom: HubScreen | null = null;
  private readonly listPace = new Pace();
  private readonly pagePace = new Pace();
  private readonly retryPace = new Pace();
  readonly replyEditor: ReplyEditor;

  constructor(
    private readonly ports: HubPorts,
    waitingCode: string | null = null,
  ) {
    super(firstState(waitingCode));
    this.replyEditor = new ReplyEditor({
      snapshot: this.snapshot,
      change: (changes) => this.change(changes),
      me: () => this.frame.me,
      identityRevision: ports.identityRevision,
    });
  }

  /** Must be called before anything else, and again whenever the frame changes. */
  setFrame(frame: HubFrame): void {
    const before = this.frame;
    this.frame = { ...frame };
    if (before) this.replyEditor.followUser(before.me);
    if (before?.screen === frame.screen) return;
    // The link of an invitation may lead straight back to the page.
    if (before?.screen === 'invite' && !frame.isFollowingLink) this.replyEditor.clear();
    // A user who has gone to another screen is not taken back to the gathering.
    this.change({ returnTo: null });
    const { joining, waitingCode } = this.snapshot();
    const waits = joining && waitingCode !== null;
    if (!(waits && this.mayOpenInvitation)) this.clearMessages();
  }

  /** Reads the list, and opens the gathering that the user comes back to. */
  mount(openCode: string | null): () => void {
    this.stay.renew();
    const stopListening = this.ports.onIdentityChange(() => void this.changeIdentity());
    this.change({ returnTo: openCode });
    void this.load();
    return () => {
      this.stay.end();
      this.change(NO_SELECTION);
      stopListening();
    };
  }

  /**
   * Called when the user signs in or out: clears the gatherings of the previous user, and reads
   * those of the new one.
   */
  private async changeIdentity(): Promise<void> {
    const { code } = this;
    this.stay.renew();
    this.keepReply();
    this.change({ ...NO_SELECTION, entries: [], isListRead: false, problem: null, notice: null });
    this.change({ arriving: code !== null && this.frame.screen === 'invite' ? 'invite' : null });
    void this.load();
    if (code === null) return;

    const { signal } = this.stay.guard();
    try {
      const client = await this.client();
      const isSignedIn = await this.ports.isSignedIn();
      if (signal.aborted) return;
      this.replyEditor.noteSignIn(isSignedIn);
      const entry = await client.get(code);
      if (signal.aborted || !this.isCurrent(entry)) return;
      // A user who has signed in on another screen is not taken to the gathering.
      if (this.frame.screen === 'invite') this.select(entry);
      else this.change({ entries: this.withEntry(entry) });
    } catch (error) {
      // On another screen, only the list matters, which is read by itself.
      if (signal.aborted || this.frame.screen !== 'invite') return;
      const problem = problemOf(error);
      this.pagePace.noteResult(error);
      if (isGatheringGone(error)) await this.showDeleted(code);
      else if (isUnanswered(problem)) this.select(this.unreadEntry(code));
      else this.change({ problem });
    } finally {
      if (!signal.aborted) this.change({ arriving: null });
    }
  }

  /**
   * Keeps what a guest has typed while they sign in on the gathering's page. After a sign-in
   * elsewhere, and after a sign-out, the phone may be in another person's hands.
   */
  private keepReply(): void {
    const { me, screen } = this.frame;
    if (!this.ports.isSigningIn()) this.replyEditor.dropUnlessSigningIn();
    else if (screen === 'invite' && !me.account) this.replyEditor.keepForSignIn();
    else this.replyEditor.clear();
  }

  /** Reads the list, and opens the gathering that the user comes back to. */
  async load(feedback: Feedback = 'spinner'): Promise<void> {
    const reading = this.stay.guard();
    const { signal } = reading;
    this.listReading = reading;
    if (feedback === 'spinner') this.change({ loading: true });
    try {
      this.showLatest(await this.client());
      const list = await (await this.clientWithSpace()).list();
      if (!signal.aborted) this.applyList(list, feedback);
    } catch (error) {
      if (!signal.aborted) this.failToLoad(error, feedback);
    }
    if (!signal.aborted) this.reopenLast();
    if (this.listReading !== reading) return;
    this.listReading = null;
    this.change({ loading: false });
    this.isListStale = signal.aborted;
    this.reloadStaleList();
  }

  /**
   * Shows the list as the app last read it, or the gathering there to which the user comes back.
   * Otherwise, after each game, the next gathering would appear late on home, and push away what they
   * are about to press; and without a connection, nothing would be left of the open page.
   */
  private showLatest({ latestEntries }: InvitationClient): void {
    const { isListRead, returnTo } = this.snapshot();
    if (!latestEntries || isListRead || this.stay.isOver) return;
    const isKnown = latestEntries.some(({ code, event }) => code === returnTo && event);
    if (returnTo !== null && !isKnown) return;
    this.change({ entries: latestEntries, isListRead: true, loading: false });
    this.reopenLast();
  }

  private applyList(all: readonly GatheringEntry[], feedback: Feedback): void {
    const { entries, problem } = this.snapshot();
    const isOver = ({ deleted }: GatheringEntry) => !!deleted && !this.isAhead(deleted);
    for (const { code } of all.filter(isOver)) void this.forgetOnDevice(code);
    const list = all.filter((entry) => !isOver(entry));
    this.change({ entries: keepEqual(entries, fillUnanswered(list, entries)) });
    const unanswered = new Set(list.map((entry) => entry.unanswered));
    if (unanswered.has('limited')) {
      return this.failToLoad(new InvitationError('http', 429), feedback);
    }
    if (unanswered.has('network')) return this.failToLoad(new InvitationError('network'), feedback);
    const rest = problem === 'loadError' ? null : problem;
    this.change({ isListRead: true, outdated: false, problem: rest });
  }

  private failToLoad(error: unknown, feedback: Feedback): void {
    this.listPace.noteResult(error);
    if (isExpired(error)) return this.showFailure(error);
    const { problem, isListRead, selected } = this.snapshot();
    // A problem that is already shown is not replaced, and a gathering's page tells only of its own.
    const mayShow = problem === null && !(selected && this.frame.screen === 'invite');
    const isShown = mayShow && (feedback !== 'quiet' || !isListRead);
    this.change({ outdated: true, problem: isShown ? 'loadError' : problem });
  }

  /**
   * Opens the gathering that the user comes back to. If the list could not be read, the page opens
   * all the same, and shows the gathering once there is a connection.
   */
  private reopenLast(): void {
    const { entries, isListRead, outdated, returnTo: code } = this.snapshot();
    if (code === null || !(isListRead || outdated)) return;
    this.change({ returnTo: null });
    const known = entries.find((entry) => entry.code === code);
    if (!known && !outdated) return;
    if (known?.deleted !== undefined) return void this.showDeleted(code);
    this.select(known ?? this.unreadEntry(code), false);
    void this.reloadPage();
    // The user comes from a table or the score book, which are opened on this tab.
    this.updatePage({ chosen: { slot: 'night' } });
  }

  private unreadEntry(code: string): GatheringEntry {
    const identityRevision = this.ports.identityRevision();
    return { code, event: null, isHost: false, unavailable: true, identityRevision };
  }

  /**
   * Reads the list again, unless a reading is under way: without a connection, several at a time
   * would delay the user's own requests.
   */
  async reloadList(): Promise<void> {
    if (!this.listReading && this.listPace.isDue()) await this.load('quiet');
  }

  private reloadStaleList(): void {
    if (!this.isListStale || this.snapshot().busy || this.stay.isOver) return;
    this.isListStale = false;
    void this.load('quiet');
  }

  /** Runs one action at a time, and ignores others meanwhile. Returns whether it was done. */
  async run(step: () => Promise<Notice | void>, change: Change | null = null): Promise<boolean> {
    if (this.snapshot().busy || this.stay.isOver) return false;
    this.beginAnew(change);
    const { signal } = this.stay.guard();
    const { onBusyChange } = this.frame;
    this.change({ busy: true });
    onBusyChange(true);
    let done = false;
    try {
      const notice = await step();
      done = true;
      if (notice && !signal.aborted) this.change({ notice });
    } catch (error) {
      if (!signal.aborted) this.showFailure(error);
    }
    this.change({ busy: false });
    // After a sign-in or sign-out meanwhile, the page may be waiting for its gathering.
    if (!signal.aborted) this.change({ arriving: null });
    onBusyChange(false);
    this.reloadStaleList();
    return done;
  }

  /** Drops the answers to earlier requests, and the messages about the last action. */
  private beginAnew(change: Change | null): void {
    this.stay.renew();
    this.unconfirmedChange = change;
    this.isOffline = false;
    const noMessages = { problem: null, notice: null, joining: false, fallbackCode: null };
    this.change({ returnTo: null, ...noMessages });
  }

  private showFailure(error: unknown): void {
    if (isExpired(error)) this.change({ ...NO_SELECTION, entries: [], outdated: false });
    const problem = problemOf(error);
    // `invalid` asks for another name or date, but an invitation is opened with only a code or a
    // link.
    const unread = problem === 'invalid' && this.snapshot().joining;
    this.change({ problem: unread ? 'notFound' : problem });
    // The action may have been done although no answer came: a gathering that it created would be
    // missing from the list.
    if (problem === 'network') {
      this.isOffline = true;
      this.change({ outdated: true });
    }
  }

  /** Clears the messages about the last action, but not the reason why the list cannot be read. */
  clearMessages(): void {
    const { problem, notice } = this.snapshot();
    const stays = problem !== null && isListProblem(problem);
    if (notice || (problem && !stays)) {
      this.change({ notice: null, problem: stays ? problem : null, fallbackCode: null });
    }
  }

  /**
   * Runs an action that opens a gathering. An invitation that was waiting is given up, or it would
   * later take the user away again.
   */
  private goTo(step: () => Promise<void>, change: Change | null = null): Promise<boolean> {
    return this.run(() => {
      this.change({ waitingCode: null });
      return step();
    }, change);
  }

  /**
   * Opens a gathering's page. If the gathering has been read before, the page can be used at once,
   * and follows what is read now, as it does later every few seconds. Without a connection, it says
   * so until it can be read. If the service refuses it, the user is back where they were.
   */
  async open(code: string): Promise<void> {
    const known = this.readBefore(code);
    if (!known) {
      await this.goTo(() => this.readGathering(code, (entry) => this.select(entry)), NO_CHANGE);
    } else if (!this.snapshot().busy) {
      this.beginAnew(null);
      this.select(known, false);
      await this.readOpenPage();
    }
  }

  private readBefore(code: string | null): GatheringEntry | undefined {
    return this.snapshot().entries.find(
      (entry) => entry.code === code && entry.event && this.isCurrent(entry),
    );
  }

  /**
   * Opens an invitation by its link or code. `tapped`: the link was opened outside the app, and
   * home shows only a spinner while the gathering is being read. Without a connection, a gathering
   * that has been read before opens all the same.
   */
  join(text: string, tapped = false): Promise<boolean> {
    return this.goTo(async () => {
      this.change({ joining: true, arriving: tapped ? 'home' : null });
      // Since the tap, the page of an earlier invitation may have opened, where a failure of this
      // one would mislead.
      if (tapped && this.frame.screen !== 'home') this.navigate('home');
      try {
        this.select(await (await this.clientWithSpace()).join(text));
      } catch (error) {
        const code = invitationCodeOf(text);
        // This device knows the gathering, so the link is right and the gathering was deleted.
        if (code && isGatheringGone(error) && (await (await this.client()).knows(code))) {
          return this.showDeleted(code);
        }
        const problem = problemOf(error);
        const known = isUnanswered(problem) && this.readBefore(code);
        if (known) {
          this.pagePace.noteResult(error);
          this.select(known, false);
          return this.change({ pageProblem: problem });
        }
        if (!isExpired(error)) this.change({ fallbackCode: code });
        this.retryPace.noteResult(error);
        if (isUnanswered(problem)) this.change({ waitingCode: code });
        throw error;
      }
    });
  }

  /** Requests the waiting invitation again, unless the user is busy with something else. */
  async retryInvitation(): Promise<void> {
    const { waitingCode } = this.snapshot();
    const isWanted = () => {
      const now = this.snapshot();
      return !now.busy && this.mayOpenInvitation && now.waitingCode === waitingCode;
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

  /**
   * Whether a waiting invitation may open by itself; on other screens it would interrupt the user.
   */
  private get mayOpenInvitation(): boolean {
    return ['home', 'gatherings'].includes(this.frame.screen);
  }

  private async explainWaiting(code: string, reason: Problem): Promise<void> {
    // Trying again later would not help: `join` gives up waiting, and shows the user the reason.
    if (!isUnanswered(reason)) return void (await this.join(code));
    // Says again that the invitation is waiting, since another screen may have cleared that
    // message.
    if (this.snapshot().problem === 'sessionExpired') return;
    this.change({ problem: reason, joining: true, fallbackCode: code });
  }

  create({ changed, ...draft }: NewGathering): Promise<boolean> {
    return this.goTo(async () => {
      const startsAt = inZone(draft.startsAt, draft.timezone);
      if (!(Date.parse(startsAt) > this.ports.now())) throw new InvitationError('invalid');
      const { name, face } = this.frame.me;
      const isNew = name === '' && face === 0;
      const hostAvatarId =
        isNew && draft.hostName ? suggestFace(draft.hostName) : avatarIdFromIndex(face);
      const client = await this.clientWithSpace();
      const entry = await client.create({ ...draft, startsAt, hostAvatarId }, changed);
      this.select(entry);
      this.change({ justCreated: entry.code, inviteSheet: true });
    });
  }

  /**
   * Opens a gathering's page. What the user has typed there stays. `isLatest`: the entry has just
   * been read.
   */
  select(entry: GatheringEntry, isLatest = true): void {
    if (!this.isCurrent(entry)) return;
    const { selected, inviteSheet } = this.snapshot();
    const { code, event } = entry;
    const isNew = selected?.code !== code;
    this.code = code;
    this.openedFrom = isLatest ? null : (this.frame.screen as HubScreen);
    this.change({
      selected: entry,
      entries: this.withEntry(entry),
      page: isNew ? NEW_PAGE : this.followPage(event),
      inviteSheet: inviteSheet && !isNew,
      ...this.replyEditor.formFor(event),
      problem: null,
      pageProblem: null,
      notice: null,
      waitingCode: null,
    });
    this.navigate('invite');
    // By the date in an earlier reading, an evening that has begun may seem to be still ahead.
    void this.readNight(isLatest ? entry : { ...entry, event: null });
  }

  /** Shows a newer reading of the open gathering, and keeps what is being typed. */
  update(entry: GatheringEntry): void {
    if (!this.isCurrent(entry)) return;
    const { event } = entry;
    const { selected, page } = this.snapshot();
    const before = selected?.event;
    this.openedFrom = null;
    this.change({
      selected: entry,
      entries: this.withEntry(entry),
      pageProblem: null,
      ...(event && event !== before && this.followForms(event)),
    });
    if (!before || page.nightStarted) void this.readNight(entry);
    this.isOffline = false;
    if (!event) return;
    this.confirmChange(event);
    this.dropOldRefusal(event);
  }

  /** Returns the open forms with what has changed between `selected` and this newer reading. */
  private followForms(event: Gathering): Partial<HubState> {
    const isFirst = !this.snapshot().selected?.event;
    const { replyEditor } = this;
    const reply = isFirst ? replyEditor.formFor(event) : replyEditor.followSaved(event);
    return { ...reply, page: this.followPage(event) };
  }

  /**
   * Replaces the message that the last action got no answer once the gathering shows that it was
   * done. Until then the message stays, even with a connection again: the host does not know of a
   * reply that was lost.
   */
  private confirmChange(event: Gathering): void {
    const { problem } = this.snapshot();
    if (!problem || !isUnanswered(problem) || !this.unconfirmedChange?.isMade(event)) return;
    const { notice = null, page = {} } = this.unconfirmedChange;
    this.updatePage(page);
    this.change({ problem: null, notice });
  }

  /** Clears the message that replies are closed, once the host has opened them again. */
  private dropOldRefusal(event: Gathering): void {
    const { problem } = this.snapshot();
    const isRefusal = problem === 'rsvpClosed' || problem === 'closed';
    const isClosed = event.rsvpClosed || nuvraOver(event, this.ports.now());
    if (isRefusal && !isClosed) this.change({ problem: null });
  }

  /** Returns the state of the open page, in which an open edit form follows the new reading. */
  private followPage(event: Gathering | null): PageState {
    const { page, selected } = this.snapshot();
    const { editing } = page;
    if (!editing || !selected?.event || !event) return page;
    return { ...page, editing: followEdit(editing, selected.event, event) };
  }

  private withEntry(entry: GatheringEntry): readonly GatheringEntry[] {
    const { entries } = this.snapshot();
    if (entries.includes(entry)) return entries;
    const known = entries.some(({ code }) => code === entry.code);
    if (!known) return [entry, ...entries];
    return entries.map((old) => (old.code === entry.code ? entry : old));
  }

  isCurrent({ identityRevision }: GatheringEntry): boolean {
    const revision = identityRevision ?? this.ports.identityRevision();
    return !this.stay.isOver && revision === this.ports.identityRevision();
  }

  /** Reads again what is on the screen. */
  async refreshScreen(): Promise<void> {
    const { code } = this;
    if (this.frame.screen !== 'invite' || code === null) return void (await this.load('failure'));
    await this.run(() => this.readGathering(code, (entry) => this.update(entry)), NO_CHANGE);
  }

  /** Called every few seconds: reads the open gathering again, unless an action is running. */
  async reloadPage(): Promise<void> {
    const { selected, busy } = this.snapshot();
    if (!selected || selected.deleted || busy || !this.pagePace.isDue()) return;
    await this.readOpenPage();
  }

  private async readOpenPage(): Promise<void> {
    const { code } = this.snapshot().selected!;
    const { signal } = this.stay.guard();
    const isWanted = () =>
      !signal.aborted && this.frame.screen === 'invite' && this.snapshot().selected?.code === code;
    try {
      const client = await this.client();
      const entry = await client.get(code);
      if (!isWanted()) return;
      const { selected } = this.snapshot();
      if (this.openedFrom && mayMoveButtons(selected!.event, entry.event)) pauseTouches();
      this.update(entry);
      if (!(await reportStart(client, entry, this.ports.now()))) return;
      const begun = await client.get(code);
      if (isWanted()) this.update(begun);
    } catch (error) {
      this.pagePace.noteResult(error);
      if (!isWanted()) return;
      const problem = problemOf(error);
      if (problem === 'network') this.isOffline = true;
      if (isGatheringGone(error)) await this.showDeleted(code);
      else if (isExpired(error)) this.showFailure(error);
      else if (this.openedFrom && problem === 'forbidden') {
        this.code = null;
        // With `joining`, the reason stands above the list.
        this.change({ ...NO_SELECTION, joining: true });
        this.navigate(this.openedFrom);
        this.showFailure(error);
      }
      // The user may be reading an earlier place or hour.
      else if (this.openedFrom) this.change({ pageProblem: problem });
    }
  }

  updatePage(page: Partial<PageState>): void {
    this.change({ page: withChange(this.snapshot().page, page) });
  }

  /**
   * Shows another part of the page, and clears the messages about the previous one. That there is no
   * connection concerns all parts.
   */
  showPart(page: Partial<Pick<PageState, 'preview' | 'inRoom' | 'chosen' | 'editing'>>): void {
    if (!(this.isOffline && this.snapshot().problem === 'network')) this.clearMessages();
    this.updatePage(page);
  }

  showInviteSheet(inviteSheet: boolean): void {
    this.change({ inviteSheet });
  }

  private async readNight(entry: Pick<GatheringEntry, 'code' | 'event'>): Promise<void> {
    const nightStarted = await readStart(await this.client(), entry, this.ports.now());
    if (nightStarted === null || this.snapshot().selected?.code !== entry.code) return;
    this.updatePage({ nightStarted });
  }

  private async readGathering(code: string, show: (entry: GatheringEntry) => void): Promise<void> {
    try {
      show(await (await this.client()).get(code));
    } catch (error) {
      if (!isGatheringGone(error)) throw error;
      await this.showDeleted(code);
    }
  }

  /**
   * Closes the page of a gathering that its host has deleted. A card there still names it, and so
   * does home, until the user has read it. If nothing is known of it, or if it would be over by now,
   * the page says only that it was deleted, and the device forgets it at once.
   */
  async showDeleted(code: string): Promise<void> {
    const { signal } = this.stay.guard();
    const { selected, entries } = this.snapshot();
    const known = [selected, ...entries].find((entry) => entry?.code === code);
    const deleted = known?.event ?? known?.deleted ?? (await (await this.client()).keptPlan(code));
    if (signal.aborted) return;
    if (deleted && this.isAhead(deleted)) {
      return this.select({ ...this.unreadEntry(code), deleted });
    }
    this.clearMessages();
    this.closeAndRemove(code);
    this.change({ notice: 'cancelled' });
    if (this.frame.screen !== 'invite') this.navigate('invite');
    await this.forgetOnDevice(code);
  }

  /** Whether a guest might still travel to a deleted gathering. */
  private isAhead({ endsAt }: DeletedGathering): boolean {
    return Date.parse(endsAt) > this.ports.now();
  }

  private async forgetOnDevice(code: string): Promise<void> {
    await (await this.client()).forget(code).catch(() => undefined);
  }

  removeCancelled(code: string): void {
    this.closeAndRemove(code);
    this.navigate('gatherings');
  }

  private closeAndRemove(code: string): void {
    this.code = null;
    this.change({ ...NO_SELECTION, entries: this.without(code) });
  }

  private without(code: string): readonly GatheringEntry[] {
    return this.snapshot().entries.filter((entry) => entry.code !== code);
  }

  /** Removes a deleted gathering for good, once the user has read that it was deleted. */
  async dismiss(code: string): Promise<void> {
    const isForgotten = await this.run(async () => (await this.client()).forget(code));
    if (!isForgotten) return;
    // Comes second: while the app is busy, the keyboard focus would find no other button on the page.
    if (this.code !== code) return this.change({ entries: this.without(code) });
    this.closeAndRemove(code);
    if (this.frame.screen === 'invite') this.navigate('gatherings');
  }

  readonly client = (): Promise<InvitationClient> => this.ports.client();

  /**
   * For requests that use the device's list of gatherings: repairs the list and makes room in it
   * first. If that fails, the request itself reports it.
   */
  private async clientWithSpace(): Promise<InvitationClient> {
    const client = await this.client();
    const now = this.ports.now();
    await client.freeSpace((event) => nuvraOver(event, now)).catch(() => undefined);
    return client;
  }

  /** Sets the screen first, or `setFrame` would clear the action's message as out of date. */
  private navigate(screen: HubScreen): void {
    this.frame.screen = screen;
    this.frame.onNavigate(screen);
  }
}
