/*
 * Checks the texts that tell the host when a gathering starts and when its online room opens. The
 * starts lie in 2099, in January and July, to cover both clocks of a zone.
 */
import type { Locale } from '@/contracts/locales';
import { deviceZone, fromPicker } from '@/gatherings/rules/time';

import { freshDraft } from './draft';
import { whenInText, whereText } from './texts';

// Keeps the real time rules but wraps `deviceZone`, which still gives the real zone until a test
// sets another.
jest.mock('@/gatherings/rules/time', () => {
  const real = jest.requireActual('@/gatherings/rules/time');
  return { ...real, deviceZone: jest.fn(real.deviceZone) };
});

/**
 * Acts as the date picker: a time without a zone is read as local time, then converted to the form
 * that drafts hold.
 */
const picked = (time: string) => fromPicker(new Date(time).toISOString());

// Today has another clock than one of the two, so it would be noticed if today's were named.
const [winter, summer] = ['2099-01-15T20:00', '2099-07-15T20:00'];

test.each<[lang: Locale, city: string, inWinter: string, inSummer: string]>([
  [
    'en',
    'Amman time',
    'Thursday, January 15 at 20:00 (Central European Standard Time)',
    'Wednesday, July 15 at 20:00 (Central European Summer Time)',
  ],
  [
    'ar',
    'بتوقيت عمّان',
    'الخميس، 15 يناير في 20:00 (توقيت وسط أوروبا الرسمي)',
    'الأربعاء، 15 يوليو في 20:00 (توقيت وسط أوروبا الصيفي)',
  ],
])(
  'in the language "%s", the start of a new gathering names the city, or else the zone with its clock of that day',
  (lang, city, inWinter, inSummer) => {
    const written = (timezone: string, start: string) =>
      whenInText(lang, { ...freshDraft(), timezone, startsAt: picked(start) });
    expect(written('Asia/Amman', winter)).toContain(city);
    expect(written('Europe/Zurich', winter)).toBe(inWinter);
    expect(written('Europe/Zurich', summer)).toBe(inSummer);
  },
);

test('the host reads by their own clock when the online room opens', () => {
  jest.mocked(deviceZone).mockReturnValue('Europe/Amsterdam');
  const startsAt = picked(summer);
  const draft = { ...freshDraft(), placeKind: 'online', timezone: 'Asia/Amman', startsAt } as const;
  // 20:00 in Amman is 19:00 in Amsterdam in July, and the default of 30 minutes before gives
  // 18:30.
  expect(whereText('en', draft)).toContain('opens at 18:30 your time');
});
