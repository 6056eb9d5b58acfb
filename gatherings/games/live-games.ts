import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';
import type { GatheringTable, GatheringTableList } from '@/contracts/gathering-tables';
import { ownReplyIn } from '@/gatherings/rules/reply-form';
import { isOpen } from '@/gatherings/rules/tables';
import { isEveningToday } from '@/gatherings/rules/time';

/** An open table at one of the user's gatherings. */
export type LiveGame = Pick<GatheringTable, 'game' | 'phase' | 'playerCount'> & {
  nuvraCode: string;
  nuvraName: string;
  roomCode: string;
  isHost: boolean;
  /** When the gathering begins. */
  startsAt: string;
};

export type GamesByCode = ReadonlyMap<string, GatheringTableList>;

const MOST_REMEMBERED = 60;

/** Whether the user hosts the gathering or is coming to it. */
const addressed = (event: Gathering): boolean =>
  event.isHost || ownReplyIn(event)?.status === 'coming';

const running = ({ closed, endsAt }: Gathering, now: number) => !closed && Date.parse(endsAt) > now;

/** A start that cannot be read comes last. */
const startOf = ({ startsAt }: Gathering) => Date.parse(startsAt) || Infinity;

/** Returns the gatherings that are not over and concern the user, the soonest first. */
export const gatheringsToAttend = (entries: readonly GatheringEntry[], now: number): Gathering[] =>
  entries
    .flatMap(({ event, unavailable }) =>
      event && !unavailable && running(event, now) && addressed(event) ? event : [],
    )
    .sort((one, other) =>
      startOf(one) < startOf(other) ? -1 : Number(startOf(one) > startOf(other)),
    );

/** Returns the codes of the gatherings whose tables are worth asking for, the soonest first. */
export const pollable = (entries: readonly GatheringEntry[], now: number): string[] =>
  gatheringsToAttend(entries, now).map(({ code }) => code);

export function liveGames(
  entries: readonly GatheringEntry[],
  replies: GamesByCode,
  now: number,
): LiveGame[] {
  return gatheringsToAttend(entries, now).flatMap((event) => {
    const { code: nuvraCode, name: nuvraName, isHost = false, startsAt } = event;
    const reply = replies.get(nuvraCode);
    if (!reply || reply.ended) return [];
    return reply.games
      .filter((table) => isOpen(table) && Date.parse(table.expiresAt) > now)
      .map(({ code: roomCode, game, phase, playerCount }) => ({
        nuvraCode,
        nuvraName,
        roomCode,
        game,
        phase,
        playerCount,
        isHost,
        startsAt,
      }));
  });
}

/**
 * Whether to show the table: one that has not begun may wait for days, and is shown on the day of
 * its gathering.
 */
export const isDue = ({ phase, startsAt }: LiveGame, now: number): boolean =>
  phase !== 'lobby' || isEveningToday(startsAt, now);

/**
 * Returns the tables at other hosts' gatherings that are not in `seen`. At the first reading,
 * `seen` is null and nothing is news.
 */
export function announce(seen: readonly string[] | null, games: readonly LiveGame[]): LiveGame[] {
  return seen ? games.filter(({ isHost, roomCode }) => !isHost && !seen.includes(roomCode)) : [];
}

export function remember(
  seen: readonly string[] | null,
  games: readonly Pick<LiveGame, 'roomCode'>[],
): string[] {
  const codes = games.map(({ roomCode }) => roomCode);
  return [...new Set([...codes, ...(seen ?? [])])].slice(0, MOST_REMEMBERED);
}
