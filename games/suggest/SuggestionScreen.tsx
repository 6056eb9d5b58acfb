/*
 * Lets a player write, save and send a suggestion, and shows a receipt once the server has
 * confirmed it. Typed text lives in `draft` and reaches the device only through
 * `SuggestionClient.save`; `state` mirrors what the client holds and decides which view appears.
 * Without a client the page shows loading or a retry, with a receipt it shows the confirmation,
 * and otherwise the form. Once a suggestion is pending the form is locked, because a repeated
 * attempt must send exactly the stored request. Steps that can fail run through `useBusyTask`,
 * whose message is shown on the page.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { SUGGESTION_AUDIENCES, type SuggestionAudience } from '@/contracts/suggestion';
import { ExitActions } from '@/games/kit/ExitActions';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GamePanel, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { Spinner } from '@/packages/ui/Spinner';
import { colon, isRtl, lineStyle, nameStyle, textStyle } from '@/packages/ui/text';
import { Text, TextInput } from '@/packages/ui/text-views';
import { useBusyTask } from '@/packages/ui/use-busy-task';
import { onBackKey } from '@/platform/back-key';
import { privateStore } from '@/platform/private-store';
import { randomUuid } from '@/platform/random-uuid';
import { settings } from '@/platform/settings';
import { currentNotice, savedText } from '@/words/saved-text';

import { SuggestionClient } from './client';
import { suggestionCopy } from './copy';
import { emptySuggestion, type SuggestionDraft, type SuggestionState } from './suggestion';

/**
 * Maps the messages of errors thrown by `SuggestionClient` to keys of `suggestionCopy`. A code
 * that is not listed, such as 'network' itself, falls back to the network text in `act`, so a new
 * code in the client needs an entry here to get its own words.
 */
const errorTexts = {
  invalid: 'invalid',
  storage: 'storage',
  rate_limited: 'rate',
  request_conflict: 'conflict',
} as const;

type SuggestionScreenProps = { lang: Locale; onExit: () => void };

