import { failure, type RefusalCode } from '@/contracts/refusals';
import { isSeatUnknown, isTableGone, RoomError } from '@/rooms/requests/room-error';
import { parseRoom } from '@/rooms/requests/table-requests';
import { type AccountSeat, RoomAccountSeat } from '@/rooms/seat/account-seat';
import type { RoomSession } from '@/rooms/seat/room-session';
import { type SeatClaimFacts, seatAtTable } from '@/rooms/seat/seat-claim';

import { AccountClaim } from './account-claim';
import { takingSeat } from './new-session';
import type { PlayedTable } from './played-table';
import type { SeatKeeper } from './seat-keeper';
import { playsAlone } from './solo';
import type { TableDeps } from './table-deps';
import type { StateSlice } from './table-state';

/**
 * Connects the signed-in account with a table: offers the seat that the account has there, binds
 * this device's seat to it, and takes its seat over from another device.
 */
export class AccountAtTable {
  private readonly seats: RoomAccountSeat;
  /** The code of the table where `accountSeat` was found. */
  private seatCode: string | undefined;
  private claim: AccountClaim;

  constructor(
    private readonly state: StateSlice<
      'accountSeat' | 'legacySeat' | 'autoClaimFailed' | 'mayHaveAccount'
    >,
    private readonly deps: TableDeps,
    private readonly keeper: SeatKeeper,
    private readonly table: PlayedTable,
  ) {
    this.seats = new RoomAccountSeat(deps.ports);
    this.claim = this.claimForStay();
  }

  /** Starts anew for the user who is signed in now. */
  reset(): void {
    this.seatCode = undefined;
    this.claim = this.claimForStay();
  }

  /** Discards the answers to all requests for the account that are still under way. */
  close(): void {
    this.seats.invalidate();
  }

  /**
   * Returns the signed-in account, or null if the player is not signed in. First waits for the end
   * of a sign-in that is under way, which may take longer than a request is allowed to.
   */
  async currentScope(): Promise<string | null> {
    const { ports, stay } = this.deps;
    if (!ports.endpoint) return null;
    const { check } = stay.guard();
    const headers = await ports.headers();
    check();
    this.state.change({ mayHaveAccount: 'authorization' in headers });
    return this.seats.account();
  }

  /**
   * Returns the account's seat at a table, or null if it has none; undefined if the player is not
   * signed in, or accounts can't hold seats where the table is played.
   */
  async seatAt(code: string): Promise<AccountSeat | null | undefined> {
    return this.state.snapshot().scope && this.holdsSeats ? this.seats.lookup(code) : undefined;
  }

  /** Offers the player the seats that were found for them at a table; null offers none. */
  offerSeats(
    code: string | undefined,
    accountSeat: AccountSeat | null,
    legacySeat: RoomSession | null,
  ): void {
    this.seatCode = accountSeat ? code : undefined;
    this.state.change({ accountSeat, legacySeat });
  }

  offerNothing(): void {
    this.offerSeats(undefined, null, null);
  }

  async lookUp(code: string): Promise<AccountSeat | null> {
    const { check } = this.deps.stay.guard();
    const accountSeat = await this.seats.lookup(code);
    check();
    this.offerSeats(code, accountSeat, this.state.snapshot().legacySeat);
    return accountSeat;
  }

  /**
   * Whether the account has another seat at the table than that of `playerId`; it is then offered
   * to the player.
   */
  async sitsElsewhere(code: string, playerId?: string): Promise<boolean> {
    if (!this.state.snapshot().scope || !this.holdsSeats) return false;
    const seat = await this.lookUp(code).catch((error: unknown) => {
      // The request to join, which follows, tells the player that the table is gone. Failing here
      // would give up the seat that is held, which may be at another table.
      if (isTableGone(error)) return null;
      throw error;
    });
    return seat !== null && seat.playerId !== playerId;
  }

  /** Binds a seat of this device to the account, which can then take it over on another device. */
  async bind(seat: RoomSession): Promise<void> {
    const { code, identity } = seat;
    if (!code || !this.state.snapshot().scope) return;
    const { check } = this.deps.stay.guard();
    const room = parseRoom(await this.seats.claim(code, identity.token));
    check();
    const bound = { game: room.game, accountBound: true as const };
    if (seat === this.state.snapshot().legacySeat)
      await this.keeper.saveSeat({ ...seat, ...bound });
    else this.keeper.updateSeat(seat, bound);
    const { playerId, name, avatarId } = identity;
    this.offerSeats(code, { playerId, name, avatarId }, null);
    await this.table.showArrived(room);
  }

  /** Takes the account's seat over from another device. */
  async takeOver(): Promise<void> {
    const { accountSeat, session, form } = this.state.snapshot();
    const { seatCode: code, keeper } = this;
    if (!accountSeat || !code) throw failure('unavailable');
    const { ports, stay, opening } = this.deps;
    const { check } = stay.guard();
    const ours = session?.code === code && session.identity.playerId === accountSeat.playerId;
    const previous = ours ? session : undefined;
    const { seat, recovery } = takingSeat(code, accountSeat, form, opening(), ports.uuid, previous);
    const kept = (refusal: RefusalCode) =>
      refusal === 'recovery_limit' && recovery.previous ? recovery.previous : seat;
    const reply = await this.seats
      .recover(
        code,
        recovery,
        () => keeper.saveSeat({ ...seat, recovery }),
        (refusal) => keeper.saveSeat(kept(refusal)),
      )
      .catch((error: unknown) => {
        // The account has no seat here any more, for example because the player left on another
        // device. This counts as having left.
        throw isSeatUnknown(error) ? new RoomError('unauthorized', 'left') : error;
      });
    check();
    const room = parseRoom(reply);
    const solo = playsAlone(room) || undefined;
    keeper.updateSeat(seat, { recovery: undefined, game: room.game, solo });
    await this.table.showArrived(room);
  }

  /** Starts binding the current seat to the account, if that is due. */
  bindSoon(): void {
    this.claim.claimSeat();
  }

  /** Whether the seat is still to be bound to the account; false after a failed attempt. */
  get needsBinding(): boolean {
    return this.claim.isPending;
  }

  /** Waits until the binding that is under way, if any, has succeeded or failed. */
  async waitUntilBound(): Promise<void> {
    await this.claim.pendingClaim;
  }

  /** Called when the table could be read: a binding that got no answer can then be tried again. */
  onConnectionBack(): void {
    this.claim.onConnectionBack();
  }

  private get holdsSeats(): boolean {
    const { rooms } = this.deps.ports;
    return !rooms || rooms.grants === true;
  }

  private claimForStay(): AccountClaim {
    const { signal } = this.deps.stay.guard();
    return new AccountClaim({
      facts: () => this.facts(),
      claim: (seat) => this.bind(seat),
      tell: (outcome) => {
        if (!signal.aborted) this.state.change(outcome);
      },
    });
  }

  private facts(): SeatClaimFacts {
    const { scope, room, session, legacySeat, accountSeat } = this.state.snapshot();
    return {
      scope,
      grants: this.holdsSeats,
      roomCode: room?.code,
      saved: session,
      legacy: legacySeat !== null,
      accountSeat: seatAtTable(accountSeat, this.seatCode, room?.code),
    };
  }
}
