/*
 * Shows the outcome of a finished match next to a still board that stands as the match left it.
 * The saved game supplies the text: the winner, the kind of the last win with its points, and the
 * score. The component keeps no state and saves nothing. Its caller passes in the match, the sizes
 * and the XP award, and decides through `children` what the player can do next.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ArtIcon } from '@/packages/ui/kit';
import { SideBySide } from '@/packages/ui/SideBySide';
import { fill } from '@/packages/ui/text';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import type { XpAward } from '@/progression/local-xp/queue';
import { XpEarned } from '@/progression/local-xp/XpEarned';

import { TawlaBoard } from './board/TawlaBoard';
import { tawlaCopy } from './copy';
import { isYou, scoringLine } from './play/lines';
import { SeatCards } from './play/SeatCards';
import { Sentence } from './play/Sentence';
import type { TawlaSnapshot } from './record';

type MatchEndProps = PropsWithChildren<{
  saved: TawlaSnapshot;
  lang: Locale;
  side: number;
  compact: boolean;
  award: XpAward | null;
}>;

/** The result of a match. `children` stand above the board, so that the button is in sight. */
export function MatchEnd({ saved, lang, side, compact, award, children }: MatchEndProps) {
  const { game, roster } = saved;
  // `matchWinner` must be a seat by now, since it is an index into `roster`: the -1 of an
  // unfinished match would find no player to name. `result` may be null, and then the scoring line
  // is left out.
  const { matchWinner: winner, result, score } = game;
  const words = tawlaCopy[lang];
  // In a wide window the board takes 0.62 of `side` and not 0.8, so a side of 400 gives 248
  // instead of 320, and the seat cards are compact whatever `compact` says.
  const wide = useWideWindow();
  return (
    <SideBySide gap={18} lang={lang}>
      <>
        <View style={styles.trophy}>
          <ArtIcon name="ui-trophy" size={96} />
        </View>
        <Sentence lang={lang} size="title" testID="tawla-match-won">
          {isYou(saved, winner)
            ? words.youWonMatch
            : fill(words.matchWon, { name: roster[winner].name })}
        </Sentence>
        {result && (
          <Sentence lang={lang}>
            {`${words.kinds[result.kind]} · ${scoringLine(saved, winner, result.points, lang)}`}
          </Sentence>
        )}
        <XpEarned lang={lang} result={award} />
        <SeatCards compact={compact || wide} lang={lang} saved={saved} />
      </>
      <>
        {children}
        <TawlaBoard
          board={game}
          label={`${words.board} · ${words.score}: ${score[0]} - ${score[1]}`}
          side={Math.round(side * (wide ? 0.62 : 0.8))}
          still
        />
      </>
    </SideBySide>
  );
}

const styles = StyleSheet.create({ trophy: { alignItems: 'center' } });
