import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { CenteredPage } from '@/games/kit/Centered';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { needsLowRows } from '@/games/kit/player-rows';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import type { Proverb } from '@/games/questions/dealing';
import { formatAward, formatNumber, formatSignedNumber } from '@/packages/ui/numbers';
import { fonts, palette } from '@/packages/ui/palette';
import { colon, lineStyle, nameLineFit, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';

import type { PartyState } from './rules';

type RoundResultProps = {
  lang: Locale;
  game: PartyState;
  /**
   * The proverb of the round, with its endings as they were shown; null if the players guessed a
   * number.
   */
  proverb: Proverb | null;
  onNext: () => void;
};

/** Shows the right answer, and what each player answered. */
export function RoundResult({ lang, game, proverb, onNext }: RoundResultProps) {
  const { players, answers, awards, correct, prompt, round, rounds } = game;
  const words = partyCopy[lang];
  const answerOf = (seat: number) => {
    const answer = answers[seat];
    if (proverb) return proverb.choices[answer];
    const distance = formatNumber(lang, Math.abs(answer - correct));
    return `${formatSignedNumber(lang, answer)} · ${words.distance}${colon(lang)}${distance}`;
  };
  const crowd = needsLowRows(players.length);
  return (
    <>
      <CenteredPage wide>
        <GameText center title>
          {proverb?.prompt ?? prompt}
        </GameText>
        <GameText center>{words.answer}</GameText>
        <Text style={[gameStyles.title, styles.answer, !proverb && styles.number]}>
          {proverb?.answer ?? formatSignedNumber(lang, correct)}
        </Text>
        <View style={crowd ? styles.lowRows : styles.rows}>
          {players.map((name, seat) => (
            <View
              key={seat}
              style={[
                gameStyles.row,
                lineStyle(lang),
                gameStyles.result,
                crowd && gameStyles.lowResult,
                awards[seat] > 0 && gameStyles.right,
              ]}
            >
              <PlayerFace index={seat} size={crowd ? 36 : 44} />
              <View style={styles.said}>
                <Text
                  {...nameLineFit}
                  style={[crowd ? gameStyles.chipLabel : gameStyles.rowTitle, nameStyle(lang)]}
                >
                  {name}
                </Text>
                <Text style={[styles.given, textStyle(lang)]}>{answerOf(seat)}</Text>
              </View>
              <Text style={[gameStyles.title, styles.award]}>{formatAward(awards[seat])}</Text>
            </View>
          ))}
        </View>
      </CenteredPage>
      <GameButton onPress={onNext}>{round + 1 === rounds ? words.finish : words.next}</GameButton>
    </>
  );
}

const styles = StyleSheet.create({
  answer: { fontSize: 34, lineHeight: 50, color: palette.mint, textAlign: 'center' },
  number: { fontSize: 48, lineHeight: 66 },
  rows: { gap: 12 },
  lowRows: { gap: 6 },
  said: { flex: 1 },
  given: { fontFamily: fonts.label, fontSize: 16, lineHeight: 24, color: palette.cream },
  award: { writingDirection: 'ltr' },
});
