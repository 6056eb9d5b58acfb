import { avatarIdFromIndex } from '@/contracts/avatars';
import { DEFAULT_LOCALE, type Locale } from '@/contracts/locales';
import type { GameResult, GameResultTable } from '@/contracts/results';
import { codeFromUuid } from '@/games/history/local-result';
import { teamLabel } from '@/scorebook/engine/lines/roster';
import { MAX_TEAM_NAME } from '@/scorebook/engine/names';
import { outcome } from '@/scorebook/engine/progress/outcome';
import { progressOf } from '@/scorebook/engine/progress/progress';
import { type ScoreSheet, teamOf } from '@/scorebook/engine/sheet';

/** Turns a finished sheet into a result for the history; null while the game goes on. */
export function scoreSheetResult(
  sheet: ScoreSheet,
  { lang = DEFAULT_LOCALE }: { lang?: Locale } = {},
): GameResult | null {
  const { id, endedAt: finishedAt } = sheet;
  if (!finishedAt) return null;

  const progress = progressOf(sheet);
  const { places } = outcome(sheet, progress);
  const players = sheet.players.map((player, seat) => {
    const team = teamOf(sheet, seat);
    return {
      id: playerUuid(id, seat),
      name: player.name,
      avatarId: avatarIdFromIndex(player.face),
      score: team === null || !progress.teams ? progress.seats[seat] : progress.teams[team],
      ...(team !== null && { team }),
      place: places[seat],
    };
  });
  const table: GameResultTable = {
    game: sheet.game,
    mode: sheet.mode,
    ...(sheet.teams && { teamNames: [0, 1].map((team) => fit(teamLabel(sheet, team, lang))) }),
    rounds: progress.scored,
    ...(sheet.endedEarly && { endedEarly: true }),
  };
  const me = Math.max(
    0,
    sheet.players.findIndex((player) => player.me),
  );
  return {
    id: codeFromUuid(id),
    game: 'scoreboard',
    finishedAt,
    selfId: players[me].id,
    players,
    table,
  };
}

/**
 * The id of a player in the result: the sheet's id, with the seat as its last group. It is the same
 * each time that the result is made.
 */
export const playerUuid = (sheetId: string, seat: number): string =>
  sheetId.slice(0, 24) + (seat + 1).toString(16).padStart(12, '0');

/** Shortens a team's name: made of its members' names, it can be longer than a result allows. */
function fit(name: string): string {
  if (name.length <= MAX_TEAM_NAME) return name;
  let shorter = '';
  for (const character of name) {
    if (shorter.length + character.length > MAX_TEAM_NAME - 1) break;
    shorter += character;
  }
  return `${shorter.trim()}…`;
}
