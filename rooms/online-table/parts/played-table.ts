import { failure } from '@/contracts/refusals';
import type { RoomAction, RoomActionType } from '@/contracts/table/action';
import type { RoomView } from '@/contracts/table/view';
import { gameIsOver, isScored, playerIsDone } from '@/rooms/ending/is-over';
import { historyResult } from '@/rooms/ending/room-result';
import { lateRequest } from '@/rooms/lobby/late';
import { mayBeMistimed, settlesPending } from '@/rooms/requests/room-error';
import type { Call } from '@/rooms/requests/table-requests';
import { myTurnIn } from '@/rooms/room-view/my-turn';
import type { RoomSession } from '@/rooms/seat/room-session';

import { adoptedSeat } from './adopted-seat';
import { sameButClock } from './same-but-clock';
import type { SeatKeeper } from './seat-keeper';
import type { TableDeps } from './table-deps';
import type { StateSlice } from './table-state';

export type ActionFields = Omit<Partial<RoomAction>, 'requestId' | 'type' | 'round' | 'revision'>;

/** Whether the game has begun or ended since, so that what a player did before no longer matters. */
const beginsOrEnds = (before: RoomView, { phase }: RoomView) =>
  before.phase !== phase && (before.phase === 'lobby' || gameIsOver(phase));

/**
 * The service must learn at once of a touch after this long: it may end the players' break, or bring
 * back one who has counted as gone.
 */
const UNTOUCHED_MS = 60_000;

/** Reads and shows the table of the current seat, and sends the player's actions there. */
export class PlayedTable {
  private inBackground = false;
  private touchedAt: number;

  constructor(
    private readonly state: StateSlice<'room' | 'notice' | 'problem' | 'kept'>,
    private readonly deps: TableDeps,
    private readonly keeper: SeatKeeper,
  ) {
    this.touchedAt = deps.ports.now();
  }

  get isInBackground(): boolean {
    return this.inBackground;
  }

  /**
   * In the background no table is shown or taken in, so that other people don't see the player's
   * hand.
   */
  setInBackground(covered: boolean): void {
    this.inBackground = covered;
    if (!covered) this.noteTouch();
  }

  /** Notes that the player is at the phone. Returns whether the service must learn of it at once. */
  noteTouch(): boolean {
    const isNews = this.untouchedMs >= UNTOUCHED_MS;
    this.touchedAt = this.deps.ports.now();
    return isNews;
  }

  private get untouchedMs(): number {
    return this.deps.ports.now() - this.touchedAt;
  }

  /**
   * Reads the table of the current seat. The signal `earlier` cancels the request; by default, the
   * end of the stay does.
   */
  read(earlier?: AbortSignal): Promise<RoomView> {
    const { code, identity } = this.seat();
    return this.deps.requests.room(code, this.readingCall(identity.token, earlier));
  }

  ticket(earlier: AbortSignal): Promise<unknown> {
    const { code, identity } = this.seat();
    return this.deps.requests.ticket(code, this.readingCall(identity.token, earlier));
  }

  /**
   * Shows a table that came from the web service. Where a rooms service runs the tables, it is read
   * from there first.
   */
  async showArrived(room: RoomView): Promise<void> {
    this.show(this.deps.ports.rooms ? await this.read() : room);
  }

  show(view: RoomView): void {
    const { session, notice } = this.state.snapshot();
    if (!session) return;
    // The phone is no longer offline, and a player who had left sits at a table again.
    if (notice !== 'copied') this.state.change({ notice: null });
    const taken = adoptedSeat(session, view);
    if (taken) {
      const identity = { ...session.identity, playerId: taken };
      this.keeper.updateSeat(session, { identity, seat: undefined });
    }
    if (view.code !== session.code || view.selfId !== (taken ?? session.identity.playerId)) return;
    if (this.inBackground) this.state.change({ room: null });
    else this.takeIn(view);
  }

  private takeIn(view: RoomView): void {
    const { room, problem, session } = this.state.snapshot();
    if (room?.code === view.code && room.revision > view.revision) return;
    if (!room || !sameButClock(room, view)) {
      this.state.change({ room: view });
      if (session && playerIsDone(view)) void this.keeper.markDone([session]);
    }
    if (view.phase === 'closed' && session?.pending) {
      // Nothing more can be done here, and often it is the unanswered action that closed the table.
      this.keeper.updateSeat(session, { pending: undefined });
      this.state.change({ problem: null });
    }
    // When the game begins or ends, or the player's turn comes again, the error about their last
    // action is out of date.
    const isAsked = room && !myTurnIn(room) && myTurnIn(view);
    const isOutdated = isAsked || (room && beginsOrEnds(room, view));
    if (isOutdated && settlesPending(problem?.error)) this.state.change({ problem: null });
  }

  /**
   * Sends an action or, if an earlier one has no answer yet, only repeats the earlier one. Returns
   * the type of the action that was sent; null if there is no table, or its game has just begun or
   * ended.
   */
  async send(type: RoomActionType, fields: ActionFields = {}): Promise<RoomActionType | null> {
    const { room, session } = this.state.snapshot();
    if (!room || !session?.code) return null;
    const { round, revision } = room;
    const requestId = this.deps.ports.uuid();
    const pending = session.pending ?? { requestId, type, round, revision, ...fields };
    await this.keeper.saveSeat({ ...session, pending });

    const { token } = session.identity;
    const call = { ...this.call(), method: 'PATCH' as const, body: pending, token };
    let answer: RoomView;
    try {
      answer = await this.deps.requests.room(session.code, call);
    } catch (error) {
      if (!settlesPending(error)) throw error;
      this.keeper.updateSeat(session, { pending: undefined });
      const current = await this.read();
      this.show(current);
      // The screen shows that the game has begun or ended, so it needs no message about the action. A
      // repeated action may be older than an end that has already been shown.
      const isFromBefore = session.pending && gameIsOver(current.phase);
      if (isFromBefore || beginsOrEnds(room, current)) return null;
      const isLate = mayBeMistimed(error) && current.revision > (pending.revision ?? 0);
      throw isLate ? failure('stale_revision') : error;
    }
    this.keeper.updateSeat(session, { pending: undefined });
    this.show(answer);
    return pending.type;
  }

  async keepResult(): Promise<void> {
    const { room } = this.state.snapshot();
    // A player who was only waiting for a chair has not played.
    if (!room || !isScored(room) || lateRequest(room)) return;
    const { ports, stay } = this.deps;
    const { signal } = stay.guard();
    const finishedAt = new Date(ports.now()).toISOString();
    this.state.change({ kept: null });
    const kept = await ports.keepResult(historyResult(room, finishedAt)).then(
      () => 'saved' as const,
      () => 'error' as const,
    );
    if (!signal.aborted) this.state.change({ kept });
  }

  private seat(): RoomSession & { code: string } {
    const { session } = this.state.snapshot();
    if (!session?.code) throw failure('unavailable');
    return { ...session, code: session.code };
  }

  private readingCall(token: string, earlier?: AbortSignal): Call {
    return { ...this.call(earlier), token, untouchedMs: this.untouchedMs };
  }

  private call(earlier?: AbortSignal) {
    const { check, signal } = this.deps.stay.guard();
    return { guard: { check, signal: earlier ?? signal } };
  }
}
