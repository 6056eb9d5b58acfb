/*
 * Lists what computer players could say about the last event at a colour-card table. The event
 * tells who acted, while `table` is the state after it, so its hand counts and turn already
 * include the move. A play can lead to several comments at once, and a play or a declaration also
 * makes the others warn of a last card.
 */
import type { TalkCandidate } from './candidate';
import type { TalkKind } from './situations';
import type { ColorTalkEvent, PublicTalkState } from './state';

/** Computer players comment on a draw only from this many cards on. */
const BIG_DRAW = 4;
const COLORS = ['red', 'yellow', 'blue', 'green'];
const DRAWS: Partial<Record<string, number>> = { 'draw-two': 2, 'wild-draw-four': 4 };

export function colorTalkCandidates(
  event: ColorTalkEvent,
  isBot: (seat: number) => boolean,
  table: Pick<PublicTalkState, 'handCounts' | 'turn' | 'partners'>,
): TalkCandidate[] {
  const { seat, draws } = event;
  const players = event.players ?? (table.handCounts.length || 4);
  // Adding `players` keeps the remainder from going negative: seat 0 with direction -1 at a table
  // of 4 gives 3.
  const following = (seat + (event.direction ?? 1) + players) % players;
  // Leaves out the seat itself and, in a partner game of four, the partner, who has no reason to
  // warn or tease.
  const others = (of: number) =>
    Array.from({ length: players }, (_, other) => other).filter(
      (other) => other !== of && !(table.partners && players === 4 && other === (of + 2) % players),
    );

  const candidates: TalkCandidate[] = [];
  const add = (kind: TalkKind, speaker: number, about?: Omit<TalkCandidate, 'kind' | 'seat'>) => {
    if (isBot(speaker)) candidates.push({ kind, seat: speaker, ...about });
  };
  const warnOfLastCard = () => {
    if (table.handCounts[seat] === 1) {
      others(seat).forEach((other) => add('colorOneWarn', other, { target: seat }));
    }
  };

  // Undefined when nobody drew; the comments then go without a target.
  const [drawn] = draws;
  switch (event.kind) {
    case 'catch':
      add('colorCaught', seat, drawn && { target: drawn.seat });
      if (drawn) add('colorGotCaught', drawn.seat, { target: seat });
      break;
    case 'challenge':
      if (event.challengeResult === 'guilty') {
        add('colorChallengeRight', seat, drawn && { target: drawn.seat });
      } else if (event.challengeResult === 'clear') {
        add('colorChallengeWrong', seat, { values: { n: drawn?.count ?? 6 } });
      }
      break;
    case 'play':
      played();
      warnOfLastCard();
      break;
    case 'declare':
      add('colorOne', seat);
      warnOfLastCard();
      break;
    case 'draw':
      for (const { seat: drawer, count: n } of draws.filter(({ count }) => count >= BIG_DRAW)) {
        add('colorBigDraw', drawer, { values: { n } });
        others(drawer).forEach((other) =>
          add('colorTeaseDraw', other, { target: drawer, values: { n } }),
        );
      }
      break;
    case 'pass':
      break;
  }
  return candidates;

  function played(): void {
    const { card, color } = event;
    const own = DRAWS[card ?? ''];
    if (own) {
      // `pending` is the whole stack. A draw-two with 6 pending is above its own 2, so it counts
      // as stacking back.
      const n = event.pending ?? own;
      // If the turn has not moved on yet, the next seat in the direction of play is the target.
      const target = table.turn === seat ? following : table.turn;
      add(n > own ? 'colorStackBack' : 'colorStacked', seat, { target, values: { n } });
    }
    if (event.declared) add('colorOne', seat);
    // With two players a reverse works as a skip.
    if (card === 'skip' || (card === 'reverse' && players === 2)) {
      add('colorSkipped', following, { target: seat });
      add('colorSkip', seat, { target: following });
    } else if (card === 'reverse') {
      add('colorReverse', seat);
    }
    if ((card === 'wild' || card === 'wild-draw-four') && color && COLORS.includes(color)) {
      add('colorWild', seat, { values: { color } });
    }
  }
}
