import { isEvening } from './lifetime';
import { isFull, removePlayer } from './lobby';
import { isShown, type PlaysElsewhere } from './presence';
import { hasLeft, type Key, keyAt, positionOf, type Table } from './table';
import type { LoadedTable, Shown, TableRepository } from './table-repository';

/**
 * How long players must not have looked at this table before they can lose their chair to a
 * newcomer. A short look at another table costs no chair.
 */
const GONE_ON_MS = { guest: 30_000, host: 60_000 };

/**
 * How long players may still be reading the result of their last game: after a new table is opened,
 * and after their phones have stopped asking for the old one.
 */
const READING_MS = 60_000;

/**
 * Whether both seats belong to one person: to the same phone or, if a phone's id is not known, to
 * the same guest. Guests who were only guessed by name don't count.
 */
export const isSamePerson = (one: Partial<Key>, other: Key): boolean =>
  one.device && other.device
    ? one.device === other.device
    : one.guest !== undefined && one.guest === other.guest && !one.guessed && !other.guessed;

/** The last time that a player's phone showed one of the evening's tables. */
type Look = Shown & { table: Table; key: Key };

const isPlayer = ({ table, key }: Look): boolean => positionOf(table, key.playerId) >= 0;

/**
 * Returns when the phone of each person with a seat at this table last showed it. After a restart
 * of the service, phones that have been dark since then don't tell: their players are taken to wait
 * where they sat down, at the newest of several tables.
 */
const readLooks = ({ table, shown }: LoadedTable): Look[] =>
  table.keys.flatMap((key) => {
    if (key.gone) return [];
    const waits = table.phase === 'lobby' ? { at: table.openedAt, isGame: false } : undefined;
    const last = shown.get(key.playerId) ?? waits;
    return last ? [{ at: last.at, isGame: last.isGame, table, key }] : [];
  });

/**
 * Tells at which of an evening's tables its guests are at one moment. They may have seats at
 * several.
 */
export class Whereabouts {
  private readonly looks: readonly Look[];
  /** The looks of each phone and of each guest. */
  private readonly looksById = new Map<string, Look[]>();

  constructor(
    private readonly repository: TableRepository,
    /** The tables that are searched for the guests. */
    tables: readonly LoadedTable[],
    private readonly now: number,
    private readonly isRunning: (table: Table) => boolean,
  ) {
    this.looks = tables.flatMap(readLooks);
    for (const look of this.looks) {
      for (const id of [look.key.device, look.key.guest]) {
        if (!id) continue;
        const known = this.looksById.get(id);
        if (known) known.push(look);
        else this.looksById.set(id, [look]);
      }
    }
  }

  /**
   * Returns the keys of the players who are at a table, and whether their phones still show it.
   * Players who have looked at another table since are not there any more.
   */
  visitorsAt({ code }: Table): { key: Key; isAwake: boolean }[] {
    return readLooks(this.repository.get(code))
      .filter((look) => isPlayer(look) && !this.hasGoneOn(look))
      .map(({ key, at }) => ({ key, isAwake: isShown(at, this.now) }));
  }

  /** Returns those whose phones show a table that they have not left. */
  currentLooks(): Look[] {
    return this.looks.filter(
      (look) =>
        (isShown(look.at, this.now) || this.isReading(look)) &&
        !hasLeft(look.table, look.key.playerId) &&
        !this.hasGoneOn(look),
    );
  }

  /**
   * Returns those who are playing at the evening's tables, each with their game. Who has looked at
   * it last comes first.
   */
  players(): { key: Key; table: Table }[] {
    return this.looks
      .filter((look) => this.isPlaying(look) && !look.table.absent.includes(look.key.playerId))
      .sort((one, other) => other.at - one.at);
  }

