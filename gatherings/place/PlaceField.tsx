/*
 * Edits the place of a gathering by writing it, picking it on a map or taking a saved one. The
 * parent owns the place: an edit builds a whole new one with the helpers of ./form and hands it
 * over through `change`, so nothing typed is kept here. Work on the device's storage goes through
 * `run`, which locks the controls and turns a failure into a message. Address and pin replace each
 * other: typing an address drops the pin, and confirming a pin overwrites the address.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { GatheringPlace } from '@/contracts/place';
import { Choices } from '@/packages/ui/Choices';
import {
  ArtIcon,
  ErrorLine,
  Field,
  FieldError,
  Heading,
  Note,
  Paragraph,
  ui,
} from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { palette } from '@/packages/ui/palette';
import { QuietAction } from '@/packages/ui/QuietAction';
import { type FormButton, useNextField } from '@/packages/ui/return-key';
import { colon, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useBusyTask } from '@/packages/ui/use-busy-task';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { useInvalidField } from '@/packages/ui/validated-form';
import { currentNotice, savedText } from '@/words/saved-text';

import { placeCopy } from './copy';
import { cutAddress } from './cut-address';
import { devicePlaces } from './device-places';
import { blankPlace, placeOrNone, withoutPin, withPin } from './form';
import { MapPicker } from './MapPicker';
import { coordinatesText, type Pin, pinOf } from './pin';
import { type SavedPlace, PlaceStorageError } from './saved-places';
import { SavedPanel } from './SavedPanel';

type PlaceFieldProps = {
  /**
   * Null and undefined both mean that no place is filled in yet.
   */
  lang: Locale;
  value?: GatheringPlace | null;
  /** Fills the address field while there is no `value`: some gatherings have only an address. */
  legacyAddress?: string;
  /** Called with the whole place after every change; null if nothing is left in it. */
  onChange: (place: GatheringPlace | null) => void;
  disabled?: boolean;
  /** The error message for a place that has neither an address nor a pin; empty shows none. */
  wrong?: string;
  /** The button of the surrounding form, which the Enter key presses in the address. */
  button?: FormButton;
};

