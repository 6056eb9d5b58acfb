/*
 * Shows a form for a new bring item whose visibility the caller controls. The form's content is
 * local state, turned into the service's input only when it is sent. A successful answer first
 * empties the form and then asks the caller to close it; a failed one changes nothing, so the user
 * can read the error and try again.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { CreateBringInput } from '@/contracts/bring';
import type { Locale } from '@/contracts/locales';
import { Dialog } from '@/packages/ui/Dialog';
import { Text } from '@/packages/ui/ink';
import { Action, ArtIcon, ErrorLine, Field, Heading, Paragraph } from '@/packages/ui/kit';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { QuietAction } from '@/packages/ui/QuietAction';
import { SmallAction } from '@/packages/ui/SmallAction';
import { lineStyle } from '@/packages/ui/text';

import { bringCopy } from './copy';
import { chooseLook, itemInput, NEW_ITEM, typeLabel } from './new-item';
import { bringOptions } from './options';

/**
 * The caller owns visibility, the busy flag and the error text. This component only reports
 * through onAdd and onClose.
 */
type AddItemDialogProps = {
  visible: boolean;
  lang: Locale;
  /**
   * While true, the field, the tiles and the buttons are disabled and a request to close the
   * dialog is ignored, so the form cannot change under an item that is being sent.
   */
  busy: boolean;
  error: string;
  /** Tells whether it is on the list now. */
  onAdd: (input: CreateBringInput) => Promise<boolean>;
  /**
   * Called when the user dismisses the dialog and also after an item was added. The caller must
   * then set visible to false, because nothing here hides the dialog.
   */
  onClose: () => void;
};

/** Keeps what was written while it is closed. */
export function AddItemDialog(props: AddItemDialogProps) {
  const { visible, lang, busy, error, onAdd, onClose } = props;
  // Survives closing only while this component stays mounted. A caller that removes it instead of
  // setting visible to false loses the text.
  const [item, setItem] = useState(NEW_ITEM);
  const words = bringCopy[lang];

  // Expects onAdd to resolve to false on failure. If it rejected, the lines after it would not run
  // and nothing here would catch the error.
  const save = async () => {
    if (!(await onAdd(itemInput(item)))) return;
    setItem(NEW_ITEM);
    onClose();
  };

  // The button and the keyboard's return key make the same check: a label of spaces only is
  // trimmed to nothing and is not sent.
  return (
    <Dialog
      name={words.add}
      foot={
        <>
          <ErrorLine lang={lang}>{error}</ErrorLine>
          <Action
            disabled={busy || item.label.trim() === ''}
            icon="ui-bag"
            lang={lang}
            onPress={() => void save()}
          >
            {words.save}
          </Action>
          <QuietAction disabled={busy} lang={lang} onPress={onClose}>
            {words.cancel}
          </QuietAction>
        </>
      }
      onClose={() => !busy && onClose()}
      scrolls
      visible={visible}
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
          // Works by reference, so chooseLook has to keep the very object from bringOptions in the
          // item.
          const selected = look === item.look;
          return (
            <Pressable
              aria-checked={selected}
              aria-label={look.names[lang]}
              disabled={busy}
              key={look.id}
              onPress={() => setItem(chooseLook(item, look, lang))}
              role="radio"
              style={[styles.look, selected && styles.selected, busy && styles.dimmed]}
            >
              <ArtIcon name={`bring-${look.id}`} size={44} />
              <Text numberOfLines={2} style={styles.name}>
                {look.names[lang]}
              </Text>
            </Pressable>
          );
        })}
      </View>
      <View role="radiogroup" style={styles.modes}>
        {(['single', 'open'] as const).map((mode) => (
          <SmallAction
            chosen={mode === item.mode}
            disabled={busy}
            full
            key={mode}
            label={words[mode]}
            lang={lang}
            onPress={() => setItem({ ...item, mode })}
          />
        ))}
      </View>
    </Dialog>
  );
}

/**
 * In a tile's style list, selected and dimmed come after look, so their values win. They set
 * different properties, so a chosen tile stays recognizable while busy.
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
  modes: { gap: 8 },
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
