/*
 * Lets a user write an item for the bring list, choose its picture and mode, and send it under an
 * id made on the device. A successful answer clears the form. After a lost answer the form stays
 * as it is, and each new render looks for the id in the list that the caller passes in. What
 * happens then depends on whether the form was edited since it was sent and whether the dialog is
 * open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { BringList, CreateBringInput } from '@/contracts/bring';
import type { Locale } from '@/contracts/locales';
import { cancel } from '@/gatherings/copy/cancel';
import { Choices } from '@/packages/ui/Choices';
import { Dialog } from '@/packages/ui/Dialog';
import { Action, ArtIcon, ErrorLine, Field, Heading, Paragraph } from '@/packages/ui/kit';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { QuietAction } from '@/packages/ui/QuietAction';
import { labelFit, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { randomUuid } from '@/platform/random-uuid';

import { bringCopy } from './copy';
import { chooseLook, isListed, itemInput, NEW_ITEM, typeLabel } from './new-item';
import { bringOptions } from './options';

type AddItemProps = {
  lang: Locale;
  busy: boolean;
  error: string;
  /** Null until it has been read. */
  list: BringList | null;
  /** Returns whether the item is on the list now. */
  onAdd: (input: CreateBringInput, id: string) => Promise<boolean>;
};

/** The button that adds an item, and its dialog, which keeps the typed text when it is closed. */
export function AddItem({ lang, busy, error, list, onAdd }: AddItemProps) {
  const [open, setOpen] = useState(false);
  // Lives outside the Dialog's children, so closing the dialog does not touch it. Only finish puts
  // it back to NEW_ITEM.
  const [item, setItem] = useState(NEW_ITEM);
  /**
   * Kept through retries and edits: the service replaces an item that it gets again under its id.
   */
  const [id, setId] = useState(randomUuid);
  // The form as it was when last sent. It is compared with item by reference, so an edit that puts
  // a new object into item counts as a change, even if only a space was added.
  const [asked, setAsked] = useState<typeof item | null>(null);
  const words = bringCopy[lang];

  // Text and id change together. The new id is not in the list, so the check during render finds
  // nothing the next time and does not run in a loop.
  const finish = () => {
    setItem(NEW_ITEM);
    setId(randomUuid());
    setOpen(false);
  };
  // When onAdd gives false, both the text and the id stay, so pressing the button again sends the
  // same item under the same id.
  const save = async () => {
    setAsked(item);
    if (await onAdd(itemInput(item), id)) finish();
  };
  // The service may have added the item though its answer was lost. The next item needs a new id
  // then, or it would replace this one.
  const sent = list?.items.find((known) => known.id === id);
  // While busy, save is still waiting and will call finish itself. A form that is open and edited
  // since sending is left alone: saving it replaces the listed item. Otherwise a listed item that
  // matches the form clears it. If the dialog is closed and the text differs, only the id changes:
  // after "Olives" was sent and "Olives and figs" typed, the text is kept as a separate next item.
  if (!busy && sent && (item === asked || !open)) {
    if (isListed(sent, itemInput(item))) finish();
    else if (!open) setId(randomUuid());
  }

  // Only the button depends on canAdd. The dialog stands outside that condition, so a list that
  // stops taking items does not close it over half-written text.
  return (
    <>
      {list?.canAdd && (
        <Action disabled={busy} icon="ui-bag" lang={lang} onPress={() => setOpen(true)} secondary>
          {words.add}
        </Action>
      )}
      <Dialog
        name={words.add}
        foot={
          <>
            <ErrorLine lang={lang}>{error}</ErrorLine>
            <Action
              disabled={busy || item.label.trim() === ''}
              lang={lang}
              onPress={() => void save()}
            >
              {words.save}
            </Action>
            <QuietAction disabled={busy} lang={lang} onPress={() => setOpen(false)}>
              {cancel[lang]}
            </QuietAction>
          </>
        }
        onClose={() => !busy && setOpen(false)}
        rises
        scrolls
        visible={open}
      >
        <Heading lang={lang} small>
          {words.add}
        </Heading>
        <Field
          editable={!busy}
          label={words.label}
          lang={lang}
          maxLength={80}
          onChangeText={(text) => setItem(typeLabel(item, text))}
          onSubmitEditing={() => item.label.trim() !== '' && void save()}
          returnKeyType="done"
          value={item.label}
        />
        <Paragraph lang={lang}>{words.icon}</Paragraph>
        <View aria-label={words.icon} role="radiogroup" style={[styles.looks, lineStyle(lang)]}>
          {bringOptions.map((look) => {
            // Compared by reference: item.look must be an entry of bringOptions itself, since a
            // copy with the same id would leave no tile marked.
            const selected = look === item.look;
            return (
              <Press
                aria-checked={selected}
                aria-label={look.names[lang]}
                disabled={busy}
                key={look.id}
                onPress={() => setItem(chooseLook(item, look, lang))}
                role="radio"
                style={[styles.look, selected && styles.selected, busy && styles.dimmed]}
              >
                <ArtIcon name={`bring-${look.id}`} size={44} />
                <Text {...labelFit(look.names[lang])} style={styles.name}>
                  {look.names[lang]}
                </Text>
              </Press>
            );
          })}
        </View>
        <Choices
          disabled={busy}
          label={words.title}
          lang={lang}
          name={(mode) => words[mode]}
          onChange={(mode) => setItem({ ...item, mode })}
          options={['single', 'open']}
          value={item.mode}
        />
      </Dialog>
    </>
  );
}

/**
 * Unselected tiles have a border too, so choosing one changes colors but not sizes. The tiles have
 * a minimum height, not a fixed one, which leaves room for longer names.
 */
const styles = StyleSheet.create({
  looks: { flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  look: {
    width: 78,
    minHeight: 88,
    alignItems: 'center',
    gap: 4,
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: palette.line,
  },
  selected: { borderColor: palette.mint, backgroundColor: hues.teal },
  dimmed: { opacity: 0.55 },
  name: {
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 17,
    color: palette.cream,
    textAlign: 'center',
  },
});
