/*
 * Lets the host change a gathering's name, host name, city, date and place, and saves just what
 * differs. The draft lives with the caller: an edit goes out as a whole new draft through `onEdit`
 * and comes back as a prop. Each render works out the problems and the patch anew from the event
 * and the draft. The form itself holds the number of attempts to save, which decides whether the
 * problems are shown yet.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { Gathering, PatchGatheringInput } from '@/contracts/gathering';
import type { Locale } from '@/contracts/locales';
import { zoneForCity, zoneLabel } from '@/contracts/zones';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { invitationCopy } from '@/gatherings/create/copy';
import { DateField } from '@/gatherings/kit/DateField';
import { useNow } from '@/gatherings/kit/use-now';
import { PlaceField } from '@/gatherings/place/PlaceField';
import { type EditDraft, editPatch, editProblems } from '@/gatherings/rules/edit';
import { deviceZone, inZone } from '@/gatherings/rules/time';
import { Action, ArtIcon, Field, Heading, Note, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { QuietAction } from '@/packages/ui/QuietAction';
import { useNextField } from '@/packages/ui/return-key';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { lineStyle } from '@/packages/ui/text';
import { ValidatedForm } from '@/packages/ui/validated-form';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { copy } from '@/words/app/copy';

/**
 * Leads from the names that `editProblems` returns to keys of the page's texts. `as const` keeps
 * those keys as literal types, so the lookups in `words` pass the type check.
 */
const problemTexts = {
  name: 'problemName',
  date: 'problemDate',
  city: 'problemCity',
  place: 'problemPlace',
} as const;

type NuvraEditProps = {
  lang: Locale;
  event: Gathering;
  draft: EditDraft;
  busy: boolean;
  onEdit: (draft: EditDraft) => void;
  /** Returns whether the change was saved. */
  onSave: (patch: PatchGatheringInput) => Promise<boolean>;
  /**
   * Called after a successful save, and also when the host discards the changes.
   */
  onClose: () => void;
};

/**
 * The form in which the host changes a gathering. Newer readings from the service do not replace
 * what is typed.
 */
export function NuvraEdit(props: NuvraEditProps) {
  const { lang, event, draft, busy, onEdit, onSave, onClose } = props;
  // A count instead of a flag gives `ValidatedForm` a new value at each attempt, even for a second
  // one with the same problems.
  const [attempts, setAttempts] = useState(0);
  const now = useNow();
  const start = useScrollToTop();
  const words = nuvraPageCopy[lang];
  const tried = attempts > 0;
  const online = event.placeKind === 'online';
  // The current time goes in too, so the result can change while the form is open and nothing is
  // typed.
  const problems = editProblems(event, draft, now);
  // Stays empty until the first attempt to save, so the host is not corrected while still filling
  // in the form.
  const why = (problem: keyof typeof problemTexts) =>
    tried && problems.includes(problem) ? words[problemTexts[problem]] : '';
  const patch = editPatch(event, draft);
  // Builds on the draft of this render, so a second call in the same handler would undo the first.
  // Values that belong together therefore go in one call: a city brings its time zone, or keeps
  // the draft's when `zoneForCity` finds none, with the device's zone as the last resort. A place
  // brings its address, which becomes empty when the place is cleared.
  const set = (change: Partial<EditDraft>) => onEdit({ ...draft, ...change });

  // The attempt is counted before the problems are looked at, because the count is what makes them
  // visible. The form closes after a save that returned true; with a problem or a failed save it
  // stays open, and the draft is kept.
  const save = async () => {
    setAttempts(attempts + 1);
    if (problems.length === 0 && (await onSave(patch))) onClose();
  };
  // Shared by the save button, the place field and, for an online gathering, the return key, so
  // one rule holds for all three. A draft that equals the event gives an empty patch, and there is
  // nothing to save.
  const button = {
    disabled: busy || Object.keys(patch).length === 0,
    onPress: () => void save(),
  };
  // With a new city, the address further down has to be changed as well before all is saved.
  const returnKey = useNextField(3, online ? button : undefined);

  // After an attempt, each problem is given twice: next to its field through `wrong`, and as
  // visually hidden text for screen readers.
  return (
    <Panel>
      <View ref={start} style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name="ui-calendar" />
        <Heading lang={lang} small>
          {words.edit}
        </Heading>
      </View>
      <Paragraph lang={lang}>{words.editNote}</Paragraph>
      <ValidatedForm attempt={attempts}>
        <Field
          {...returnKey(0)}
          editable={!busy}
          label={words.nameLabel}
          lang={lang}
          maxLength={60}
          onChangeText={(name) => set({ name })}
          value={draft.name}
          wrong={why('name')}
        />
        <Field
          {...returnKey(1)}
          autoCorrect={false}
          editable={!busy}
          label={invitationCopy[lang].hostName}
          lang={lang}
          maxLength={40}
          onChangeText={(hostName) => set({ hostName })}
          value={draft.hostName}
        />
        <Field
          {...returnKey(2)}
          editable={!busy}
          label={copy[lang].city}
          lang={lang}
          maxLength={60}
          onChangeText={(city) =>
            set({ city, timezone: zoneForCity(city) ?? (draft.timezone || deviceZone()) })
          }
          value={draft.city}
          wrong={why('city')}
        />
        <DateField
          disabled={busy}
          label={copy[lang].date}
          lang={lang}
          onChange={(startsAt) => set({ startsAt })}
          value={draft.startsAt}
          wrong={why('date')}
        />
        <Paragraph accent lang={lang}>
          {zoneLabel(draft.timezone, lang, inZone(draft.startsAt, draft.timezone))}
        </Paragraph>
        {!online && (
          <>
            <PlaceField
              button={button}
              disabled={busy}
              lang={lang}
              legacyAddress={draft.address}
              onChange={(place) => set({ place, address: place?.address ?? '' })}
              value={draft.place}
              wrong={why('place')}
            />
            <View style={[ui.row, lineStyle(lang)]}>
              <ArtIcon name="ui-lock" size={28} />
              <View style={{ flex: 1 }}>
                <Note lang={lang}>{words.addressPrivate}</Note>
              </View>
            </View>
          </>
        )}
      </ValidatedForm>
      {tried &&
        problems.map((problem) => (
          <VisuallyHidden arriving key={problem} urgent>
            {words[problemTexts[problem]]}
          </VisuallyHidden>
        ))}
      <Action {...button} icon="ui-calendar" lang={lang} secondary>
        {words.save}
      </Action>
      <QuietAction disabled={busy} lang={lang} onPress={onClose}>
        {words.discard}
      </QuietAction>
    </Panel>
  );
}
