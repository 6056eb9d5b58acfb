/*
 * Runs a card hand that plays itself and turns it into the seats of a sample table. `usePlay`
 * keeps the hand together with the time it last changed; each new hand starts one timer, which
 * plays a card or deals again, and that leads to the next hand. `sampleSeats` keeps nothing and
 * derives the seats from that hand and time, so both must come from the same state for the clock
 * to be right.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { cardId, dealFour, type PlayingCard } from '@/cards/trick/cards';
import { handFinished, playable, playCard, startHand, type TrickHand } from '@/cards/trick/hand';
import { COMPUTER_PLAYERS } from '@/contracts/computer-players';
import type { Locale } from '@/contracts/locales';
import { PIP } from '@/table/cards/names';
import { placeOf, type TableSide } from '@/table/geometry';
import type { SeatModel } from '@/table/seat/seat-model';
import { lobbyCopy } from '@/words/lobby';

export const TRUMP = 'hearts';
/**
 * Used for the timer of the first seat and for the clock shown there, so the clock runs out when
 * the hook plays a card by itself.
 */
const TURN_MS = 15_000;

/** Stands in for texts that online tables take from their own copy. */
export const samples: Record<
  Locale,
  Record<'us' | 'them' | 'mine' | 'partner' | 'dealer' | 'bot' | 'turn' | 'me' | 'said', string>
> = {
  ar: {
    us: 'نحنا',
    them: 'هنّي',
    mine: 'دورك',
    partner: 'شريكك',
    dealer: 'بيوزّع',
    bot: 'لاعب كمبيوتر',
    turn: 'الدور على',
    me: 'أنا',
    said: 'هاللطش إلي!',
  },
  en: {
    us: 'Us',
    them: 'Them',
    mine: 'Your turn',
    partner: 'Partner',
    dealer: 'Deals',
    bot: 'Computer player',
    turn: 'To play:',
    me: 'Me',
    said: 'That one is mine!',
  },
  nl: {
    us: 'Wij',
    them: 'Zij',
    mine: 'Jouw beurt',
    partner: 'Partner',
    dealer: 'Deelt',
    bot: 'Computerspeler',
    turn: 'Aan zet:',
    me: 'Ik',
    said: 'Die slag is van mij!',
  },
  de: {
    us: 'Wir',
    them: 'Gegner',
    mine: 'Du bist am Zug',
    partner: 'Partner',
    dealer: 'Gibt',
    bot: 'Computerspieler',
    turn: 'Am Zug:',
    me: 'Ich',
    said: 'Der Stich gehört mir!',
  },
  fr: {
    us: 'Nous',
    them: 'Eux',
    mine: 'À toi de jouer',
    partner: 'Partenaire',
    dealer: 'Donne',
    bot: 'Joueur ordinateur',
    turn: 'À jouer :',
    me: 'Moi',
    said: 'Ce pli est à moi !',
  },
};

const deal = () => startHand(dealFour(), TRUMP);
export const idOf = (card: PlayingCard) => `tarneeb-${cardId(card)}`;

/** Plays a hand of tarneeb by itself; the developer may play the cards of the first seat. */
export function usePlay(onTrick: (winner: number) => void) {
  // The function form deals only on the first render. Hand and time share one state so that they
  // change together.
  const [state, setState] = useState(() => ({ hand: deal(), since: Date.now() }));
  const { hand } = state;
  const dealAgain = () => setState({ hand: deal(), since: Date.now() });
  const play = (card: PlayingCard) => {
    const next = playCard(hand, card);
    // No cards on the table right after a play means that the trick is complete; `turn` then holds
    // its winner.
    if (next.played.length === 0) onTrick(next.turn);
    setState({ hand: next, since: Date.now() });
  };
  // Sees the latest `hand` and `onTrick` without making them dependencies of the effect, so a
  // caller may pass a new function on each render without restarting the timer.
  const goOn = useEffectEvent(() => {
    // The end must be checked first, because the other branch needs a playable card.
    if (handFinished(hand)) dealAgain();
    else play(playable(hand)[0]);
  });
  useEffect(() => {
    const trickShown = hand.played.length === 0 && hand.history.length > 0;
    // Without the second condition, a finished hand whose turn is at seat 0 would wait 15 seconds
    // before the next deal.
    const own = hand.turn === 0 && !handFinished(hand);
    const timer = setTimeout(() => goOn(), own ? TURN_MS : trickShown ? 1800 : 1000);
    // When the developer plays first, the hand changes and this stops the old timer, which would
    // otherwise play another card.
    return () => clearTimeout(timer);
  }, [hand]);
  return { ...state, play, dealAgain };
}

export function sampleSeats(
  hand: TrickHand,
  since: number,
  lang: Locale,
): Record<TableSide, SeatModel> {
  const words = samples[lang];
  const seats = [0, 1, 2, 3].map((seat): [TableSide, SeatModel] => {
    // Seats 0 to 3 take entries 0, 3, 6 and 9, so the list needs at least ten. Seat 0 then shows
    // `words.me` instead of the name found.
    const { names } = COMPUTER_PLAYERS[seat * 3];
    const active = hand.turn === seat;
    return [
      placeOf(seat, 0),
      {
        name: seat === 0 ? words.me : lang === 'ar' ? names.ar : names.latin,
        avatarId: seat * 7 + 3,
        tone: seat === 0 ? 'me' : seat === 2 ? 'us' : 'them',
        active,
        clock:
          active && seat === 0
            ? {
                deadline: since + TURN_MS,
                serverNow: since,
                total: TURN_MS,
                receivedAt: since,
                label: lobbyCopy[lang].timeLeft,
              }
            : undefined,
        bot: seat === 1 || seat === 3 ? words.bot : undefined,
        level: { value: 12, label: '12' },
        partner: seat === 2 ? words.partner : undefined,
        dealer: seat === 3 ? words.dealer : undefined,
        bid: seat === 0 ? `7 ${PIP[TRUMP]}` : undefined,
        taken: hand.taken[seat] > 0 ? { mark: 'trick', count: hand.taken[seat] } : null,
        count: seat === 0 ? undefined : hand.hands[seat].length,
      },
    ];
  });
  // `fromEntries` loses the key type, hence the cast. It holds only while `placeOf` gives the four
  // seats four different sides.
  return Object.fromEntries(seats) as Record<TableSide, SeatModel>;
}
