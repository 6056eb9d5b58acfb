import { type NightRow, winnersAmong } from '@/contracts/night';
import { type RoomGame, traitsOf } from '@/contracts/table/games';
import type { Store } from '@/service/database';
import { isAtEvening } from '@/service/gatherings/attendance';
import { Guests, type StoredGuest } from '@/service/gatherings/guests';

import type { Outcome } from './game';
import { keyAt, type Table } from './table';

/**
 * `guests` holds the guest's id for each player, or null for players who are no guests. Older
 * services did not store it.
 */
type StoredRow = NightRow & { game: RoomGame; guests?: (string | null)[] };

/**
 * Returns the winners of a stored game. Older services let all players win in a draw. If computer
 * players may have taken part, which the results leave out, all people may also have beaten them.
 */
function storedWinners({ game, players, winners }: StoredRow): number[] {
  const { computer, players: limits } = traitsOf(game);
  return computer && players.length < limits.max ? winners : winnersAmong(players, winners);
}

/**
 * How many results an evening keeps. A long one makes fewer: at six tables, a game every three
 * minutes comes to 960 in eight hours.
 */
const MOST_RESULTS = 1000;

/**
 * Lists the results of an evening: first the latest of each table, then the one before it of each,
 * and so on. So two phones that play without end push out only results of their own table.
 */
const FROM_EACH_TABLE = `
  SELECT id FROM night_game WHERE gathering = ?1 ORDER BY
    row_number() OVER (PARTITION BY substr(id, 1, instr(id, ':')) ORDER BY rowid DESC), rowid DESC`;

/**
 * Keeps the results of games at a gathering's tables, because the tables themselves are deleted a
 * day after their end.
 */
export class NightGames {
  private readonly guests: Guests;

  constructor(
    private readonly store: Store,
    private readonly now: () => number,
  ) {
    this.guests = new Guests(store);
  }

  add(table: Table, { match, scores, winners }: Outcome): void {
    const { code, gathering, game, players, bots, leftEarly = [] } = table;
    // Leaves out computer players, because the star of the night has to be a person.
    const people = players.flatMap((player, seat) => (bots.includes(player.id) ? [] : [seat]));
    const won = winnersAmong(players, winners).filter(
      (seat) => !leftEarly.includes(players[seat]!.id),
    );
    const seats = table.keys.filter(({ gone }) => !gone);
    const guests = new Map(seats.map(({ playerId, guest }) => [playerId, guest]));
    const row: StoredRow = {
      id: `${code}:${match}`,
      kind: 'table',
      game,
      at: new Date(this.now()).toISOString(),
      players: people.map((seat) => players[seat]!),
      guests: people.map((seat) => guests.get(players[seat]!.id) ?? null),
      scores: people.map((seat) => scores[seat]!),
      winners: people.flatMap((seat, position) => (won.includes(seat) ? [position] : [])),
    };
    const { changes } = this.store.run(
      `INSERT INTO night_game (id, gathering, record) SELECT ?1, code, ?3 FROM gathering WHERE code = ?2
       ON CONFLICT DO NOTHING`,
      row.id!,
      gathering,
      JSON.stringify(row),
    );
    // A result may come once more, long after the game.
    if (changes > 0) this.noteGuests(table);
    this.store.run(
      `DELETE FROM night_game WHERE id IN (${FROM_EACH_TABLE} LIMIT -1 OFFSET ${MOST_RESULTS})`,
      gathering,
    );
  }

  /** Notes which guests have played the game to its end, if it belongs to the evening. */
  private noteGuests(table: Table): void {
    const { eveningAt, players, leftEarly = [] } = table;
    const now = this.now();
    if (eveningAt === null || !isAtEvening(now, eveningAt)) return;
    const guests = players.flatMap(({ id }) => {
      const { guest, guessed } = keyAt(table, id) ?? {};
      return guest && !guessed && !leftEarly.includes(id) ? [guest] : [];
    });
    this.guests.notePlayed(guests, now);
  }

  /**
   * Returns the results with the present names of the guests, because the evening's board adds up
   * points by name.
   */
  of(gathering: string, guests: readonly StoredGuest[]): NightRow[] {
    const present = new Map(guests.map((guest) => [guest.id, guest]));
    return this.store
      .all<{ record: string }>(
        // Older services have stored more results.
        `SELECT record FROM night_game
         WHERE id IN (${FROM_EACH_TABLE} LIMIT ${MOST_RESULTS}) ORDER BY rowid`,
        gathering,
      )
      .map(({ record }) => {
        const stored = JSON.parse(record) as StoredRow;
        const { guests: ids = [], ...row } = stored;
        const players = row.players.map((player, place) => present.get(ids[place] ?? '') ?? player);
        return {
          ...row,
          winners: storedWinners(stored),
          players: players.map(({ name, avatarId }) => ({ name, avatarId })),
        };
      });
  }
}
