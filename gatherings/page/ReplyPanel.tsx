/*
 * Lets a guest give a name, a face, an answer and the number of people, and shows a saved reply as
 * one row. The form is controlled: values come from the page state, each keystroke or press goes
 * to the reply editor in the hub, and the new values return as props. Comparing the form with the
 * saved reply decides whether saving is possible and which note appears. Saving itself belongs to
 * the parent, through onSave. The answer's word and colour are shared with other parts of the
 * page.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { type Guest, GUEST_STATUSES, type GuestStatus } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { normalizeTrimmed } from '@/contracts/typed-digits';
import { nuvraGamesCopy } from '@/gatherings/copy/games';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { journeyCopy } from '@/gatherings/copy/journey';
import { joinParts } from '@/gatherings/copy/words';
import { GuestFace, guestRings } from '@/gatherings/kit/GuestFace';
import { party } from '@/gatherings/rules/counts';
import { isNameListed, mayCountTwice } from '@/gatherings/rules/replies';
import {
  adultsWith,
  BLANK_REPLY,
  colorOfFace,
  freeFaceFor,
  isSaved,
  wrongNumbers,
} from '@/gatherings/rules/reply-form';
import { useFontScale } from '@/packages/ui/font-scale';
import { Action, ArtIcon, Heading, Note, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { shownName } from '@/packages/ui/names';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { pressOnEnter } from '@/packages/ui/return-key';
import { colon, lineStyle, nameStyle, textStyle } from '@/packages/ui/text';
import { Text, TextInput } from '@/packages/ui/text-views';
import { copy } from '@/words/app/copy';

import { AvatarPicker } from './AvatarPicker';
import { FoldedRow } from './FoldedRow';
import type { PagePartProps } from './page-view';

/**
 * Maps a status to the key of its word in the app's copy, so 'coming' reads copy[lang].yes. The
 * const assertion keeps the keys literal, which lets the compiler check that each one exists.
 */
const answers = { coming: 'yes', maybe: 'maybe', no: 'no' } as const;

export const answerWord = (lang: Locale, status: GuestStatus) => copy[lang][answers[status]];

/**
 * These are the same three colours as the borders of the selected answers in the styles below;
 * change them together or a saved answer will no longer match its button.
 */
const answerInk = { coming: palette.mint, maybe: palette.gold, no: palette.lavender };

/** A guest's answer, in a colour of its own. */
export function AnswerText({ lang, status }: { lang: Locale; status: GuestStatus }) {
  return <Text style={{ color: answerInk[status] }}>{answerWord(lang, status)}</Text>;
}

type SavedReplyProps = { lang: Locale; reply: Guest; onOpen?: () => void };

/** Shows the user's saved reply as a single row, which is enough once the evening has begun. */
export function SavedReply({ lang, reply, onOpen }: SavedReplyProps) {
  const { avatarId, color, name, status } = reply;
  const words = journeyCopy[lang];
  // A reply of 'no' can still hold numbers, because the form lets them be edited. Blanking the
  // company here keeps the row from naming people who are not coming.
  const company = status === 'no' ? '' : party(words, reply);
  return (
    <FoldedRow
      hint={joinParts(shownName(name, lang), company)}
      lang={lang}
      onPress={onOpen}
      picture={<GuestFace avatarId={avatarId} label={name} ring={guestRings[color]} size={42} />}
      title={
        <>
          <Text>{`${words.yourReply}${colon(lang)}`}</Text>
          <AnswerText lang={lang} status={status} />
        </>
      }
    />
  );
}

/**
 * Leaves space for the longest word of an answer. If three answers of this width don't fit into one
 * row, they stand in several.
 */
const ANSWER_WIDTH = 82;

/** The height of the label inside the name field, above the name. */
const NAME_LABEL = 22;

type ReplyPanelProps = PagePartProps & {
  signedIn: boolean;
  /** Whether the user has sent the reply since the form opened. */
  sent: boolean;
  onSave: () => void;
};

