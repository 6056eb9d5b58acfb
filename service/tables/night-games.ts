import type { NightRow } from '@/contracts/night';
import type { Store } from '@/service/database';
import type { StoredGuest } from '@/service/gatherings/guests';

import type { Outcome } from './game';
import type { Table } from './table';

/** The players who are guests of the gathering, by their places; earlier versions kept only names. */
type StoredRow = NightRow & { guests?: (string | null)[] };

/** What was played at a gathering's tables; the tables themselves are gone the next day. */
export class NightGames {
  constructor(
    private readonly store: Store,
    private readonly now: () => number,
  ) {}

  add(table: Table, { match, scores, winners }: Outcome): void {
    const { code, gathering, game, players, bots } = table;
    // The star of the night is one of its guests.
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

  /** Guests go by the names of their replies as they are now: by these the board adds up. */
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
