import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { readGuess } from '@/games/party/read-guess';
import { Action, Field, Panel } from '@/packages/ui/kit';

import { NumberField } from './NumberField';
import { quizCopy } from './quiz-copy';

type AskNumberProps = {
  lang: Locale;
  busy: boolean;
  onQuestion: (prompt: string, value: number) => void;
};

/** The host's question with its answer, which stays secret until everybody has guessed. */
export function AskNumber({ lang, busy, onQuestion }: AskNumberProps) {
  const [question, setQuestion] = useState('');
  const [secret, setSecret] = useState('');
  const words = quizCopy[lang];
  const prompt = question.trim();
  const answer = readGuess(secret);
  return (
    <Panel>
      <Field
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
        value={secret}
      />
      <Action
        disabled={busy || prompt === '' || !answer.ok}
        lang={lang}
        onPress={() => answer.ok && onQuestion(prompt, answer.value)}
      >
        {words.publish}
      </Action>
    </Panel>
  );
}
