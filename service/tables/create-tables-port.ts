/*
 * Connects gatherings with the online tables. Most calls go straight to the tables or the night's
 * games, with their arguments unchanged. Opening a table also gathers what decides for whom its
 * chairs are reserved, and sitting down first checks that the table belongs to the gathering.
 */
import { asPlayers } from '@/contracts/names';
import { isCardGame } from '@/contracts/table/games';
import { isOpen } from '@/gatherings/rules/tables';
import { isExpected } from '@/service/gatherings/attendance';
import type { TablesPort } from '@/service/gatherings/tables-port';
import { Refusal } from '@/service/refusal';

import { listTables } from './listed-tables';
import type { NightGames } from './night-games';
import { reserveChairs } from './reserved-chairs';
import { keyAt } from './table';
import type { Tables } from './tables';

/** The online tables as a gathering uses them. */
export const createTablesPort = (tables: Tables, games: NightGames): TablesPort => ({
  resultsOf: (...night) => games.of(...night),
  releaseChairs: (...guest) => tables.releaseChairs(...guest),
  replaceGuest: (...guest) => tables.replaceGuest(...guest),
  reschedule: (code, hours) => tables.reschedule(code, hours),
  detach: (code) => tables.detach(code),
  listFor: (...list) => listTables(tables, ...list),
  visitors: (code) =>
    tables.running
      .findGuests(code)
      .currentLooks()
      .map(({ table: { game, players }, key: { playerId, guest, device }, at }) => {
        // The name is the one used at that table. It is undefined if the key's player is not in
        // the table's list.
        const name = players.find(({ id }) => id === playerId)?.name;
        return { guest, name, device, game, at };
      }),

  open(code, input, { host: { id: guest, account }, device, guests, hours }) {
    const players = asPlayers(guests);
    const found = tables.forGathering(code);
    const open = found.filter(({ phase }) => isOpen({ phase })).map(({ table }) => table);
    const all = found.map(({ table }) => table);
    const inGame = tables.running.findGuests(code).players();
    // A set of guests, since one guest may play at several tables.
    const playing = new Set(inGame.map(({ key }) => key.guest));
    const expected = players.filter((player) => isExpected(player, hours.begins));
    const reserved = reserveChairs(input.game, guest, expected, { all, open, playing });
    // The host must be among the guests, or this line throws.
    const { name, avatarId } = players.find(({ id }) => id === guest)!;
    // Keeps the speed of the host's last card table, so that slow players have their time again.
    const speed = all.findLast(
      (table) => isCardGame(table.game) && keyAt(table, table.hostId)?.guest === guest,
    )?.speed;
    const opening = { account, device, gathering: code, guest, reserved, hours, speed };
    // The name and avatar come last, so those from the guest list replace any in the input.
    return tables.create({ ...input, name, avatarId }, opening);
  },

  // The join knows just the table's code, so without this check a guest could sit at a table of
  // another gathering.
  sit(code, tableCode, seat, { id, name, avatarId, account }, device) {
    const isHere = tables.forGathering(code).some(({ table }) => table.code === tableCode);
    if (!isHere) throw new Refusal('not_found');
    return tables.join(tableCode, { ...seat, name, avatarId }, { account, device, guest: id });
  },
});
