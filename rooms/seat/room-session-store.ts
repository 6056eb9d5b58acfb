import { z } from 'zod';

import { serviceClock } from '@/account/service-clock';
import { failure } from '@/contracts/refusals';
import type { RoomGame } from '@/contracts/table/games';
import { roomCode } from '@/contracts/table/identity';
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

/** The fields of a seat that the store itself uses. */
type StoredSeat = {
  kind: 'create' | 'join';
  requestId: string;
  game: string;
  gathering?: { nuvraCode: string };
  code?: string;
  expiresAt?: string;
  pending?: unknown;
};

type Context = {
  game: RoomGame;
  /** The code of the table whose seat is wanted. */
  initialCode?: string;
  gatheringCode?: string;
  /** Whether to find only a request for a new table that the service has not answered. */
  createOnly?: boolean;
  /**
   * The signed-in account. The seats of each account are stored apart, and so are those taken
   * without one.
   */
  accountScope?: string | null;
  /**
   * Returns false once the store must refuse all work, for example because another user has signed
   * in.
   */
  isCurrent?: () => boolean;
};

const LAST = 'room.v2.last';
/** Older versions of the app kept only one seat, under this key. */
const OLD_SEAT_KEY = 'play-room.v1';
const CREATE = 'room.v2.create.';
/** Written over a seat that is no longer needed, because a `KeyValueStore` never deletes. */
const CLEARED = 'null';

const USED = 'room.v2.used';
const MOST_KEPT = 40;
const DAY = 24 * 60 * 60_000;
/** Longer than a table normally waits for its evening, even if the evening is moved. */
const LONGEST_WAIT = 180 * DAY;

/**
 * How long a game's tile may lead back to a table after the seat was last used. Players may
 * continue a game on later evenings, as a table lasts while they keep coming back.
 */
const LASTS = 7 * DAY;

/**
 * When each seat was last used. `waits` marks a seat whose table was opened days before its
 * evening.
 */
const usedSeats = z.array(
  z.object({
    code: roomCode,
    at: z.number(),
    game: z.string().optional(),
    waits: z.literal(true).optional(),
    /** Set once the player is done with the table. */
    done: z.literal(true).optional(),
  }),
);
type UsedSeat = z.infer<typeof usedSeats>[number];

function readUsed(text: string | null): UsedSeat[] {
  try {
    return usedSeats.parse(JSON.parse(text ?? '[]'));
  } catch {
    return [];
  }
}

/** Whether the game's tile may still lead the player back to this table. */
const leadsBack = ({ done, at }: UsedSeat, now: number) => !done && now - at < LASTS;

/**
 * Identifies a player's stay at a table. It is another one once the player has asked for the seat
 * again, or has been admitted.
 */
const stayOf = ({ code, game, requestId, expiresAt }: StoredSeat): string =>
  [code, game, requestId, expiresAt].join();

const roomKey = (code: string) => `room.v2.room.${code}`;

const createKey = (game: string, gatheringCode = 'ordinary') =>
  `${CREATE}${encodeURIComponent(gatheringCode)}.${encodeURIComponent(game)}`;

const isRoomCode = (code: unknown): code is string => roomCode.safeParse(code).success;

/** Returns the key under which a seat is stored. */
function keyOf({ kind, code, game, gathering }: StoredSeat): string {
  if (code ? !isRoomCode(code) : kind !== 'create') throw failure('storage');
  return code ? roomKey(code) : createKey(game, gathering?.nuvraCode);
}

/**
 * Stores this device's seats at online tables, so that players find their tables again after
 * closing the screen or the app.
 */
export class RoomSessionStore<Seat extends StoredSeat> {
  private readonly writes = new OperationChain();
  /** Writes the entries that lead to the seats, apart from `writes`, so that no request waits. */
  private readonly pointerWrites = new OperationChain();
  private readonly context: Context;
  private readonly prefix: string;
  /** The stay (`stayOf`) for which these entries were written last. */
  private pointedAt = '';

