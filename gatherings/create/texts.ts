/*
 * Turns a gathering draft into the short texts that describe it in a given language: its occasion,
 * start, countdown, place and world clocks. Nothing is stored here, so a text is worked out again
 * from the draft on each call. Texts about time go through `startOf` first, which ties the start
 * to the draft's own zone before it is shown in another one.
 */
import { wallClock } from '@/contracts/clocks';
import type { Locale } from '@/contracts/locales';
import { cityZones, zoneLabel } from '@/contracts/zones';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { fillOne, joinParts, timing } from '@/gatherings/copy/words';
import { addressText } from '@/gatherings/place/address-text';
import { deviceZone, inZone } from '@/gatherings/rules/time';
import { shownName } from '@/packages/ui/names';
import { copy } from '@/words/app/copy';

import { createStepsCopy } from './copy';
import { type GatheringDraft, roomOpensOf } from './draft';

export const occasionText = (lang: Locale, { occasionLabel, template }: GatheringDraft) =>
  occasionLabel?.trim() ?? copy[lang][template];

export const startOf = ({ startsAt, timezone }: GatheringDraft) => inZone(startsAt, timezone);

export const whenText = (lang: Locale, draft: GatheringDraft) =>
  wallClock(startOf(draft), lang, draft.timezone);

/** Returns how far off the start is, or an empty text once it has passed. */
export function countdownText(lang: Locale, draft: GatheringDraft, now: number): string {
  const startsAt = startOf(draft);
  // A start exactly at `now` already counts as passed.
  if (Date.parse(startsAt) <= now) return '';
  return timing(lang, { startsAt, endsAt: startsAt, timezone: draft.timezone }, now);
}

export function whenInText(lang: Locale, draft: GatheringDraft): string {
  const { timezone } = draft;
  // Without a city, the zone has a name such as "Central European Time", which does not fit into the
  // sentence.
  const hasCity = cityZones.some(([, zone]) => zone === timezone);
  const text = hasCity ? createStepsCopy[lang].whenIn : '{when} ({zone})';
  const zone = zoneLabel(timezone, lang, startOf(draft));
  // The time goes in last, so its own text is not searched for the zone's placeholder.
  return fillOne(fillOne(text, 'zone', zone), 'when', whenText(lang, draft));
}

/** Returns the city, or "Online" for an online gathering. */
export const cityText = (lang: Locale, { placeKind, city }: GatheringDraft) =>
  placeKind === 'online' ? onlineRoomCopy[lang].kindOnline : city.trim();

export function whereText(lang: Locale, draft: GatheringDraft): string {
  const { placeKind, place, address, city } = draft;
  if (placeKind !== 'online') {
    // The first spot with text left after trimming wins: a blank place label falls through to the
    // place's address, then to the draft's own.
    const spots = [place?.label, place?.address, address].map((spot) => spot?.trim());
    const spot = addressText(lang, spots.find(Boolean) ?? '');
    return joinParts(shownName(city.trim(), lang), shownName(spot, lang));
  }
  const { onlinePlace, roomOpensAt } = onlineRoomCopy[lang];
  // `roomOpensOf` counts in minutes: 15 for a start at 20:00 gives 19:45, shown in the device's
  // zone and not the draft's.
  const opens = Date.parse(startOf(draft)) - roomOpensOf(draft) * 60_000;
  return joinParts(
    onlinePlace,
    fillOne(roomOpensAt, 'time', wallClock(opens, lang, deviceZone(), false)),
  );
}

const WORLD_ZONES = ['Europe/Berlin', 'Asia/Amman', 'Asia/Dubai', 'America/Toronto'];

/** Returns the start in three other time zones, for friends who live there. */
export function worldClocks(lang: Locale, draft: GatheringDraft): { name: string; time: string }[] {
  const start = startOf(draft);
  // Four zones are listed so that three remain without the draft's own. Amman leaves Berlin, Dubai
  // and Toronto; a zone outside the list leaves the first three.
  return WORLD_ZONES.filter((zone) => zone !== draft.timezone)
    .slice(0, 3)
    .map((zone) => ({
      name: zoneLabel(zone, lang, start),
      time: wallClock(start, lang, zone, false),
    }));
}
