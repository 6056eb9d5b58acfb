/*
 * Shows a text field for a guess, the allowed range below it, and how the typed text was read. The
 * text belongs to the caller; the field only reports changes.
 */
import type { Locale } from '@/contracts/locales';
import { numberKeyboard } from '@/games/kit/styles';
import { readGuess } from '@/games/party/read-guess';
import { Field, Paragraph } from '@/packages/ui/kit';
import { formatSignedNumber, leftToRight } from '@/packages/ui/numbers';
import type { ReturnKey } from '@/packages/ui/return-key';

import { quizCopy } from './quiz-copy';

type NumberFieldProps = {
  lang: Locale;
  label: string;
  value: string;
  busy: boolean;
  onChangeText: (text: string) => void;
  returnKey: ReturnKey;
};

/** A field for a whole number. The text below it shows how the app has understood the number. */
export function NumberField(props: NumberFieldProps) {
  const { lang, label, value, busy, onChangeText, returnKey } = props;
  // Read only for display, so the caller has to read the value itself before sending it. A refused
  // text gets a message only when the reason is 'whole'; for other reasons the range is the only
  // guidance.
  const reading = readGuess(value);
  const { range, whole } = quizCopy[lang];
  return (
    <>
      <Field
        {...returnKey}
        autoCorrect={false}
        editable={!busy}
        keyboardType={numberKeyboard}
        label={label}
        lang={lang}
        maxLength={16}
        onChangeText={onChangeText}
        value={value}
      />
      <Paragraph lang={lang}>{range}</Paragraph>
      {reading.ok && (
        <Paragraph accent lang={lang}>
          {leftToRight(`= ${formatSignedNumber(lang, reading.value)}`)}
        </Paragraph>
      )}
      {!reading.ok && reading.reason === 'whole' && <Paragraph lang={lang}>{whole}</Paragraph>}
    </>
  );
}
