/*
 * Shows the saved places, each with a button to use it and one to delete it, and asks before
 * deleting. The parent owns the list and the storage; the only state here is which entry the
 * question is about. A confirmed deletion goes to the parent, whose answer decides whether the
 * question closes, and the shorter list then comes back as a prop.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Action, Heading, Note, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { QuietAction } from '@/packages/ui/QuietAction';
import { useTapGuard } from '@/packages/ui/use-tap-guard';

import { addressText } from './address-text';
import { placeCopy } from './copy';
import type { SavedPlace } from './saved-places';

type SavedPanelProps = {
  lang: Locale;
  entries: SavedPlace[];
  disabled: boolean;
  /** Whether the list has been read without an error. */
  settled: boolean;
  /** Reads the list again; missing if no error has occurred. */
  onRetry?: () => void;
  /**
   * Gets the whole entry, not just the place, because the form also needs the id to update it
   * later.
   */
  onUse: (entry: SavedPlace) => void;
  /** Returns whether the place was removed. */
  onRemove: (id: string) => Promise<boolean>;
};

export function SavedPanel(props: SavedPanelProps) {
  const { lang, entries, disabled, settled, onRetry, onUse, onRemove } = props;
  // Holds a single id, so at most one question is open: asking about another place closes the
  // first. Null means no question.
  const [asked, setAsked] = useState<string | null>(null);
  // Opening the question puts the confirming button near where the delete button was, so the
  // second tap of a double tap could delete at once.
  useTapGuard('harm', asked);
  const words = placeCopy[lang];

  // If the removal fails the question stays, and the user can confirm again.
  const remove = async (id: string) => {
    if (await onRemove(id)) setAsked(null);
  };

  // An empty list is called empty only once it has settled; during a read or after an error that
  // would be a false claim. Entries read earlier stay visible above the retry button.
  return (
    <View style={ui.stack}>
      <Note lang={lang}>{words.localOnly}</Note>
      {entries.length === 0 && settled && <Paragraph lang={lang}>{words.empty}</Paragraph>}
      {entries.map((entry) => {
        const { label } = entry.place;
        // The heading takes the label, else the address, else the words for a selected spot.
        // "Garden" with a street gives two lines; a street alone becomes the heading and is not
        // repeated.
        const address = addressText(lang, entry.place.address);
        return (
          <Panel key={entry.id}>
            <Heading lang={lang} small>
              {shownName(label || address, lang) || words.selected}
            </Heading>
            {label !== '' && address !== '' && (
              <Paragraph lang={lang}>{shownName(address, lang)}</Paragraph>
            )}
            <Action disabled={disabled} lang={lang} onPress={() => onUse(entry)} secondary>
              {words.use}
            </Action>
            {asked === entry.id ? (
              <>
                <Paragraph lang={lang}>{words.removeConfirm}</Paragraph>
                <QuietAction
                  deletes
                  disabled={disabled}
                  lang={lang}
                  onPress={() => void remove(entry.id)}
                >
                  {words.confirmRemove}
                </QuietAction>
                <QuietAction disabled={disabled} lang={lang} onPress={() => setAsked(null)}>
                  {words.cancel}
                </QuietAction>
              </>
            ) : (
              <QuietAction
                deletes
                disabled={disabled}
                lang={lang}
                onPress={() => setAsked(entry.id)}
              >
                {words.remove}
              </QuietAction>
            )}
          </Panel>
        );
      })}
      {onRetry && (
        <Action disabled={disabled} lang={lang} onPress={onRetry} secondary>
          {words.retry}
        </Action>
      )}
    </View>
  );
}
