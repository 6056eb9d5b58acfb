import { Paragraph } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { formatSignedNumber } from '@/packages/ui/numbers';
import { isolate } from '@/packages/ui/text';

import type { PanelProps } from './panel-room';
import { PlayerRow } from './PlayerRow';
import { quizCopy } from './quiz-copy';

/** The right answer, and what everybody said. */
export function QuizReveal({ room, lang }: Omit<PanelProps, 'busy'>) {
  const { game, question, players, votes = [], hostId } = room;
  const byNumber = game === 'number';
  const correct = question?.correct ?? (byNumber ? null : 0);
  const answerOf = (vote: number | null = null) => {
    if (vote === null) return '';
    return byNumber ? formatSignedNumber(lang, vote) : isolate(question?.options?.[vote] ?? '');
  };
  return (
    <>
      <Paragraph accent lang={lang}>
        {`${quizCopy[lang].correct}: ${answerOf(correct)}`}
      </Paragraph>
      {players.map(({ id, name, avatarId }, seat) =>
        byNumber && id === hostId && (votes[seat] ?? null) === null ? null : (
          <PlayerRow key={id} avatarId={avatarId} lang={lang}>
            <Paragraph
              lang={lang}
            >{`${shownName(name, lang)}: ${answerOf(votes[seat])}`}</Paragraph>
          </PlayerRow>
        ),
      )}
    </>
  );
}
