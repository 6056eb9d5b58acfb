import type { NuvraGame } from '@/contracts/gathering-tables';
import { asPlayers } from '@/contracts/names';
import type { NightRow } from '@/contracts/night';
import { hasChair, isOpen } from '@/gatherings/rules/tables';
import type { Store } from '@/service/database';
import type { StoredGuest } from '@/service/gatherings/guests';
import type { GatheringTables } from '@/service/gatherings/tables-port';
import { Refusal } from '@/service/refusal';

import type { Outcome } from './game';
import { keepsChair, keptChairs } from './kept-chairs';
import type { Table } from './table';
import type { Tables } from './tables';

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

/** A table in the list of a guest, who may have a chair of their own there. */
type Listed = { game: NuvraGame; isOwn: boolean };

/** Where somebody can still sit down comes first, above all on their own chair, and what is over comes last. */
function placeOf({ game, isOwn }: Listed): number {
  if (!isOpen(game)) return 3;
  if (game.phase !== 'lobby' || !hasChair(game)) return 2;
  return isOwn ? 0 : 1;
}

/** The online tables as a gathering uses them. */
export const gatheringTables = (tables: Tables, games: NightGames): GatheringTables => ({
  finished: (code, guests) => games.of(code, asPlayers(guests)),
  release: (...guest) => tables.release(...guest),
  reschedule: (code, hours) => tables.reschedule(code, hours),
  detach: (code) => tables.detach(code),

  of(code, guestId, guests) {
    const listed = tables.forGathering(code).map(({ table, phase }): Listed => {
      const { reserved, keys, players } = table;
      const sits = keys.some(({ guest, gone }) => guest === guestId && !gone);
      const isOwn =
        guestId !== null && (sits || reserved.some((chair) => chair.guestId === guestId));
      const game = {
        code: table.code,
        game: table.game,
        phase,
        held: reserved.length,
        playerCount: players.length,
        expiresAt: new Date(table.expiresAt).toISOString(),
        mine: isOwn || (phase === 'lobby' && keepsChair(table, guestId, guests)),
      };
      return { game, isOwn };
    });
    const [own, free, ...others] = [0, 1, 2, 3].map((place) =>
      listed.filter((one) => placeOf(one) === place),
    );
    // The page leads guests to the first, and the host may have opened the last in its place.
    return [own!, free!.reverse(), ...others].flat().map(({ game }) => game);
  },

  open(code, input, { host: { id: guest, account }, device, guests, hours }) {
    const players = asPlayers(guests);
    const found = tables.forGathering(code);
    const open = found.filter(({ phase }) => isOpen({ phase })).map(({ table }) => table);
    const all = found.map(({ table }) => table);
    const reserved = keptChairs(input.game, guest, players, { all, open });
    const { name, avatarId } = players.find(({ id }) => id === guest)!;
    const opening = { account, device, gathering: code, guest, reserved, hours };
    return tables.create({ ...input, name, avatarId }, opening);
  },

  sit(code, tableCode, seat, { id, name, avatarId, account }, device) {
    const isHere = tables.forGathering(code).some(({ table }) => table.code === tableCode);
    if (!isHere) throw new Refusal('not_found');
    return tables.join(tableCode, { ...seat, name, avatarId }, { account, device, guest: id });
  },
});
