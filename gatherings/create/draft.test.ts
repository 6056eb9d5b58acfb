/*
 * Checks the rules for a gathering's draft and for its stored form. The tables vary one valid
 * draft, `ready`, and pass the fixed `NOW` to the functions, so the real clock does not decide
 * what has passed or expired. The last group sends drafts through `encodeDraft` and `decodeDraft`,
 * and damages the text in between to see what is repaired and what is dropped.
 */
import type { GatheringPlace } from '@/contracts/place';

import {
  type CreateStep,
  type DraftProblem,
  draftToSend,
  draftTouched,
  freshDraft,
  type GatheringDraft,
  resumeStep,
  stepProblems,
} from './draft';
import { decodeDraft, draftKey, encodeDraft } from './stored-draft';

/**
 * Months count from 0, so this is 1 June, 23:00 local time: late enough that the UTC date can
 * already differ from the local one.
 */
const NOW = new Date(2026, 5, 1, 23, 0).getTime();
const DAY = 24 * 3_600_000;

/**
 * Coordinates alone make a valid place; the empty texts are allowed.
 */
const place: GatheringPlace = {
  label: '',
  address: '',
  latitude: 31.95,
  longitude: 35.91,
  instructions: '',
};
const fresh = freshDraft('Rana', NOW);
/**
 * Has no problem on any step, so each problem found below comes from the change in its row.
 */
const ready: GatheringDraft = { ...fresh, name: 'Thursday', city: 'Amman' };
const passed = new Date(NOW - DAY).toISOString();

test('a new gathering is planned for tomorrow evening, also late at night', () => {
  // The next calendar day at 19:30 local time, not a number of hours after `NOW`.
  expect(new Date(fresh.startsAt)).toEqual(new Date(2026, 5, 2, 19, 30));
});

// Problems are expected in the order in which `stepProblems` looks for them. Rows two to four
// share their faults but differ in step: step 1 ignores date and city, step 2 ignores the name,
// step 3 reports all. A place with one coordinate missing is wrong, unless the gathering is
// online.
test.each<[Partial<GatheringDraft>, CreateStep, DraftProblem[]]>([
  [{}, 3, []],
  [{ name: ' ', occasionLabel: ' ', city: '', startsAt: passed }, 1, ['occasion', 'name']],
  [{ name: ' ', city: ' ', startsAt: passed }, 2, ['date', 'city']],
  [{ name: ' ', city: ' ', startsAt: passed }, 3, ['name', 'date', 'city']],
  [{ place }, 2, []],
  [{ place: { ...place, longitude: null } }, 2, ['place']],
  [{ place: { ...place, latitude: null, longitude: null, address: ' ' } }, 2, ['place']],
  [{ place: { ...place, longitude: null }, placeKind: 'online' }, 2, []],
])('a draft with %j has on step %i the problems %j', (change, step, problems) => {
  expect(stepProblems({ ...ready, ...change }, step, NOW)).toEqual(problems);
});

// The earliest faulty step before `left` wins: with a blank name and a passed start, steps 1 and 2
// both fail and 1 is chosen. The last row has its fault on the step it was left on, so it stays
// there.
test.each<[Partial<GatheringDraft>, CreateStep, CreateStep]>([
  [{}, 3, 3],
  [{ startsAt: passed }, 3, 2],
  [{ name: '', startsAt: passed }, 3, 1],
  [{ occasionLabel: '' }, 2, 1],
  [{ name: '' }, 1, 1],
])('a draft with %j that was left on step %i opens on step %i', (change, left, step) => {
  expect(resumeStep({ ...ready, ...change }, left, NOW)).toBe(step);
});

// In the first row, the host's name, zone and kind are not counted, and an empty `occasionLabel`
// equals the missing one of `fresh`, since both become null.
test.each<[Partial<GatheringDraft>, boolean]>([
  [{ hostName: 'Sami', timezone: 'UTC', placeKind: 'venue', occasionLabel: '' }, false],
  [{ placeKind: 'online' }, true],
  [{ startsAt: passed }, true],
  [{ template: 'eid' }, true],
  [{ address: 'Rainbow Street' }, true],
])('a draft with %j is worth keeping: %p', (change, touched) => {
  expect(draftTouched({ ...fresh, ...change }, fresh)).toBe(touched);
});

