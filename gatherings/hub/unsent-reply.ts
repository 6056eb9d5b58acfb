import type { Gathering } from '@/contracts/gathering';
import {
  blankReply,
  type DeviceUser,
  followReply,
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

  /** Drops the form unless it still waits for `settle`. */
  dropSettled(): void {
    if (this.kept?.account !== undefined) this.drop();
  }

  /**
   * Returns the kept form, once, and only for the gathering that it belongs to. In an account that
   * has a reply already, that reply counts.
   */
  take(event: Gathering): OpenReply | null {
    const { kept } = this;
    this.kept = null;
    if (kept?.code !== event.code || kept.account === undefined) return null;
    const { reply, account, guestId } = kept;
    const mine = replyIn(event);
    if (!account) return guestId === mine?.id ? reply : null;
    if (mine || event.isHost) return null;
    // A name that was not typed may be that of the phone's owner. It stays in a new account, which
    // has none yet.
    const own = blankReply({ ready: true, account, name: '', face: 0 }, true);
    return own.name ? followReply(reply, own) : reply;
  }
}