  /** Whether the host of a game now waits at another table, which was opened since it began. */
  hostHasGoneOn(game: Table, table: Table): boolean {
    const host = keyAt(game, game.hostId);
    if (!host || table.openedAt <= (game.begunAt ?? 0)) return false;
    // Who has opened both tables is one person, also if the second one was opened on a tablet.
    const isHost = (key: Key) =>
      isSamePerson(host, key) || (host.opener !== undefined && host.opener === key.opener);
    return this.visitorsAt(table).some(({ key, isAwake }) => isAwake && isHost(key));
  }

  hostIsElsewhere(table: Table): boolean {
    return this.isElsewhere(table, keyAt(table, table.hostId));
  }

  /**
   * Whether a player has gone to a game at another table since they last looked at this one, where
   * the game has not begun yet.
   */
  playsElsewhere(table: Table, playerId: string): PlaysElsewhere {
    const here = this.lastHere(table, playerId);
    const games = this.findLooksElsewhere(table, keyAt(table, playerId)).filter(
      ({ at, isGame }) => isGame && at > here,
    );
    if (games.some((look) => this.isPlaying(look))) return 'still';
    return this.repository.get(table.code).playElsewhere[playerId] || games.length > 0;
  }

  /**
   * Frees a chair at a full table for a newcomer, if the player or guest who has it is at another
   * table.
   */
  freeChair(table: Table): Table {
    if (!isFull(table) || table.bots.length > 0 || !isEvening(table, this.now)) return table;
    const { players, hostId, reserved } = table;
    const isQuiet = (id: string, silence: number) => this.lastHere(table, id) + silence <= this.now;
    const gone = players.find(
      ({ id }) =>
        id !== hostId && isQuiet(id, GONE_ON_MS.guest) && this.isElsewhere(table, keyAt(table, id)),
    );
    if (gone) return removePlayer(table, gone.id, 'left');
    const spare = reserved.findLast(({ guestId }) => this.isElsewhere(table, { guest: guestId }));
    if (spare) return { ...table, reserved: reserved.filter((chair) => chair !== spare) };
    const hostIsGone =
      isQuiet(hostId, GONE_ON_MS.host) && this.playsElsewhere(table, hostId) === 'still';
    return hostIsGone ? removePlayer(table, hostId, 'left') : table;
  }

  private lastHere({ code, openedAt }: Table, playerId: string): number {
    const shown = this.repository.get(code).shown.get(playerId);
    return shown?.at ?? Math.max(openedAt, this.repository.startedAt);
  }

  private isElsewhere(table: Table, whose: Partial<Key> | undefined): boolean {
    const isNew = table.openedAt + READING_MS > this.now;
    return this.findLooksElsewhere(table, whose).some(
      (look) => isShown(look.at, this.now) && !(isNew && look.isGame && !this.isPlaying(look)),
    );
  }

  /** Whether the phone may still show the result of a game that is over. */
  private isReading({ table, at, isGame }: Look): boolean {
    return isGame && !this.isRunning(table) && at + READING_MS > this.now;
  }

  /** Whether the phone has shown another of the evening's tables since. */
  private hasGoneOn({ table, key, at }: Look): boolean {
    return this.findLooksElsewhere(table, key).some((other) => other.at > at);
  }

  /** Returns when a person's phone last showed each of the evening's other tables. */
  private findLooksElsewhere({ code }: Table, whose: Partial<Key> = {}): Look[] {
    return this.findLooks(whose).filter(({ table }) => table.code !== code);
  }

  /** Returns a person's looks. One that phone and guest have in common is there twice. */
  private findLooks(whose: Partial<Key>): Look[] {
    return [whose.device, whose.guest]
      .flatMap((id) => (id && this.looksById.get(id)) || [])
      .filter(({ key }) => isSamePerson(whose, key));
  }

  /**
   * Whether the player takes part in a running game. A latecomer who only asked for a chair does
   * not, and a game that no player's phone shows any more is not running.
   */
  private isPlaying(look: Look): boolean {
    const { table, key } = look;
    const takesPart = isPlayer(look) && !hasLeft(table, key.playerId);
    return (
      takesPart &&
      this.isRunning(table) &&
      table.players.some(({ id }) => this.repository.isShownTo(table, id))
    );
  }
}
