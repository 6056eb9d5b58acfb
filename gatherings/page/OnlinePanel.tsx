/*
 * Tells when an online gathering starts and when its room opens, both in the time zone of the
 * reader's device, and adds the host's time where the two clocks differ. Once the room is open, a
 * reader who may enter gets a button, and another reader gets a line of explanation; before that,
 * neither appears.
 */
import { View } from 'react-native';

import { sameClock, wallClock } from '@/contracts/clocks';
import type { Locale } from '@/contracts/locales';
import { roomOpensAt } from '@/contracts/online-room';
import { zoneLabel } from '@/contracts/zones';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { fillOne, hostTime } from '@/gatherings/copy/words';
import { deviceZone } from '@/gatherings/rules/time';
import { Action, Heading, Note, Panel, Paragraph } from '@/packages/ui/kit';

import type { PageView } from './page-view';

type OnlinePanelProps = { lang: Locale; view: PageView; busy: boolean; onEnter: () => void };

/** Says when an online gathering starts by the reader's own clock, and leads to its room. */
export function OnlinePanel({ lang, view, busy, onEnter }: OnlinePanelProps) {
  const { startsAt, timezone, roomOpensMinutes } = view.event;
  const words = onlineRoomCopy[lang];
  const here = deviceZone();
  // `roomOpensMinutes` may be null, which `?? undefined` turns into a missing argument; a 0 passes
  // through unchanged.
  const opensAt = roomOpensAt(startsAt, roomOpensMinutes ?? undefined);
  // The clocks are compared at `startsAt`, not at the present moment, because two zones can agree
  // in winter and differ in summer. The button is secondary unless the view's lead is the room.
  return (
    <Panel dense>
      <View>
        <Heading lang={lang} small>
          {words.onlinePlace}
        </Heading>
        <Paragraph accent lang={lang}>
          {fillOne(words.yourTime, 'when', wallClock(startsAt, lang, here))}
        </Paragraph>
        <Note lang={lang}>
          {fillOne(words.yourTimeNote, 'zone', zoneLabel(here, lang, startsAt))}
        </Note>
        {!sameClock(here, timezone, startsAt) && (
          <Paragraph lang={lang}>{hostTime(lang, view.event)}</Paragraph>
        )}
        <Paragraph lang={lang}>
          {fillOne(words.roomOpensAt, 'time', wallClock(opensAt, lang, here, false))}
        </Paragraph>
      </View>
      {view.roomOpen && view.mayEnter && (
        <Action
          disabled={busy}
          icon="ui-people"
          lang={lang}
          onPress={onEnter}
          secondary={view.lead !== 'room'}
        >
          {words.enterRoom}
        </Action>
      )}
      {view.roomOpen && !view.mayEnter && (
        <Paragraph lang={lang}>{view.canAccept ? words.notInvited : words.forGuests}</Paragraph>
      )}
    </Panel>
  );
}
