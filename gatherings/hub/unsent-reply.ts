import type { Gathering } from '@/contracts/gathering';
import {
  followReply,
  type OpenReply,
  openReplyOf,
  type ReplyForm,
  replyIn,
} from '@/gatherings/rules/reply-form';

type Kept = {
  reply: OpenReply;
  code: string;
  /** The saved reply that the guest was changing. */
  guestId: string | undefined;
  /** Whether the sign-in has worked; missing as long as that is not known. */
  isSignedIn?: boolean;
};

/** Keeps the reply form of a guest who signs in on the gathering's page. */
export class UnsentReply {
  private kept: Kept | null = null;

  /**
   * Must be called when a sign-in begins. While the page is still being read after an earlier try,
   * no form is open, and the one from before that try is kept.
   */
  keep(open: OpenReply & { selected: { event: Gathering | null } | null }): void {
    const event = open.selected?.event;
    if (event) {
      this.kept = { reply: openReplyOf(open), code: event.code, guestId: replyIn(event)?.id };
    } else if (this.kept) {
      this.kept.isSignedIn = undefined;
    }
  }

  /** Must be called once it is certain whether a user is signed in now. */
  settle(isSignedIn: boolean): void {
    if (this.kept) this.kept.isSignedIn = isSignedIn;
  }

  drop(): void {
    this.kept = null;
  }

  /** Drops the form unless it still waits for `settle`. */
  dropSettled(): void {
    if (this.kept?.isSignedIn !== undefined) this.drop();
  }

  /**
   * Returns the kept form, once, and only for the gathering that it belongs to. After a sign-in,
   * `blank` replaces what was not typed, since that may be the name of the phone's owner. In an
   * account that has a reply already, that reply counts.
   */
  take(event: Gathering, blank: ReplyForm): OpenReply | null {
    const { kept } = this;
    this.kept = null;
    if (kept?.code !== event.code || kept.isSignedIn === undefined) return null;
    const { reply, isSignedIn, guestId } = kept;
    const mine = replyIn(event);
    if (!isSignedIn) return guestId === mine?.id ? reply : null;
    return mine || event.isHost ? null : followReply(reply, blank);
  }
}
