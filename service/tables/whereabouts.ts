import { isEvening } from './lifetime';
import { isFull, removePlayer } from './lobby';
import { isShown, type PlaysElsewhere } from './presence';
import { hasLeft, type Key, keyAt, positionOf, type Table } from './table';
import type { Shown, TableRepository } from './table-repository';

/**
 * How long players must not have looked at this table before they can lose their chair to a
 * newcomer. A short look at another table costs no chair.
 */
const GONE_ON_MS = { guest: 30_000, host: 60_000 };

/**
 * How long after a new table is opened its players may still be reading the result of their last
 * game.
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

/** Finds out at which of an evening's tables its guests are. They may have seats at several. */
export class Whereabouts {
  constructor(
    private readonly repository: TableRepository,
    private readonly now: () => number,
    private readonly isRunning: (table: Table) => boolean,
  ) {}

  /** Notes that the player's phone shows the table itself, rather than the home page. */
  markShown({ code, phase }: Table, playerId: string): void {
    const shown = { at: this.now(), isGame: phase !== 'lobby' };
    this.repository.find(code)!.shown.set(playerId, shown);
  }

  isHere({ code }: Table, playerId: string): boolean {
    const shown = this.repository.find(code)!.shown.get(playerId);
    return shown !== undefined && isShown(shown.at, this.now());
  }

  /**
   * Returns the keys of the players who are at a table, and whether their phones still show it.
   * Players who have looked at another table since are not there any more.
   */
  visitorsAt({ code, gathering }: Table): { key: Key; isAwake: boolean }[] {
    const looks = this.looksAt(gathering);
    const hasGoneOn = ({ key, at }: Look) =>
      looks.some(
        (other) => other.table.code !== code && other.at > at && isSamePerson(key, other.key),
      );
    return looks
      .filter((look) => look.table.code === code && isPlayer(look) && !hasGoneOn(look))
      .map(({ key, at }) => ({ key, isAwake: isShown(at, this.now()) }));
  }

  /**
   * Returns those who are playing at the evening's tables, each with their game. Who has looked at
   * it last comes first.
   */
  playersOf(gathering: string): { key: Key; table: Table }[] {
    return this.looksAt(gathering)
      .filter((look) => this.isPlaying(look) && !look.table.absent.includes(look.key.playerId))
      .sort((one, other) => other.at - one.at);
  }

  /** Whether the host of a game now waits at another table, which was opened since it began. */
  hostHasGoneOn(game: Table, table: Table): boolean {
    const host = keyAt(game, game.hostId);
    const isNewer = (table.openedAt ?? 0) > (game.begunAt ?? 0);
    const visitors = host && isNewer ? this.visitorsAt(table) : [];
    return visitors.some(({ key, isAwake }) => isAwake && isSamePerson(host!, key));
  }

  hostIsElsewhere(table: Table): boolean {
    return this.isElsewhere(table, keyAt(table, table.hostId));
  }

  /**
   * Whether a player has gone to a game at another table since they last looked at this one. Always
   * false before the evening, and once the game here has begun.
   */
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

  /**
   * Frees a chair at a full table for a newcomer, if the player or guest who has it is at another
   * table.
   */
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

  /**
   * Returns when a player's phone last showed each of the evening's other tables, and whether the
   * game there is over for them.
   */
  private shownElsewhere(
    { code, gathering }: Table,
    whose: Partial<Key> = {},
  ): (Look & { isOver: boolean })[] {
    return this.looksAt(gathering)
      .filter(({ table, key }) => table.code !== code && isSamePerson(whose, key))
      .map((look) => ({ ...look, isOver: !this.isPlaying(look) }));
  }

  private looksAt(gathering: string | null): Look[] {
    if (!gathering) return [];
    return this.repository.inUse(gathering).flatMap(({ table, shown }) =>
      table.keys.flatMap((key) => {
        const last = key.gone ? undefined : shown.get(key.playerId);
        return last ? [{ ...last, table, key }] : [];
      }),
    );
  }

  /**
   * Whether the player takes part in a running game. A latecomer who only asked for a chair does
   * not, and a game that no player's phone shows any more is not running.
   */
  private isPlaying(look: Look): boolean {
    const { table, key } = look;
    const takesPart = isPlayer(look) && !hasLeft(table, key.playerId);
    return (
      takesPart && table.players.some(({ id }) => this.isHere(table, id)) && this.isRunning(table)
    );
  }
}
