import { InvitationError } from '@/account/gatherings/invitation-error';
import { type Bounds, Stay } from '@/account/stay';
import type { RoomAction, RoomActionType } from '@/contracts/table/action';
import { isCardGame, type RoomGame } from '@/contracts/table/games';
import { roomIdentity } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';
import { Observable } from '@/platform/observable';

import { type AccountSeat, RoomAccountSeat } from '../account-seat';
import { DurableRequests } from '../durable/durable-requests';
import { readTableCode } from '../join/table-code';
import type { RealtimeStatus } from '../live/room-realtime-client';
import { lateRequest } from '../lobby/late';
import { myTurnIn } from '../my-turn';
import {
  chairsOf,
  codeOf,
  departureOf,
  endsTable,
  isGone,
  isRefusal,
  isUnknown,
  losesSeat,
  RoomError,
  settlesPending,
} from '../room-error';
import { isRoomSession, type RoomSession } from '../room-session';
import { RoomSessionStore } from '../room-session-store';
import { type SeatClaimFacts, seatAtTable } from '../seat-claim';
import { AccountClaim } from './account-claim';
import { firstSeat, type Place } from './first-seat';
import { adoptedSeat } from './late-seat';
import {
  createBody,
  type CreateOptions,
  creatingSession,
  joiningSession,
  takingSeat,
} from './new-session';
import { onlySolo, type TableOpening, usualIdentity } from './opening';
import { awaitedAt, findPlaces } from './places';
import type { OnlineTablePorts } from './ports';
import { roomResult } from './room-result';
import { sameButClock } from './same-table';
import { playsAlone, soloSetupStep } from './solo';
import { parseRoom, TableRequests } from './table-requests';
import type { OnlineTableState, Standing, TableForm } from './table-state';

type ActionFields = Omit<Partial<RoomAction>, 'requestId' | 'type' | 'round' | 'revision'>;

/** Before the device and the service have told anything. */
const UNREAD = {
  scope: undefined,
  busy: false,
  session: null,
  room: null,
  problem: null,
  notice: null,
  wayBack: null,
  accountSeat: null,
  legacySeat: null,
  autoClaimFailed: false,
  kept: null,
} satisfies Partial<OnlineTableState>;

/**
 * The player's seat at one online table: how it is taken, kept on the device and given up, and every
 * step taken from it. What is sent is kept first, so that a lost answer can be asked for again.
 */
export class OnlineTable extends Observable<OnlineTableState> {
  /** Ends with the screen, and begins anew with whoever signs in. */
  private readonly stay = new Stay();
  private visible = true;
  private code: string | undefined;
  private store: Promise<RoomSessionStore<RoomSession>> | null = null;
  private readonly requests: TableRequests;
  private readonly seats: RoomAccountSeat;
  /** The table for which the account's seat was looked up. */
  private accountSeatCode: string | undefined;
  private accountClaim = this.claimForStay();
  private leaving = false;
  /** A table was asked for on this screen, and may be there: nobody has answered yet. */
  private awaits = false;
  private looking: Promise<void> | null = null;
  /** The secret of a seat that the service no longer knows, or that was given up here. */
  private refusedToken: string | null = null;
  /** The account for which the form was filled in; undefined until the first is known. */
  private formScope: string | null | undefined;
  /** The player's last step; over once its outcome shows. */
  private step: Promise<unknown> = Promise.resolve();

  constructor(
    private opening: TableOpening,
    private readonly ports: OnlineTablePorts,
  ) {
    const { initialCode, initialGame, gathering } = opening;
    super({
      form: {
        ...usualIdentity(opening),
        changedHere: false,
        game: initialGame,
        level: 1,
        levantine: false,
        trixPartners: gathering?.partners === true,
        code: initialCode ?? '',
      },
      ...UNREAD,
      standing: 'unknown',
      chairs: [],
      soloStarted: false,
    });
    this.code = initialCode;
    if (awaitedAt(opening, ports.tables())) this.change({ standing: 'away' });
    this.requests = ports.rooms
      ? new DurableRequests(ports.rooms, ports, {
          session: () => this.snapshot().session,
          apply: (view) => this.takeIn(view),
          lost: () => this.change({ room: null, notice: 'offline', standing: 'away' }),
        })
      : new TableRequests(ports);
    this.seats = new RoomAccountSeat(ports);
  }

