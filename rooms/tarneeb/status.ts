/*
 * Puts into words what the table asks of the player or whom it waits for. The phase picks the
 * text, and `mine` decides between a prompt and a line that names the player on turn. Only the
 * playing phase adds the tricks of both pairs.
 */
import { fill } from '@/packages/ui/text';
import { isNobodyOnTurn } from '@/rooms/card-table/last-cards';
import { pairOf } from '@/rooms/score-sheets/lines';
import { suitNames } from '@/table/cards/names';
import { trickOnTable } from '@/table/trick/trick-on-table';
import { inSentence } from '@/words/trick-words';

import type { TarneebTable } from './table';

type Status = { main: string; sub?: string };

/**
 * Returns what the player has to do, or for whom the table waits; null while no player is on turn.
 */
export function tarneebStatus(table: TarneebTable): Status | null {
  const { room, view, words, mine, names } = table;
  const name = names[view.turn];
  switch (view.phase) {
    case 'bidding':
      return mine
        ? { main: words.bidPrompt, sub: table.dealerMatch ? words.dealerMatch : words.bidHint }
        : { main: fill(words.bidWaiting, { name }) };
    case 'trump':
      return { main: mine ? words.trumpPrompt : fill(words.trumpWaiting, { name }) };
    case 'playing':
      // This has to come first: `view.turn` still holds a seat at such a moment, and the text
      // would name that player as if they were on turn.
      if (isNobodyOnTurn(room)) return null;
      return {
        main: mine ? ownTurn(table) : fill(words.waiting, { name }),
        sub: tricksSoFar(table),
      };
    default:
      return null;
  }
}

function ownTurn({ view, words, follow, lang }: TarneebTable): string {
  if (follow) return fill(words.follow, { suit: inSentence(lang, suitNames[lang][follow]) });
  return view.played.length > 0 ? words.yourTurn : words.yourLead;
}

function tricksSoFar({ view, words, own, other, names }: TarneebTable): string {
  // Adds up the seats of each pair: [1, 2, 3, 0] becomes 4 and 2.
  const taken = pairOf(view.taken);
  const line = fill(words.takenLine, { us: taken[own], them: taken[other] });
  // The winner may be seat 0, so it is compared with null and not tested for truth.
  const { winner } = trickOnTable(view.played, view.lastTrick);
  return winner === null ? line : `${line} · ${fill(words.lastTrick, { name: names[winner] })}`;
}
