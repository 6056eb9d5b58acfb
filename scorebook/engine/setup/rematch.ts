import { GAME_SHAPES } from '@/scorebook/engine/games';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import type { SheetSetupState } from './setup';

/**
 * The setup for another game with the same players and rules. In trix, the next seat becomes the
 * first king.
 */
export function rematchSetup(sheet: ScoreSheet): SheetSetupState {
  const { game, mode, players, teams, start, rules, origin } = sheet;
  const ids = players.map(({ id }) => id);
  const idsAt = (seats: number[] = []) => seats.map((seat) => ids[seat]);
  const first = { king: ids[(start + 1) % 4], dealer: ids[start] };
  const { firstTurn } = GAME_SHAPES[game];
  return {
    step: 'rules',
    game,
    mode,
    players,
    teams: [idsAt(teams?.[0].seats), idsAt(teams?.[1].seats)],
    teamNames: [teams?.[0].name ?? null, teams?.[1].name ?? null],
    seats: ids,
    startId: firstTurn && first[firstTurn],
    rules,
    origin,
  };
}
