import type { InvitationClient } from '@/account/gatherings/client';
import { InvitationError, isGatheringGone } from '@/account/gatherings/invitation-error';
import type { OnlineRoomEvent, OnlineRoomSay, OnlineRoomView } from '@/contracts/online-room';
import { RoomPoller } from '@/contracts/room-poller';
import { keepEqual } from '@/platform/keep-equal';
import { Observable } from '@/platform/observable';

type Client = Pick<InvitationClient, 'room' | 'roomSay'>;

const REFUSED = [403, 409];
const MOST_EVENTS = 30;

type RoomState = {
  view: OnlineRoomView | null;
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

  constructor(
    private readonly code: string,
    private readonly timeZone: string,
    private readonly client: () => Promise<Client>,
    /** Called when the gathering has been deleted. */
    private readonly onGone: () => void,
  ) {
    super({ view: null, feed: [], problem: null });
  }

  /** Reads the room only while the app is in the foreground. */
  setVisible(visible: boolean): void {
    this.poller.setVisible(visible);
  }

  leave(): void {
    this.left = true;
    this.poller.stop();
  }

  async say(message: OnlineRoomSay): Promise<void> {
    try {
      await (await this.client()).roomSay(this.code, message);
      this.poller.poke();
    } catch (error) {
      const tooFast = error instanceof InvitationError && error.status === 429;
      this.change({ problem: tooFast ? 'rateLimited' : 'roomError' });
    }
  }

  private async read(): Promise<string> {
    try {
      const answer = await (await this.client()).room(this.code, this.cursor, this.timeZone);
      if (this.left) return 'stop';
      this.cursor = answer.cursor;
      const { view, feed } = this.snapshot();
      const known = new Set(feed.map(({ id }) => id));
      const news = answer.events.filter(({ id }) => !known.has(id));
      this.change({
        view: keepEqual(view, answer),
        feed: keepEqual(feed, [...feed, ...news].slice(-MOST_EVENTS)),
        problem: null,
      });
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