  /** Begins anew with whoever is signed in now: looks for their seat, and reads its table. */
  restart(): Promise<void> {
    this.close();
    this.stay.renew();
    this.accountSeatCode = undefined;
    this.accountClaim = this.claimForStay();
    const { form } = this.snapshot();
    this.change({
      // A name that was typed survives a look at the message with the table's code.
      form: form.changedHere ? form : { ...form, ...usualIdentity(this.opening) },
      ...UNREAD,
      standing: this.standingOff(),
    });
    return this.load();
  }

  /** Goes on where the line failed: a phone often wakes before its line does. */
  lookAgain(): void {
    const { standing, busy } = this.snapshot();
    if (standing !== 'known' && !busy && !this.looking && this.visible) void this.load();
  }

  /** Nothing changes afterwards; the seat stays kept. */
  close(): void {
    this.requests.retire();
    this.stay.end();
    this.seats.invalidate();
  }

  /** A covered app shows and takes in no table, so that nobody else sees the player's hand. */
  setVisible(visible: boolean): void {
    if (visible === this.visible) return;
    this.visible = visible;
    if (visible) return void this.restart();
    // Whoever keeps a line open counts as being there.
    this.requests.retire();
    this.change({ room: null, standing: this.standingOff() });
  }

  /** Where somebody stands who is called away from a table, or from the way back to one. */
  private standingOff(seat?: unknown): Standing {
    const { room, wayBack, standing } = this.snapshot();
    const isAway = seat || room || wayBack || this.awaits || standing === 'away';
    return isAway ? 'away' : 'unknown';
  }

  /** The language or the profile has changed. */
  follow(opening: TableOpening): void {
    const before = usualIdentity(this.opening);
    this.opening = opening;
    const usual = usualIdentity(opening);
    const { session, form } = this.snapshot();
    const same = usual.name === before.name && usual.avatarId === before.avatarId;
    if (!same && !session && !form.changedHere) this.fill(usual);
  }

  fill(changes: Partial<TableForm>): void {
    this.change({ form: { ...this.snapshot().form, ...changes } });
    // What was found for another code says nothing about this one.
    if (changes.code !== undefined) this.forgetOffers();
  }

  readonly create = (options: CreateOptions = {}) =>
    this.run(async () => {
      const { form, standing } = this.snapshot();
      // Before the look at the device and the service is over, a game may be waiting there.
      if (this.opening.initialCode || standing !== 'known') return;
      if (options.solo && isCardGame(form.game)) {
        this.change({ soloStarted: true });
      }
      const open = async (before: RoomSession | null) => {
        const session = creatingSession(form, this.opening, options, this.ports.uuid, before);
        await this.hold(session);
        await this.open(session).catch((error) => {
          // It may be there: another one is not opened meanwhile.
          if (!isRefusal(error)) this.change({ standing: 'away' });
          throw error;
        });
      };
      const asked = await this.askedFor(form.game).catch(() => null);
      await open(asked).catch((error) => {
        // The table that was asked for earlier has come and gone.
        if (!asked || !losesSeat(error)) throw error;
        return open(null);
      });
    });

  readonly join = () => this.run(() => this.joinTyped());

  /** Takes the chair that the gathering's host prepared, or any other where there is none. */
  readonly sit = () =>
    this.run(async () => {
      try {
        await this.takePreparedChair();
      } catch (error) {
        // After a failure of the service itself the chair may well be taken: it is kept.
        const refused = error instanceof InvitationError && error.kind === 'http';
        if (!refused || error.status >= 500) throw error;
        await this.hold(null);
        await this.joinTyped();
      }
    });

