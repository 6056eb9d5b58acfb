/*
 * Takes a round of secret answers from writing through guessing to the reveal. The question and
 * the rules stay on top until the game is finished, while the part below changes with the phase: a
 * text field, then the answer cards, then the standings. The typed answer lives in a draft for the
 * room, and the finished text and the guesses leave through callbacks.
 */
import { View } from 'react-native';

import { writeCopy } from '@/games/write/copy';
import { Action, ArtIcon, Field, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { lineStyle } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';
import { roomCopy } from '@/words/room';

import { AnswerCards } from './AnswerCards';
import { useDraft } from './draft';
import { AnswersLine, HostNext, RoundLine, RoundQuestion, Standings } from './lines';
import type { PanelProps } from './panel-props';
import { writingRules } from './writing-rules';

type RemoteWritingProps = PanelProps & {
  /**
   * Receives the text already trimmed and never empty, because SecretAnswer disables its button
   * otherwise.
   */
  onAnswer: (text: string) => void;
  /** Called with the id of the player picked for each card, in the order of the cards. */
  onAuthors: (authors: string[]) => void;
  onNext: () => void;
};

/** Each player writes an answer in secret, then guesses who wrote the other ones. */
export function RemoteWriting(props: RemoteWritingProps) {
  const { room, lang, busy, onAnswer, onAuthors, onNext } = props;
  // The same submitted flag closes the field while writing and marks the guesses as sealed while
  // guessing, so it has to start as false again when the guessing begins.
  const { phase, question, submitted, locale } = room;
  const { sealed, results } = roomCopy[lang];
  const { match, select } = writeCopy[lang];
  const finished = phase === 'finished';
  const guessing = phase === 'guessing';
  // Attached to the view around the answer cards. That view is one element for both guessing and
  // reveal, so it stays mounted between them. Its collapsable={false} matters on Android, where a
  // view that only does layout can be flattened away and leave the ref without a native view to
  // measure.
  const answers = useScrollToTop();

  // The line with the number of answers appears in both secret phases, inside the panel while
  // writing and under the cards while guessing. The standings come with the reveal and stay once
  // the game is finished.
  return (
    <View style={ui.stack}>
      <RoundLine label={partyCopy[lang].round} lang={lang} room={room} />
      {!finished && (
        <>
          <Panel>
            <View style={lineStyle(lang)}>
              <ArtIcon name="game-write" />
            </View>
            <Paragraph lang={lang}>{partyCopy[lang].question}</Paragraph>
            <RoundQuestion lang={locale} open={phase === 'writing'}>
              {question?.prompt ?? ''}
            </RoundQuestion>
          </Panel>
          <Paragraph lang={lang}>{writingRules[lang]}</Paragraph>
        </>
      )}
      {phase === 'writing' && (
        <ScrollIntoView>
          <Panel>
            {submitted ? (
              <Paragraph accent lang={lang}>
                {sealed}
              </Paragraph>
            ) : (
              <SecretAnswer busy={busy} lang={lang} onAnswer={onAnswer} room={room} />
            )}
            <AnswersLine lang={lang} room={room} />
          </Panel>
        </ScrollIntoView>
      )}
      {(guessing || phase === 'reveal') && (
        <View collapsable={false} ref={answers} style={ui.stack}>
          {guessing && (
            <>
              <Heading lang={lang} small>
                {match}
              </Heading>
              <Paragraph accent={submitted} lang={lang}>
                {submitted ? sealed : select}
              </Paragraph>
            </>
          )}
          <AnswerCards busy={busy} lang={lang} onAuthors={onAuthors} room={room} />
        </View>
      )}
      {guessing && <AnswersLine lang={lang} room={room} />}
      {phase === 'reveal' && <HostNext busy={busy} lang={lang} onNext={onNext} room={room} still />}
      {(phase === 'reveal' || finished) && (
        <>
          <Heading lang={lang}>{results}</Heading>
          <Standings lang={lang} room={room} />
        </>
      )}
    </View>
  );
}

/**
 * Takes only the four props it uses, so it cannot touch the guesses or move the round on.
 */
function SecretAnswer({
  room,
  lang,
  busy,
  onAnswer,
}: Pick<RemoteWritingProps, 'room' | 'lang' | 'busy' | 'onAnswer'>) {
  // The draft keeps the text exactly as typed, spaces included. Storing the trimmed text would
  // remove a space at the end while the player is still between two words.
  const [typed, setTyped] = useDraft(room, 'answer', '');
  // Used for both the check and the sending: "  a cat " goes out as "a cat", and a field with
  // nothing but spaces leaves the button disabled. The limit of 120 in the field applies to the
  // untrimmed text.
  const answer = typed.trim();
  return (
    <>
      <Field
        editable={!busy}
        label={writeCopy[lang].answer}
        lang={lang}
        maxLength={120}
        multiline
        onChangeText={setTyped}
        style={{ minHeight: 96, paddingVertical: 12, textAlignVertical: 'top' }}
        value={typed}
      />
      <Action disabled={busy || answer === ''} lang={lang} onPress={() => onAnswer(answer)}>
        {partyCopy[lang].submit}
      </Action>
    </>
  );
}