  constructor(
    private readonly storage: KeyValueStore,
    context: Context,
    private readonly valid: (value: unknown) => value is Seat,
  ) {
    this.context = { ...context };
    const { accountScope } = context;
    this.prefix = accountScope ? `room.account.v1.${encodeURIComponent(accountScope)}.` : '';
  }

  async read(key: string): Promise<Seat | null> {
    const text = await this.get(key);
    try {
      const seat: unknown = JSON.parse(text ?? CLEARED);
      return this.valid(seat) ? seat : null;
    } catch {
      return null;
    }
  }

  /** Returns the seat to continue with, or null. */
  async load(): Promise<Seat | null> {
    const { game, initialCode, gatheringCode, createOnly } = this.context;
    if (initialCode) return isRoomCode(initialCode) ? this.seatAt(initialCode) : null;
    if (gatheringCode || createOnly) {
      const seat = await this.read(createKey(game, gatheringCode));
      const opening = seat?.kind === 'create' && !seat.code && seat.game === game;
      return opening && seat.gathering?.nuvraCode === gatheringCode ? seat : null;
    }

    const last = await this.get(LAST);
    if (last) {
      const seat = await this.follow(last).catch(() => undefined);
      this.ensureCurrent();
      if (seat !== undefined) return seat;
    }
    return this.readSingle();
  }

  /** Returns the tables of a game where this device used a seat lately, the last one first. */
  async recent(game: RoomGame): Promise<{ code: string; done?: boolean }[]> {
    const now = serviceClock.now();
    const used = readUsed(await this.get(USED));
    return used.filter((seat) => seat.game === game && now - seat.at < LASTS);
  }

  /**
   * Returns the codes of the tables that the player is not done with, of all games. The one where
   * this device used a seat last comes first.
   */
  async unfinished(): Promise<string[]> {
    const now = serviceClock.now();
    const used = readUsed(await this.get(USED));
    // Older versions of the app noted only the last seat.
    const last = (await this.load())?.code;
    const isDone = used.some(({ code, done }) => code === last && done);
    const open = used.filter((seat) => leadsBack(seat, now)).map(({ code }) => code);
    return [...new Set([...(last && !isDone ? [last] : []), ...open])];
  }

  /**
   * Saves the seat as it is at the time of the call. Null gives up the last one, which can then
   * only be found by its table's code.
   *
   * Resolves once the seat itself is saved. If the app ends before it has written the pointers to
   * it, the list of active tables still leads there, and a request for a new table is repeated with
   * the same id.
   */
  async save(seat: Seat | null): Promise<void> {
    if (!seat) {
      const cleared = this.pointerWrites.run(() => this.clear());
      // The next seat is saved only after that: its own pointers would be cleared, too.
      return this.writes.run(() => cleared);
    }
    const text = JSON.stringify(seat);
    const copy: unknown = JSON.parse(text);
    if (!this.valid(copy)) throw failure('storage');
    const saved = this.writes.run(() => this.set(keyOf(copy), text));
    // The phone is about to send an action, and writes the pointers once that is answered.
    if (copy.pending) return saved;
    void this.pointerWrites
      .run(() => saved.then(() => this.writePointers(copy)))
      .catch(() => undefined);
    return saved;
  }

  /** Forgets the seat at a table, also for the table's link. */
  forget(code: string): Promise<void> {
    return this.writes.run(() => this.set(roomKey(code), CLEARED));
  }

  /**
   * Marks seats that the player is done with. If another window has taken a new seat at one of
   * these tables meanwhile, that table is not marked.
   */
  markDone(seats: readonly Seat[]): Promise<void> {
    return this.pointerWrites.run(async () => {
      const used = readUsed(await this.get(USED));
      const left = new Set<string>();
      for (const seat of seats) {
        const { code } = seat;
        const stored = code && (await this.read(roomKey(code)));
        if (!stored || stayOf(stored) !== stayOf(seat)) continue;
        left.add(code);
        // Otherwise, the next saving of the seat would remove the mark.
        this.pointedAt = stayOf(seat);
      }
      const isLeft = ({ code, done }: UsedSeat) => !done && left.has(code);
      if (!used.some(isLeft)) return;
      const now = used.map((seat) => (isLeft(seat) ? { ...seat, done: true } : seat));
      await this.set(USED, JSON.stringify(now));
    });
  }

