import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { readGuess } from '@/games/party/read-guess';
import { Action } from '@/packages/ui/kit';

import { NumberField } from './NumberField';
import { quizCopy } from './quiz-copy';

type GuessNumberProps = { lang: Locale; busy: boolean; onGuess: (value: number) => void };

export function GuessNumber({ lang, busy, onGuess }: GuessNumberProps) {
  const [typed, setTyped] = useState('');
  const words = quizCopy[lang];
  const guess = readGuess(typed);
  return (
    <>
      <NumberField
        busy={busy}
        label={words.guess}
        lang={lang}
        onChangeText={setTyped}
        value={typed}
      />
      <Action
        disabled={busy || !guess.ok}
        lang={lang}
        onPress={() => guess.ok && onGuess(guess.value)}
      >
        {words.submit}
      </Action>
    </>
  );
}
