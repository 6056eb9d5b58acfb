import type { Gathering } from '@/contracts/gathering';
import {
  blankReply,
  type DeviceUser,
  followReply,
  isTouched,
  type OpenReply,
  openReplyOf,
  replyIn,
} from '@/gatherings/rules/reply-form';

type Account = DeviceUser['account'];

type Kept = {
  reply: OpenReply;
  code: string;
  /** The saved reply that the guest was changing. */
  guestId: string | undefined;
  /** Who is signed in after the sign-in; undefined as long as that is not known. */
  account?: Account;
};

/** Keeps what a guest has typed into the reply form while they sign in. */
export class UnsentReply {
  private kept: Kept | null = null;

  /**
   * Called whenever the user signs in or out, with what was open until then. `isSigningIn`: a
   * sign-in has begun in this app. Only one on the gathering's page keeps the text: elsewhere, the
   * phone may be in another person's hands.
   */
  keep(
    open: OpenReply & { selected: { event: Gathering | null } | null },
    { me, screen }: { me: DeviceUser; screen: string },
    isSigningIn: boolean,
  ): void {
    const event = open.selected?.event;
    if (!isSigningIn) {
      // Before `settle`, this only ends the sign-in that the text waits for. After it, the phone may
      // be in another person's hands.
      if (this.kept?.account !== undefined) this.kept = null;
    } else if (screen !== 'invite' || !me.ready || me.account) {
      this.kept = null;
    } else if (event) {
      this.kept = { reply: openReplyOf(open), code: event.code, guestId: replyIn(event)?.id };
    } else if (this.kept) {
      this.kept.account = undefined;
    }
  }

  /** Must be called once it is certain who is signed in now; `account` is null for a guest. */
  settle(account: Account): void {
    if (this.kept) this.kept.account = account;
  }

  drop(): void {
    this.kept = null;
  }

  /**
   * Returns what was typed, once, and only for the form that it was typed into. In an account that
   * has a reply already, that reply counts.
   */
  take(event: Gathering): OpenReply | null {
    const { kept } = this;
    this.kept = null;
    if (kept?.code !== event.code || kept.account === undefined) return null;
    const { reply, account, guestId } = kept;
    const mine = replyIn(event);
    if (!account) return guestId === mine?.id ? reply : null;
    if (mine || event.isHost || !isTouched(reply)) return null;
    // A name that was not typed may be that of the phone's owner.
    const own = blankReply({ ready: true, account, name: '', face: 0 }, true);
    return own.name ? followReply(reply, own) : reply;
  }
}
