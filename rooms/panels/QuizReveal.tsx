import { StyleSheet } from 'react-native';

import { Paragraph } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { formatSignedNumber } from '@/packages/ui/numbers';
import { fonts } from '@/packages/ui/palette';
import { colon, isolate, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { isAsker, ownSeat, type PanelProps, wasRight } from './panel-room';
import { PlayerRow } from './PlayerRow';
import { quizCopy } from './quiz-copy';
import { verdictInk } from './Verdict';

/** The right answer, and the answers of the players. */
export function QuizReveal({ room, lang }: Omit<PanelProps, 'busy'>) {
  const { game, question, players, votes = [] } = room;
  const byNumber = game === 'number';
  const correct = question?.correct ?? (byNumber ? null : 0);
  const answerOf = (vote: number | null = null) => {
    if (vote === null) return '';
    return byNumber ? formatSignedNumber(lang, vote) : isolate(question?.options?.[vote] ?? '');
  };
  const ink = verdictInk(byNumber || wasRight(room, ownSeat(room)));
  return (
    <>
      <Text style={[styles.correct, textStyle(lang), { color: ink }]}>
        {`${quizCopy[lang].correct}${colon(lang)}${answerOf(correct)}`}
      </Text>
      {players.map(({ id, name, avatarId }, seat) =>
        byNumber && isAsker(room, id) && (votes[seat] ?? null) === null ? null : (
          <PlayerRow
            key={id}
            avatarId={avatarId}
            lang={lang}
            right={byNumber ? undefined : wasRight(room, seat)}
          >
            <Paragraph lang={lang}>
              {`${shownName(name, lang)}${colon(lang)}${answerOf(votes[seat])}`}
            </Paragraph>
          </PlayerRow>
        ),
      )}
    </>
  );
}

const styles = StyleSheet.create({
  correct: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 28 },
});
