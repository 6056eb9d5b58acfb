import { isEvening } from './lifetime';
import { isFull, removePlayer } from './lobby';
import { isShown, type PlaysElsewhere } from './presence';
import { hasLeft, type Key, keyAt, positionOf, type Table } from './table';
import type { Shown, TableRepository } from './table-repository';

/** Whoever is at another table has gone on to it after so long: a short look there costs no chair. */
const GONE_ON_MS = { guest: 30_000, host: 60_000 };

/** When a new table is opened, its players may still read for so long how the last game has ended. */
const READING_MS = 60_000;

/**
 * Whether both seats belong to one phone. Older apps don't name theirs: then the guest tells, unless two may
 * only have the same name.
 */
const isSamePerson = (one: Partial<Key>, other: Key): boolean =>
  one.device && other.device
    ? one.device === other.device
    : one.guest !== undefined && one.guest === other.guest && !one.guessed && !other.guessed;

/** At which of an evening's tables its guests are: they may sit at several that have not begun. */
export class Whereabouts {
  constructor(
    private readonly repository: TableRepository,
    private readonly now: () => number,
    private readonly isRunning: (table: Table) => boolean,
  ) {}

  /** The player's phone shows the table, rather than that it asks from home. */
  markShown({ code, phase }: Table, playerId: string): void {
    const shown = { at: this.now(), isGame: phase !== 'lobby' };
    this.repository.find(code)!.shown.set(playerId, shown);
  }

  isHere({ code }: Table, playerId: string): boolean {
    const shown = this.repository.find(code)!.shown.get(playerId);
    return shown !== undefined && isShown(shown.at, this.now());
  }

  hostIsElsewhere(table: Table): boolean {
    return this.isElsewhere(table, keyAt(table, table.hostId));
  }

  /** Whether a player plays at another table since they looked at this one, which has not begun. */
  playsElsewhere(table: Table, playerId: string): PlaysElsewhere {
    const { code, phase } = table;
    if (phase !== 'lobby' || !isEvening(table, this.now())) return false;
    const here = this.lastHere(table, playerId);
    const games = this.shownElsewhere(table, keyAt(table, playerId)).filter(
      ({ at, isGame }) => isGame && at > here,
    );
    if (games.some(({ isOver }) => !isOver)) return 'still';
    return this.repository.find(code)!.playElsewhere[playerId] || games.length > 0;
  }

  /** The table for somebody who comes: where it is full, a chair is free whose owner has gone on. */
  freeChair(table: Table): Table {
    if (!isFull(table) || table.bots.length > 0 || !isEvening(table, this.now())) return table;
    const { players, hostId, reserved } = table;
    const isQuiet = (id: string, silence: number) =>
      this.lastHere(table, id) + silence <= this.now();
    const gone = players.find(
      ({ id }) =>
        id !== hostId && isQuiet(id, GONE_ON_MS.guest) && this.isElsewhere(table, keyAt(table, id)),
    );
    if (gone) return removePlayer(table, gone.id, 'left');
    const kept = reserved.findLast(({ guestId }) => this.isElsewhere(table, { guest: guestId }));
    if (kept) return { ...table, reserved: reserved.filter((chair) => chair !== kept) };
    const hostIsGone =
      isQuiet(hostId, GONE_ON_MS.host) && this.playsElsewhere(table, hostId) === 'still';
    return hostIsGone ? removePlayer(table, hostId, 'left') : table;
  }

  private lastHere({ code, openedAt = 0 }: Table, playerId: string): number {
    const shown = this.repository.find(code)!.shown.get(playerId);
    return shown?.at ?? Math.max(openedAt, this.repository.since);
  }

  private isElsewhere(table: Table, whose: Partial<Key> | undefined): boolean {
    const isNew = (table.openedAt ?? 0) + READING_MS > this.now();
    return this.shownElsewhere(table, whose).some(
      ({ at, isGame, isOver }) => isShown(at, this.now()) && !(isNew && isGame && isOver),
    );
  }

  /** What somebody's phone has shown of the evening's other tables, and whether a game is over for them. */
  private shownElsewhere(
    { code, gathering }: Table,
    whose: Partial<Key> = {},
  ): (Shown & { isOver: boolean })[] {
    if (!gathering) return [];
    return this.repository.inUse(gathering).flatMap(({ table, shown }) => {
      if (table.code === code) return [];
      const keys = table.keys.filter((key) => !key.gone && isSamePerson(whose, key));
      return keys.flatMap(({ playerId }) => {
        const last = shown.get(playerId);
        return last
          ? [{ ...last, isOver: !this.isPlaying(table, playerId, [...shown.values()]) }]
          : [];
      });
    });
  }

  /** Not whoever only asked for a chair there, nor in a game that no phone shows any more. */
  private isPlaying(table: Table, playerId: string, shown: readonly Shown[]): boolean {
    const isPlayer = positionOf(table, playerId) >= 0 && !hasLeft(table, playerId);
    return isPlayer && shown.some(({ at }) => isShown(at, this.now())) && this.isRunning(table);
  }
}