  private async seatAt(code: string): Promise<Seat | null> {
    const seat = await this.read(roomKey(code));
    if (seat?.code === code) return seat;
    const single = await this.readSingle();
    return single?.code === code ? single : null;
  }

  private async readSingle(): Promise<Seat | null> {
    return this.prefix ? null : this.read(OLD_SEAT_KEY);
  }

  /**
   * Returns the seat to which `pointer` leads; undefined if it leads nowhere, null if the seat was
   * given up.
   */
  private async follow(pointer: string): Promise<Seat | null | undefined> {
    const last: { code?: unknown; intent?: unknown } | null = JSON.parse(pointer);
    if (last === null) return null;
    if (isRoomCode(last.code)) {
      const seat = await this.read(roomKey(last.code));
      if (seat?.code === last.code) return seat;
    }
    const { intent } = last;
    return typeof intent === 'string' && intent.startsWith(CREATE) ? this.read(intent) : undefined;
  }

  private async clear(): Promise<void> {
    this.pointedAt = '';
    const { game, gatheringCode } = this.context;
    await this.set(createKey(game, gatheringCode), CLEARED);
    await this.set(LAST, CLEARED);
    await this.set(OLD_SEAT_KEY, CLEARED);
  }

  /** Writes the entries that lead to the seat, unless they were written for this stay before. */
  private async writePointers(seat: Seat): Promise<void> {
    if (stayOf(seat) === this.pointedAt) return;
    const { kind, code, game, gathering, requestId } = seat;
    const intent = createKey(game, gathering?.nuvraCode);
    // Comes first: if the app ends now, `LAST` still leads to the request for this new table.
    if (code) await this.noteUse(seat, code);
    await this.set(LAST, JSON.stringify(code ? { code } : { intent }));
    if (!this.prefix) await this.set(OLD_SEAT_KEY, JSON.stringify(seat));
    const answered = code && kind === 'create' && (await this.read(intent));
    if (answered && answered.requestId === requestId) await this.set(intent, CLEARED);
    this.pointedAt = stayOf(seat);
  }

  /**
   * Notes the use of a seat. Beyond `MOST_KEPT` seats, old ones are cleared, or they would fill a
   * browser's storage. Seats at tables that wait for their evening stay: without an account, a
   * player could not get such a seat back.
   */
  private async noteUse({ game, expiresAt = '' }: Seat, code: string): Promise<void> {
    const now = serviceClock.now();
    // Most tables last about a day. One that lasts longer waits for its evening.
    const isEarly = Date.parse(expiresAt) - now > 2 * DAY;
    const before = readUsed(await this.get(USED));
    const others = before.filter((other) => other.code !== code);
    // A seat once marked keeps its mark, because the evening may have been moved since.
    const waits = isEarly || before.find((other) => other.code === code)?.waits;
    const used: UsedSeat[] = [{ code, at: now, game, ...(waits && { waits }) }, ...others];
    // Games that the player is done with must not push out one that still goes on.
    const isOpen = (seat: UsedSeat) => Number(leadsBack(seat, now));
    const last = [...used].sort((a, b) => isOpen(b) - isOpen(a)).slice(0, MOST_KEPT);
    const isKept = (seat: UsedSeat) =>
      last.includes(seat) || (seat.waits && now - seat.at < LONGEST_WAIT);
    for (const old of used) if (!isKept(old)) await this.set(roomKey(old.code), CLEARED);
    await this.set(USED, JSON.stringify(used.filter(isKept)));
  }

  private async get(key: string): Promise<string | null> {
    this.ensureCurrent();
    const text = await this.storage.get(this.prefix + key);
    this.ensureCurrent();
    return text;
  }

  private async set(key: string, text: string): Promise<void> {
    this.ensureCurrent();
    await this.storage.set(this.prefix + key, text);
    this.ensureCurrent();
  }

  private ensureCurrent(): void {
    if (this.context.isCurrent?.() === false) throw failure('identity_changed');
  }
}
