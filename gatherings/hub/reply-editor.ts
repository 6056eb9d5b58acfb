import { suggestFace } from '@/contracts/avatars';
import type { Gathering } from '@/contracts/gathering';
import {
  blankReply,
  type DeviceUser,
  followReply,
  formOf,
  freeFaceFor,
  isTouched,
  type OpenReply,
  openReplyOf,
  ownReplyIn,
  type ReplyForm,
  untouchedReply,
} from '@/gatherings/rules/reply-form';

import type { HubState } from './hub-state';

type ReplyEditorPorts = {
  snapshot: () => HubState;
  change: (changes: Partial<HubState>) => void;
  me: () => DeviceUser;
  identityRevision: () => number;
};

type Kept = {
  reply: OpenReply;
  code: string;
  /** The saved reply that the guest was changing. */
  guestId: string | undefined;
  /** Whether the sign-in has worked; missing as long as that is not known. */
  isSignedIn?: boolean;
};

/** The reply form of the open page, which is kept while a guest signs in there. */
export class ReplyEditor {
  private kept: Kept | null = null;

  constructor(private readonly ports: ReplyEditorPorts) {}

  type(form: Partial<ReplyForm>): void {
    this.ports.change({ form: { ...this.ports.snapshot().form, ...form } });
  }

  chooseFace(avatarId: number, color: ReplyForm['color']): void {
    this.type({ avatarId, color });
    this.ports.change({ faceChosen: true });
  }

  countAdults(adults: string): void {
    this.type({ adults });
    this.ports.change({ counted: true });
  }

  /**
   * Starts a new reply with what the user has typed, because the device's earlier one is not theirs.
   */
  startAnew(): void {
    const state = this.ports.snapshot();
    const reply = followReply(openReplyOf(state), this.blank(state.selected?.event));
    this.ports.change({ ...reply, separate: true, notice: 'separate' });
  }

  /** Called once the service has the reply: what it answers replaces all that was typed. */
  noteSent(): void {
    this.ports.change({ untouched: this.ports.snapshot().form, counted: false });
  }

  /**
   * Returns the form as it opens: with the user's saved reply or their usual name and face, and with
   * what they have typed into it before.
   */
  formFor(event: Gathering | null): OpenReply {
    const mine = event && ownReplyIn(event);
    const blank = this.blank(event);
    const typed = event && (this.takeKept(event, blank) ?? this.typedFor(event));
    if (typed) return mine ? followReply(typed, formOf(mine)) : typed;
    return untouchedReply(mine ? formOf(mine) : blank);
  }

  /**
   * Returns the open form with what has changed in the saved reply, for example on another phone. If
   * there is none, a suggested face gives way to that of another guest who has replied meanwhile.
   */
  followSaved(event: Gathering): OpenReply {
    const mine = ownReplyIn(event);
    const open = openReplyOf(this.ports.snapshot());
    return followReply(open, mine ? formOf(mine) : this.blank(event));
  }

  /**
   * Puts the user's usual name and face into the open form if the app learns of them only now, for
   * example because the gathering was answered before the account. `former` is what the app knew of
   * the user until now.
   */
  followUser(former: DeviceUser): void {
    const state = this.ports.snapshot();
    const event = state.selected?.event;
    if (!event || ownReplyIn(event)) return;
    const [before, now] = [this.blank(event, former), this.blank(event)];
    if (now.name === before.name && now.avatarId === before.avatarId) return;
    this.ports.change(followReply(openReplyOf(state), now));
  }

  /** Removes what was typed, so that the next person to open the page does not find it. */
  clear(): void {
    this.kept = null;
    this.ports.change(untouchedReply(this.ports.snapshot().untouched));
  }

  /**
   * Must be called when a sign-in begins on the page. While the page is still being read after an
   * earlier try, no form is open, and the one from before that try is kept.
   */
  keepForSignIn(): void {
    const state = this.ports.snapshot();
    const event = state.selected?.event;
    if (event) {
      this.kept = { reply: openReplyOf(state), code: event.code, guestId: ownReplyIn(event)?.id };
    } else if (this.kept) {
      this.kept.isSignedIn = undefined;
    }
  }

  /** Must be called once it is certain whether a user is signed in now. */
  noteSignIn(isSignedIn: boolean): void {
    if (this.kept) this.kept.isSignedIn = isSignedIn;
  }

  /** Drops the kept form unless it still waits for `noteSignIn`. */
  dropUnlessSigningIn(): void {
    if (this.kept?.isSignedIn !== undefined) this.kept = null;
  }

  /**
   * Returns the kept form, once, and only for the gathering that it belongs to. After a sign-in,
   * `blank` replaces what was not typed, since that may be the name of the phone's owner. In an
   * account that has a reply already, that reply counts.
   */
  private takeKept(event: Gathering, blank: ReplyForm): OpenReply | null {
    const { kept } = this;
    this.kept = null;
    if (kept?.code !== event.code || kept.isSignedIn === undefined) return null;
    const { reply, isSignedIn, guestId } = kept;
    const mine = ownReplyIn(event);
    if (!isSignedIn) return guestId === mine?.id ? reply : null;
    return mine || event.isHost ? null : followReply(reply, blank);
  }

  private typedFor({ code }: Gathering): OpenReply | null {
    const state = this.ports.snapshot();
    return state.selected?.code === code && isTouched(state) ? openReplyOf(state) : null;
  }

  /**
   * Returns a new reply with the user's usual name and face. A face that the app has only suggested
   * for that name gives way if another guest of this gathering has it.
   */
  private blank(event: Gathering | null | undefined, user = this.ports.me()): ReplyForm {
    const form = blankReply(user, this.ports.identityRevision() !== 0);
    const isSuggested = form.name !== '' && form.avatarId === suggestFace(form.name);
    return { ...form, ...(event && isSuggested && freeFaceFor(form.name, event)) };
  }
}
