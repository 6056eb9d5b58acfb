import type { NightRow } from '@/contracts/night';
import type { Store } from '@/service/database';
import type { StoredGuest } from '@/service/gatherings/guests';

import type { Outcome } from './game';
import type { Table } from './table';

/**
 * `guests` holds the guest's id for each player, or null for players who are no guests. Older
 * services did not store it.
 */
type StoredRow = NightRow & { guests?: (string | null)[] };

/**
 * Keeps the results of games at a gathering's tables, because the tables themselves are deleted a
 * day after their end.
 */
export class NightGames {
  constructor(
    private readonly store: Store,
    private readonly now: () => number,
  ) {}

  add(table: Table, { match, scores, winners }: Outcome): void {
    const { code, gathering, game, players, bots } = table;
    // Leaves out computer players, because the star of the night has to be a person.
    const people = players.flatMap((player, seat) => (bots.includes(player.id) ? [] : [seat]));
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
      winners: people.flatMap((seat, position) => (winners.includes(seat) ? [position] : [])),
    };
    this.store.run(
      `INSERT INTO night_game (id, gathering, record) SELECT ?1, code, ?3 FROM gathering WHERE code = ?2
       ON CONFLICT DO NOTHING`,
      row.id!,
      gathering,
      JSON.stringify(row),
    );
  }

  /**
   * Returns the results with the present names of the guests, because the evening's board adds up
   * points by name.
   */
  of(gathering: string, guests: readonly StoredGuest[]): NightRow[] {
    return this.store
      .all<{ record: string }>('SELECT record FROM night_game WHERE gathering = ?', gathering)
      .map(({ record }) => {
        const { guests: ids = [], ...row } = JSON.parse(record) as StoredRow;
        const players = row.players.map(
          (player, place) => guests.find(({ id }) => id === ids[place]) ?? player,
        );
        return { ...row, players: players.map(({ name, avatarId }) => ({ name, avatarId })) };
      });
  }
}
