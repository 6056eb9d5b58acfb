/*
 * Keeps one record for each game of a gathering's tables, and gives a gathering its operations on
 * those tables. A table and its outcome come into `add`, which stores them as JSON under the
 * gathering's code, and `of` reads these records back. `gatheringTables` joins the two sources:
 * finished games come from the stored records, while listing, opening and sitting down go to the
 * running tables.
 */
import { asPlayers } from '@/contracts/names';
import type { NightRow } from '@/contracts/night';
import { isCardGame, roomPlayerLimits } from '@/contracts/table/games';

import type { Store } from '../database';
import type { GatheringTables } from '../gatherings/tables';
import { Refusal } from '../refusal';
import type { Outcome } from './game';
import type { Table } from './table';
import type { Tables } from './tables';

/** What was played at a gathering's tables; the tables themselves are gone the next day. */
export class NightGames {
  constructor(
    private readonly store: Store,
    private readonly now: () => number,
  ) {}

  add({ code, gathering, game, players, bots }: Table, { match, scores, winners }: Outcome): void {
    // The star of the night is one of its guests.
    const people = players.flatMap((player, seat) => (bots.includes(player.id) ? [] : [seat]));
    // Scores and winners are listed by place among the people, not by seat. With a computer player
    // in seat 1, `people` is [0, 2, 3], so a win of seat 2 is stored as winner 1.
    const row: NightRow = {
      id: `${code}:${match}`,
      kind: 'table',
      game,
      at: new Date(this.now()).toISOString(),
      players: people.map((seat) => players[seat]!),
      scores: people.map((seat) => scores[seat]!),
      winners: people.flatMap((seat, position) => (winners.includes(seat) ? [position] : [])),
    };
    // Selecting from `gathering` stores nothing if no gathering has this code. A repeated result
    // keeps the row that is already there.
    this.store.run(
      `INSERT INTO night_game (id, gathering, record) SELECT ?1, code, ?3 FROM gathering WHERE code = ?2
       ON CONFLICT DO NOTHING`,
      row.id!,
      gathering,
      JSON.stringify(row),
    );
  }

  of(gathering: string): NightRow[] {
    return this.store
      .all<{ record: string }>('SELECT record FROM night_game WHERE gathering = ?', gathering)
      .map(({ record }) => JSON.parse(record) as NightRow);
  }
}

/** The online tables as a gathering uses them. */
export const gatheringTables = (tables: Tables, games: NightGames): GatheringTables => ({
  finished: (code) => games.of(code),

  of: (code, guestId) =>
    tables.forGathering(code).map(({ table, phase }) => {
      const { reserved, keys, players } = table;
      // A key that is marked as gone no longer counts as sitting, but a chair held for the guest
      // still makes the table theirs.
      const sits = keys.some(({ guest, gone }) => guest === guestId && !gone);
      return {
        code: table.code,
        game: table.game,
        phase,
        held: reserved.length,
        playerCount: players.length,
        expiresAt: new Date(table.expiresAt).toISOString(),
        mine: guestId !== null && (sits || reserved.some((chair) => chair.guestId === guestId)),
      };
    }),

  open(code, input, host, guests) {
    const coming = asPlayers(guests).filter(
      ({ id, status }) => id !== host.id && status === 'coming',
    );
    // Only card games hold chairs. The seat list below has three entries, so this number must not
    // exceed three.
    const free = isCardGame(input.game) ? roomPlayerLimits(input.game).max - 1 : 0;
    // Opposite the host first, as somebody is seated who just joins.
    const reserved = coming.slice(0, free).map(({ id, name, avatarId }, place) => ({
      seat: [2, 1, 3][place]!,
      guestId: id,
      name,
      avatarId,
    }));
    return tables.create(input, host.account, { gathering: code, guest: host.id, reserved });
  },

  sit(code, tableCode, seat, { id, name, avatarId, account }) {
    // Refuses a table of another gathering before anything is changed there. The guest's own name
    // and avatar then replace those in `seat`.
    const isHere = tables.forGathering(code).some(({ table }) => table.code === tableCode);
    if (!isHere) throw new Refusal('not_found');
    return tables.join(tableCode, { ...seat, name, avatarId }, { account, guest: id });
  },
});