  /** Goes on with the seat that is kept on the device. */
  readonly restore = (): Promise<unknown> => {
    const { standing, wayBack } = this.snapshot();
    if (standing !== 'known') return this.goTo(this.leftTable);
    if (wayBack) return this.goTo(wayBack);
    return this.run(async () => {
      const { session } = this.snapshot();
      if (!session) return;
      if (session.recovery) await this.takeOver();
      else if (session.kind === 'join') await this.enter(session);
      else if (session.code) this.apply(await this.read());
      else await this.open(session);
    });
  };

  private get leftTable(): string | undefined {
    // Whoever has just asked for a new table wants that one.
    if (this.awaits) return undefined;
    const { session } = this.snapshot();
    return this.code ?? session?.code ?? awaitedAt(this.opening, this.ports.tables());
  }

  /** Whoever taps again and again would otherwise begin the look anew each time. */
  private goTo(code: string | undefined): Promise<void> {
    if (this.looking && code === this.code) return this.looking;
    this.code = code;
    return this.restart();
  }

  /** Asks for a chair that the computer holds at a table that has begun. */
  readonly askForChair = (seat: number) =>
    this.run(async () => {
      const { session } = this.snapshot();
      if (session?.kind !== 'join') return;
      await this.amend(session, { seat });
      this.change({ chairs: [] });
      await this.enter({ ...session, seat });
    });

  readonly act = (type: RoomActionType, fields: ActionFields = {}) =>
    this.run(async () => void (await this.send(type, fields)));

  /** Gives the chair back before the game begins. */
  readonly leave = () =>
    this.run(async () => {
      this.leaving = true;
      try {
        // An older action may have gone out in its place.
        if ((await this.send('leave')) !== 'leave') return;
      } catch (error) {
        if (!departureOf(error)) throw error;
      } finally {
        this.leaving = false;
      }
      await this.hold(null);
      this.change({ room: null, notice: 'left' });
    });

  /** Sends again what has not been answered. */
  readonly retry = () => {
    const { room, session } = this.snapshot();
    if (!session?.pending) return this.restore();
    const { type } = session.pending;
    if (!room) return this.restore();
    // Only whoever leaves a running card table keeps the chair.
    const keepsChair = isCardGame(room.game) && room.phase !== 'lobby';
    return type === 'leave' && !keepsChair ? this.leave() : this.act(type);
  };

  /** The player is done with this table. */
  readonly forget = () =>
    this.run(async () => {
      await this.hold(null);
      this.change({ room: null });
    });

  /** Another table: against the computer at once, else as the player then chooses. */
  readonly again = async (): Promise<void> => {
    const solo = onlySolo(this.opening) && isCardGame(this.snapshot().form.game);
    if ((await this.forget()) && solo) await this.create({ solo });
  };

  readonly claimLegacy = () =>
    this.run(async () => {
      const { legacySeat } = this.snapshot();
      if (legacySeat) await this.claim(legacySeat);
    });

  readonly recover = () => this.run(() => this.takeOver());

  /** The seat from before the sign-in is somebody else's. */
  declineLegacy(): void {
    this.change({ legacySeat: null });
  }

  tell(notice: OnlineTableState['notice']): void {
    this.change({ notice });
  }

  async keepResult(): Promise<void> {
    const { room } = this.snapshot();
    // Whoever waited for a chair has not played.
    if (room?.phase !== 'finished' || lateRequest(room)) return;
    const { check } = this.stay.bounds();
    const finishedAt = new Date(this.ports.now()).toISOString();
    const kept = await this.ports.keepResult(roomResult(room, finishedAt)).then(
      () => 'saved' as const,
      () => 'error' as const,
    );
    try {
      check();
      this.change({ kept });
    } catch {
      // The result is kept all the same; only nobody is there to be told.
    }
  }

  /** Reads the table and shows it. */
  async refresh(signal?: AbortSignal): Promise<number> {
    const { busy, session, room: before } = this.snapshot();
    if (busy && session?.pending && !this.leaving) {
      // All hear of a move before its answer is here, and that shows the same table, or its end.
      await this.step;
      const { room } = this.snapshot();
      if (room !== before) return (room ?? before)!.revision;
    }
    const room = await this.read(signal);
    if (!signal?.aborted) this.takeIn(room);
    return room.revision;
  }

