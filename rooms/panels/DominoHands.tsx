/*
 * Builds the summary from the last entry of match.hands, the totals and the target. Sides are the
 * numbers 0 and 1, and namesOf turns one into the names of its players. The step to the next hand
 * goes out as the 'next' action.
 */
import type { DominoHandResult, DominoMatchView } from '@/contracts/table/domino';
import { dominoCopy } from '@/games/domino/copy';
import { Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { shownNames } from '@/packages/ui/names';
import { formatSigned, leftToRight } from '@/packages/ui/numbers';
import { pointsWord } from '@/packages/ui/points';
import { colon, fill } from '@/packages/ui/text';

import type { RemoteTableProps } from './board-props';
import { HostNext } from './lines';

type DominoHandsProps = RemoteTableProps & { match: DominoMatchView; sides?: readonly number[] };

/** Shown between two hands of a match: how the last hand ended, and the points of both sides. */
export function DominoHands({ room, lang, busy, match, sides, onAction }: DominoHandsProps) {
  const { players } = room;
  const { target, totals, hands } = match;
  const words = dominoCopy[lang];
  // Undefined while no hand is over; the outcome and the points are then left out.
  const last = hands.at(-1);
  // Without sides, seats alternate: of four players, seats 0 and 2 form side 0, and seats 1 and 3
  // form side 1.
  const namesOf = (side: number) =>
    shownNames(
      players.filter((_, seat) => (sides?.[seat] ?? seat % 2) === side).map(({ name }) => name),
      lang,
    );
  // Here out is a seat, used as an index into players, while side is null if neither side takes
  // the hand. That case is settled before namesOf, which needs a real side.
  const outcome = ({ end, out, side }: DominoHandResult) => {
    if (end === 'out' && out !== null) return fill(words.outBy, { name: players[out].name });
    if (side === null) return words.tieHand;
    return `${words.blocked} · ${fill(words.takes, { side: namesOf(side) })}`;
  };

  return (
    <Panel>
      <Heading lang={lang} small>
        {words.handsTitle}
      </Heading>
      {last && (
        <Paragraph accent lang={lang}>
          {outcome(last)}
        </Paragraph>
      )}
      {last && last.side !== null && last.points > 0 && (
        <Paragraph
          lang={lang}
        >{`${formatSigned(last.points)} ${pointsWord(lang, last.points)}`}</Paragraph>
      )}
      {[0, 1].map((side) => (
        <Paragraph key={side} lang={lang}>
          {`${namesOf(side)}${colon(lang)}${leftToRight(totals[side])}`}
        </Paragraph>
      ))}
      <Paragraph lang={lang}>{fill(words.targetValue, { n: target })}</Paragraph>
      <HostNext
        busy={busy}
        lang={lang}
        onNext={() => onAction('next')}
        room={room}
        waiting={words.waitingNext}
      >
        {words.nextHand}
      </HostNext>
    </Panel>
  );
}