/** The form in which a guest says whether they come, and with how many people. */
export function ReplyPanel(props: ReplyPanelProps) {
  const { lang, view, hub, state, signedIn, sent, onSave } = props;
  // Only the open or closed state of the face picker is local. The draft lives in the page state,
  // so it does not depend on this component staying mounted.
  const [choosing, setChoosing] = useState(false);
  const { event, mine, claimable, undecided, preview, rsvpClosed, locked, lead } = view;
  const { busy, faceChosen, counted } = state;
  // The preview always starts from the blank reply, so a host who looks at the page as a guest
  // does not see a draft from the page state.
  const form = preview ? BLANK_REPLY : state.form;
  const words = copy[lang];
  const { avatar, saving, unsaved, listed, listedSignedIn, countedTwice } = journeyCopy[lang];
  // Freezes the fields, the face and the answers while a request runs or the view is locked. The
  // save button has further conditions of its own.
  const fixed = busy || locked;
  const fontScale = useFontScale();
  const unchanged = isSaved(mine, form);
  // Both parts are needed: sent stays true after a later edit, but the edit makes the form differ
  // from the saved reply, and the thanks give way to the note about unsaved changes.
  const justSaved = sent && unchanged;
  /** A guest who replied in another browser finds an empty form, and would reply again. */
  const isListed = useMemo(
    () => !mine && !claimable && !locked && isNameListed(form.name, event.guests),
    [mine, claimable, locked, form.name, event.guests],
  );

  // A typed name also brings suggestions, but only for what the guest has not settled. A face is
  // suggested until one was chosen or a reply is saved, and the number of adults until the guest
  // has counted them. When a condition fails, false is spread, which adds no field and leaves the
  // earlier value alone.
  const typeName = (name: string) => {
    const isFaceSettled = faceChosen || mine;
    hub.replyEditor.type({
      name,
      ...(!isFaceSettled && freeFaceFor(name, event)),
      ...(!counted && { adults: adultsWith(name, mine) }),
    });
  };
  const choose = (avatarId: number) => {
    // The colour is derived from the face and stored with it, so the ring around the picture
    // cannot stay behind in the colour of the previous face.
    hub.replyEditor.chooseFace(avatarId, colorOfFace(avatarId));
    setChoosing(false);
  };
  // One object serves the save button and the Enter key of all three text fields, so they share
  // the same conditions. A name of blanks counts as empty, and an unchanged form has nothing to
  // save.
  const save = {
    disabled: fixed || form.name.trim() === '' || unchanged || undecided,
    onPress: onSave,
  };
  // The keyboard type is only a hint, and pasted text can hold anything, so non-digits are
  // removed: '2x' becomes '2'. The value stays a string, which lets the field be empty while the
  // guest retypes it. Two characters at most keep the number between 0 and 99.
  const number = (part: 'adults' | 'kids', onType: (digits: string) => void) => (
    <View style={[styles.number, lineStyle(lang)]}>
      <Paragraph lang={lang}>{words[part]}</Paragraph>
      <TextInput
        {...pressOnEnter(save)}
        aria-label={words[part]}
        editable={!fixed}
        keyboardType="number-pad"
        maxLength={2}
        onChangeText={(text) => onType(normalizeTrimmed(text).replace(/\D/g, ''))}
        selectTextOnFocus
        style={[
          ui.input,
          styles.digits,
          wrongNumbers(form).includes(part) && { borderColor: palette.error },
        ]}
        value={form[part]}
      />
    </View>
  );
  // The order matters: a preview has its own note whatever the form holds, and the unsaved warning
  // needs an earlier reply to differ from. A guest who is filling in a first reply gets no note.
  const note = preview
    ? hostPageCopy[lang].previewNote
    : unchanged
      ? words.saved
      : mine
        ? unsaved
        : '';

  // Adults go through countAdults, because a number set by hand must stop the suggestions from the
  // name; children are never suggested and use the plain update. The numbers are faded as one
  // group, which is why the view asks for offscreen compositing: otherwise overlapping layers
  // would be blended one by one. The save button is prominent only if replying is the page's
  // leading step and there is something to save. The festive line is reserved for a reply of
  // 'coming' that was just saved.
  return (
    <Panel dense>
      <Heading lang={lang} small>
        {rsvpClosed && !preview ? nuvraGamesCopy[lang].rsvpClosed : words.coming}
      </Heading>
      <View style={[styles.who, lineStyle(lang)]}>
        <Press aria-label={avatar} disabled={fixed} onPress={() => setChoosing(true)} role="button">
          <GuestFace avatarId={form.avatarId} ring={guestRings[form.color]} size={52} />
        </Press>
        <View style={styles.part}>
          <TextInput
            {...pressOnEnter(save)}
            aria-label={words.yourName}
            autoCorrect={false}
            editable={!fixed}
            maxLength={40}
            onChangeText={typeName}
            style={[
              ui.input,
              nameStyle(lang),
              styles.name,
              { paddingTop: NAME_LABEL * fontScale },
              form.name === '' && !fixed && styles.wanted,
            ]}
            value={form.name}
          />
          <View aria-hidden style={styles.nameLabel}>
            <Note lang={lang}>{words.yourName}</Note>
          </View>
        </View>
      </View>
      <LiveRegion arriving={false}>
        {isListed && <Note lang={lang}>{signedIn ? listedSignedIn : listed}</Note>}
      </LiveRegion>
      <View style={[styles.answers, lineStyle(lang)]}>
        {GUEST_STATUSES.map((status) => {
          // In a preview no answer looks chosen, whatever status the blank reply carries.
          const selected = !preview && form.status === status;
          // The basis grows with the font: at scale 1 three answers need 3 × 82 plus two gaps of
          // 8, so 262, and at scale 1.5 they need 3 × 123 + 16 = 385. A narrower row wraps.
          return (
            <Press
              aria-selected={selected}
              disabled={fixed}
              key={status}
              onPress={() => hub.replyEditor.type({ status })}
              role="button"
              style={[
                styles.answer,
                { flexBasis: ANSWER_WIDTH * fontScale },
                selected && styles[status],
                fixed && styles.fixed,
              ]}
            >
              <Text style={[styles.answerText, selected && styles.selectedText]}>
                {answerWord(lang, status)}
              </Text>
            </Press>
          );
        })}
      </View>
      <View
        needsOffscreenAlphaCompositing
        style={[styles.numbers, lineStyle(lang), form.status === 'no' && styles.uncounted]}
      >
        {number('adults', (adults) => hub.replyEditor.countAdults(adults))}
        {number('kids', (kids) => hub.replyEditor.type({ kids }))}
      </View>
      <Action
        {...save}
        icon="ui-vote"
        lang={lang}
        secondary={lead !== 'reply' || unchanged || undecided}
      >
        {busy ? saving : words.saveRsvp}
      </Action>
      <LiveRegion answer={justSaved} arriving={false}>
        {justSaved && form.status === 'coming' ? (
          <View style={[ui.row, lineStyle(lang)]}>
            <ArtIcon name="ui-confetti" />
            <Text style={[styles.joy, textStyle(lang)]}>{note}</Text>
          </View>
        ) : (
          note !== '' && (
            <Paragraph accent lang={lang}>
              {note}
            </Paragraph>
          )
        )}
        {justSaved && mine && mayCountTwice(mine, event.guests) && (
          <Paragraph lang={lang}>{countedTwice}</Paragraph>
        )}
      </LiveRegion>
      <AvatarPicker
        chosen={form.avatarId}
        lang={lang}
        onChoose={choose}
        onClose={() => setChoosing(false)}
        visible={choosing}
      />
    </Panel>
  );
}

