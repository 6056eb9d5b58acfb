import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';
import type { NuvraGame, NuvraGames } from '@/contracts/gathering-tables';
import { isOpen } from '@/gatherings/rules/tables';
import { isEveningToday } from '@/gatherings/rules/time';

/** An open table at one of the user's gatherings. */
export type LiveGame = Pick<NuvraGame, 'game' | 'phase' | 'playerCount'> & {
  nuvraCode: string;
  nuvraName: string;
  roomCode: string;
  isHost: boolean;
  /** When the gathering begins. */
  startsAt: string;
};

export type Replies = ReadonlyMap<string, NuvraGames>;

const MOST_REMEMBERED = 60;

/** Whether the user has anything to do with what is played there. */
function addressed(event: Gathering): boolean {
  if (event.isHost) return true;
  return event.guests.some(({ id, status }) => id === event.myGuestId && status === 'coming');
}

const running = ({ closed, endsAt }: Gathering, now: number) => !closed && Date.parse(endsAt) > now;

/** A start that cannot be read comes last. */
const startOf = ({ startsAt }: Gathering) => Date.parse(startsAt) || Infinity;

/** The soonest first. */
const gatheringsToAsk = (entries: readonly GatheringEntry[], now: number): Gathering[] =>
  entries
    .flatMap(({ event, unavailable }) =>
      event && !unavailable && running(event, now) && addressed(event) ? event : [],
    )
    .sort((one, other) =>
      startOf(one) < startOf(other) ? -1 : Number(startOf(one) > startOf(other)),
    );

/** The gatherings whose tables are worth asking for, the soonest first. */
export const pollable = (entries: readonly GatheringEntry[], now: number): string[] =>
  gatheringsToAsk(entries, now).map(({ code }) => code);

export function liveGames(
  entries: readonly GatheringEntry[],
  replies: Replies,
  now: number,
): LiveGame[] {
  return gatheringsToAsk(entries, now).flatMap((event) => {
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

/** Whether the table is anything to speak of yet: one may wait for its evening for days. */
export const isDue = ({ phase, startsAt }: LiveGame, now: number): boolean =>
  phase !== 'lobby' || isEveningToday(startsAt, now);

/** The tables that somebody else has opened since; `seen` is null until something was read. */
export function announce(seen: readonly string[] | null, games: readonly LiveGame[]): LiveGame[] {
  return seen ? games.filter(({ isHost, roomCode }) => !isHost && !seen.includes(roomCode)) : [];
}

export function remember(seen: readonly string[] | null, games: readonly LiveGame[]): string[] {
  const codes = games.map(({ roomCode }) => roomCode);
  return [...new Set([...codes, ...(seen ?? [])])].slice(0, MOST_REMEMBERED);
}