test('only the fields that fit the kind of place are sent', () => {
  const draft: GatheringDraft = { ...ready, place, address: 'Rainbow Street' };
  // The draft has no opening time, so the 30 is the default that `draftToSend` fills in.
  expect(draftToSend({ ...draft, placeKind: 'online' })).toMatchObject({
    place: undefined,
    address: undefined,
    roomOpensMinutes: 30,
  });
  expect(draftToSend({ ...draft, placeKind: 'venue', roomOpensMinutes: 60 })).toMatchObject({
    place,
    address: 'Rainbow Street',
    roomOpensMinutes: undefined,
  });
});

describe('a kept draft', () => {
  // The cast lets a test store values that the type forbids, such as an unknown kind of place. An
  // earlier `savedAt` makes the draft older.
  const kept = (change: object = {}, savedAt = NOW) =>
    encodeDraft({ ...ready, ...change } as GatheringDraft, 3, savedAt);

  test('comes back as it was, for two weeks', () => {
    const draft: GatheringDraft = { ...ready, place, placeKind: 'venue', occasionLabel: '' };
    // Stored on step 3 but reopened on step 1: the empty own occasion is set and blank, which is a
    // problem there.
    expect(decodeDraft(kept(draft), NOW)).toEqual({ draft, step: 1 });
    expect(decodeDraft(kept({}, NOW - 14 * DAY), NOW)).not.toBeNull();
    // The limit itself still counts as fresh; one millisecond more is too old.
    expect(decodeDraft(kept({}, NOW - 14 * DAY - 1), NOW)).toBeNull();
  });

  test('can change the gathering of an earlier try only within an hour', () => {
    const sent = { ...ready, requestId: '00000000-0000-4000-8000-000000000001' };
    const changed = { ...sent, changed: true };
    const HOUR = DAY / 24;
    expect(decodeDraft(kept(changed, NOW - HOUR), NOW)?.draft).toEqual(changed);
    // Past the hour, `requestId` and `changed` are dropped together, and the draft would be sent
    // as a new request. An unchanged one, as in the next line, keeps its id even after a day,
    // because repeating it alters nothing.
    expect(decodeDraft(kept(changed, NOW - HOUR - 1), NOW)?.draft).toEqual(ready);
    expect(decodeDraft(kept(sent, NOW - DAY), NOW)?.draft).toEqual(sent);
  });

  test('keeps the chosen time of day when the phone moves to another time zone', () => {
    const startsAt = (text: string) => JSON.parse(text).draft.startsAt;
    expect(startsAt(kept())).toBe('2026-06-02T19:30:00.000');
    // Puts the older form, which ends in `Z`, into the text, so that decoding takes the branch
    // with `fromPicker`.
    const older = kept().replace(startsAt(kept()), '2026-06-02T17:30:00.000Z');
    expect(decodeDraft(older, NOW)?.draft.startsAt).toBe('2026-06-02T17:30:00.000Z');
  });

  test('loses only an unknown kind of place or opening time', () => {
    // The schema turns "garden" and 45 into undefined through `catch`, and strips the unknown key
    // `more`.
    const text = kept({ placeKind: 'garden', roomOpensMinutes: 45, more: 1 });
    expect(decodeDraft(text, NOW)).toEqual({ draft: ready, step: 3 });
  });

  // Other faults cost the whole draft. The long texts are one character over their limits of 60
  // and 200, and `{` checks that a parse error becomes null instead of being thrown.
  test.each([
    null,
    '',
    '{',
    '[]',
    kept().replace('"v":1', '"v":2'),
    kept().replace('"step":3', '"step":4'),
    kept({ template: 'engagement' }),
    kept({ startsAt: 'soon' }),
    kept({ name: 'n'.repeat(61) }),
    kept({ place: { ...place, latitude: 91 } }),
    kept({ place: { ...place, instructions: 'i'.repeat(201) } }),
  ])('is dropped if it reads %j', (text) => {
    expect(decodeDraft(text, NOW)).toBeNull();
  });

  test('belongs to one account', () => {
    // Trimmed and in lower case, the text is "ab", whose code points are 61 and 62 in hexadecimal.
    expect(draftKey(' AB ')).toBe('create-draft.v1.61_62');
    // The emoji takes two UTF-16 units but must give one code, 1f600.
    expect(draftKey('é\u{1F600}')).toBe('create-draft.v1.e9_1f600');
    expect(draftKey()).toBe('create-draft.v1.device');
  });
});