/**
 * The styles coming, maybe and no are looked up by the guest's status, so their names must stay
 * equal to the values in GUEST_STATUSES.
 */
const styles = StyleSheet.create({
  who: { alignItems: 'center', gap: 12 },
  part: { flex: 1 },
  name: { paddingBottom: 2 },
  nameLabel: { position: 'absolute', top: 4, left: 14, right: 14, pointerEvents: 'none' },
  /** Marks the empty name field, since a reply cannot be sent without a name. */
  wanted: { borderColor: palette.mint },
  numbers: { flexWrap: 'wrap', justifyContent: 'space-between', gap: 8 },
  /** A guest who can't come is not counted, but may still change the numbers. */
  uncounted: { opacity: 0.5 },
  number: { alignItems: 'center', gap: 8 },
  digits: { width: 44, paddingHorizontal: 4, minHeight: 44, textAlign: 'center', fontSize: 16 },
  answers: { flexWrap: 'wrap', gap: 8 },
  answer: {
    flexGrow: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: palette.line,
    backgroundColor: palette.night,
  },
  coming: { borderColor: palette.mint, backgroundColor: hues.teal },
  maybe: { borderColor: palette.gold, backgroundColor: '#5A4420' },
  no: { borderColor: palette.lavender, backgroundColor: '#453C74' },
  fixed: { opacity: 0.55 },
  joy: { flex: 1, fontFamily: fonts.bold, fontSize: 20, lineHeight: 30, color: palette.mint },
  answerText: {
    fontFamily: fonts.label,
    fontSize: 14,
    lineHeight: 21,
    color: palette.lavender,
    textAlign: 'center',
  },
  selectedText: { color: palette.cream },
});