export function PlaceField(props: PlaceFieldProps) {
  const { lang, value, legacyAddress = '', onChange, disabled = false, wrong = '', button } = props;
  const [tab, setTab] = useState<'manual' | 'saved'>('manual');
  // Kept apart from `tab`, so that cancelling the map returns to the tab from which it was opened.
  const [picking, setPicking] = useState(false);
  // Filled when the saved tab is opened and after a removal. Until a new read succeeds, the
  // previous list stays.
  const [entries, setEntries] = useState<SavedPlace[]>([]);
  const [lastNotice, setNotice] = useState('');
  const notice = currentNotice(lang, lastNotice);
  /** The saved place that the form was filled from, or last saved as. */
  const [savedId, setSavedId] = useState<string>();
  // While the saved places are shown, the address field is not there, so an error scrolls this
  // whole field into view.
  const [, field] = useInvalidField(wrong !== '' && tab !== 'manual');
  // One tap too many would save a new address twice.
  useTapGuard('harm', savedId);
  // Covers the label and the address, in that order. The instructions have several lines, so Enter
  // must stay a line break there.
  const returnKey = useNextField(2, button);
  const step = useBusyTask();
  const words = placeCopy[lang];
  const place = value ?? blankPlace(legacyAddress);
  const pin = pinOf(place);
  // Storage work locks the fields as well, so the place being saved cannot change under the user's
  // hands.
  const locked = disabled || step.busy;

  // The edits of the place pass through here. Without a message the notice is cleared, so "saved"
  // does not stay above a text that has changed since. A place with nothing in it reaches the
  // parent as null.
  const change = (next: GatheringPlace, message = '') => {
    setNotice(message);
    onChange(placeOrNone(next));
  };

  // Tells whether the action ran to its end. `done` is set after the awaited action, so an error
  // leaves it false, and SavedPanel then keeps its question open. Errors other than
  // PlaceStorageError are shown as storage problems.
  const run = async (action: () => Promise<void>): Promise<boolean> => {
    let done = false;
    setNotice('');
    await step.run(
      async () => {
        await action();
        done = true;
      },
      (error) => words[error instanceof PlaceStorageError ? error.kind : 'storage'],
    );
    return done;
  };

  // devicePlaces() is awaited inside `run`, here and in the two methods below, so that a store
  // that cannot be opened is reported like a failed read.
  const read = () => run(async () => setEntries(await (await devicePlaces()).list()));

  // With an id the entry is replaced, without one a new entry is added. In both cases its id is
  // remembered, so after "save as new" the next update goes to the new entry. The notice has to be
  // set last, as `run` clears it at the start.
  const save = (id?: string) =>
    run(async () => {
      const saved = await (await devicePlaces()).save(place, id);
      setSavedId(saved.id);
      setNotice(savedText(lang, words.savedDone));
    });

  // A removed id must not stay in `savedId`, because SavedPlaces.save refuses an id that is not in
  // its index. It is dropped before the list is read again, so it is gone even if that read fails.
  const remove = (id: string) =>
    run(async () => {
      const places = await devicePlaces();
      await places.remove(id);
      if (id === savedId) setSavedId(undefined);
      setEntries(await places.list());
    });

  // The map is no tab: it opens over the current one, which stays as it is. Opening the saved
  // places reads them anew each time, and an error from earlier work is cleared first.
  const turnTo = (next: 'manual' | 'map' | 'saved') => {
    setNotice('');
    step.clear();
    if (next === 'map') return setPicking(true);
    setTab(next);
    if (next === 'saved') void read();
  };

  // The field takes 1500 characters, so that a long map link arrives whole before cutAddress
  // brings it down to 120. With a pin at 31.95, 35.91, typing "N" gives the address "N", no pin
  // and a message about it; without a pin there is no message.
  const typeAddress = (address: string) =>
    change(withoutPin({ ...place, address: cutAddress(address) }), pin ? words.pinCleared : '');

  // Returns to the written form, where the new pin and its address can be seen, even if the map
  // was opened from the saved places.
  const confirmPin = (chosen: Pin) => {
    change(withPin(place, chosen));
    setPicking(false);
    setTab('manual');
  };

  // Replaces the whole form, the instructions included. Remembering the id turns the save button
  // into one that updates this entry.
  const take = ({ id, place: saved }: SavedPlace) => {
    change({ ...saved });
    setSavedId(id);
    setTab('manual');
  };

  // The error `wrong` belongs to the address field, which exists only on the manual tab; on the
  // other tab FieldError shows it. After a failed storage step the panel gets a retry button and
  // counts as unsettled.
  return (
    <View collapsable={false} ref={field} style={ui.stack}>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name="ui-pin" />
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {words.title}
          </Heading>
        </View>
      </View>
      <Choices
        disabled={locked}
        label={words.title}
        lang={lang}
        name={(way) => words[way]}
        onChange={turnTo}
        options={['manual', 'map', 'saved']}
        value={picking ? 'map' : tab}
      />

      {tab === 'manual' ? (
        <>
          <Field
            {...returnKey(0)}
            editable={!locked}
            label={words.label}
            lang={lang}
            maxLength={60}
            onChangeText={(label) => change({ ...place, label })}
            value={place.label}
          />
          <Field
            {...returnKey(1)}
            editable={!locked}
            label={words.address}
            lang={lang}
            maxLength={1500}
            onChangeText={typeAddress}
            value={place.address}
            wrong={wrong}
          />
          {pin && (
            <>
              <Paragraph accent lang={lang}>
                {`${words.selected}${colon(lang)}${coordinatesText(pin)}`}
              </Paragraph>
              <QuietAction disabled={locked} lang={lang} onPress={() => change(withoutPin(place))}>
                {words.clearPin}
              </QuietAction>
            </>
          )}
          <Field
            editable={!locked}
            label={words.instructions}
            lang={lang}
            maxLength={200}
            multiline
            onChangeText={(instructions) => change({ ...place, instructions })}
            style={styles.lines}
            value={place.instructions}
          />
          <Note lang={lang}>{words.notesHint}</Note>
          <QuietAction disabled={locked} lang={lang} onPress={() => void save(savedId)}>
            {savedId === undefined ? words.save : words.updateSaved}
          </QuietAction>
          {savedId !== undefined && (
            <QuietAction disabled={locked} icon="ui-pin" lang={lang} onPress={() => void save()}>
              {words.saveAsNew}
            </QuietAction>
          )}
        </>
      ) : (
        <>
          <FieldError lang={lang} wrong={wrong} />
          <SavedPanel
            disabled={locked}
            entries={entries}
            lang={lang}
            onRemove={remove}
            onRetry={step.message ? () => void read() : undefined}
            onUse={take}
            settled={!step.busy && !step.message}
          />
        </>
      )}

      <Note lang={lang}>{words.privacy}</Note>
      <LiveRegion answer>
        {notice !== '' && <Text style={[ui.body, styles.notice, textStyle(lang)]}>{notice}</Text>}
      </LiveRegion>
      <ErrorLine lang={lang}>{step.message}</ErrorLine>

      {picking && (
        <MapPicker
          address={place.address}
          lang={lang}
          onCancel={() => setPicking(false)}
          onConfirm={confirmPin}
          value={pin}
        />
      )}
    </View>
  );
}

/**
 * On Android, text in a tall field with several lines is centred unless it is aligned to the top.
 */
const styles = StyleSheet.create({
  rest: { flex: 1 },
  lines: { minHeight: 84, paddingVertical: 12, textAlignVertical: 'top' },
  notice: { color: palette.mint },
});
