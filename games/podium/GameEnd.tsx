import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Centered, CenteredPage } from '@/games/kit/Centered';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { hues } from '@/packages/ui/palette';
import { countPoints } from '@/packages/ui/points';
import { SideBySide } from '@/packages/ui/SideBySide';
import { lineStyle, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { XpAward } from '@/progression/local-xp/queue';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { partyCopy } from '@/words/party';

import { ScoredName } from './WinnerName';

type GameEndProps = {
  lang: Locale;
  title: string;
  award: XpAward | null;
  onRestart: () => void;
  children: ReactNode;
};

/** The end of a game: a cup, the XP earned, the results, and a button for another game. */
export function GameEnd({ lang, title, award, onRestart, children }: GameEndProps) {
  return (
    <>
      <CenteredPage wide>
        <SideBySide gap={12} lang={lang}>
          <Centered>
            <ArtIcon name="ui-trophy" size={112} />
            <GameText center title>
              {title}
            </GameText>
            <XpEarned lang={lang} result={award} />
          </Centered>
          <>{children}</>
        </SideBySide>
      </CenteredPage>
      <GameButton onPress={onRestart}>{partyCopy[lang].restart}</GameButton>
    </>
  );
}

/** The seats that share the highest score. */
export function bestSeats(scores: readonly number[]): number[] {
  const best = Math.max(...scores);
  return [...scores.keys()].filter((seat) => scores[seat] === best);
}

type ScoreListProps = {
  lang: Locale;
  players: readonly string[];
  scores: readonly number[];
  /** Whether each score is followed by the word for points. */
  inPoints?: boolean;
};

/** Lists all players with their scores, the highest first. */
export function ScoreList({ lang, players, scores, inPoints = false }: ScoreListProps) {
  const ranked = [...players.keys()].sort((one, other) => scores[other] - scores[one]);
  return (
    <View style={styles.list}>
      {ranked.map((seat) => {
        const won = scores[seat] === scores[ranked[0]] && scores[seat] > scores[ranked.at(-1)!];
        return (
          <View key={seat} style={[gameStyles.row, lineStyle(lang), styles.player]}>
            <PlayerFace index={seat} size={won ? 76 : 44} />
            <View style={styles.name}>
              <ScoredName lang={lang} name={players[seat]} style={gameStyles.rowTitle} won={won} />
              {inPoints && (
                <Text style={[gameStyles.rowTitle, nameStyle(lang)]}>
                  {countPoints(lang, scores[seat])}
                </Text>
              )}
            </View>
            {!inPoints && <Text style={gameStyles.rowTitle}>{scores[seat]}</Text>}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  player: { padding: 12, borderRadius: 18, backgroundColor: hues.dusk },
  name: { flex: 1 },
});
