import type { SheetGame } from '@/contracts/results';

import type { SheetDraft } from './draft';
import type { SheetMode } from './games';
import type { SheetRules } from './house-rules';
import type { SheetRound } from './round';

export const SHEET_KIND = 'lumora-score-sheet';
export const SHEET_SCHEMA_VERSION = 1;
export const PLAYER_IDS = ['p0', 'p1', 'p2', 'p3', 'p4', 'p5', 'p6', 'p7'];
export const MAX_ROUNDS = 200;

export type SheetPlayer = {
  /** One of `PLAYER_IDS`; it says nothing about the seat. */
  id: string;
  name: string;
  /** The index of the player's picture. */
  face: number;
  /** Set for the phone's owner. */
  me?: true;
};

export type SheetTeam = {
  /** Null for a team without a name of its own, which is shown by its members' names. */
  name: string | null;
  seats: number[];
};

/**
 * In trix, the king whom the players chose for the kingdom that begins after `atContract` contracts.
 */
type NextKing = { seat: number; atContract: number };

/** What the players have written at one place of a game, and its sheet does not hold. */
export type Page = {
  place: number;
  /** The undone round of this place; null if the sheet has a round there. */
  round: SheetRound | null;
  /** What had been typed of the round after it. */
  typed: SheetDraft | null;
  /** The king whom the players had chosen for the round after it, if the undo took that back. */
  nextKing: NextKing | null;
};

/** The score of one game that is played off the phone, mostly with real cards. */
export type ScoreSheet = {
  kind: typeof SHEET_KIND;
  schemaVersion: typeof SHEET_SCHEMA_VERSION;
  id: string;
  createdAt: string;
  updatedAt: string;
  game: SheetGame;
  mode: SheetMode;
  /** By seat, in the order of play. */
  players: SheetPlayer[];
  teams: [SheetTeam, SheetTeam] | null;
  /** The seat of the first king or dealer; 0 in games without either. */
  start: number;
  rules: SheetRules;
  rounds: SheetRound[];
  /** In forty-one, the bids of the deal that is being played. */
  pending: { dealer: number; bids: number[] } | null;
  draft: SheetDraft | null;
  status: 'playing' | 'ended' | 'confirmed';
  /** Whether the players ended the game before it was decided. */
  endedEarly: boolean;
  endedAt: string | null;
  confirmedAt: string | null;
  origin: 'games' | 'gathering';
  nextKing: NextKing | null;
  /** What the players have undone or left half typed, sorted by place. Stored beside the sheet. */
  pile?: Page[];
};

/** The parts of a sheet that the points of a round depend on. */
export type ScoringContext = Pick<ScoreSheet, 'rules' | 'players' | 'teams'>;

export function teamOf({ teams }: Pick<ScoringContext, 'teams'>, seat: number): 0 | 1 | null {
  if (teams?.[0].seats.includes(seat)) return 0;
  return teams?.[1].seats.includes(seat) ? 1 : null;
}

/** How many sides get points in a round: both teams, or each player where there are no teams. */
export const freeSides = ({ teams, players }: ScoringContext): number =>
  teams ? 2 : players.length;
