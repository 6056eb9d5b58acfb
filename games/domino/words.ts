import type { Locale } from '@/contracts/locales';
import { INK, teamInk } from '@/games/kit/ink';
import { leftToRight } from '@/packages/ui/numbers';
import { colon, fill, fillPlain } from '@/packages/ui/text';
import { timedCopy } from '@/words/timed';

import { dominoCopy, type DominoWords } from './copy';
import { endsAt } from './rules/hand';
import { dominoLeader, type DominoHandScore } from './rules/match';
import type { ChainEnd, DominoState } from './rules/state';
import type { DominoTileData } from './rules/tiles';

export const teamWords = (lang: Locale): [string, string] => [
  timedCopy[lang].mint,
  timedCopy[lang].fire,
];

export const sideInk = (game: DominoState, side: number | null): string =>
  game.mode === 'teams' ? teamInk(side) : INK.cream;

export const sideName = (game: DominoState, side: number, teams: readonly string[]): string =>
  game.mode === 'teams' ? teams[side] : game.players[side];

/**
 * Returns the name of an end of the chain with the number that is open at it; the name alone while
 * the board is empty.
 */
export function endLabel(board: readonly DominoTileData[], end: ChainEnd, lang: Locale) {
  const name = dominoCopy[lang][end];
  const open = end === 'left' ? board[0]?.a : board.at(-1)?.b;
  return open === undefined ? name : `${name}${colon(lang)}${open}`;
}

/** Returns both faces from left to right, in Arabic sentences, too. */
export const tileText = (a: number, b: number): string => leftToRight(`${a}|${b}`);

export type DominoRecentLine = { seat: number; text: string };

/** Describes what the other players did since the last turn of the player to move, oldest first. */
export function recentLines(game: DominoState, copy: DominoWords): DominoRecentLine[] {
  return (game.recent ?? []).map((entry, index) => {
    const parts = entry.drew > 0 ? [fillPlain(copy.drew, { n: entry.drew })] : [];
    const before = endsAt(game, index - 1);
    if (entry.kind === 'play') {
      const { a, b } = game.board.find(({ id }) => id === entry.tile)!;
      const tile = tileText(a, b);
      parts.push(
        before
          ? fillPlain(copy.played, { tile, on: entry.end === 'left' ? b : a })
          : fillPlain(copy.opened, { tile }),
      );
    } else if (before) {
      parts.push(fillPlain(copy.knocked, { a: before[0], b: before[1] }));
    }
    return { seat: entry.seat, text: parts.join(' · ') };
  });
}

export function endReason(game: DominoState, { out }: DominoHandScore, copy: DominoWords): string {
  return out === null ? copy.blocked : fill(copy.outBy, { name: game.players[out] });
}

/** Describes how a hand ended, who takes its points and who leads the next one. */
export function handSummary(
  game: DominoState,
  record: DominoHandScore,
  copy: DominoWords,
  teams: readonly string[],
) {
  const { side } = record;
  const leader = dominoLeader(record, game);
  return {
    reason: endReason(game, record, copy),
    taker: side === null ? copy.tieHand : fill(copy.takes, { side: sideName(game, side, teams) }),
    leader: leader === null ? copy.leadsDouble : fill(copy.leads, { name: game.players[leader] }),
  };
}