  /** The table has come by itself: what waited for a line goes out as well. */
  private takeIn(room: RoomView): void {
    this.apply(room);
    this.resend();
    this.accountClaim.lineIsBack();
    this.claimSeat();
  }

  /** A kept move blocks every other one, so it goes out again as soon as the table is in reach. */
  private resend(): void {
    const { room, session, busy } = this.snapshot();
    if (!room || !session?.pending || busy) return;
    // The set-up of a solo table repeats its own steps.
    if (!soloSetupStep(room, session)) void this.retry();
  }

  ticket(signal: AbortSignal): Promise<unknown> {
    const { code, identity } = this.seat();
    return this.requests.ticket(code, { ...this.call(signal), token: identity.token });
  }

  /** What the live channel reports of itself. */
  readonly heard = (status: RealtimeStatus, error?: unknown): void => {
    if (this.leaving) return;
    const notice = status === 'offline' ? 'offline' : null;
    if (notice !== this.snapshot().notice) this.change({ notice });
    if (status === 'terminal') void this.fail(error);
  };

  claimSeat(): void {
    if (!this.snapshot().busy) this.accountClaim.make();
  }

  /** Whether the seat is still to be bound to the account. */
  claimPending(): boolean {
    return this.accountClaim.isPending;
  }

  private claimForStay(): AccountClaim {
    const { signal } = this.stay.bounds();
    return new AccountClaim({
      facts: () => this.claimFacts(),
      claim: (seat) => this.claim(seat),
      tell: (outcome) => {
        if (!signal.aborted) this.change(outcome);
      },
    });
  }

  private get seatsAccounts(): boolean {
    return !this.ports.rooms || this.ports.rooms.grants === true;
  }

  private claimFacts(): SeatClaimFacts {
    const { scope, room, session, legacySeat, accountSeat } = this.snapshot();
    return {
      scope,
      grants: this.seatsAccounts,
      roomCode: room?.code,
      saved: session,
      legacy: !!legacySeat,
      accountSeat: seatAtTable(accountSeat, this.accountSeatCode, room?.code),
    };
  }

  /** One step of the player's at a time; tells whether it came to its end. */
  private run(step: () => Promise<void>): Promise<boolean> {
    if (this.snapshot().busy) return Promise.resolve(false);
    const outcome = this.carryOut(step);
    this.step = outcome;
    return outcome;
  }

  private async carryOut(step: () => Promise<void>): Promise<boolean> {
    const { signal } = this.stay.bounds();
    if (signal.aborted) return false;
    this.change({ busy: true, problem: null });
    try {
      await step();
      return !signal.aborted;
    } catch (error) {
      if (!signal.aborted) await this.fail(error);
      return false;
    } finally {
      if (!signal.aborted) this.change({ busy: false });
    }
  }

  private async fail(error: unknown): Promise<void> {
    const { session, room } = this.snapshot();
    const ended = endsTable(error);
    if (losesSeat(error)) this.refusedToken = session?.identity.token ?? null;
    // What an account has here can only be had with its session.
    if (codeOf(error) === 'unauthenticated') this.forgetOffers();
    const code = session?.code ?? this.code;
    if (isGone(error) && code) this.ports.forgetTable(code);
    this.change({
      room: ended ? null : room,
      problem: { error, session },
      chairs: chairsOf(error),
    });
    if (session && error instanceof RoomError && error.game) {
      await this.amend(session, { game: error.game }).catch(() => undefined);
    }
    if (session?.code && codeOf(error) === 'seat_recovered') await this.offerBack(session);
    // Nobody can go back to a seat that was given up, nor to a table that is gone.
    const over = departureOf(error) || (isGone(error) && !this.opening.initialCode);
    if (over) await this.hold(null).catch(() => undefined);
  }

