/*
 * Shows the two fields of the host and turns them into one 'host' action. Both texts live in the
 * caller, which gets every change through the callbacks, so nothing typed is kept here. Only a tap
 * on save checks them, and the outcome is either an error message or the action.
 */
import type { Locale } from '@/contracts/locales';
import { GameButton, GameInput, GameText } from '@/games/kit/ui';
import { useNextField } from '@/packages/ui/return-key';
import { isRtl } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';

import { numberError, NumberInput } from './NumberInput';
import { readGuess } from './read-guess';
import { MAX_QUESTION, type PartyAction } from './rules';

type HostQuestionProps = {
  lang: Locale;
  question: string;
  onQuestion: (text: string) => void;
  secret: string;
  onSecret: (text: string) => void;
  onAct: (action: PartyAction) => void;
  onError: (error: string) => void;
};

/** Lets the host enter the question of a round and its secret answer. */
export function HostQuestion(props: HostQuestionProps) {
  const { lang, question, onQuestion, secret, onSecret, onAct, onError } = props;
  const words = partyCopy[lang];
  const rtl = isRtl(lang);
  // The question is checked first, so with both fields wrong only its message appears. A question
  // of spaces counts as empty, but a valid one is passed on as typed, not trimmed.
  const save = () => {
    const reading = readGuess(secret);
    if (question.trim() === '') onError(words.invalidQuestion);
    else if (!reading.ok) onError(numberError(reading, lang));
    else onAct({ type: 'host', prompt: question, correct: reading.value });
  };
  const returnKey = useNextField(2, { onPress: save });
  return (
    <>
      <GameText rtl={rtl} title>
        {words.host}
      </GameText>
      <GameText rtl={rtl}>{words.hostHint}</GameText>
      <GameInput
        label={words.question}
        maxLength={MAX_QUESTION}
        onChangeText={onQuestion}
        returnKey={returnKey(0)}
        rtl={rtl}
        value={question}
      />
      <NumberInput
        label={words.secret}
        lang={lang}
        onChangeText={onSecret}
        returnKey={returnKey(1)}
        value={secret}
      />
      <GameButton onPress={save}>{words.saveQuestion}</GameButton>
    </>
  );
}
