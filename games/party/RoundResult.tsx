/*
 * Draws the result of one round for both modes: the question with its right answer, and a row per
 * player with the answer and the points won. All of it is read from the game state, in which
 * players, answers and awards share the seat as index. A given proverb decides how answers are
 * read: as places among its endings, or as the guessed numbers themselves.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { CenteredPage } from '@/games/kit/Centered';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { ResultRows } from '@/games/podium/ResultRows';
import type { Proverb } from '@/games/questions/dealing';
import { formatAward, formatNumber, formatSignedNumber } from '@/packages/ui/numbers';
import { palette } from '@/packages/ui/palette';
import { SideBySide } from '@/packages/ui/SideBySide';
import { colon } from '@/packages/ui/text';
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
  // For a proverb, the stored answer is a place among the endings as shown, so answer 2 is the
  // third ending on the screen. For a number, the distance has no sign: 3200 and 3400 are both 100
  // away from 3300.
  const answerOf = (seat: number) => {
    const answer = answers[seat];
    if (proverb) return proverb.choices[answer];
    const distance = formatNumber(lang, Math.abs(answer - correct));
    return `${formatSignedNumber(lang, answer)} · ${words.distance}${colon(lang)}${distance}`;
  };
  // Every player with points is marked as a winner, so a tie marks several rows. Rounds count from
  // 0: with 3 rounds, the button offers to finish at round 2.
  return (
    <>
      <CenteredPage wide>
        <SideBySide gap={12} lang={lang}>
          <CenteredPage>
            <GameText center title>
              {proverb?.prompt ?? prompt}
            </GameText>
            <GameText center>{words.answer}</GameText>
            <Text style={[gameStyles.title, styles.answer, !proverb && styles.number]}>
              {proverb?.answer ?? formatSignedNumber(lang, correct)}
            </Text>
          </CenteredPage>
          <ResultRows
            lang={lang}
            players={players}
            rows={awards.map((award, seat) => ({
              seat,
              answer: answerOf(seat),
              score: formatAward(award),
              won: award > 0,
            }))}
          />
        </SideBySide>
      </CenteredPage>
      <GameButton onPress={onNext}>{round + 1 === rounds ? words.finish : words.next}</GameButton>
    </>
  );
}

/**
 * The number style comes after the answer style in the list and so replaces its size, 34 with 48;
 * colour and alignment stay.
 */
const styles = StyleSheet.create({
  answer: { fontSize: 34, lineHeight: 50, color: palette.mint, textAlign: 'center' },
  number: { fontSize: 48, lineHeight: 66 },
});