  /** The seat has moved to another device: nothing waits here, and the account can take it back. */
  private async offerBack(seat: RoomSession): Promise<void> {
    const lost = () => undefined;
    await this.amend(seat, { pending: undefined }).catch(lost);
    if (seat.code && this.snapshot().scope) await this.lookUp(seat.code).catch(lost);
  }

  private load(): Promise<void> {
    // The last seat on the device may by now be one at another table.
    this.store = null;
    const looking = this.look().finally(() => {
      if (this.looking === looking) this.looking = null;
    });
    this.looking = looking;
    return looking;
  }

  private async look(): Promise<void> {
    const { signal } = this.stay.bounds();
    let standing: Standing = 'known';
    try {
      await this.findSeat();
      this.change({ problem: null, notice: null });
    } catch (error) {
      if (signal.aborted) return;
      // Whoever was refused a chair last time has none to miss, and nobody misses an old table
      // against the computer: the next one is set up.
      if (isUnknown(error) || (isGone(error) && onlySolo(this.opening))) {
        this.change({ problem: null, notice: null });
        await this.hold(null).catch(() => undefined);
      } else {
        await this.fail(error);
      }
      const { scope } = this.snapshot();
      // Whatever the service has said, the line is back.
      if (isRefusal(error)) this.change({ notice: null });
      // Nobody sits down before it is known whose seat that is.
      if (!isRefusal(error) || scope === undefined) {
        standing = this.standingOff(this.snapshot().session?.code);
      }
    }
    // A covered app has taken in no table: it looks anew when it is back.
    if (signal.aborted || !this.visible) return;
    this.change({ standing });
    this.resend();
  }

  private async findSeat(): Promise<void> {
    const { check } = this.stay.bounds();
    const scope = this.ports.endpoint ? await this.seats.account() : null;
    check();
    this.change({ scope });
    this.keepFormFor(scope);

    const places = await this.places();
    check();
    const { code } = this;
    const waits = this.awaits;
    const { at, wayBack } = firstSeat({ code, solo: onlySolo(this.opening), waits }, places);
    this.change({ wayBack });
    if (at) await this.beginAt(at, waits);
  }

  private async places(): Promise<Place[]> {
    const { code, opening } = this;
    const { initialGame: game, gathering } = opening;
    const { scope, form } = this.snapshot();
    const opened = { code, game, chosen: form.game, gatheringCode: gathering?.nuvraCode };
    const sessions = await this.sessions();
    return findPlaces(opened, {
      last: () => sessions.load(),
      recent: () => sessions.recent(game),
      remembered: this.ports.tables(),
      seatAt: (other) => this.keptAt(other, scope),
      guestSeatAt: (other) => this.keptAt(other),
      accountSeatAt: async (other) =>
        scope && this.seatsAccounts ? this.seats.lookup(other) : undefined,
      glance: ({ identity }, other) =>
        this.requests.glance(other, { ...this.call(), token: identity.token }),
    });
  }

  private async beginAt(place: Place, waits: boolean): Promise<void> {
    const { seat, isGuests, accountSeat = null, table } = place;
    const code = seat?.code ?? this.code;
    this.accountSeatCode = accountSeat ? code : undefined;
    this.change({ accountSeat, legacySeat: isGuests ? seat : null });
    if (isGuests) return;
    if (seat) {
      const { name, avatarId } = seat.identity;
      const { form } = this.snapshot();
      this.change({ session: seat, form: form.changedHere ? form : { ...form, name, avatarId } });
    }
    if (table instanceof Error) throw table;
    if (table) {
      await this.arrive(table);
      this.code = code;
    } else if (seat && !seat.code && (waits || seat.solo)) {
      // Whoever has just asked for a table waits for it; others may have changed their mind.
      await this.open(seat);
    }
  }

  /** What somebody typed is not for the next one who signs in. */
  private keepFormFor(scope: string | null): void {
    const before = this.formScope;
    this.formScope = scope;
    if (before === undefined || before === scope) return;
    const { form } = this.snapshot();
    this.change({ form: { ...form, ...usualIdentity(this.opening), changedHere: false } });
  }

