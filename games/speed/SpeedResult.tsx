/*
 * Lays out the end of a game: the score on top and one row for each proverb with the player's
 * choice. The total comes from `game.score`, while the point in each row is worked out again from
 * the answers, so the rows must use the `questions` of that same game.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { GameEnd } from '@/games/podium/GameEnd';
import type { Proverb } from '@/games/questions/dealing';
import { formatProgress } from '@/packages/ui/numbers';
import { fonts, palette } from '@/packages/ui/palette';
import { pointsWord } from '@/packages/ui/points';
import { isRtl, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { XpAward } from '@/progression/local-xp/queue';
import { partyCopy } from '@/words/party';

import type { SpeedState } from './rules';

type SpeedResultProps = {
  lang: Locale;
  game: SpeedState;
  /**
   * Must keep the order of endings used in play, because `game.answers` holds positions in it.
   */
  questions: readonly Proverb[];
  award: XpAward | null;
  onRestart: () => void;
};

/** Shows the score, and every proverb with its correct ending. */
export function SpeedResult({ lang, game, questions, award, onRestart }: SpeedResultProps) {
  const words = partyCopy[lang];
  const rtl = isRtl(lang);
  return (
    <GameEnd
      award={award}
      button={<GameButton onPress={onRestart}>{words.restart}</GameButton>}
      details={
        <>
          {questions.map(({ prompt, answer, choices }, place) => {
            // When the time runs out, `answers` is shorter than `questions`. The lookup then gives
            // undefined and the row shows a dash: after two answers, rows three to five have one.
            const chosen = choices[game.answers[place]] ?? '—';
            // Compares texts, so the dash of an unanswered proverb counts as wrong and gives 0.
            const right = chosen === answer;
            // The prompt serves as the key, so it has to be unique within a round. `replace` puts
            // the ending into the first gap only. For a wrong row the style entry is `false`,
            // which React Native ignores.
            return (
              <View key={prompt} style={[gameStyles.result, right && gameStyles.right]}>
                <Text style={[gameStyles.chipLabel, textStyle(lang)]}>
                  {prompt.replace('____', answer)}
                </Text>
                <GameText rtl={rtl}>{`${chosen} · ${right ? 1 : 0}`}</GameText>
              </View>
            );
          })}
        </>
      }
      lang={lang}
      title={words.results}
    >
      <View>
        <Text style={styles.score} testID="speed-score">
          {formatProgress(lang, game.score, questions.length)}
        </Text>
        <GameText center>{pointsWord(lang, game.score)}</GameText>
      </View>
    </GameEnd>
  );
}

const styles = StyleSheet.create({
  score: {
    fontFamily: fonts.bold,
    fontSize: 48,
    lineHeight: 66,
    color: palette.cream,
    textAlign: 'center',
  },
});
