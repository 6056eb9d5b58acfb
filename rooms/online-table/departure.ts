import { failedWith } from '@/contracts/refusals';
import {
  chairsOf,
  departureOf,
  endsTable,
  isRefusal,
  isTableGone,
  isUnknown,
  losesSeat,
  RoomError,
} from '@/rooms/requests/room-error';
import type { RoomSession } from '@/rooms/seat/room-session';

import type { AccountAtTable } from './account-at-table';
import { onlySolo, usualIdentity } from './opening';
import type { SeatKeeper } from './seat-keeper';
import type { Suggestions } from './suggestions';
import type { TableDeps } from './table-deps';
import type { StateSlice } from './table-state';

/** What ends when the player gives the seat up, or when a step has failed. */
export class Departure {
  constructor(
    private readonly state: StateSlice<'room' | 'problem' | 'notice' | 'chairs'>,
    private readonly deps: TableDeps,
    private readonly form: Suggestions,
    private readonly keeper: SeatKeeper,
    private readonly account: AccountAtTable,
  ) {}

  async giveUp(): Promise<void> {
    await this.keeper.giveUp();
    this.account.offerNothing();
    // The name was that seat's.
    if (usualIdentity(this.deps.opening()).name) this.form.suggest();
  }

  /** A step has failed. */
  async fail(error: unknown): Promise<void> {
    const { session, room } = this.state.snapshot();
    const { initialCode } = this.deps.opening();
    if (losesSeat(error)) this.keeper.markRefused();
    // What an account has here can only be had with its session.
    if (failedWith(error, 'unauthenticated')) this.account.offerNothing();
    const code = session?.code ?? this.keeper.goal.code;
    if (isTableGone(error) && code) this.deps.ports.forgetTable(code);
    this.state.change({
      room: endsTable(error) ? null : room,
      problem: { error, session },
      chairs: chairsOf(error),
    });
    if (session && error instanceof RoomError && error.game) {
      await this.keeper.updateSeat(session, { game: error.game }).catch(() => undefined);
    }
    if (session?.code && failedWith(error, 'seat_recovered')) await this.offerBack(session);
    // Nobody can go back to a seat that was given up, nor to a table that is gone.
    const noWayBack = departureOf(error) || (isTableGone(error) && !initialCode);
    if (noWayBack) await this.giveUp().catch(() => undefined);
  }

  /** No table was found where the player was thought to sit. */
  async failToFind(error: unknown): Promise<void> {
    // Whoever was refused a chair last time has none to miss, and nobody misses an old table
    // against the computer: the next one is set up.
    if (isUnknown(error) || (isTableGone(error) && onlySolo(this.deps.opening()))) {
      this.state.change({ problem: null });
      await this.giveUp().catch(() => undefined);
    } else {
      await this.fail(error);
    }
    // Whatever the service has said, the line is back.
    if (isRefusal(error)) this.state.change({ notice: null });
  }

  /** The seat has moved to another device: nothing waits here, and the account can take it back. */
  private async offerBack(seat: RoomSession): Promise<void> {
    const lost = () => undefined;
    await this.keeper.updateSeat(seat, { pending: undefined }).catch(lost);
    if (seat.code && this.state.snapshot().scope) await this.account.lookUp(seat.code).catch(lost);
  }
}
