/*
 * Takes one written answer from the player whose turn it is and hands it to `onSubmit`. The typed
 * text and the error live here, while the saved game supplies the player and the prompt. The
 * prompt and the error use the language of the game, the button that of the app.
 */
import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { GameButton, GameInput, GameText } from '@/games/kit/ui';
import { shownName } from '@/packages/ui/names';
import { pressOnEnter } from '@/packages/ui/return-key';
import { isRtl } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';

import { writeCopy } from './copy';
import { PromptCard } from './PromptCard';
import type { WriteSnapshot } from './record';
import { MAX_ANSWER } from './rules';

type AnswerFormProps = {
  saved: WriteSnapshot;
  lang: Locale;
  disabled: boolean;
  onSubmit: (answer: string) => void;
};

/** The form in which one player writes an answer, while the others do not look. */
export function AnswerForm({ saved, lang, disabled, onSubmit }: AnswerFormProps) {
  const [answer, setAnswer] = useState('');
  const [refused, setRefused] = useState(false);
  const { locale, prompts, roster, game } = saved;
  const words = writeCopy[locale];

  // Shared by the button and the Enter key, so both apply the same check and the same `disabled`.
  const submit = {
    disabled,
    onPress: () => {
      // An answer of only spaces counts as blank and stays in the field with an error.
      const blank = answer.trim() === '';
      setRefused(blank);
      if (blank) return;
      // `answer` keeps its value until the next render, so `onSubmit` still gets the typed text.
      setAnswer('');
      onSubmit(answer);
    },
  };

  return (
    <>
      <PromptCard
        player={shownName(roster[game.turn].name, lang)}
        prompt={words.questions[prompts[game.round]]}
      />
      <GameInput
        label={words.answer}
        maxLength={MAX_ANSWER}
        onChangeText={setAnswer}
        returnKey={pressOnEnter(submit)}
        rtl={isRtl(locale)}
        value={answer}
      />
      {refused && (
        <GameText error rtl={isRtl(lang)}>
          {words.invalid}
        </GameText>
      )}
      <GameButton {...submit}>{partyCopy[lang].submit}</GameButton>
    </>
  );
}
