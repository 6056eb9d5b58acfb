import { InvitationError } from '@/account/invitation-error';
import { failedWith, failure } from '@/contracts/refusals';
import { isCardGame } from '@/contracts/table/games';
import { roomIdentity } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';
import { readTableCode } from '@/rooms/join/table-code';
import { chairsOf, isRefusal, losesSeat, RoomError } from '@/rooms/requests/room-error';
import { parseRoom } from '@/rooms/requests/table-requests';
import type { RoomSession } from '@/rooms/seat/room-session';
import { DEFAULT_THEME } from '@/table/themes/themes';

import type { AccountAtTable } from './account-at-table';
import type { FormSuggestions } from './form-suggestions';
import { createBody, type CreateOptions, creatingSession, joiningSession } from './new-session';
import { usualIdentity } from './opening';
import type { PlayedTable } from './played-table';
import type { SeatEnding } from './seat-ending';
import type { SeatKeeper } from './seat-keeper';
import type { TableDeps } from './table-deps';
import type { StateSlice } from './table-state';

export type SeatParts = {
  form: FormSuggestions;
  keeper: SeatKeeper;
  table: PlayedTable;
  account: AccountAtTable;
  ending: SeatEnding;
};

/**
 * Seats the player: at a new table, at a table that they join by its code, or on the chair that a
 * gathering's host has prepared.
 */
export class SeatTaker {
  constructor(
    private readonly state: StateSlice<'seatStatus' | 'chairs'>,
    private readonly deps: TableDeps,
    private readonly parts: SeatParts,
  ) {}

  /** Opens a new table, or the one that was asked for earlier if only its answer was lost. */
  async openNew(options: CreateOptions): Promise<void> {
    const { form } = this.state.snapshot();
    const asked = await this.parts.keeper.unansweredRequest(form.game).catch(() => null);
    await this.openAfter(asked, options).catch((error) => {
      // The earlier request may have opened a table, but the player has no seat there any more.
      if (!asked || !losesSeat(error)) throw error;
      return this.openAfter(null, options);
    });
  }

  private async openAfter(asked: RoomSession | null, options: CreateOptions): Promise<void> {
    const { form } = this.state.snapshot();
    const { opening, ports } = this.deps;
    const session = creatingSession(form, opening(), options, ports.uuid, asked);
    await this.parts.keeper.saveSeat(session);
    await this.open(session).catch((error) => {
      // Without an answer, the table may have been opened: until that is known, the player can't
      // open another one.
      if (!isRefusal(error)) this.state.change({ seatStatus: 'away' });
      throw error;
    });
  }

  /**
   * Continues with a seat where its last request stopped: takes it over, joins or opens its table,
   * or reads it.
   */
  async resume(session: RoomSession): Promise<void> {
    const { account, table } = this.parts;
    if (session.recovery) await account.takeOver();
    else if (session.kind === 'join') await this.enter(session);
    else if (session.code) table.show(await table.read());
    else await this.open(session);
  }

  async open(session: RoomSession): Promise<void> {
    const { keeper } = this.parts;
    const { requests, stay } = this.deps;
    keeper.setGoal({ isNew: true });
    const guard = stay.guard();
    const room = await requests
      .create(createBody(session), session.gathering, { guard })
      .catch((error: unknown) => {
        if (isRefusal(error)) keeper.setGoal({});
        throw error;
      });
    await this.finishJoining(session, room);
  }

  /**
   * Takes the seat at a table that an earlier request has opened. Players who are typing a name
   * stay at the form, which then leads them to the same seat.
   */
  async takeOpened(session: RoomSession, room: RoomView): Promise<void> {
    if (!this.state.snapshot().form.changedHere) return this.finishJoining(session, room);
    this.noteTable(session, room);
  }

  /** Sits down at the table whose code is in the form. */
  async join(): Promise<void> {
    const { keeper } = this.parts;
    const { form, session: held } = this.state.snapshot();
    const { opening, ports } = this.deps;
    const typed = readTableCode(form.code, ports.endpoint);
    if (!typed.ok) throw failure('not_found');
    const { code } = typed;
    // A seat that the player already has at this table is used again, unless the service has
    // refused it.
    if (held?.code === code && !keeper.isRefused(held)) {
      const { name, avatarId } = form;
      const identity = roomIdentity.parse({ ...held.identity, name, avatarId });
      await keeper.saveSeat({ ...held, identity });
      return this.enter({ ...held, identity });
    }
    if (await this.isSeated(code)) return;
    const session = joiningSession(form, opening(), code, ports.uuid);
    await keeper.saveSeat(session);
    await this.askToJoin(session, code);
  }

  /** Asks for a chair at a table whose game has begun. */
  async askForChair(seat: number): Promise<void> {
    const { session } = this.state.snapshot();
    if (session?.kind !== 'join') return;
    const asking = { ...session, seat };
    await this.parts.keeper.saveSeat(asking);
    this.state.change({ chairs: [] });
    await this.enter(asking);
  }

