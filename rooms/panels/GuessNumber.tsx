/*
 * Lets a player type a number and send it as a guess. The text is read again on each render, and
 * the button and the return key share one submit object, so both obey the same conditions.
 */
import { readGuess } from '@/games/party/read-guess';
import { Action } from '@/packages/ui/kit';
import { pressOnEnter } from '@/packages/ui/return-key';

import { useDraft } from './draft';
import { NumberField } from './NumberField';
import type { PanelProps } from './panel-props';
import { quizCopy } from './quiz-copy';

type GuessNumberProps = PanelProps & { onGuess: (value: number) => void };

export function GuessNumber({ room, lang, busy, onGuess }: GuessNumberProps) {
  const [typed, setTyped] = useDraft(room, 'number', '');
  const words = quizCopy[lang];
  const guess = readGuess(typed);
  const submit = {
    disabled: busy || !guess.ok,
    // The check of guess.ok also narrows the type, as only a successful reading has a value.
    onPress: () => guess.ok && onGuess(guess.value),
  };
  return (
    <>
      <NumberField
        busy={busy}
        label={words.guess}
        lang={lang}
        onChangeText={setTyped}
        returnKey={pressOnEnter(submit)}
        value={typed}
      />
      <Action {...submit} lang={lang}>
        {words.submit}
      </Action>
    </>
  );
}
