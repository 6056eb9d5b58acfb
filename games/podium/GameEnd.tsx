import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Centered, CenteredPage } from '@/games/kit/Centered';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { gameStyles } from '@/games/kit/styles';
import { GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { shownInRow } from '@/packages/ui/names';
import { countPoints } from '@/packages/ui/points';
import { SideBySide } from '@/packages/ui/SideBySide';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { XpAward } from '@/progression/local-xp/queue';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { partyCopy } from '@/words/party';

import { ResultRows } from './ResultRows';
import { WinnerName } from './WinnerName';

type GameEndProps = {
  lang: Locale;
  title: string;
  award: XpAward | null;
  /** The button for another game, or the one that keeps the result. */
  button: ReactNode;
  /** What does not fit on every screen, such as the scores of all players. */
  details?: ReactNode;
  /** Who has won. */
  children: ReactNode;
};

/**
 * The end of a game. The button stands above the details, so that it is in sight however many
 * players there are. It must not stand where the button of the last round was, which is at the end
 * of the page: a second tap there would start another game before anybody has seen the result.
 */
export function GameEnd({ lang, title, award, button, details, children }: GameEndProps) {
  return (
    <CenteredPage wide>
      <SideBySide gap={12} lang={lang}>
        <>
          <View style={[gameStyles.row, lineStyle(lang), styles.head]}>
            <ArtIcon name="ui-trophy" size={80} />
            <View style={styles.title}>
              <GameText center title>
                {title}
              </GameText>
              <XpEarned lang={lang} result={award} />
            </View>
          </View>
          {children}
          {button}
        </>
        {details}
      </SideBySide>
    </CenteredPage>
  );
}

/** The seats that share the highest score. */
export function bestSeats(scores: readonly number[]): number[] {
  const best = Math.max(...scores);
  return [...scores.keys()].filter((seat) => scores[seat] === best);
}

/** Returns the seats that lead: none while all players have the same score. */
export function leadersOf(scores: readonly number[]): number[] {
  const best = bestSeats(scores);
  return best.length < scores.length ? best : [];
}

type ScoresProps = { lang: Locale; players: readonly string[]; scores: readonly number[] };

/** Names who has the highest score. `label` stands above, in place of the word for the winner. */
export function Winners({ lang, players, scores, label }: ScoresProps & { label?: string }) {
  const best = bestSeats(scores);
  const { tie, winner } = partyCopy[lang];
  const isShared = best.length > 1;
  return (
    <Centered>
      <GameText center>{label ?? (isShared ? tie : winner)}</GameText>
      {isShared ? (
        <Text style={[gameStyles.rowTitle, styles.names]}>
          {shownInRow(
            best.map((seat) => players[seat]),
            lang,
          )}
        </Text>
      ) : (
        <View style={[gameStyles.row, lineStyle(lang), styles.head]}>
          <PlayerFace index={best[0]} size={64} />
          <View style={styles.title}>
            <WinnerName name={players[best[0]]} />
          </View>
        </View>
      )}
    </Centered>
  );
}

type ScoreListProps = ScoresProps & {
  /** Whether each score is followed by the word for points. */
  inPoints?: boolean;
  id?: string;
};

/** Lists all players with their scores, the highest first. */
export function ScoreList({ lang, players, scores, inPoints = false, id }: ScoreListProps) {
  const leaders = leadersOf(scores);
  return (
    <ResultRows
      id={id}
      lang={lang}
      players={players}
      rows={[...players.keys()]
        .sort((one, other) => scores[other] - scores[one])
        .map((seat) => ({
          seat,
          score: inPoints ? countPoints(lang, scores[seat]) : String(scores[seat]),
          won: leaders.includes(seat),
        }))}
    />
  );
}

const styles = StyleSheet.create({
  names: { textAlign: 'center' },
  // Otherwise, a long name would reach out of the screen instead of shrinking.
  head: { justifyContent: 'center', maxWidth: '100%' },
  title: { flexShrink: 1 },
});