  private async keptAt(code: string, accountScope?: string | null): Promise<RoomSession | null> {
    const context = { game: this.opening.initialGame, initialCode: code, accountScope };
    return new RoomSessionStore(await this.ports.storage(), context, isRoomSession).load();
  }

  /** The last request for a table of that game, if nobody has answered it. */
  private async askedFor(game: RoomGame): Promise<RoomSession | null> {
    const { scope: accountScope } = this.snapshot();
    const gatheringCode = this.opening.gathering?.nuvraCode;
    const context = { game, gatheringCode, accountScope, createOnly: true };
    const storage = await this.ports.storage();
    return new RoomSessionStore(storage, context, isRoomSession).load();
  }

  private sessions(): Promise<RoomSessionStore<RoomSession>> {
    if (!this.store) {
      const { gathering } = this.opening;
      const { game } = this.snapshot().form;
      const { signal } = this.stay.bounds();
      const context = {
        game,
        initialCode: this.code,
        gatheringCode: gathering?.nuvraCode,
        accountScope: this.snapshot().scope,
        isCurrent: () => !signal.aborted,
      };
      const opening = this.ports
        .storage()
        .then((storage) => new RoomSessionStore(storage, context, isRoomSession));
      this.store = opening;
      opening.catch(() => {
        if (this.store === opening) this.store = null;
      });
    }
    return this.store;
  }

  /**
   * Holds a seat, or none, and keeps it on the device. It counts at once, so that steps side by side
   * build on each other's changes; one that could not be kept is taken back.
   */
  private async hold(next: RoomSession | null): Promise<void> {
    const { check } = this.stay.bounds();
    const { session: before } = this.snapshot();
    const sessions = this.sessions();
    this.change({ session: next });
    try {
      await (await sessions).save(next);
    } catch {
      check();
      if (this.snapshot().session === next) this.change({ session: before });
      throw new Error('storage');
    }
    check();
    // A table that is being opened has none yet, whatever was played here before.
    this.code = next?.code ?? this.opening.initialCode;
    if (!next || next.code) this.awaits = false;
    // The game that was left for another one may still go on.
    if (next) return;
    if (before?.code) this.ports.forgetTable(before.code);
    this.refusedToken = before?.identity.token ?? this.refusedToken;
    this.store = null;
    this.requests.retire();
    this.forgetOffers();
    // The name was that seat's.
    const usual = usualIdentity(this.opening);
    if (!this.snapshot().form.changedHere && usual.name) this.fill(usual);
  }

  /** Changes the seat as it is held by now, unless it is another one. */
  private async amend(seat: RoomSession, changes: Partial<RoomSession>): Promise<void> {
    const { session } = this.snapshot();
    if (session?.identity.token !== seat.identity.token) return;
    await this.hold({ ...session, ...changes });
  }

  private forgetOffers(): void {
    this.accountSeatCode = undefined;
    this.change({ accountSeat: null, legacySeat: null });
  }

  private async lookUp(code: string): Promise<AccountSeat | null> {
    const { check } = this.stay.bounds();
    const accountSeat = await this.seats.lookup(code);
    check();
    this.accountSeatCode = accountSeat ? code : undefined;
    this.change({ accountSeat });
    return accountSeat;
  }

  private async open(session: RoomSession): Promise<void> {
    const { gathering } = session;
    this.awaits = true;
    const asking = this.requests.create(createBody(session), gathering, this.call());
    const room = await asking.catch((error: unknown) => {
      if (isRefusal(error)) this.awaits = false;
      throw error;
    });
    await this.seated(session, room);
  }

  private async joinTyped(): Promise<void> {
    const { form, session: held } = this.snapshot();
    const typed = readTableCode(form.code, this.ports.endpoint);
    if (!typed.ok) throw new Error('not_found');
    const { code } = typed;
    // A seat of this table that the service still knows is worth more than a new one.
    if (held?.code === code && held.identity.token !== this.refusedToken) {
      const { name, avatarId } = form;
      const identity = roomIdentity.parse({ ...held.identity, name, avatarId });
      await this.hold({ ...held, identity });
      return this.enter({ ...held, identity });
    }
    if (await this.seatedInOtherWindow(code)) return;
    if (await this.seatedElsewhere(code)) return;
    const session = joiningSession(form, this.opening, code, this.ports.uuid);
    await this.hold(session);
    await this.askToJoin(session, code);
  }

