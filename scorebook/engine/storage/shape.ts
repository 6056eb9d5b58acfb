/*
 * Decides whether a parsed value has the form of a score sheet. A strict schema first checks each
 * field by itself; hasSheetShape then checks the fields against each other and against the limits
 * of the game. Nothing is repaired: a value passes as it is or is refused. Rounds are only known
 * to be plain records here, so decodeSheet still has to replay them.
 */
import { z } from 'zod';

import { isPlainRecord } from '@/cards/kernel';
import { AVATAR_COUNT } from '@/contracts/avatars';
import { SHEET_GAMES } from '@/contracts/results';
import { isTime, isUuid } from '@/scorebook/engine/checks';
import { fourSeats, GAME_SHAPES } from '@/scorebook/engine/games';
import { validRules } from '@/scorebook/engine/house-rules';
import { areDistinctNames, cleanName, cleanTeamName } from '@/scorebook/engine/names';
import {
  MAX_ROUNDS,
  PLAYER_IDS,
  type ScoreSheet,
  SHEET_KIND,
  SHEET_SCHEMA_VERSION,
  type SheetTeam,
} from '@/scorebook/engine/sheet';

const time = z.string().refine(isTime);
const seat = z.int().min(0).max(7);

/**
 * The name must already be in its cleaned form, so one leading space refuses the sheet. The field
 * me is either true or absent; a stored false is refused.
 */
const player = z.strictObject({
  id: z.enum(PLAYER_IDS),
  name: z.string().refine((name) => cleanName(name) === name),
  face: z
    .int()
    .min(0)
    .max(AVATAR_COUNT - 1),
  me: z.literal(true).optional(),
});

const team = z.strictObject({
  name: z
    .string()
    .refine((name) => cleanTeamName(name) === name)
    .nullable(),
  seats: z.array(seat).min(1).max(4),
});

/**
 * An unknown field refuses the sheet, so encodeSheet has to leave pile out of the text.
 */
const sheetShape = z.strictObject({
  kind: z.literal(SHEET_KIND),
  schemaVersion: z.literal(SHEET_SCHEMA_VERSION),
  id: z.string().refine(isSheetId),
  createdAt: time,
  updatedAt: time,
  game: z.enum(SHEET_GAMES),
  mode: z.enum(['solo', 'teams']),
  players: z.array(player),
  teams: z.tuple([team, team]).nullable(),
  start: z.int().min(0).max(3),
  rules: z.unknown(),
  rounds: z.array(z.unknown().refine(isPlainRecord)).max(MAX_ROUNDS),
  pending: z.strictObject({ dealer: seat, bids: z.array(z.int()).length(4) }).nullable(),
  draft: z.unknown(),
  status: z.enum(['playing', 'ended', 'confirmed']),
  endedEarly: z.boolean(),
  endedAt: time.nullable(),
  confirmedAt: time.nullable(),
  origin: z.enum(['games', 'gathering']),
  nextKing: z.strictObject({ seat, atContract: z.int() }).nullable(),
});

/**
 * Stored ids are compared with ===, so only the lower-case spelling of a UUID is accepted.
 */
export function isSheetId(id: unknown): id is string {
  return isUuid(id) && id === id.toLowerCase();
}

/** Whether a record has the fields of a sheet. Its rounds and its draft are checked separately. */
export function hasSheetShape(value: unknown): value is ScoreSheet {
  // On a failed parse, data is undefined, and the checks between fields are not reached.
  const { data: sheet } = sheetShape.safeParse(value);
  if (!sheet) return false;
  const { game, mode, players, teams, start, rules } = sheet;
  const { seats, modes, firstTurn } = GAME_SHAPES[game];
  const names = players.map(({ name }) => name);
  return (
    modes.includes(mode) &&
    players.length >= seats.min &&
    players.length <= seats.max &&
    new Set(players.map(({ id }) => id)).size === players.length &&
    areDistinctNames(names) &&
    players.filter(({ me }) => me).length <= 1 &&
    (mode === 'teams') === (teams !== null) &&
    (!teams || areSeated(teams, players.length, fourSeats(game))) &&
    (firstTurn !== null || start === 0) &&
    validRules(game, mode, rules)
  );
}

/**
 * Whether each seat is in one team, the seats of a team are in ascending order, and partners in
 * games for four sit across from each other.
 */
function areSeated(teams: SheetTeam[], players: number, inFours: boolean): boolean {
  // For four players, [0, 2] and [1, 3] pass: four different numbers below 4 cover each seat once.
  // In games for four, [0, 1] fails because 1 - 0 is not 2, and a team of one fails because
  // undefined minus a seat is NaN.
  const seats = teams.flatMap((one) => one.seats);
  return (
    seats.length === players &&
    new Set(seats).size === players &&
    seats.every((one) => one < players) &&
    teams.every((one) =>
      one.seats.every((own, index) => index === 0 || own > one.seats[index - 1]),
    ) &&
    (!inFours || teams.every(({ seats: [one, other] }) => other - one === 2))
  );
}
