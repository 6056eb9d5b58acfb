/*
 * Lists the replies to a gathering under a headcount, and gives the host a switch that closes or
 * reopens replying. The panel holds no state: guests, counts and both closed flags come from
 * `view`, and a press goes out through `onCloseReplies`. The guests pass through a memoised
 * ordering into one memoised row each, so a new reading redraws just the rows whose fields have
 * changed.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Guest } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { nuvraGamesCopy } from '@/gatherings/copy/games';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { journeyCopy } from '@/gatherings/copy/journey';
import { GuestFace, guestRings, HostFace } from '@/gatherings/kit/GuestFace';
import { LongList } from '@/gatherings/kit/LongList';
import { headcount, party } from '@/gatherings/rules/counts';
import { rowRole } from '@/gatherings/rules/replies';
import { ArtIcon, Heading, Note, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { fonts, palette } from '@/packages/ui/palette';
import { QuietAction } from '@/packages/ui/QuietAction';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { copy } from '@/words/app/copy';

import type { PageView } from './page-view';
import { AnswerText } from './ReplyPanel';

const DRAWN_AT_ONCE = 30;

type GuestsPanelProps = {
  lang: Locale;
  view: PageView;
  busy: boolean;
  /**
   * Receives the state wanted next, not the present one: while `rsvpClosed` is false a press sends
   * true, and while it is true a press sends false.
   */
  onCloseReplies: (closed: boolean) => void;
};

/** Who has replied, the host first. */
export function GuestsPanel({ lang, view, busy, onCloseReplies }: GuestsPanelProps) {
  // The two flags do different work: `closed` removes the switch and its note even for the host,
  // while `rsvpClosed` picks the label that the switch bears.
  const { event, hosting, closed, rsvpClosed } = view;
  const words = journeyCopy[lang];
  const { rsvpNote, reopenRsvp, closeRsvp } = nuvraGamesCopy[lang];
  // Two filters keep the order of the replies within each group: [a, host, b] becomes [host, a,
  // b]. Neither changes `event.guests`, which a sort in place would do.
  const guests = useMemo(
    () => [
      ...event.guests.filter(({ isHost }) => isHost),
      ...event.guests.filter(({ isHost }) => !isHost),
    ],
    [event.guests],
  );
  return (
    <Panel>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name="ui-people" />
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {words.responses}
          </Heading>
          <Paragraph lang={lang}>{headcount(words, event.counts)}</Paragraph>
        </View>
      </View>
      {guests.length === 0 && <Paragraph lang={lang}>{copy[lang].noGuests}</Paragraph>}
      <LongList first={DRAWN_AT_ONCE}>
        {guests.map((guest) => (
          <GuestRow {...guest} key={guest.id} lang={lang} />
        ))}
      </LongList>
      {hosting && !closed && (
        <>
          <Note lang={lang}>{rsvpNote}</Note>
          <QuietAction
            disabled={busy}
            icon="ui-lock"
            lang={lang}
            onPress={() => onCloseReplies(!rsvpClosed)}
          >
            {rsvpClosed ? reopenRsvp : closeRsvp}
          </QuietAction>
        </>
      )}
    </Panel>
  );
}

/**
 * Drawn again only when the reply or the language has changed. The guest's fields are separate
 * props, because each reading makes new guest objects, which `memo` would take for changes.
 */
const GuestRow = memo(function GuestRow({ lang, ...guest }: Guest & { lang: Locale }) {
  // The rest props form a new object at each draw, but `memo` has compared the fields one by one
  // before that. A guest field that held an array or an object would differ by identity at each
  // reading and undo the saving.
  const { name, status, avatarId, color } = guest;
  const role = rowRole(guest);
  // An empty string stands for no company: a guest who declined gets no such line, and an empty
  // result of `party` drops the note in the same way.
  const company = status === 'no' ? '' : party(journeyCopy[lang], guest);
  // The role also picks the colour of the name and the text after it. For a row that is not the
  // host's, the role is itself the status that `AnswerText` shows.
  const Face = role === 'host' ? HostFace : GuestFace;
  return (
    <View style={[ui.row, lineStyle(lang)]}>
      <Face avatarId={avatarId} label={name} ring={guestRings[color]} size={42} />
      <View style={styles.rest}>
        <Text style={[styles.name, role === 'host' && styles.host, textStyle(lang)]}>
          <Text style={textStyle(lang)}>{`${shownName(name, lang)} · `}</Text>
          {role === 'host' ? (
            <Text>{hostPageCopy[lang].hostRow}</Text>
          ) : (
            <AnswerText lang={lang} status={role} />
          )}
        </Text>
        {company !== '' && <Note lang={lang}>{company}</Note>}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  rest: { flex: 1 },
  name: { fontFamily: fonts.label, fontSize: 14, lineHeight: 23, color: palette.cream },
  host: { color: palette.mint },
});
