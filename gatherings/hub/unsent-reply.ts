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
  /**
   * Whether the latest sign-in began on the gathering's page. On another page, the phone may be in
   * another person's hands.
   */
  signsInThere: boolean;
  /** Who has been signed in since then; undefined as long as that is not known. */
  account?: Account;
};

/** Keeps what a guest has typed into the reply form while they sign in. */
export class UnsentReply {
  private kept: Kept | null = null;

  /**
   * Called whenever the user signs in or out, with what was open until then. `signsIn`: a sign-in
   * has begun in this app.
   */
  keep(
    open: OpenReply & { selected: { event: Gathering | null } | null },
    { me, screen }: { me: DeviceUser; screen: string },
    signsIn: boolean,
  ): void {
    const event = open.selected?.event;
    if (event) {
      const reply = openReplyOf(open);
      const isGuest = me.ready && !me.account;
      const { code } = event;
      this.kept = isGuest
        ? { reply, code, guestId: replyIn(event)?.id, signsInThere: false }
        : null;
    }
    // The user whose form was to open with the text has signed out again.
    if (this.kept?.account) this.kept = null;
    if (!this.kept) return;
    this.kept.account = undefined;
    if (signsIn) this.kept.signsInThere = screen === 'invite';
  }

  /** Must be called once it is certain who is signed in now; `account` is null for a guest. */
  settle(account: Account): void {
    const { kept } = this;
    const isWanted = kept && (!account || kept.signsInThere);
    this.kept = isWanted ? { ...kept, account, signsInThere: false } : null;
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
