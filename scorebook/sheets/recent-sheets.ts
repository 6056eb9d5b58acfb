/*
 * Picks the latest score sheets out of the whole history of results and turns them into rows.
 * Results of other games, or without a table, are skipped; the rest are sorted by finishing time
 * and cut to the count before any sides are built. Each side comes from the same helper, whether
 * it holds a team or one player.
 */
import { avatarIndexFromId } from '@/contracts/avatars';
import type { GameResult, GameResultTable, SheetGame } from '@/contracts/results';

import { newestFirst } from './newest-first';
import { type SheetSide, sortSides } from './side';

/** A finished game of the score book. */
export type RecentSheetRow = {
  id: string;
  finishedAt: string;
  game: SheetGame;
  teams: boolean;
  rounds: number;
  endedEarly: boolean;
  sides: SheetSide[];
};

type JoinNames = (names: string[]) => string;

/** The latest score sheets among the games that this device has kept. */
export function recentSheets(
  history: readonly GameResult[],
  join: JoinNames,
  count = 3,
): RecentSheetRow[] {
  // Copying the checked table into a new object lets the type checker know below that it is not
  // missing, which a plain filter would not.
  const sheets = history.flatMap((result) =>
    result.game === 'scoreboard' && result.table ? [{ ...result, table: result.table }] : [],
  );
  return newestFirst(sheets, ({ finishedAt }) => finishedAt)
    .slice(0, count)
    .map(({ id, finishedAt, players, table }) => {
      // One player without team 0 or 1 is enough to list all players singly, so nobody drops out
      // of the row.
      const teams = table.mode === 'teams' && players.every(({ team }) => team === 0 || team === 1);
      return {
        id,
        finishedAt,
        game: table.game,
        teams,
        rounds: table.rounds,
        endedEarly: table.endedEarly === true,
        sides: sortSides(
          teams
            ? [0, 1].map((team) => teamSide(players, team, table, join))
            : players.map((player) => side(player.name, [player])),
        ),
      };
    });
}

type Players = GameResult['players'];

function teamSide(all: Players, team: number, { teamNames }: GameResultTable, join: JoinNames) {
  const players = all.filter((player) => player.team === team);
  return side(teamNames?.[team] ?? join(players.map(({ name }) => name)), players);
}

/**
 * The score is the first player's, not a sum, so the players of a team must each carry the team's
 * total.
 */
const side = (label: string, players: Players): SheetSide => ({
  label,
  faces: players.map(({ avatarId }) => avatarIndexFromId(avatarId)),
  score: players[0]?.score ?? 0,
  won: players.some(({ place }) => place === 1),
});
