import type { GatheringTable } from '@/contracts/gathering-tables';
import { hasChair, isOpen } from '@/gatherings/rules/tables';
import type { StoredGuest } from '@/service/gatherings/guests';

import { hasReservedPlace } from './reserved-chairs';
import { phoneHash } from './seats';
import { hasLeft, keyAt, keysInUse, type Table } from './table';
import type { Tables } from './tables';
import { isSamePerson } from './whereabouts';

/**
 * Who else is at a table, from the least to the most inviting: nobody, people whose phones are all
 * dark, people of whom one looks at it, or such people together with the guest.
 */
const COMPANY = ['nobody', 'asleep', 'awake', 'together'] as const;

/** A table in a guest's list. */
type Listed = {
  table: Table;
  game: Required<GatheringTable>;
  /** The guest's own chair: "taken" if they sit there, "reserved" if it is in `reserved`. */
  ownChair: 'taken' | 'reserved' | null;
  company: (typeof COMPANY)[number];
};

const isJoinable = ({ game }: Listed): boolean => game.phase === 'lobby' && hasChair(game);

/** Puts the tables first at which the guest can sit down, and those last that are over. */
function inOrder(listed: readonly Listed[]): Listed[] {
  const joinable = listed
    .filter(isJoinable)
    // The host may have opened a newer table to replace the others.
    .reverse()
    .sort(
      (one, other) =>
        COMPANY.indexOf(other.company) - COMPANY.indexOf(one.company) ||
        Number(other.ownChair !== null) - Number(one.ownChair !== null),
    );
  const others = listed.filter((one) => !isJoinable(one));
  const running = others.filter(({ game }) => isOpen(game));
  return [...joinable, ...running, ...others.filter(({ game }) => !isOpen(game))];
}

/**
 * Lists an evening's tables for one of its guests; `guestId` is null for visitors who have not
 * replied, and chairs are reserved for `guests`. The gathering's page leads guests to the first
 * table that is `mine` and has not begun.
 */
export function listTables(
  tables: Tables,
  gathering: string,
  guestId: string | null,
  device: string | null,
  guests: readonly StoredGuest[],
): GatheringTable[] {
  // Comes first, because `findGuests` sees only loaded tables, and guests may wait at others.
  const found = tables.forGathering(gathering);
  const self = { guest: guestId ?? undefined, device: phoneHash(device) };
  const whereabouts = tables.running.findGuests(gathering);
  const playing = whereabouts.players();
  const ownGame = playing.find(({ key }) => isSamePerson(self, key))?.table;
  // While a guest is idle, those who play need no place elsewhere.
  const busy = new Set(ownGame ? [] : playing.map(({ key }) => key.guest));
  const expected = guests.filter(({ id }) => id === guestId || !busy.has(id));

  const companyAt = (table: Table): Listed['company'] => {
    const visitors = whereabouts.visitorsAt(table);
    const others = visitors.filter(({ key }) => !isSamePerson(self, key));
    if (others.length === 0) return 'nobody';
    if (!others.some(({ isAwake }) => isAwake)) return 'asleep';
    return others.length < visitors.length ? 'together' : 'awake';
  };

  const listed = found.map(({ table, phase }): Listed => {
    const waits = phase === 'lobby';
    const sits = keysInUse(table).some(({ guest }) => guest === guestId);
    const isExpected = table.reserved.some((chair) => chair.guestId === guestId);
    const ownChair = sits ? 'taken' : isExpected ? 'reserved' : null;
    // Newcomers also get the chairs of computer players, and of people who are at another table.
    const { players, bots, reserved } = waits && !ownChair ? whereabouts.freeChair(table) : table;
    const game = {
      code: table.code,
      game: table.game,
      phase,
      held: reserved.length,
      playerCount: players.length - (waits ? bots.length : 0),
      expiresAt: new Date(table.expiresAt).toISOString(),
      mine: ownChair !== null || (waits && hasReservedPlace(table, guestId, expected)),
    };
    return { table, game, ownChair, company: companyAt(table) };
  });

  const isHost = guests.some((guest) => guest.isHost && guest.id === guestId);
  /** Whether the guest can go on with this game, even if they have been away from it for a while. */
  const canGoOn = ({ table, game }: Listed): boolean =>
    isOpen(game) &&
    table.players.some(({ id }) => {
      const key = keyAt(table, id);
      return key && isSamePerson(self, key) && !hasLeft(table, id);
    });
  const isAwaited = listed.some(
    (one) =>
      (isJoinable(one) || canGoOn(one)) && (one.company === 'awake' || one.company === 'together'),
  );
  /** Whether the page may lead the guest to this table. */
  const isInviting = ({ table, company }: Listed): boolean => {
    if (isHost) return true;
    if (ownGame) return whereabouts.hostHasGoneOn(ownGame, table);
    return company !== 'nobody' || !isAwaited;
  };
  return inOrder(listed).map((one) => {
    const { game, ownChair } = one;
    if (game.phase !== 'lobby' || isInviting(one)) return game;
    // The guest can still sit down here, so their own chair counts as free.
    return {
      ...game,
      mine: false,
      playerCount: game.playerCount - Number(ownChair === 'taken'),
      held: game.held - Number(ownChair === 'reserved'),
    };
  });
}