  /** Goes on with a seat that was taken since this window was opened, unless it was given up again. */
  private async seatedInOtherWindow(code: string): Promise<boolean> {
    const { check } = this.stay.bounds();
    const kept = await this.keptAt(code, this.snapshot().scope);
    check();
    if (!kept || kept.identity.token === this.refusedToken) return false;
    await this.hold(kept);
    try {
      this.apply(await this.read());
      return true;
    } catch (error) {
      check();
      if (codeOf(error) !== 'unauthorized') throw error;
      return false;
    }
  }

  private async enter(session: RoomSession): Promise<void> {
    const { code, identity } = session;
    if (!code || (await this.seatedElsewhere(code, identity.playerId))) return;
    await this.askToJoin(session, code);
  }

  /** Whether the account holds another seat at the table: that one is offered instead. */
  private async seatedElsewhere(code: string, playerId?: string): Promise<boolean> {
    const known = this.snapshot().scope && this.seatsAccounts;
    const seat = known ? await this.lookUp(code) : null;
    return seat !== null && seat.playerId !== playerId;
  }

  private async askToJoin(session: RoomSession, code: string): Promise<void> {
    const { identity, seat } = session;
    const ask = (body: object) =>
      this.requests.room(code, { ...this.call(), method: 'POST', body });
    try {
      return await this.seated(session, await ask({ ...identity, seat }));
    } catch (error) {
      if (codeOf(error) !== 'seat_taken' || seat === undefined) throw error;
    }
    // Asks without a chair, which brings those that are still to be had.
    await this.amend(session, { seat: undefined });
    const room = await ask(identity).catch((error: unknown) => {
      throw new RoomError('seat_taken', undefined, chairsOf(error));
    });
    await this.seated(session, room);
  }

  private async seated(session: RoomSession, room: RoomView): Promise<void> {
    const { code, game, expiresAt } = room;
    await this.amend(session, { code, game, expiresAt });
    const { name, avatarId } = session.identity;
    const { changedHere } = this.snapshot().form;
    this.opening.onIdentity({ name, avatarId, changedHere });
    await this.arrive(room);
  }

  private async takePreparedChair(): Promise<void> {
    const { form } = this.snapshot();
    const { gathering, initialCode } = this.opening;
    if (!gathering || !initialCode) return;
    if (await this.seatedInOtherWindow(initialCode)) return;
    if (await this.seatedElsewhere(initialCode)) return;
    const session = joiningSession(form, this.opening, initialCode, this.ports.uuid);
    await this.hold(session);

    const { check } = this.stay.bounds();
    const { identity } = session;
    const { playerId, token } = identity;
    const reply = await this.ports.sit(gathering.nuvraCode, initialCode, { playerId, token });
    check();
    const room = parseRoom(reply);
    const listed = room.players.find(({ id }) => id === playerId);
    const { name, avatarId } = listed ?? identity;
    const { code, game, expiresAt } = room;
    await this.amend(session, { code, game, expiresAt, identity: { ...identity, name, avatarId } });
    this.change({ form: { ...form, name, avatarId } });
    await this.arrive(room);
  }

  /** Shows a table as the web service gave it or, where it is played elsewhere, as it is there. */
  private async arrive(room: RoomView): Promise<void> {
    this.apply(this.ports.rooms ? await this.read() : room);
  }

