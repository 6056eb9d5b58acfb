/*
 * Draws one gathering of a list, and opens it through the hub when it is tapped. `GatheringItem`
 * hands deleted gatherings to their own card and turns the clock into two flags and a text for all
 * others. `Card` is memoised on these, so a later `now` that changes none of them does not draw it
 * again while its other props stay the same. `Summary` and `statusLine` write the details, which
 * need an event; without one the card shows the code and says that the gathering is unavailable.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';
import type { Locale } from '@/contracts/locales';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { journeyCopy } from '@/gatherings/copy/journey';
import { joinParts, occasionOf, timeAndPlace, timing } from '@/gatherings/copy/words';
import type { GatheringsHub } from '@/gatherings/hub/hub';
import { GuestFace, guestRings } from '@/gatherings/kit/GuestFace';
import { answerWord } from '@/gatherings/page/ReplyPanel';
import { headcount } from '@/gatherings/rules/counts';
import { isForToday } from '@/gatherings/rules/groups';
import { claimableGuestIn, ownReplyIn } from '@/gatherings/rules/reply-form';
import { nuvraOver } from '@/gatherings/rules/stage';
import { Action, ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { palette } from '@/packages/ui/palette';
import { occasionBackground } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { colon, isRtl, lineStyle, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { copy } from '@/words/app/copy';

import { DeletedCard } from './DeletedCard';

const MOST_FACES = 6;

type CardProps = { lang: Locale; entry: GatheringEntry; busy: boolean; hub: GatheringsHub };

/**
 * Takes `now` out of the props that are passed on: it changes with the clock and would defeat the
 * `memo` of `Card`.
 */
export function GatheringItem({ now, ...props }: CardProps & { now: number }) {
  const { lang, entry } = props;
  const { event, deleted } = entry;
  // Null counts as deleted too, so this must compare with undefined and not test for a truthy
  // value.
  if (deleted !== undefined) return <DeletedCard {...props} />;
  return (
    <Card
      {...props}
      isForToday={isForToday(entry, now)}
      isOver={event !== null && nuvraOver(event, now)}
      timing={event && timing(lang, event, now)}
    />
  );
}

/**
 * What depends on the time is passed as plain values, which `memo` compares by content. `entry`
 * and `hub` are compared by identity, so a changed entry must be a new object or the card keeps
 * its old text.
 */
type TimedCardProps = CardProps & {
  isForToday: boolean;
  isOver: boolean;
  /** Says how far off the gathering is. */
  timing: string | null;
};

/** Drawn again only when what it says has changed: there may be hundreds of past gatherings. */
const Card = memo(function Card(props: TimedCardProps) {
  const { lang, entry, busy, hub, isForToday, isOver, timing } = props;
  // `unavailable` is looked at apart from `event`. It only changes the word on the button, which
  // calls `open` either way.
  const { code, event, isHost, unavailable } = entry;
  const { organizing, invited, viewGathering } = copy[lang];
  const words = journeyCopy[lang];
  const open = () => void hub.open(code);
  return (
    // A finger may tap anywhere on the card. Screen readers and keyboards use its button.
    <Press accessible={false} disabled={busy} onPress={open} tabIndex={-1}>
      <Panel>
        {event && !isOver && <OccasionArt lang={lang} template={event.template} />}
        <View style={styles.facts}>
          <Paragraph accent lang={lang}>
            {joinParts(isHost ? organizing : invited, event && occasionOf(lang, event), timing)}
          </Paragraph>
          <Heading lang={lang} small>
            {event ? shownName(event.name, lang) : code}
          </Heading>
          {event ? (
            <Summary event={event} isHost={isHost} isOver={isOver} lang={lang} />
          ) : (
            <Paragraph lang={lang}>{words.unavailable}</Paragraph>
          )}
        </View>
        <Action
          disabled={busy}
          icon="ui-calendar"
          lang={lang}
          onPress={open}
          secondary={!isForToday}
        >
          {unavailable ? words.retry : viewGathering}
        </Action>
      </Panel>
    </Press>
  );
});

type OccasionArtProps = { lang: Locale; template: string };

/** Lies behind the texts of a card, and fades out towards the side where they begin. */
function OccasionArt({ lang, template }: OccasionArtProps) {
  // In a right-to-left language this is 1, and the gradient runs from x = 1 to x = 0; otherwise it
  // runs from 0 to 1. The first 30 percent, where the texts begin, stay opaque, and the color then
  // thins to 60 percent at the far side.
  const textSide = isRtl(lang) ? 1 : 0;
  return (
    <View style={styles.art}>
      <Image resizeMode="cover" source={occasionBackground(template)} style={styles.picture} />
      <LinearGradient
        colors={['#272054', '#27205499']}
        end={{ x: 1 - textSide, y: 0 }}
        locations={[0.3, 1]}
        start={{ x: textSide, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

type SummaryProps = { lang: Locale; event: Gathering; isHost: boolean; isOver: boolean };

function Summary({ lang, event, isHost, isOver }: SummaryProps) {
  const { city, place, counts, guests, closed, rsvpClosed } = event;
  const status = statusLine(lang, event, isHost);
  // Of eight guests who are coming, the first six get a face. The headcount is made from `counts`,
  // so this limit does not change it.
  const coming = guests.filter((guest) => guest.status === 'coming').slice(0, MOST_FACES);
  // The color for reading on a picture is needed only before the gathering is over, since `Card`
  // draws no picture afterwards.
  const line = [ui.body, textStyle(lang), !isOver && styles.onArt];
  return (
    <>
      <Text style={line}>{timeAndPlace(lang, event, city, isOver)}</Text>
      {place && place.label !== '' && (
        <View style={[ui.row, lineStyle(lang)]}>
          <ArtIcon name="ui-pin" size={22} />
          <Text style={[line, styles.rest, nameStyle(lang)]}>{place.label}</Text>
        </View>
      )}
      <Text style={line}>{headcount(journeyCopy[lang], counts)}</Text>
      {status !== '' && (
        <Text style={[line, (closed || rsvpClosed) && { color: palette.mint }]}>{status}</Text>
      )}
      {claimableGuestIn(event) && <Text style={line}>{guestRecoveryCopy[lang].authenticated}</Text>}
      <View style={[styles.faces, lineStyle(lang)]}>
        {coming.map(({ id, name, avatarId, color }) => (
          <GuestFace avatarId={avatarId} key={id} label={name} ring={guestRings[color]} size={34} />
        ))}
      </View>
    </>
  );
}

/**
 * The first case that holds wins, so a gathering that is both closed and closed for replies is
 * shown as ended. Hosts see these two states as well, but no line about a reply. An empty result
 * makes `Summary` leave the line out.
 */
function statusLine(lang: Locale, event: Gathering, isHost: boolean): string {
  const words = journeyCopy[lang];
  if (event.closed) return words.ended;
  if (event.rsvpClosed) return words.closed;
  if (isHost) return '';
  const mine = ownReplyIn(event);
  // The user has not said yet whether this device's earlier reply is theirs.
  if (claimableGuestIn(event)) return '';
  // This is reached only by a guest while replies are open, so a missing reply can still be given.
  return mine ? `${words.yourReply}${colon(lang)}${answerWord(lang, mine.status)}` : words.noReply;
}

const styles = StyleSheet.create({
  /** Close together, or the button of today's gathering lies below the edge of a phone. */
  facts: { gap: 2 },
  art: { ...StyleSheet.absoluteFill, borderRadius: 21, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  /** Readable also on the bright parts of a picture. */
  onArt: { color: palette.cream },
  rest: { flex: 1 },
  faces: { gap: 6, marginTop: 6 },
});
