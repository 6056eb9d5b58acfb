import { readGuess } from '@/games/party/read-guess';
import { Action } from '@/packages/ui/kit';

import { useDraft } from './draft';
import { NumberField } from './NumberField';
import type { PanelProps } from './panel-room';
import { quizCopy } from './quiz-copy';

type GuessNumberProps = PanelProps & { onGuess: (value: number) => void };

export function GuessNumber({ room, lang, busy, onGuess }: GuessNumberProps) {
  const [typed, setTyped] = useDraft(room, 'number', '');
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