  /** Gives the type of what was sent: an action still without an answer goes first. */
  private async send(
    type: RoomActionType,
    fields: ActionFields = {},
  ): Promise<RoomActionType | null> {
    // Once the game runs, the seat could no longer be bound to the account.
    if (type === 'start' || type === 'bot-fill') await this.accountClaim.making;
    const { room, session } = this.snapshot();
    if (!room || !session?.code) return null;
    const { round, revision } = room;
    const requestId = this.ports.uuid();
    const pending = session.pending ?? { requestId, type, round, revision, ...fields };
    await this.amend(session, { pending });

    const { token } = session.identity;
    const call = { ...this.call(), method: 'PATCH' as const, body: pending, token };
    let answer: RoomView;
    try {
      answer = await this.requests.room(session.code, call);
    } catch (error) {
      if (!settlesPending(error)) throw error;
      await this.amend(session, { pending: undefined });
      this.apply(await this.read());
      throw error;
    }
    await this.amend(session, { pending: undefined });
    this.apply(answer);
    return pending.type;
  }

  private async claim(seat: RoomSession): Promise<void> {
    const { code, identity } = seat;
    if (!code || !this.snapshot().scope) return;
    const { check } = this.stay.bounds();
    const room = parseRoom(await this.seats.claim(code, identity.token));
    check();
    const bound = { game: room.game, accountBound: true as const };
    if (seat === this.snapshot().legacySeat) await this.hold({ ...seat, ...bound });
    else await this.amend(seat, bound);
    const { playerId, name, avatarId } = identity;
    this.accountSeatCode = code;
    this.change({ legacySeat: null, accountSeat: { playerId, name, avatarId } });
    await this.arrive(room);
  }

  /** Takes the account's seat over from another device. */
  private async takeOver(): Promise<void> {
    const { accountSeat, session, form } = this.snapshot();
    const code = this.accountSeatCode;
    if (!accountSeat || !code) throw new Error('unavailable');
    const { check } = this.stay.bounds();
    const ours = session?.code === code && session.identity.playerId === accountSeat.playerId;
    const previous = ours ? session : undefined;
    const { seat, recovery } = takingSeat(
      code,
      accountSeat,
      form,
      this.opening,
      this.ports.uuid,
      previous,
    );
    const reply = await this.seats
      .recover(
        code,
        recovery,
        () => this.hold({ ...seat, recovery }),
        (refusal) =>
          this.hold(refusal === 'recovery_limit' && recovery.previous ? recovery.previous : seat),
      )
      .catch((error: unknown) => {
        // It was given up on another device meanwhile.
        throw isUnknown(error) ? new RoomError('unauthorized', 'left') : error;
      });
    check();
    const room = parseRoom(reply);
    await this.hold({ ...seat, game: room.game, ...(playsAlone(room) && { solo: true }) });
    await this.arrive(room);
  }

  private seat(): RoomSession & { code: string } {
    const { session } = this.snapshot();
    if (!session?.code) throw new Error('unavailable');
    return { ...session, code: session.code };
  }

  private read(signal?: AbortSignal): Promise<RoomView> {
    const { code, identity } = this.seat();
    return this.requests.room(code, { ...this.call(signal), token: identity.token });
  }

  private apply(view: RoomView): void {
    const { session, room, notice } = this.snapshot();
    if (!session) return;
    // Whatever brought the table, the line is back.
    if (notice === 'offline') this.change({ notice: null });
    const taken = adoptedSeat(session, view);
    if (taken) {
      const identity = { ...session.identity, playerId: taken };
      void this.hold({ ...session, identity, seat: undefined }).catch(() => undefined);
    }
    if (view.code !== session.code || view.selfId !== (taken ?? session.identity.playerId)) return;
    if (!this.visible) this.change({ room: null });
    else if (room?.code !== view.code || room.revision <= view.revision) {
      if (!room || !sameButClock(room, view)) this.change({ room: view });
      // What was said of the last move is no answer to the next question.
      const asked = room && !myTurnIn(room) && myTurnIn(view);
      if (asked && settlesPending(this.snapshot().problem?.error)) this.change({ problem: null });
    }
  }

  /** `earlier` ends the request before the stay does. */
  private call(earlier?: AbortSignal): { bounds: Bounds } {
    const { check, signal } = this.stay.bounds();
    return { bounds: { check, signal: earlier ?? signal } };
  }
}
