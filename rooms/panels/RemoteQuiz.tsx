/*
 * Draws a quiz round from the room it is given and keeps no state of its own. The phase picks the
 * blocks: in the prompt phase the host gets the form for a new question while the others see a
 * waiting heading, then voting and reveal share one panel under the question, and the end leaves
 * the results heading with the standings. What the viewer enters goes up through the callbacks,
 * and the next room passed in decides what appears after that.
 */
import { View } from 'react-native';

import { languageNames } from '@/contracts/language-names';
import { Action, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { colon } from '@/packages/ui/text';
import { isHost } from '@/rooms/room-view/is-host';
import { isAsker } from '@/rooms/room-view/question';
import { roomCopy } from '@/words/room';

import { AskNumber } from './AskNumber';
import { GuessNumber } from './GuessNumber';
import { AnswersLine, HostNext, RoundLine, RoundQuestion, Standings } from './lines';
import type { PanelProps } from './panel-props';
import { quizCopy } from './quiz-copy';
import { QuizReveal } from './QuizReveal';

type RemoteQuizProps = PanelProps & {
  /**
   * Handed to the form that only the host sees, during the prompt phase.
   */
  onQuestion: (prompt: string, value: number) => void;
  onGuess: (value: number) => void;
  /**
   * Receives the position in question.options, not the text, so the options must be shown in the
   * order in which they arrived.
   */
  onVote: (option: number) => void;
  onNext: () => void;
};

/** Proverbs to finish, or a number to guess that only the host knows. */
export function RemoteQuiz(props: RemoteQuizProps) {
  const { room, lang, busy, onQuestion, onNext } = props;
  const { phase, question, locale } = room;
  const words = quizCopy[lang];
  const byNumber = room.game === 'number';
  const finished = phase === 'finished';
  // Two tests are in play below: isHost decides who gets the question form in the prompt phase,
  // while isAsker decides who reads the hint for the asker and, in QuizVoting, who gets no field
  // for a guess.
  const host = isHost(room);

  return (
    <View style={ui.stack}>
      <RoundLine label={roomCopy[lang].round} lang={lang} room={room} />
      <Paragraph lang={lang}>{`${words.language}${colon(lang)}${languageNames[locale]}`}</Paragraph>
      {byNumber && !finished && <Paragraph lang={lang}>{words.rules}</Paragraph>}
      {byNumber && !finished && isAsker(room, room.selfId) && (
        <Paragraph lang={lang}>{words.host}</Paragraph>
      )}
      {phase === 'prompt' &&
        (host ? (
          <ScrollIntoView>
            <AskNumber busy={busy} lang={lang} onQuestion={onQuestion} room={room} />
          </ScrollIntoView>
        ) : (
          <Panel>
            <Heading lang={lang} small>
              {words.preparing}
            </Heading>
          </Panel>
        ))}
      {question && !finished && (
        <ScrollIntoView>
          <Panel>
            <RoundQuestion lang={locale} open={phase === 'voting'}>
              {question.prompt}
            </RoundQuestion>
            {phase === 'voting' && <QuizVoting {...props} />}
            {phase === 'reveal' && (
              <>
                <QuizReveal lang={lang} room={room} />
                <HostNext busy={busy} lang={lang} onNext={onNext} room={room} still />
              </>
            )}
          </Panel>
        </ScrollIntoView>
      )}
      {finished && <Heading lang={lang}>{roomCopy[lang].results}</Heading>}
      {(phase === 'reveal' || finished) && <Standings lang={lang} room={room} />}
    </View>
  );
}

function QuizVoting({ room, lang, busy, onGuess, onVote }: RemoteQuizProps) {
  const { game, question, submitted } = room;
  const { private: hidden, sealed } = roomCopy[lang];
  // A submitted answer is tested first, so it replaces the input in both games. In the number game
  // the asker gets neither field nor buttons, just the lines around them. The option text is the
  // React key, so one question needs distinct options.
  return (
    <>
      <Paragraph lang={lang}>{hidden}</Paragraph>
      {submitted ? (
        <Paragraph accent lang={lang}>
          {sealed}
        </Paragraph>
      ) : game === 'number' ? (
        !isAsker(room, room.selfId) && (
          <GuessNumber busy={busy} lang={lang} onGuess={onGuess} room={room} />
        )
      ) : (
        question?.options?.map((option, index) => (
          <Action key={option} disabled={busy} lang={lang} onPress={() => onVote(index)} secondary>
            {option}
          </Action>
        ))
      )}
      <AnswersLine lang={lang} room={room} />
    </>
  );
}
