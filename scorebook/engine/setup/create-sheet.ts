/*
 * Builds the stored sheet from a setup, or returns the first reason why it can't. The checks run
 * in order, and later ones lean on earlier ones: the game gives the shape, and the seats are
 * resolved once the players are known to fit. Players are then stored in seat order, while teams
 * and the start turn from player ids into seat numbers.
 */
import { isWhole } from '@/cards/trick/whole-numbers';
import { AVATAR_COUNT } from '@/contracts/avatars';
import { isTime, isUuid } from '@/scorebook/engine/checks';
import { fourSeats, GAME_SHAPES } from '@/scorebook/engine/games';
import { validRules } from '@/scorebook/engine/house-rules';
import { cleanName, cleanTeamName } from '@/scorebook/engine/names';
import {
  PLAYER_IDS,
  type ScoreSheet,
  SHEET_KIND,
  SHEET_SCHEMA_VERSION,
  type SheetPlayer,
  type SheetTeam,
} from '@/scorebook/engine/sheet';

import { nameProblems, playersFit } from './check-step';
import { resolveSeats } from './seats';
import type { SheetSetupState } from './setup';
import { teamsFit } from './teams';

export type SetupRefusal =
  | 'shape'
  | 'game'
  | 'mode'
  | 'players'
  | 'names'
  | 'faces'
  | 'me'
  | 'teams'
  | 'seats'
  | 'start'
  | 'rules';

type CreatedSheet = { ok: true; sheet: ScoreSheet } | { ok: false; error: SetupRefusal };

const refused = (error: SetupRefusal): CreatedSheet => ({ ok: false, error });

/** Turns a finished setup into a sheet without rounds. */
export function createSheet(
  setup: SheetSetupState,
  { id, at }: { id: string; at: string },
): CreatedSheet {
  const { game, mode, players, rules, startId } = setup;
  if (!isUuid(id) || !isTime(at)) return refused('shape');
  if (!game) return refused('game');
  const shape = GAME_SHAPES[game];
  if (!mode || !shape.modes.includes(mode)) return refused('mode');

  if (!playersFit(setup)) return refused('players');
  // Counts the known ids in use. An unknown or repeated id makes this list shorter than the
  // players: two players sharing one id give 1 against 2.
  const known = PLAYER_IDS.filter((one) => players.some((player) => player.id === one));
  if (known.length !== players.length) return refused('shape');
  if (Object.keys(nameProblems(setup)).length > 0) return refused('names');
  if (!players.every(({ face }) => isWhole(face, 0, AVATAR_COUNT - 1))) return refused('faces');
  if (players.filter(({ me }) => me).length > 1) return refused('me');

  const order = resolveSeats(setup);
  let teams: ScoreSheet['teams'] = null;
  if (mode === 'teams') {
    if (!teamsFit(game, setup)) return refused('teams');
    const [first, second] = [0, 1].map((team) => seatedTeam(setup, team, order));
    if (!first || !second) return refused('names');
    // Checking one team is enough: if it sits at 0 and 2, the other has 1 and 3.
    if (fourSeats(game) && !isFacing(first)) return refused('seats');
    teams = [first, second];
  }

  const start = startId === null ? 0 : order.indexOf(startId);
  // An id that is not seated gives -1 and is refused here, as is a start beyond the fourth seat. A
  // game without a first turn must leave the start null, which is stored as seat 0.
  if (!isWhole(start, 0, 3) || (startId !== null && !shape.firstTurn)) return refused('start');
  if (!validRules(game, mode, rules)) return refused('rules');

  const sheet: ScoreSheet = {
    kind: SHEET_KIND,
    schemaVersion: SHEET_SCHEMA_VERSION,
    id: id.toLowerCase(),
    createdAt: at,
    updatedAt: at,
    game,
    mode,
    players: order.flatMap((seated) =>
      players.filter((one) => one.id === seated).map(seatedPlayer),
    ),
    teams,
    start,
    rules,
    rounds: [],
    pending: null,
    draft: null,
    status: 'playing',
    endedEarly: false,
    endedAt: null,
    confirmedAt: null,
    origin: setup.origin === 'gathering' ? 'gathering' : 'games',
    nextKing: null,
  };
  return { ok: true, sheet };
}

/**
 * Copies just these fields, and leaves me out unless it is set. Names that clean to null were
 * refused earlier, so the fallback is not reached from createSheet.
 */
const seatedPlayer = ({ id, name, face, me }: SheetPlayer): SheetPlayer => ({
  id,
  name: cleanName(name) ?? name,
  face,
  ...(me && { me }),
});

/** Returns a team with its seats, or null when the name that was typed for it is not valid. */
function seatedTeam(
  { teams, teamNames }: SheetSetupState,
  team: number,
  order: string[],
): SheetTeam | null {
  // A blank name counts as no name and is allowed; only text that cleanTeamName rejects makes the
  // team null.
  const typed = teamNames[team]?.trim() || null;
  const name = cleanTeamName(typed);
  if (typed !== null && name === null) return null;
  // Sorted by number, because isFacing subtracts the first seat from the second.
  const seats = teams[team].map((id) => order.indexOf(id)).sort((one, other) => one - other);
  return { name, seats };
}

const isFacing = ({ seats: [one, other] }: SheetTeam): boolean => other - one === 2;
