import type { Locale } from '@/contracts/locales';
import { GameInput, GameText } from '@/games/kit/ui';
import { formatSignedNumber, leftToRight } from '@/packages/ui/numbers';
import type { ReturnKey } from '@/packages/ui/return-key';
import { isRtl } from '@/packages/ui/text';
import { partyCopy } from '@/words/party';

import { readGuess, type GuessReading } from './read-guess';

type NumberInputProps = {
  lang: Locale;
  label: string;
  value: string;
  onChangeText: (text: string) => void;
  returnKey: ReturnKey;
};

/** A field for a whole number, which shows below how it understood what was typed. */
export function NumberInput({ lang, label, value, onChangeText, returnKey }: NumberInputProps) {
  const reading = readGuess(value);
  return (
    <>
      <GameInput
        label={label}
        numeric
        onChangeText={onChangeText}
        returnKey={returnKey}
        rtl={isRtl(lang)}
        value={value}
      />
      {reading.ok && (
        <GameText center title>
          {leftToRight(`= ${formatSignedNumber(lang, reading.value)}`)}
        </GameText>
      )}
    </>
  );
}

/** Returns the message for a typed text that is not a valid number. */
export function numberError(reading: GuessReading, lang: Locale): string {
  const { wholeOnly, invalidNumber } = partyCopy[lang];
  return !reading.ok && reading.reason === 'whole' ? wholeOnly : invalidNumber;
}
