import type { Locale } from '@/contracts/locales';
import { failedWith, type FailureCode, type RefusalCode } from '@/contracts/refusals';
import { isCardGame } from '@/contracts/table/games';
import { sheddingCopy } from '@/games/shedding/copy';
import { journeyCopy } from '@/gatherings/copy/journey';
import { gameSeatCopy } from '@/rooms/copy/game-seat';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import type { TableProblem } from '@/rooms/online-table/parts/table-state';
import { chairsOf, departureOf } from '@/rooms/requests/room-error';
import { trixCopy } from '@/rooms/trix/copy';
import { lobbyCopy } from '@/words/lobby';
import { roomCopy } from '@/words/room';
import { shareFailed } from '@/words/share-failed';
import { tarneebCopy } from '@/words/tarneeb';
import { teamCopy } from '@/words/team';

/** Refusals because the table has changed since the player tapped. */
const STALE: RefusalCode[] = ['stale_revision', 'stale_round'];
const REJECTED: RefusalCode[] = [
  'not_your_turn',
  'invalid_choice',
  'wrong_phase',
  'request_conflict',
];

/** Returns the messages about a move that did not count; the card games have their own. */
function moveWords(game: string | undefined, lang: Locale) {
  if (game === 'trix') return trixCopy[lang];
  if (game === 'tarneeb') return tarneebCopy[lang];
  if (game === 'shedding') return sheddingCopy[lang];
  const { colorRecovered, colorRejected } = tableLobbyCopy[lang];
  const rejected = game === 'color-cards' ? colorRejected : roomCopy[lang].error;
  return { recovered: colorRecovered, rejected };
}

function teamFull({ session }: TableProblem, lang: Locale): string {
  if (session?.game === 'domino' && session.dominoRules) return roomCopy[lang].teamFull;
  return session && isCardGame(session.game) ? lobbyCopy[lang].full : teamCopy[lang].full;
}

/**
 * Returns what to say of a table that is gone. If a gathering's host has asked for a new table, which
 * has no code yet, the gathering itself is over or deleted.
 */
function goneWords({ session }: TableProblem, lang: Locale) {
  const { expired } = roomCopy[lang];
  return session?.gathering && !session.code ? journeyCopy[lang] : { expired, cancelled: expired };
}

/**
 * Returns why the last action failed, in words for the player; empty if there is nothing to say.
 */
export function problemText(problem: TableProblem | null, lang: Locale): string {
  if (!problem) return '';
  const { error, session } = problem;
  const seat = gameSeatCopy[lang];
  const lobby = lobbyCopy[lang];
  const room = roomCopy[lang];

  const gone = goneWords(problem, lang);
  const move = moveWords(session?.game, lang);
  if (failedWith(error, ...STALE)) return move.recovered;
  if (failedWith(error, ...REJECTED)) return move.rejected;
  const departure = departureOf(error);
  if (departure) return lobby[departure];
  // The screen offers the chairs that can still be taken, so it needs no error.
  if (chairsOf(error).length > 0 && failedWith(error, 'already_started')) return '';

  const texts = new Map<FailureCode, string>([
    ['identity_changed', ''],
    ['unauthenticated', seat.sessionExpired],
    ['seat_conflict', seat.conflict],
    ['seat_claimed', seat.claimed],
    ['seat_recovered', seat.replaced],
    ['recovery_limit', seat.recoveryLimit],
    ['update_required', tableLobbyCopy[lang].updateRequired],
    ['team_full', teamFull(problem, lang)],
    ['seat_taken', lobby.lateTaken],
    ['seat_declined', lobby.seatDeclined],
    ['balanced_teams_required', teamCopy[lang].balance],
    ['name_taken', room.nameTaken],
    ['room_full', room.full],
    ['already_started', room.full],
    ['expired', gone.expired],
    ['not_found', gone.cancelled],
    ['storage', room.storage],
    ['not_shared', shareFailed[lang]],
  ]);
  for (const [code, text] of texts) if (failedWith(error, code)) return text;
  return room.error;
}
