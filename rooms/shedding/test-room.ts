/*
 * Builds the valid shedding room that the model tests start from, and passes it through
 * roomView.parse when the module loads. Its parts must agree with each other: code with gameId,
 * both selfIds, the phases voting and playing, and the two cards of hand with the zone hand-0. The
 * revisions 12 and 7 differ, so a test can tell which one was used.
 */
import { playerId } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';

/**
 * Serves both as the top card and, spread into the hand, as arc:4.
 */
const card = { category: 'arc', kind: 'number', rank: 4 };
/**
 * One legal and one illegal card, so a test can see that the flags are kept apart.
 */
const hand = [
  { cardId: 'arc:4', ...card, legal: true },
  { cardId: 'knot:7', category: 'knot', kind: 'number', rank: 7, legal: false },
];
/**
 * Leaves out cards, which keeps a zone hidden; only the player's own hand adds the list
 * afterwards.
 */
const zone = (id: string, kind: string, cardCount: number, owner: string | null = null) => ({
  id,
  kind,
  cardCount,
  ownerPlayerId: owner,
});

/** A table with two players; the one at this phone is on turn. */
export const sheddingRoom = roomView.parse({
  code: '0A1B2C3D4E5F',
  game: 'shedding',
  locale: 'en',
  revision: 12,
  phase: 'voting',
  round: 0,
  scores: [2, 5],
  received: 0,
  submitted: false,
  players: ['Salma', 'Ziad'].map((name, at) => ({ id: playerId(at), name, avatarId: at + 1 })),
  hostId: playerId(0),
  selfId: playerId(0),
  expiresAt: '2026-05-02T02:00:00.000Z',
  shedding: {
    selfId: playerId(0),
    view: {
      audience: 'player',
      schemaVersion: 1,
      gameId: '0A1B2C3D4E5F',
      revision: 7,
      ruleset: 'lumora-shedding@1',
      phase: 'playing',
      currentSeat: 0,
      players: [0, 1].map((seat) => ({ playerId: playerId(seat), seat, status: 'active' })),
      zones: [
        { ...zone('hand-0', 'hand', 2, playerId(0)), cards: ['arc:4', 'knot:7'] },
        zone('hand-1', 'hand', 5, playerId(1)),
        zone('draw', 'draw', 30),
      ],
      publicState: {
        direction: 1,
        topCard: card,
        acceptedCommands: 150,
        consecutivePasses: 0,
        recycleCount: 0,
        seedCommitment: 'x',
        outcome: null,
      },
    },
    hand,
    canDraw: true,
    canPass: true,
  },
});
