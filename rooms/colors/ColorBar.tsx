/*
 * Fills the shared table bar with what this game has to show: the colour in play, the target and,
 * on request, the points of both pairs. The menu button and the title both go through `onPage`,
 * one to the list and the other to the rules.
 */
import { QuickMute } from '@/audio/QuickMute';
import { TeamScores } from '@/table/bar/scores';
import { TableBar } from '@/table/bar/TableBar';
import type { TableMenuPage } from '@/table/menu/TableMenu';
import { tableWords } from '@/words/trick-words';

import { ColorShape } from './ColorShape';
import { colorCardsName } from './copy';
import { say } from './say';
import { sideOf } from './sides';
import type { ColorPieceProps } from './table-props';

type ColorBarProps = ColorPieceProps & {
  /** The points of the two pairs have a row of their own. */
  teamScores: boolean;
  onPage: (page: TableMenuPage) => void;
};

export function ColorBar({ view, words, lang, rtl, teamScores, onPage }: ColorBarProps) {
  const { rules, totals, round, mode } = view;
  // `totals` is indexed by side, and with two pairs `1 - own` is the other one: for side 1, "us"
  // reads `totals[1]` and "them" `totals[0]`. A total that is absent shows as 0. A null target
  // leaves out the cost.
  const own = sideOf(view, round.selfSeat);
  const title = mode === 'pairs' ? words.titlePairs : words.title;
  return (
    <TableBar
      audio={<QuickMute compact lang={lang} />}
      cost={
        rules.target === null
          ? undefined
          : { text: say(words.toTarget, { n: rules.target }), tone: 'gold' }
      }
      glyph={<ColorShape color={round.color} size={20} />}
      menuLabel={tableWords[lang].menu}
      onMenu={() => onPage('list')}
      onTitle={() => onPage('rules')}
      rtl={rtl}
      scores={
        teamScores && (
          <TeamScores
            rtl={rtl}
            them={{ label: words.them, value: totals[1 - own] ?? 0 }}
            us={{ label: words.us, value: totals[own] ?? 0 }}
          />
        )
      }
      title={say(title, { name: colorCardsName(lang) })}
      titleHint={tableWords[lang].rules}
    />
  );
}