/** The form in which players suggest a new game. */
export function SuggestionScreen({ lang, onExit }: SuggestionScreenProps) {
  const words = suggestionCopy[lang];
  const rtl = isRtl(lang);
  const [client, setClient] = useState<SuggestionClient | null>(null);
  const [state, setState] = useState<SuggestionState>(emptySuggestion);
  // Kept apart from `state.draft` so that typing does not touch the stored copy until `saveDraft`
  // runs.
  const [draft, setDraft] = useState<SuggestionDraft>(() => emptySuggestion().draft);
  // Matters only beside a receipt. It starts as true because a receipt found by `load` has come
  // from the device's own store.
  const [saved, setSaved] = useState(true);
  const [lastNotice, setNotice] = useState('');
  const notice = currentNotice(lang, lastNotice);
  const { busy, message, run } = useBusyTask();

  // Runs a step after clearing the old notice. On failure it copies `client.state` first: `send`
  // may already have stored the suggestion as pending before the request failed, and the form has
  // to lock and offer a retry in that case.
  const act = (step: () => Promise<void>) => {
    setNotice('');
    return run(step, (error) => {
      if (client) setState(client.state);
      const code = (error as Error).message as keyof typeof errorTexts;
      return words[errorTexts[code] ?? 'network'];
    });
  };
  // The store name contains the web origin, so each server address has its own draft. `setClient`
  // is reached only if reading succeeded; after a failure `client` stays null, which keeps the
  // form hidden and shows the retry button, so an unreadable record is not overwritten by an empty
  // draft.
  const load = useCallback(async () => {
    const store = await privateStore(`suggestions:${settings.webOrigin}`);
    const next = new SuggestionClient({ store, api: settings.webOrigin, uuid: randomUuid });
    const loaded = await next.load();
    setState(loaded);
    setDraft(loaded.draft);
    setClient(next);
  }, []);
  // The effect below has no dependency list and runs after every render. This flag makes it start
  // loading only once; later attempts come from the retry button.
  const opened = useRef(false);
  useEffect(() => {
    if (opened.current) return;
    opened.current = true;
    void run(load, () => words.storage);
  });

  // `client.save` throws while a suggestion is pending, so that case is skipped. This also
  // protects a receipt: a stored receipt comes with its pending suggestion, and saving would
  // replace both with null.
  const saveDraft = async () => {
    if (client && !state.pending) setState(await client.save(draft));
  };
  // The draft is saved first because `send` builds the request from the client's own state, not
  // from the text on screen. On a retry `saveDraft` does nothing and `send` repeats the pending
  // request.
  const submit = async () => {
    if (!client) return;
    await saveDraft();
    const sent = await client.send(lang);
    setState(sent.state);
    setSaved(sent.saved);
  };
  const leave = async () => {
    // There is nothing to save until the stored draft has been loaded.
    if (!client) return onExit();
    // If saving fails, the error skips `onExit`, so the page stays open with the typed text and a
    // message.
    await act(async () => {
      await saveDraft();
      onExit();
    });
  };
  // Registered anew after every render, so that the key handler calls the `leave` that knows the
  // current draft and client. The value returned by `onBackKey` goes to React as the clean-up of
  // the previous registration.
  useEffect(() =>
    onBackKey(() => {
      void leave();
      return true;
    }),
  );

  const edit = (change: Partial<SuggestionDraft>) => {
    setDraft({ ...draft, ...change });
    // A notice that the draft is saved would no longer be true after a change.
    setNotice('');
  };

  return (
    <View style={gameStyles.page}>
      <View style={[gameStyles.row, lineStyle(lang)]}>
        <View style={styles.rest}>
          <GameText rtl={rtl} title>
            {words.title}
          </GameText>
          <GameText rtl={rtl}>{words.intro}</GameText>
        </View>
        <ArtIcon name="ui-sparkle" size={44} />
      </View>

      {!client ? (
        <>
          {!message && <Spinner lang={lang} />}
          <GameText error={message !== ''} rtl={rtl}>
            {message || words.loading}
          </GameText>
          {message !== '' && (
            <GameButton onPress={() => void run(load, () => words.storage)}>
              {words.retry}
            </GameButton>
          )}
        </>
      ) : state.receipt ? (
        <>
          <Receipt lang={lang} saved={saved} state={state} />
          <GameButton
            disabled={busy}
            onPress={() =>
              void act(async () => {
                // `reset` stores an empty record, which drops the old request id, so the next
                // suggestion gets a new one. If storing fails, nothing below runs and the receipt
                // stays on screen.
                const fresh = await client.reset();
                setState(fresh);
                setDraft(fresh.draft);
                setSaved(true);
              })
            }
          >
            {words.another}
          </GameButton>
        </>
      ) : (
        <>
          <Form
            disabled={busy || state.pending !== null}
            draft={state.pending ? state.draft : draft}
            lang={lang}
            onEdit={edit}
          />
          <GameText rtl={rtl}>{state.pending ? words.pending : words.review}</GameText>
          {!state.pending && (
            <GameButton
              disabled={busy}
              onPress={() =>
                void act(async () => {
                  await saveDraft();
                  // Reached only when `saveDraft` has not thrown, so the notice never announces a
                  // failed save.
                  setNotice(savedText(lang, words.saved));
                })
              }
              secondary
            >
              {words.save}
            </GameButton>
          )}
          <GameButton disabled={busy} onPress={() => void act(submit)}>
            {busy ? words.sending : state.pending ? words.retry : words.send}
          </GameButton>
        </>
      )}

      {message !== '' && client && (
        <GameText error rtl={rtl}>
          {message}
        </GameText>
      )}
      <LiveRegion urgent>
        {notice !== '' && (
          <Text style={[gameStyles.body, textStyle(lang), { color: palette.mint }]}>{notice}</Text>
        )}
      </LiveRegion>
      <ExitActions
        lang={lang}
        actions={[
          {
            label: words.back,
            // During the first load `client` is null and the button stays enabled, since leaving
            // then has nothing to save. Later it is disabled while a step is running.
            onPress: () => void leave(),
            disabled: busy && client !== null,
          },
        ]}
      />
    </View>
  );
}

/**
 * `onEdit` receives only the changed fields; the parent merges them into its draft.
 */
type FormProps = {
  draft: SuggestionDraft;
  lang: Locale;
  disabled: boolean;
  onEdit: (change: Partial<SuggestionDraft>) => void;
};

/**
 * Keeps no state of its own: each change goes up through `onEdit` and comes back as a new `draft`.
 * The `maxLength` values stop text that is too long while typing, but text that is too short is
 * found only on sending.
 */
