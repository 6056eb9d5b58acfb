/*
 * Keeps the question and the secret number as drafts of the room and derives a trimmed prompt and
 * a parsed number from them on each render. One publish object carries both the check and the
 * action, for the return key as well as the button.
 */
import { readGuess } from '@/games/party/read-guess';
import { Action, Field, Panel } from '@/packages/ui/kit';
import { useNextField } from '@/packages/ui/return-key';

import { useDraft } from './draft';
import { NumberField } from './NumberField';
import type { PanelProps } from './panel-props';
import { quizCopy } from './quiz-copy';

type AskNumberProps = PanelProps & {
  onQuestion: (prompt: string, value: number) => void;
};

/**
 * The form for the host's question and its answer, which stays secret while the other players
 * guess.
 */
export function AskNumber({ room, lang, busy, onQuestion }: AskNumberProps) {
  const [question, setQuestion] = useDraft(room, 'question', '');
  const [secret, setSecret] = useDraft(room, 'number', '');
  const words = quizCopy[lang];
  const prompt = question.trim();
  // The draft keeps the text as typed, even while it is not a number yet.
  const answer = readGuess(secret);
  const publish = {
    disabled: busy || prompt === '' || !answer.ok,
    // Testing ok again narrows the type, so only a number that could be read is passed on.
    onPress: () => answer.ok && onQuestion(prompt, answer.value),
  };
  const returnKey = useNextField(2, publish);
  return (
    <Panel>
      <Field
        {...returnKey(0)}
        editable={!busy}
        label={words.question}
        lang={lang}
        maxLength={140}
        onChangeText={setQuestion}
        value={question}
      />
      <NumberField
        busy={busy}
        label={words.secret}
        lang={lang}
        onChangeText={setSecret}
        returnKey={returnKey(1)}
        value={secret}
      />
      <Action {...publish} lang={lang}>
        {words.publish}
      </Action>
    </Panel>
  );
}
