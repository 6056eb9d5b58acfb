/*
 * Renders finished games as cards without buttons, in the order the caller has sorted them. Each
 * card gets one line of details and up to four sides, and a side that won carries a pill, handed
 * to its line as a child.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { roundsCount } from '@/games/history/titles';
import { INK } from '@/games/kit/ink';
import { ModePill, SheetCard, SheetTitle } from '@/games/kit/notebook';
import { scoreCopy } from '@/words/score/score-copy';

import { GameHead } from './GameHead';
import type { RecentSheetRow } from './recent-sheets';
import { SideLine } from './SideLine';
import { playedDay } from './times';

type RecentGamesProps = { lang: Locale; recent: readonly RecentSheetRow[] };

/** The games that were finished last. */
export function RecentGames({ lang, recent }: RecentGamesProps) {
  const copy = scoreCopy[lang];
  // Each line of details is built as a list because its last part is optional: filter(Boolean)
  // drops a false note before the join, so a game played to its end shows day and rounds with one
  // separator and none trailing.
  return (
    <View style={styles.list} testID="recent-games">
      <SheetTitle lang={lang} size={20}>
        {copy.recent}
      </SheetTitle>
      {recent.map(({ id, game, finishedAt, rounds, endedEarly, sides }) => (
        <SheetCard key={id} testID={`recent-game-${id}`}>
          <GameHead
            game={game}
            lang={lang}
            line={[
              playedDay(finishedAt, lang),
              roundsCount(rounds, lang),
              endedEarly && copy.recentEndedEarly,
            ]
              .filter(Boolean)
              .join(' · ')}
            title={copy.games[game]}
          />
          {sides.slice(0, 4).map((side, index) => (
            <SideLine key={index} lang={lang} side={side}>
              {side.won && <ModePill text={copy.recentWon} tone={INK.gold} />}
            </SideLine>
          ))}
        </SheetCard>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 12 } });
