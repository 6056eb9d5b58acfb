/*
 * Collects a pin from three sources, the address search, the phone's location and typed
 * coordinates, into one state that the foot of the dialog shows. Each new choice replaces the
 * last. The parent hears of a pin only when the user confirms it, so cancelling leaves its value
 * untouched.
 */
import { useState } from 'react';

import { withDeadline } from '@/account/deadline';
import type { Locale } from '@/contracts/locales';
import { splitAddress } from '@/contracts/map-link';
import type { Coordinates } from '@/contracts/place';
import { cancel } from '@/gatherings/copy/cancel';
import { Dialog } from '@/packages/ui/Dialog';
import { Action, ErrorLine, Heading, Note, Paragraph } from '@/packages/ui/kit';
import { QuietAction } from '@/packages/ui/QuietAction';
import { colon } from '@/packages/ui/text';
import { useBusyTask } from '@/packages/ui/use-busy-task';
import { locate, requestLocationAccess } from '@/platform/location';

import { CoordinateEntry } from './CoordinateEntry';
import { placeCopy } from './copy';
import { coordinatesText, type Pin } from './pin';
import { PlaceSearch } from './PlaceSearch';

/**
 * Without a limit, a phone that finds no position would keep the dialog busy.
 */
const LONGEST_FIX_MS = 15_000;

type MapPickerProps = {
  lang: Locale;
  /**
   * Null if no spot has been chosen yet; confirming is then disabled until there is a pin.
   */
  value: Coordinates | null;
  /**
   * Goes with the pin that is already set, and its text also fills the search at the start.
   */
  address: string;
  onConfirm: (pin: Pin) => void;
  onCancel: () => void;
};

/**
 * Lets the user choose a spot without a map: by its address, the phone's location or its
 * coordinates. The chosen spot is confirmed in the dialog's `foot`, which always stays in sight.
 */
export function MapPicker({ lang, value, address, onConfirm, onCancel }: MapPickerProps) {
  // The props count only when the dialog mounts: a later change of `value` or `address` does not
  // replace the user's choice.
  const [pin, setPin] = useState<Pin | null>(value && { ...value, address });
  const { busy, message, run } = useBusyTask();
  const words = placeCopy[lang];

  // A refusal is returned as a message, whereas a failed or late fix throws, and `run` is given
  // `locationError` for that case. The pin chosen before stays in both cases.
  const findMe = async () => {
    if (!(await requestLocationAccess())) return words.denied;
    // The deadline starts only after access is granted, so the time the user takes to answer that
    // question does not use up the 15 seconds.
    setPin(await withDeadline(LONGEST_FIX_MS, locate));
  };

  return (
    <Dialog
      name={words.choosePin}
      foot={
        <>
          {pin && (
            <Paragraph accent lang={lang}>
              {`${words.selected}${colon(lang)}${coordinatesText(pin)}`}
            </Paragraph>
          )}
          <ErrorLine lang={lang}>{message}</ErrorLine>
          <Action
            disabled={busy || !pin}
            icon="ui-pin"
            lang={lang}
            onPress={() => pin && onConfirm(pin)}
          >
            {words.confirmPin}
          </Action>
          <QuietAction disabled={busy} lang={lang} onPress={onCancel}>
            {cancel[lang]}
          </QuietAction>
        </>
      }
      onClose={onCancel}
      rises
      scrolls
      visible
    >
      <Heading lang={lang} small>
        {words.choosePin}
      </Heading>
      <PlaceSearch
        initialQuery={splitAddress(address).text}
        lang={lang}
        onSelect={({ latitude, longitude, address: found }) =>
          setPin({ latitude, longitude, address: found })
        }
      />
      <Note lang={lang}>{words.mapUnavailable}</Note>
      <Action
        disabled={busy}
        icon="ui-pin"
        lang={lang}
        onPress={() => void run(findMe, () => words.locationError)}
        secondary
      >
        {busy ? words.locating : words.locate}
      </Action>
      <CoordinateEntry lang={lang} onSelect={setPin} />
    </Dialog>
  );
}
