/*
 * Works out the one line that tells a player what the trix table waits for. turnCue first decides
 * whether the wait is for this player, then prefers a note about a missed turn, and otherwise
 * takes the words from waitingFor, unless nobody is on turn. Both read only the room they are
 * given.
 */
import type { Locale } from '@/contracts/locales';
import { fill } from '@/packages/ui/text';
import { isNobodyOnTurn } from '@/rooms/card-table/last-cards';
import { absenceText } from '@/rooms/card-table/plates';
import { nameAt } from '@/rooms/intro/caption-of';
import { suitNames } from '@/table/cards/names';
import { inSentence } from '@/words/trick-words';

import { trixCopy } from './copy';
import { doublingState } from './doubling';
import { type TrixRoom } from './trix-room';

type Cue = { text: string; mine: boolean; alert?: boolean };

/**
 * Returns what the table waits for, or a note that the computer took this player's turn; null if
 * there is nothing to tell.
 */
export function turnCue(room: TrixRoom, lang: Locale): Cue | null {
  const { selfSeat, turn, callable } = room.trix;
  const doubling = doublingState(room).kind;
  // While doubling is open, turn and callable don't count: a player on turn with nothing to decide
  // gets false.
  const mine = room.trixDouble?.open
    ? doubling === 'decide'
    : turn === selfSeat || callable.length > 0;
  // Looked up only if the table is not waiting for this player, so the note can't hide a request
  // to act.
  const missed = mine ? undefined : absenceText(room, room.selfId, lang);
  if (missed) return { text: missed, mine, alert: true };
  return isNobodyOnTurn(room) ? null : { text: waitingFor(room, lang), mine };
}

function waitingFor(room: TrixRoom, lang: Locale): string {
  const { phase, selfSeat, turn, king, callable, played, hand } = room.trix;
  const words = trixCopy[lang];
  if (room.trixDouble?.open) {
    return doublingState(room).kind === 'decide' ? words.doubleAsk : words.doubleDeciding;
  }
  if (phase === 'calling') {
    return callable.length > 0
      ? words.yourCall
      : fill(words.callWaiting, { name: nameAt(room, king) });
  }
  if (turn !== selfSeat) return fill(words.waiting, { name: nameAt(room, turn) });
  if (phase === 'ladder') return words.ladderTurn;
  const lead = played.at(0)?.card;
  if (!lead) return words.yourLead;
  // One card that may not be played shows that the suit led binds this hand.
  return hand.some(({ legal }) => !legal)
    ? fill(words.follow, { suit: inSentence(lang, suitNames[lang][lead.suit]) })
    : words.yourTurn;
}
