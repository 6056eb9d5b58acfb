/*
 * Checks which gatherings the schemas accept and what they make of the input. Input from a host is
 * cleaned and held to strict rules, while a gathering from the service is read more loosely. Each
 * table changes a valid record in one or a few fields, so a failure points to the change.
 */
import { createNuvraInput, nuvraPublic, patchNuvraInput } from './gathering';

const plan = {
  name: 'Friday evening',
  template: 'nuvra',
  startsAt: '2026-05-01T18:00:00.000Z',
  city: 'Amman',
  locale: 'ar',
};
const place = { label: '', address: '', latitude: 31.9, longitude: 35.9, instructions: '' };

test('a new gathering loses extra blanks, an empty address and unknown fields', () => {
  // The blank address is trimmed to an empty text and then becomes undefined, which `toEqual`
  // treats as absent. The blank label has no such step and stays an empty text.
  const typed = { ...plan, name: ' Friday evening ', address: '   ', occasionLabel: ' ', extra: 1 };
  expect(createNuvraInput.parse(typed)).toEqual({
    ...plan,
    occasionLabel: '',
    timezone: 'Europe/Amsterdam',
  });
});

test.each([
  [{ startsAt: '2026-05-01T18:00:00Z' }, true],
  [{ startsAt: '2026-05-01T20:00:00+02:00' }, false],
  [{ startsAt: '2026-05-01T18:00Z' }, false],
  [{ roomOpensMinutes: 60 }, true],
  [{ roomOpensMinutes: 45 }, false],
  [{ hostName: ' ' }, false],
  [{ hostAvatarId: 43 }, false],
  [{ address: `${'x'.repeat(120)} ` }, true],
  [{ address: 'x'.repeat(121) }, false],
  [{ address: null }, false],
  [{ place: null }, true],
  [{ place }, true],
  [{ place: { ...place, longitude: null } }, false],
  [{ template: 'Nuvra' }, false],
  [{ placeKind: 'roof' }, false],
  [{ timezone: 'Asia/Amman' }, true],
  [{ timezone: 'x'.repeat(65) }, false],
])('a new gathering with %j is valid: %s', (change, valid) => {
  expect(createNuvraInput.safeParse({ ...plan, ...change }).success).toBe(valid);
});

test('the time zone of a gathering must exist', () => {
  const { error } = createNuvraInput.safeParse({ ...plan, timezone: 'Asia/Atlantis' });
  expect(error?.issues).toMatchObject([{ path: ['timezone'], message: 'unknown time zone' }]);
});

test('a change of a gathering only contains the fields that change', () => {
  // The schema for changes extends `plan`, not the one for creation with its default time zone.
  // Otherwise an empty change would move the gathering to Europe/Amsterdam.
  expect(patchNuvraInput.parse({})).toEqual({});
  expect(patchNuvraInput.parse({ rsvpClosed: true })).toEqual({ rsvpClosed: true });
  expect(patchNuvraInput.safeParse({ name: ' ' }).success).toBe(false);
});

// 45 minutes is valid here, though not in input, because any whole number is read. `myGuestId` and
// `address` may be null but not missing, and a code has exactly 8 characters.
test.each([
  [{}, true],
  [{ roomOpensMinutes: 45, placeKind: null, place: null, startedAt: null }, true],
  [{ code: 'ABCD234' }, false],
  [{ code: 'ABCD23456' }, false],
  [{ myGuestId: undefined }, false],
  [{ address: undefined }, false],
  [{ place: { ...place, latitude: null } }, false],
])('a gathering from the service with %j is valid: %s', (change, valid) => {
  const shown = {
    ...plan,
    code: 'ABCD2345',
    endsAt: '2026-05-02T02:00:00.000Z',
    timezone: 'Asia/Amman',
    address: null,
    closed: false,
    guests: [],
    counts: { coming: 0, adults: 0, kids: 0 },
    myGuestId: null,
  };
  expect(nuvraPublic.safeParse({ ...shown, ...change }).success).toBe(valid);
});
