import type { InvitationClient } from '@/account/gatherings/client';
import { InvitationError, isGatheringGone } from '@/account/invitation-error';
import type {
  OnlineRoomEvent,
  OnlineRoomMember,
  OnlineRoomSay,
  OnlineRoomView,
} from '@/contracts/online-room';
import { RoomPoller } from '@/contracts/room-poller';
import { keepEqual } from '@/platform/keep-equal';
import { Observable } from '@/platform/observable';

type Client = Pick<InvitationClient, 'room' | 'roomSay'>;

const REFUSED = [403, 409];
const MOST_EVENTS = 30;
/** A user who has not tapped for this long has probably finished saying something. */
const REST_MS = 1000;
/** A message that could not be sent for this long no longer fits what the others say. */
const STALE_MS = 3 * 60_000;

/** A message that the service may not have. */
type Unsent = {
  message: OnlineRoomSay;
  /** When the user said it. */
  at: number;
  /**
   * The newest event that was known when the message was sent: if the service has it after all, it is
   * among the later ones. Infinite while it has not been sent.
   */
  after: number;
};

const isSame = (one: OnlineRoomSay, other: Pick<OnlineRoomEvent, 'kind' | 'value'>) =>
  one.kind === other.kind && one.value === other.value;

type RoomState = {
  view: OnlineRoomView | null;
  /** The guests shown at the top of the page. They only change while the user does not tap. */
  members: readonly OnlineRoomMember[];
  /** What was said last, the newest at the end. */
  feed: readonly OnlineRoomEvent[];
  problem: 'notInvited' | 'roomError' | 'rateLimited' | null;
};

const timers = {
  set: (callback: () => void, milliseconds: number) => setTimeout(callback, milliseconds),
  clear: (timer: ReturnType<typeof setTimeout>) => clearTimeout(timer),
};

/**
 * One visit to the room of an online gathering. Each reading also shows the others that the user is
 * there.
 */
export class RoomVisit extends Observable<RoomState> {
  private readonly poller = new RoomPoller(() => this.read(), timers, false);
  private cursor = 0;
  private left = false;
  private unsent: readonly Unsent[] = [];
  private touchedAt = -Infinity;
  private resting?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly code: string,
    private readonly timeZone: string,
    private readonly client: () => Promise<Client>,
    /** Called when the gathering has been deleted. */
    private readonly onGone: () => void,
  ) {
    super({ view: null, members: [], feed: [], problem: null });
  }

  /** Reads the room only while the app is in the foreground. */
  setVisible(visible: boolean): void {
    this.poller.setVisible(visible);
  }

  leave(): void {
    this.left = true;
    this.poller.stop();
    clearTimeout(this.resting);
  }

  /** Must be called whenever the user touches the page. */
  noteTouch(): void {
    this.touchedAt = Date.now();
  }

  /**
   * Shows who is in the room. That may move the buttons below, so it waits until the user has
   * stopped tapping them.
   */
  private showMembers(members: readonly OnlineRoomMember[]): void {
    clearTimeout(this.resting);
    const wait = this.touchedAt + REST_MS - Date.now();
    if (wait > 0) this.resting = setTimeout(() => this.showMembers(members), wait);
    else this.change({ members: keepEqual(this.snapshot().members, members) });
  }

  /**
   * Tells the others something. Without a connection, they hear it once there is one again, and only
   * once, however often the user has tapped meanwhile.
   */
  async say(message: OnlineRoomSay): Promise<void> {
    if (this.isUnsent(message)) return;
    const said = { message, at: Date.now(), after: Infinity };
    // The first reading shows what was said on earlier visits, which might be the same.
    if (this.snapshot().view) await this.send(said);
    else this.unsent = [...this.unsent, said];
  }

  private isUnsent(message: OnlineRoomSay): boolean {
    return this.unsent.some((one) => isSame(one.message, message));
  }

  private async send({ message, at }: Unsent): Promise<void> {
    const after = this.cursor;
    try {
      await (await this.client()).roomSay(this.code, message);
      this.poller.poke();
    } catch (error) {
      const tooFast = error instanceof InvitationError && error.status === 429;
      this.change({ problem: tooFast ? 'rateLimited' : 'roomError' });
      const isLost = error instanceof InvitationError && error.unanswered && !tooFast;
      if (isLost && !this.isUnsent(message)) this.unsent = [...this.unsent, { message, at, after }];
    }
  }

  /**
   * Sends again what is missing among the events of the room. `asked`: what was unsent when the room
   * was asked for them. The service may have received later messages since, so these wait for the next
   * reading.
   */
  private sendMissing(asked: readonly Unsent[], events: readonly OnlineRoomEvent[], me: string) {
    const due = this.unsent.filter((one) => one.after === Infinity || asked.includes(one));
    this.unsent = this.unsent.filter((one) => !due.includes(one));
    for (const one of due) {
      const isSaid = events.some(
        (event) => event.id > one.after && event.guestId === me && isSame(one.message, event),
      );
      if (!isSaid && Date.now() - one.at < STALE_MS) void this.send(one);
    }
  }

  private async read(): Promise<string> {
    const { unsent } = this;
    try {
      const answer = await (await this.client()).room(this.code, this.cursor, this.timeZone);
      if (this.left) return 'stop';
      this.cursor = answer.cursor;
      const { view, feed } = this.snapshot();
      const known = new Set(feed.map(({ id }) => id));
      const events = [...feed, ...answer.events.filter(({ id }) => !known.has(id))];
      this.change({
        view: keepEqual(view, answer),
        feed: keepEqual(feed, events.slice(-MOST_EVENTS)),
        problem: null,
      });
      this.showMembers(answer.members);
      this.sendMissing(unsent, events, answer.meGuestId);
      return 'ok';
    } catch (error) {
      if (isGatheringGone(error)) {
        if (!this.left) this.onGone();
        return 'stop';
      }
      const refused = error instanceof InvitationError && REFUSED.includes(error.status);
      this.change({ problem: refused ? 'notInvited' : 'roomError' });
      return refused ? 'stop' : 'error';
    }
  }
}