function Form({ draft, lang, disabled, onEdit }: FormProps) {
  const words = suggestionCopy[lang];
  const rtl = isRtl(lang);
  const field = { editable: !disabled, lang };
  // Adds or removes one audience but never removes the last, because a stored record without an
  // audience is refused. With ['kids', 'family'], a tap on 'kids' leaves ['family'], and a further
  // tap on 'family' changes nothing.
  const toggle = (audience: SuggestionAudience) => {
    const { audiences } = draft;
    if (!audiences.includes(audience)) return onEdit({ audiences: [...audiences, audience] });
    if (audiences.length === 1) return;
    onEdit({ audiences: audiences.filter((other) => other !== audience) });
  };
  return (
    <GamePanel>
      <Entry
        {...field}
        label={words.name}
        maxLength={60}
        onChangeText={(title) => onEdit({ title })}
        value={draft.title}
      />
      <Entry
        {...field}
        label={words.rules}
        maxLength={600}
        multiline
        onChangeText={(rules) => onEdit({ rules })}
        value={draft.rules}
      />
      <GameText rtl={rtl} small>{`${draft.rules.length}/600`}</GameText>
      <GameText rtl={rtl}>{words.audience}</GameText>
      <View style={[styles.chips, lineStyle(lang)]}>
        {SUGGESTION_AUDIENCES.map((audience, index) => {
          const checked = draft.audiences.includes(audience);
          return (
            <Press
              aria-checked={checked}
              disabled={disabled}
              key={audience}
              onPress={() => toggle(audience)}
              role="checkbox"
              style={[styles.chip, checked && styles.checked]}
            >
              <Text style={[gameStyles.chipLabel, checked && { color: palette.night }]}>
                {words.groups[index]}
              </Text>
            </Press>
          );
        })}
      </View>
      <Entry
        {...field}
        autoCorrect={false}
        label={words.credit}
        maxLength={32}
        onChangeText={(credit) => onEdit({ credit })}
        value={draft.credit}
      />
      <GameText rtl={rtl} small>
        {words.privacy}
      </GameText>
    </GamePanel>
  );
}

/**
 * A labelled text field. The label is also given as `aria-label`, as the visible text is a
 * separate element. `style` comes after the spread, so a style passed by a caller would be
 * replaced.
 */
function Entry({ label, lang, ...input }: TextInputProps & { label: string; lang: Locale }) {
  return (
    <View style={styles.entry}>
      <GameText rtl={isRtl(lang)}>{label}</GameText>
      <TextInput
        aria-label={label}
        {...input}
        style={[gameStyles.input, nameStyle(lang), input.multiline && styles.tall]}
      />
    </View>
  );
}

type ReceiptProps = { state: SuggestionState; lang: Locale; saved: boolean };

/**
 * Shows the title from `pending`, the request as it was sent, rather than from the draft. The `?.`
 * is for the types, which allow null; the parent renders this only when there is a receipt.
 */
function Receipt({ state: { pending, receipt }, lang, saved }: ReceiptProps) {
  const words = suggestionCopy[lang];
  const rtl = isRtl(lang);
  return (
    <GamePanel>
      <View style={styles.centred}>
        <ArtIcon name="ui-confetti" size={80} />
      </View>
      <GameText center title>
        {words.success}
      </GameText>
      <GameText rtl={rtl}>{words.successNote}</GameText>
      <Text style={[gameStyles.body, nameStyle(lang)]}>{pending?.title}</Text>
      <Text selectable style={[gameStyles.small, textStyle(lang)]}>
        {`${words.reference}${colon(lang)}${receipt?.id}`}
      </Text>
      {!saved && <GameText rtl={rtl}>{words.receiptWarning}</GameText>}
    </GamePanel>
  );
}

/**
 * The chip's radius is half its minimum height, 22 of 44, which gives round ends to a chip of one
 * line. `checked` changes only colours, so a chip keeps its size when tapped. `textAlignVertical`
 * makes text in the tall field start at the top on Android.
 */
const styles = StyleSheet.create({
  rest: { flex: 1 },
  chips: { flexWrap: 'wrap', gap: 8 },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 22,
    borderWidth: 1.5,
    borderColor: '#FFFFFF26',
  },
  checked: { backgroundColor: palette.mint, borderColor: palette.mint },
  entry: { gap: 6 },
  tall: { minHeight: 110, textAlignVertical: 'top' },
  centred: { alignItems: 'center' },
});
