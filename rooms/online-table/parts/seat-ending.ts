import { failedWith } from '@/contracts/refusals';
import {
  chairsOf,
  departureOf,
  endsTable,
  isRefusal,
  isSeatUnknown,
  isTableGone,
  RoomError,
} from '@/rooms/requests/room-error';
import type { RoomSession } from '@/rooms/seat/room-session';

import type { AccountAtTable } from './account-at-table';
import type { FormSuggestions } from './form-suggestions';
import { onlySolo } from './opening';
import type { SeatKeeper } from './seat-keeper';
import type { TableDeps } from './table-deps';
import type { StateSlice } from './table-state';

/** Gives up the player's seat, and handles actions that have failed. */
export class SeatEnding {
  constructor(
    private readonly state: StateSlice<'room' | 'problem' | 'notice' | 'chairs'>,
    private readonly deps: TableDeps,
    private readonly form: FormSuggestions,
    private readonly keeper: SeatKeeper,
    private readonly account: AccountAtTable,
  ) {}

  /** Resolves once the device has given up the seat as well. Until then, no other may be taken. */
  async giveUp(): Promise<void> {
    const givenUp = this.keeper.giveUp();
    this.account.offerNothing();
    // The form still has the name from the seat that was given up.
    this.form.suggestAgain();
    await givenUp;
  }

  /** Shows why an action has failed, and updates what this phone knows of the seat. */
  async showFailure(error: unknown): Promise<void> {
    const { session, room } = this.state.snapshot();
    const { initialCode } = this.deps.opening();
    if (endsTable(error)) this.keeper.markRefused();
    // The account's session is over, and its seat can't be taken over without one.
    if (failedWith(error, 'unauthenticated')) this.account.offerNothing();
    const code = session?.code ?? this.keeper.goal.code;
    if (isTableGone(error) && code) this.deps.ports.forgetTable(code);
    this.state.change({
      room: endsTable(error) ? null : room,
      problem: { error, session },
      chairs: chairsOf(error),
    });
    if (session && error instanceof RoomError && error.game) {
      this.keeper.updateSeat(session, { game: error.game });
    }
    if (session?.code && failedWith(error, 'seat_recovered')) await this.offerBack(session);
    // Gives up a seat that the player left or was removed from. A seat at a table that is gone is
    // given up as well, unless the screen was opened for one certain table.
    const noWayBack = departureOf(error) || (isTableGone(error) && !initialCode);
    if (noWayBack) await this.giveUp().catch(() => undefined);
  }

  /** Handles the error when the player's seat or its table could not be found. */
  async failToFind(error: unknown): Promise<void> {
    // Neither case is worth an error message: the service does not know this phone's seat, or an
    // old table against the computer is gone and a new one takes its place.
    if (isSeatUnknown(error) || (isTableGone(error) && onlySolo(this.deps.opening()))) {
      this.state.change({ problem: null });
      await this.giveUp().catch(() => undefined);
    } else {
      await this.showFailure(error);
    }
    // The service has answered, so the phone is no longer offline.
    if (isRefusal(error)) this.state.change({ notice: null });
  }

  /**
   * Called when another device has taken over the seat: drops the unanswered action, and offers the
   * seat so that the account can take it back.
   */
  private async offerBack(seat: RoomSession): Promise<void> {
    this.keeper.updateSeat(seat, { pending: undefined });
    if (!seat.code || !this.state.snapshot().scope) return;
    await this.account.lookUp(seat.code).catch(() => undefined);
  }
}