  /**
   * Takes the chair that the gathering's host has prepared, or joins like any other player if the
   * service refuses that.
   */
  async takePrepared(): Promise<void> {
    const { check } = this.deps.stay.guard();
    try {
      await this.askForPrepared();
    } catch (error) {
      check();
      if (!(error instanceof InvitationError)) throw error;
      // Unless the service has refused, the player may have got the chair all the same: the seat is
      // kept and, after a lost connection, looked for until there is one again.
      if (error.kind === 'network') this.state.change({ seatStatus: 'away' });
      if (error.kind !== 'http' || error.status >= 500) throw error;
      await this.parts.ending.giveUp();
      await this.join();
    }
  }

  private async askForPrepared(): Promise<void> {
    const { form, keeper, table } = this.parts;
    const { opening, ports, stay } = this.deps;
    const { gathering, initialCode } = opening();
    if (!gathering || !initialCode || (await this.isSeated(initialCode))) return;
    const typed = this.state.snapshot().form;
    const session = joiningSession(typed, opening(), initialCode, ports.uuid);
    await keeper.saveSeat(session);

    const { check } = stay.guard();
    const { identity } = session;
    const { playerId, token } = identity;
    const reply = await ports.sit(gathering.nuvraCode, initialCode, { playerId, token });
    check();
    const room = parseRoom(reply);
    const listed = room.players.find(({ id }) => id === playerId);
    const { name, avatarId } = listed ?? identity;
    const { code, game, expiresAt } = room;
    keeper.updateSeat(session, {
      code,
      game,
      expiresAt,
      identity: { ...identity, name, avatarId },
    });
    form.editForm({ name, avatarId });
    await table.showArrived(room);
  }

  /** Whether this phone or the account already has a seat at the table. */
  private async isSeated(code: string): Promise<boolean> {
    return (await this.isSeatedInOtherWindow(code)) || this.parts.account.sitsElsewhere(code);
  }

  /**
   * Continues with a seat that this device has already saved at the table, for example in another
   * window. Returns false if there is none to continue with.
   */
  private async isSeatedInOtherWindow(code: string): Promise<boolean> {
    const { keeper, table } = this.parts;
    const { check } = this.deps.stay.guard();
    const kept = await keeper.savedSeatAt(code, this.state.snapshot().scope);
    check();
    if (!kept || keeper.isRefused(kept)) return false;
    await keeper.saveSeat(kept);
    try {
      table.show(await table.read());
      return true;
    } catch (error) {
      check();
      if (!failedWith(error, 'unauthorized', 'unauthenticated')) throw error;
      return false;
    }
  }

  private async enter(session: RoomSession): Promise<void> {
    const { code, identity } = session;
    if (!code || (await this.parts.account.sitsElsewhere(code, identity.playerId))) return;
    await this.askToJoin(session, code);
  }

  private async askToJoin(session: RoomSession, code: string): Promise<void> {
    const { identity, seat } = session;
    const { opening, requests, stay } = this.deps;
    const { check } = stay.guard();
    const ask = (body: object) =>
      requests.room(code, { guard: stay.guard(), method: 'POST', body });
    try {
      return await this.finishJoining(session, await ask({ ...identity, seat }));
    } catch (error) {
      check();
      // After a lost connection, a player who has only typed the table's code need not tap again.
      const isLost = !(error instanceof RoomError);
      if (opening().joinNow && isLost) this.state.change({ seatStatus: 'away' });
      if (!failedWith(error, 'seat_taken') || seat === undefined) throw error;
    }
    // Asks again without naming a chair: the refusal then lists the chairs that can still be taken.
    this.parts.keeper.updateSeat(session, { seat: undefined });
    const room = await ask(identity).catch((error: unknown) => {
      const chairs = chairsOf(error);
      throw chairs.length > 0 ? new RoomError('seat_taken', undefined, chairs) : error;
    });
    await this.finishJoining(session, room);
  }

  private async finishJoining(session: RoomSession, room: RoomView): Promise<void> {
    this.noteTable(session, room);
    const { name, avatarId } = session.identity;
    const { changedHere } = this.state.snapshot().form;
    const opening = this.deps.opening();
    // A gathering may list the player by another name, such as "Huda & Karim". If they only change
    // their face, their profile keeps its own name.
    const own = name === usualIdentity(opening).name && opening.profile.name;
    opening.onIdentity({ name: own || name, avatarId, changedHere });
    await this.parts.table.showArrived(room);
    if (session.kind === 'create' && !session.solo) await this.shareTheme(room);
  }

  /**
   * Gives a new card table the host's own theme. The classic one is not sent, so that guests see
   * their own.
   */
  private async shareTheme({ game, phase, tableThemeId }: RoomView): Promise<void> {
    const { themeId = DEFAULT_THEME } = this.deps.opening();
    const isNew = phase === 'lobby' && tableThemeId === undefined;
    const hasTheme = isCardGame(game) || game === 'shedding';
    if (!isNew || !hasTheme || themeId === DEFAULT_THEME) return;
    // The table is open, with whatever theme: a failure is not worth a message.
    await this.parts.table.send('table-theme', { themeId }).catch(() => undefined);
  }

  private noteTable(session: RoomSession, { code, game, expiresAt }: RoomView): void {
    this.parts.keeper.updateSeat(session, { code, game, expiresAt });
  }
}
