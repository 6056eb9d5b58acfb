/*
 * Renders the step that settles where and when a gathering takes place. The kind of place steers
 * the rest: online shows an explanation, asks for the host's city and ends with `RoomOpens`, while
 * the other kinds end with `PlaceField`. City, date and place go up through `onEdit`, and the
 * countdown and the written start are worked out again from the returned draft. Switching the kind
 * erases nothing; `draftToSend` later leaves out what does not fit.
 */
import { View } from 'react-native';

import { PLACE_KINDS, type PlaceKind } from '@/contracts/gathering';
import { zoneForCity } from '@/contracts/zones';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { DateField } from '@/gatherings/kit/DateField';
import { PlaceField } from '@/gatherings/place/PlaceField';
import { deviceZone } from '@/gatherings/rules/time';
import { Field, Heading, Note, Panel, Paragraph } from '@/packages/ui/kit';
import { lineStyle } from '@/packages/ui/text';
import { copy } from '@/words/app/copy';

import { ChoiceTile } from './ChoiceTile';
import { createStepsCopy } from './copy';
import { roomOpensOf } from './draft';
import { IconLine } from './IconLine';
import { RoomOpens } from './RoomOpens';
import type { StepProps } from './step-props';
import { wizardStyles } from './styles';
import { countdownText, whenInText } from './texts';

/**
 * `satisfies` makes a kind without an entry a type error, and `as const` keeps each label a
 * literal key, so that `room[...]` can be indexed with it.
 */
const kinds = {
  home: { icon: 'tpl-nuvra', label: 'kindHome' },
  venue: { icon: 'ui-pin', label: 'kindVenue' },
  online: { icon: 'ui-language', label: 'kindOnline' },
} as const satisfies Record<PlaceKind, object>;

/**
 * `now` is taken out so that `props` holds just the `StepProps`, which are passed on whole to
 * `RoomOpens`.
 */
export function TimePlaceStep({ now, ...props }: StepProps & { now: number }) {
  const { lang, busy, draft, why, onEdit } = props;
  const words = createStepsCopy[lang];
  const room = onlineRoomCopy[lang];
  // A draft without a kind shows "home" as selected, but nothing is written to the draft until the
  // host taps a tile.
  const { placeKind = 'home', city } = draft;
  const online = placeKind === 'online';
  // An empty text means that there is no countdown to show, and its paragraph is then left out.
  const countdown = countdownText(lang, draft, now);

  // Going online also writes the opening time, so the draft holds the value that `RoomOpens`
  // displays. A draft with 60 keeps 60, one without gets the default. For other kinds the spread
  // of `false` adds nothing, and an opening time chosen before stays in the draft.
  const choose = (kind: PlaceKind) =>
    onEdit({
      placeKind: kind,
      ...(kind === 'online' && { roomOpensMinutes: roomOpensOf(draft) }),
    });

  // City and time zone must change in the same edit, because the zone decides which moment
  // `startsAt` stands for. Typing a city that `zoneForCity` does not know falls back to the
  // phone's zone, so a zone found for an earlier text does not linger. A removed place also
  // empties `address`, which would otherwise keep the text of the old one.
  return (
    <>
      <Heading lang={lang} small>
        {room.whereLabel}
      </Heading>
      <View
        aria-label={room.whereLabel}
        role="radiogroup"
        style={[wizardStyles.tiles, lineStyle(lang)]}
      >
        {PLACE_KINDS.map((kind) => (
          <ChoiceTile
            disabled={busy}
            icon={kinds[kind].icon}
            key={kind}
            label={room[kinds[kind].label]}
            onPress={() => choose(kind)}
            row={PLACE_KINDS.map((other) => room[kinds[other].label])}
            selected={kind === placeKind}
          />
        ))}
      </View>
      {online && (
        <IconLine icon="ui-language" lang={lang}>
          <Heading lang={lang} small>
            {room.onlineTitle}
          </Heading>
          <Paragraph lang={lang}>{room.onlineBody}</Paragraph>
        </IconLine>
      )}
      <Panel>
        <Field
          editable={!busy}
          label={online ? room.hostCity : copy[lang].city}
          lang={lang}
          maxLength={60}
          onChangeText={(typed) =>
            onEdit({ city: typed, timezone: zoneForCity(typed) ?? deviceZone() })
          }
          placeholder={words.cityPlaceholder}
          value={city}
          wrong={why('city')}
        />
        <Note lang={lang}>{online ? room.hostCityHint : words.cityHint}</Note>
        <DateField
          disabled={busy}
          label={copy[lang].date}
          lang={lang}
          onChange={(startsAt) => onEdit({ startsAt })}
          value={draft.startsAt}
          wrong={why('date')}
        />
        <IconLine icon="ui-calendar" lang={lang}>
          {countdown !== '' && (
            <Paragraph accent lang={lang}>
              {countdown}
            </Paragraph>
          )}
          <Paragraph lang={lang}>{whenInText(lang, draft)}</Paragraph>
        </IconLine>
      </Panel>
      {online ? (
        <RoomOpens {...props} />
      ) : (
        <Panel>
          <PlaceField
            button={props.next}
            disabled={busy}
            lang={lang}
            legacyAddress={draft.address}
            onChange={(place) => onEdit({ place, address: place?.address ?? '' })}
            value={draft.place}
            wrong={why('place')}
          />
          <IconLine icon="ui-lock" lang={lang}>
            <Note lang={lang}>{words.placeHint}</Note>
          </IconLine>
        </Panel>
      )}
    </>
  );
}
