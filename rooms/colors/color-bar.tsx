import type { CardTableBar } from '@/rooms/card-table/CardTableScreen';
import { TeamScores } from '@/table/bar/scores';

import { ColorShape } from './ColorShape';
import { colorCardsName } from './copy';
import { fillSigned } from './say';
import { sideOf } from './sides';
import type { ColorPieceProps } from './table-props';

/**
 * Returns the bar over the table, with the colour in play. In a match to a target score, it also
 * shows the target and, between two pairs, their totals.
 */
export function colorBar({ view, words, lang, rtl }: ColorPieceProps): CardTableBar {
  const { rules, totals, round, mode } = view;
  const paired = mode === 'pairs';
  const own = sideOf(view, round.selfSeat);
  return {
    title: fillSigned(paired ? words.titlePairs : words.title, { name: colorCardsName(lang) }),
    glyph: <ColorShape color={round.color} size={20} />,
    cost:
      rules.target === null
        ? undefined
        : { text: fillSigned(words.toTarget, { n: rules.target }), tone: 'gold' },
    scores: paired && rules.target !== null && (
      <TeamScores
        rtl={rtl}
        them={{ label: words.them, value: totals[1 - own] ?? 0 }}
        us={{ label: words.us, value: totals[own] ?? 0 }}
      />
    ),
  };
}
