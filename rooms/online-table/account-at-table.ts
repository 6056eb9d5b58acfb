import { failure, type RefusalCode } from '@/contracts/refusals';
import { isUnknown, RoomError } from '@/rooms/requests/room-error';
import { type AccountSeat, RoomAccountSeat } from '@/rooms/seat/account-seat';
import type { RoomSession } from '@/rooms/seat/room-session';
import { type SeatClaimFacts, seatAtTable } from '@/rooms/seat/seat-claim';

import { AccountClaim } from './account-claim';
import { takingSeat } from './new-session';
import type { PlayedTable } from './played-table';
import type { SeatKeeper } from './seat-keeper';
import { playsAlone } from './solo';
import type { TableDeps } from './table-deps';
import { parseRoom } from './table-requests';
import type { StateSlice } from './table-state';

/** The signed-in account at a table: the seat that it offers, binds, and takes to this device. */
export class AccountAtTable {
  private readonly seats: RoomAccountSeat;
  /** The table for which the account's seat was looked up. */
  private seatCode: string | undefined;
  private claim: AccountClaim;

  constructor(
    private readonly state: StateSlice<'accountSeat' | 'legacySeat' | 'autoClaimFailed'>,
    private readonly deps: TableDeps,
    private readonly keeper: SeatKeeper,
    private readonly table: PlayedTable,
  ) {
    this.seats = new RoomAccountSeat(deps.ports);
    this.claim = this.claimForStay();
  }

  /** For whoever is signed in from now on. */
  reset(): void {
    this.seatCode = undefined;
    this.claim = this.claimForStay();
  }

  /** What was asked for on behalf of the account comes to nothing. */
  close(): void {
    this.seats.invalidate();
  }

  /** Who is signed in; null for a guest. */
  async currentScope(): Promise<string | null> {
    return this.deps.ports.endpoint ? this.seats.account() : null;
  }

  /** Undefined where accounts hold no seats. */
  async seatAt(code: string): Promise<AccountSeat | null | undefined> {
    return this.state.snapshot().scope && this.holdsSeats ? this.seats.lookup(code) : undefined;
  }

  /** The player is shown what was found for them at a table. */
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

  /** Whether the account holds another seat at the table: that one is offered instead. */
  async sitsElsewhere(code: string, playerId?: string): Promise<boolean> {
    const seat = this.state.snapshot().scope && this.holdsSeats ? await this.lookUp(code) : null;
    return seat !== null && seat.playerId !== playerId;
  }

  /** Binds a seat of this device, so that the account can take it to another one. */
  async bind(seat: RoomSession): Promise<void> {
    const { code, identity } = seat;
    if (!code || !this.state.snapshot().scope) return;
    const { check } = this.deps.stay.guard();
    const room = parseRoom(await this.seats.claim(code, identity.token));
    check();
    const bound = { game: room.game, accountBound: true as const };
    if (seat === this.state.snapshot().legacySeat)
      await this.keeper.saveSeat({ ...seat, ...bound });
    else await this.keeper.updateSeat(seat, bound);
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
        // It was given up on another device meanwhile.
        throw isUnknown(error) ? new RoomError('unauthorized', 'left') : error;
      });
    check();
    const room = parseRoom(reply);
    await keeper.saveSeat({ ...seat, game: room.game, ...(playsAlone(room) && { solo: true }) });
    await this.table.showArrived(room);
  }

  /** Binds the seat that is held without being asked. */
  bindSoon(): void {
    this.claim.claimSeat();
  }

  /** Whether the seat is still to be bound. */
  get needsBinding(): boolean {
    return this.claim.isPending;
  }

  /** Ends once no seat is being bound. */
  async waitUntilBound(): Promise<void> {
    await this.claim.pendingClaim;
  }

  /** The table has been read: what a broken line has kept from the account can be tried again. */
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
