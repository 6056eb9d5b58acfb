/*
 * Turns typed or pasted text into a pin and hands it to `onSelect`; text that holds no coordinates
 * gives an error line instead. A second action opens a map page where the user can look up a spot.
 */
import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { type Coordinates, coordinatesFromText } from '@/contracts/place';
import { ErrorLine, Field } from '@/packages/ui/kit';
import { QuietAction } from '@/packages/ui/QuietAction';
import { pressOnEnter } from '@/packages/ui/return-key';
import { openAddress } from '@/platform/links';

import { placeCopy } from './copy';

const MAPS_PAGE = 'https://www.google.com/maps';

type CoordinateEntryProps = { lang: Locale; onSelect: (pin: Coordinates) => void };

export function CoordinateEntry({ lang, onSelect }: CoordinateEntryProps) {
  const [text, setText] = useState('');
  const [message, setMessage] = useState('');
  const words = placeCopy[lang];

  // Enter in the field and the button below share this object, so both do the same under the same
  // condition. Text of spaces alone counts as empty.
  const apply = {
    disabled: text.trim() === '',
    onPress: () => {
      const pin = coordinatesFromText(text);
      // A valid pin also clears the message of an earlier attempt. The text stays in the field
      // either way, so that it can be corrected.
      setMessage(pin ? '' : words.invalidCoordinates);
      if (pin) onSelect(pin);
    },
  };

  return (
    <>
      <Field
        {...pressOnEnter(apply)}
        autoCapitalize="none"
        autoCorrect={false}
        label={words.coordinateInput}
        lang={lang}
        maxLength={1500}
        onChangeText={setText}
        value={text}
      />
      <QuietAction {...apply} icon="ui-pin" lang={lang}>
        {words.applyCoordinates}
      </QuietAction>
      <QuietAction
        icon="ui-pin"
        lang={lang}
        onPress={() => void openAddress(MAPS_PAGE).catch(() => setMessage(words.mapUnavailable))}
      >
        {words.mapsSearch}
      </QuietAction>
      <ErrorLine lang={lang}>{message}</ErrorLine>
    </>
  );
}
