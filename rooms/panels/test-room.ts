/*
 * Builds complete room, team game and party views for the panel tests, so that a test names only
 * the fields it is about. The given fields are spread last and replace the defaults; nested
 * objects and lists are replaced whole.
 */
import type { PartyView, TeamGameView } from '@/contracts/table/party';
import { playerId } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';

export const NOW = 1_777_665_600_000;

/** A table as one of its players sees it; the first player is the host. */
export function testRoom(names: readonly string[], self: number, more: Partial<RoomView>) {
  // Ids follow from the seat numbers, so `self` has to be an index into `names`.
  const room: RoomView = {
    code: '0A1B2C3D4E5F',
    game: 'speed',
    locale: 'en',
    revision: 9,
    phase: 'voting',
    round: 0,
    rounds: 5,
    received: 0,
    submitted: false,
    players: names.map((name, seat) => ({ id: playerId(seat), name, avatarId: seat + 1 })),
    scores: names.map(() => 0),
    hostId: playerId(0),
    selfId: playerId(self),
    expiresAt: '2026-05-02T02:00:00.000Z',
    ...more,
  };
  return room;
}

/**
 * Gives both kinds of game a full minute from `NOW`. A test that passes only `deadline: 0` leaves
 * `remaining` at 60,000.
 */
const turnTime = { serverNow: NOW, deadline: NOW + 60_000, remaining: 60_000 };

export const testTeamGame = (more: Partial<TeamGameView>): TeamGameView => ({
  kind: 'banned',
  phase: 'playing',
  actor: 0,
  referee: 1,
  activeTeam: 0,
  round: 1,
  rounds: 4,
  scores: [1, 0],
  ...turnTime,
  ...more,
});

export const testParty = (more: Partial<PartyView>): PartyView => ({
  kind: 'chain',
  phase: 'playing',
  turn: 0,
  referee: 1,
  round: 0,
  rounds: 3,
  ...turnTime,
  alive: [true, true, true],
  wordCount: 2,
  ...more,
});
