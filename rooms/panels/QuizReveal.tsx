/*
 * Shows the right answer to a question and below it what each player answered. Number games rank
 * the guesses by distance and reward the closest; the others mark each answer as right or wrong.
 */
import { StyleSheet } from 'react-native';

import { formatSignedNumber } from '@/packages/ui/numbers';
import { fonts, palette } from '@/packages/ui/palette';
import { colon, isolate, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { isAsker, wasRight } from '@/rooms/room-view/question';

import { AnswerColumns } from './AnswerColumns';
import { AnswerRow } from './AnswerRow';
import type { PanelProps } from './panel-props';
import { quizCopy } from './quiz-copy';

/** The points for the closest guesses. */
const CLOSEST = 3;

/** The right answer, and the answers of the players. */
export function QuizReveal({ room, lang }: Omit<PanelProps, 'busy'>) {
  const { game, question, players, votes = [] } = room;
  const byNumber = game === 'number';
  // Without a stored answer, a number game shows none, while the other games fall back to the
  // first option.
  const correct = question?.correct ?? (byNumber ? null : 0);
  const answerOf = (vote: number | null = null) => {
    if (vote === null) return '';
    return byNumber ? formatSignedNumber(lang, vote) : isolate(question?.options?.[vote] ?? '');
  };
  // A missing vote is infinitely far away. With 50 as the answer and the votes 47, 53 and none,
  // the distances are 3, 3 and Infinity, so the first two players both get the award.
  const distanceOf = (seat: number) => Math.abs((votes[seat] ?? Infinity) - (correct ?? 0));
  const nearest = Math.min(...players.map((_, seat) => distanceOf(seat)));
  // Without the test against Infinity, everyone would count as closest when nobody has voted.
  const isClosest = (seat: number) =>
    byNumber && nearest < Infinity && distanceOf(seat) === nearest;
  // In a number game, the asker gets a row only if they voted too.
  return (
    <>
      <Text style={[styles.correct, textStyle(lang)]}>
        {`${quizCopy[lang].correct}${colon(lang)}${answerOf(correct)}`}
      </Text>
      <AnswerColumns lang={lang}>
        {players.map((player, seat) =>
          byNumber && isAsker(room, player.id) && (votes[seat] ?? null) === null ? null : (
            <AnswerRow
              key={player.id}
              answer={answerOf(votes[seat])}
              award={isClosest(seat) ? CLOSEST : undefined}
              lang={lang}
              player={player}
              right={byNumber ? undefined : wasRight(room, seat)}
            />
          ),
        )}
      </AnswerColumns>
    </>
  );
}

const styles = StyleSheet.create({
  correct: { fontFamily: fonts.bold, fontSize: 22, lineHeight: 32, color: palette.mint },
});
