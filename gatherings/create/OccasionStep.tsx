/*
 * Renders the step that settles the occasion, the gathering's name and the host's name. Edits go
 * up through `onEdit` as partial changes and come back through `draft`, which the fields display.
 * Whether `occasionLabel` is set decides between a ready-made occasion and the host's own: a tile
 * clears it, the quiet action sets it. Local state only remembers what the draft drops on such a
 * switch, and is lost when the step unmounts.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Field, Heading, Panel } from '@/packages/ui/kit';
import { QuietAction } from '@/packages/ui/QuietAction';
import { useNextField } from '@/packages/ui/return-key';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { SideBySide } from '@/packages/ui/SideBySide';
import { lineStyle } from '@/packages/ui/text';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { copy } from '@/words/app/copy';

import { ChoiceTile } from './ChoiceTile';
import { createStepsCopy, invitationCopy } from './copy';
import { CREATE_OCCASIONS } from './draft';
import type { StepProps } from './step-props';
import { wizardStyles } from './styles';

export function OccasionStep({ lang, busy, draft, why, onEdit, next }: StepProps) {
  const { occasionLabel } = draft;
  /** The host's own occasion, kept while one of the ready-made ones is chosen. */
  const [ownLabel, setOwnLabel] = useState(occasionLabel ?? '');
  /** How often the host has asked for an occasion of their own since this step was opened. */
  const [asked, setAsked] = useState(0);
  // The three places are the own occasion (0), the name (1) and the host's name (2). The numbers
  // stay fixed although field 0 is rendered only while `own` is true.
  const returnKey = useNextField(3, next);
  const wide = useWideWindow();
  const words = createStepsCopy[lang];
  const invitation = invitationCopy[lang];
  // Compares with undefined, not with an empty text: the field must stay open when the host
  // deletes the last letter. `stepProblems` then reports the blank label.
  const own = occasionLabel !== undefined;

  // Brings back the text typed earlier. After "Picnic" and a tap on a tile, `occasionLabel` is
  // undefined but `ownLabel` still holds "Picnic", which is written to the draft again. The count
  // rises with each press, so `ScrollIntoView` gets a new `step` even if the field is already
  // open; before the first press it gets null.
  const chooseOwn = () => {
    setAsked(asked + 1);
    onEdit({ template: 'nuvra', occasionLabel: ownLabel });
  };
  // Updates both copies: the draft feeds the field, and `ownLabel` outlives a switch to a tile.
  const typeOwn = (label: string) => {
    setOwnLabel(label);
    onEdit({ occasionLabel: label });
  };

  return (
    <>
      <Heading lang={lang} small>
        {words.occasion}
      </Heading>
      <View
        aria-label={words.occasion}
        role="radiogroup"
        style={[wizardStyles.tiles, lineStyle(lang)]}
      >
        {CREATE_OCCASIONS.map((template) => (
          <ChoiceTile
            disabled={busy}
            icon={`tpl-${template}`}
            key={template}
            label={copy[lang][template]}
            onPress={() => onEdit({ template, occasionLabel: undefined })}
            selected={!own && draft.template === template}
          />
        ))}
      </View>
      <QuietAction disabled={busy} icon="ui-chat" lang={lang} onPress={chooseOwn}>
        {invitation.custom}
      </QuietAction>
      {own && (
        <ScrollIntoView step={asked || null}>
          <Field
            {...returnKey(0)}
            editable={!busy}
            label={invitation.customLabel}
            lang={lang}
            maxLength={40}
            onChangeText={typeOwn}
            value={occasionLabel}
            wrong={why('occasion')}
          />
        </ScrollIntoView>
      )}
      <Panel dense={wide}>
        <SideBySide lang={lang}>
          <Field
            {...returnKey(1)}
            editable={!busy}
            label={copy[lang].name}
            lang={lang}
            maxLength={60}
            onChangeText={(name) => onEdit({ name })}
            placeholder={words.namePlaceholder}
            value={draft.name}
            wrong={why('name')}
          />
          <Field
            {...returnKey(2)}
            autoCorrect={false}
            editable={!busy}
            label={invitation.hostName}
            lang={lang}
            maxLength={40}
            onChangeText={(hostName) => onEdit({ hostName })}
            value={draft.hostName ?? ''}
          />
        </SideBySide>
      </Panel>
    </>
  );
}
