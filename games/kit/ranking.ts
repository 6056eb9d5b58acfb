import type { GameResult, ResultPlayer } from '@/contracts/results';

export type TeamStanding = { id: 0 | 1; players: ResultPlayer[]; score: number; place: number };

type Placed = ResultPlayer & { place: number };

/**
 * Whether the players have places. If only some of them do, the list counts as one without places.
 */
export function hasPlaces(players: readonly ResultPlayer[]): players is readonly Placed[] {
  return players.length > 0 && players.every(({ place }) => place !== undefined);
}

/** Equal scores share a place, and the place after them is skipped: 1, 1, 3. */
function placeByScore(score: number, all: readonly { score: number }[]): number {
  return 1 + all.filter((other) => other.score > score).length;
}

export function placeOf(players: readonly ResultPlayer[], player: ResultPlayer): number {
  return (hasPlaces(players) && player.place) || placeByScore(player.score, players);
}

export function rankPlayers(players: readonly ResultPlayer[]): ResultPlayer[] {
  return hasPlaces(players)
    ? [...players].sort((a, b) => a.place - b.place || b.score - a.score)
    : [...players].sort((a, b) => b.score - a.score);
}

/** Returns both teams, the better one first, each with its members' shared score and best place. */
export function rankTeams(players: readonly ResultPlayer[]) {
  const teams = ([0, 1] as const).map((id) => {
    const members = players.filter(({ team }) => team === id);
    return { id, players: members, score: members[0]?.score ?? 0 };
  });
  const placeOfTeam = ({ players: members, score }: (typeof teams)[number]) => {
    if (!hasPlaces(players)) return placeByScore(score, teams);
    const behindAll = 1 + Math.max(...players.map(({ place }) => place));
    return Math.min(behindAll, ...members.map((member) => placeOf(players, member)));
  };
  const standings: TeamStanding[] = teams
    .map((team) => ({ ...team, place: placeOfTeam(team) }))
    .sort((a, b) => a.place - b.place || b.score - a.score);
  return { teams: standings, tied: standings[0].place === standings[1].place };
}

/**
 * Whether the player at this phone came first, alone or with others. If they left before the end,
 * the computer did.
 */
export function selfLeads({ players, selfId }: Pick<GameResult, 'players' | 'selfId'>): boolean {
  const self = players.find(({ id }) => id === selfId);
  return self !== undefined && !self.bot && placeOf(players, self) === 1;
}
