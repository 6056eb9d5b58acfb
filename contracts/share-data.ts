import { z } from 'zod';

import { nuvraPublic } from './gathering';
import { gatheringLink, isLinkOrigin } from './links';
import { gameResult, type GameResult, type ResultPlayer } from './results';

const invitation = nuvraPublic
  .pick({ name: true, template: true, startsAt: true, timezone: true, city: true, placeKind: true })
  .extend({ code: z.string().regex(/^[A-Z0-9]{8}$/) });

type Invitation = z.infer<typeof invitation>;
export type InvitationShareData = Invitation & { kind: 'invite'; url: string };

/**
 * Returns what the poster of an invitation shows. Throws for a gathering or an origin that cannot
 * be shared.
 */
export function invitationShareData(gathering: Invitation, origin: string): InvitationShareData {
  const shared = invitation.parse(gathering);
  const address = new URL(origin);
  if (!isLinkOrigin(address)) throw new Error('invalid_origin');
  return { kind: 'invite', ...shared, url: gatheringLink(address.origin, shared.code) };
}

export type ResultTeam = { id: 0 | 1; players: ResultPlayer[]; score: number; place?: number };

export type ResultShareData = {
  kind: 'result';
  game: GameResult['game'];
  /** Ordered from the best to the last, as are the teams. */
  players: ResultPlayer[];
  teams?: ResultTeam[];
  tied: boolean;
  /** Indexed by team id, whichever team has won. */
  teamNames?: string[];
};

type Standing = { score: number; place?: number };

function shareData({ game, players, table }: GameResult): ResultShareData {
  const placed = players.every(({ place }) => place !== undefined);
  const bestFirst = (one: Standing, other: Standing) =>
    (placed && one.place && other.place ? one.place - other.place : 0) || other.score - one.score;

  const ranked = [...players].sort(bestFirst);
  const teamOf = (id: 0 | 1): ResultTeam => {
    const members = ranked.filter(({ team }) => team === id);
    const [best] = members;
    return {
      id,
      players: members,
      score: best?.score ?? 0,
      place: placed ? best?.place : undefined,
    };
  };
  const teams = players.every(({ team }) => team !== undefined)
    ? [teamOf(0), teamOf(1)].sort(bestFirst)
    : undefined;

  const [first, second]: Standing[] = teams ?? ranked;
  const tied =
    first !== undefined &&
    second !== undefined &&
    (placed ? first.place === second.place : first.score === second.score);
  return { kind: 'result', game, players: ranked, teams, tied, teamNames: table?.teamNames };
}

/**
 * Returns what the poster and the podium of a finished game show. Throws for a record that is not a
 * valid result.
 */
export function resultShareData(result: GameResult): ResultShareData {
  return shareData(gameResult.parse(result));
}

export function tryResultShareData(result: unknown): ResultShareData | null {
  const { data } = gameResult.safeParse(result);
  return data ? shareData(data) : null;
}
