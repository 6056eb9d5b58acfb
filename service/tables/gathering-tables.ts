import type { NuvraGame } from '@/contracts/gathering-tables';
import { asPlayers } from '@/contracts/names';
import { hasChair, isOpen } from '@/gatherings/rules/tables';
import type { GatheringTables } from '@/service/gatherings/tables-port';
import { Refusal } from '@/service/refusal';

import { keepsChair, keptChairs } from './kept-chairs';
import type { NightGames } from './night-games';
import type { Tables } from './tables';

/**
 * A table in a guest's list. `isOwn` tells whether they have a seat there, or one of the chairs in
 * `reserved`.
 */
type Listed = { game: NuvraGame; isOwn: boolean };

/**
 * Returns the table's place in the guest's list: 0 if the game has not begun and the guest has a
 * chair there, 1 if it only has a free chair, 2 for other open tables, 3 for those that are over.
 */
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
    // The gathering's page leads guests to the first table. Among those with a free chair the
    // newest comes first, because the host may have opened it to replace the others.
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
