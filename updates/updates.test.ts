/*
 * Tests the parsing, the comparisons and the links as plain functions, and the Updater with parts
 * made for the test: a store in memory, a clock that the test sets and a service whose answer it
 * can replace. Build 42 is the usual announcement, and the helper's phone has build 41, so it
 * starts out outdated. A restart of the app is played by a second Updater on the same store.
 */
import { MemoryStore } from '@/platform/memory-store';
import { settings } from '@/platform/settings';

import { nextBuild } from './build-number';
import { compareVersions, isOutdated, shouldPrompt, versionLabel } from './installed';
import { CHECK_EVERY_MS, checkDue, newsFor, notesFor, parseCache, parseLatest } from './latest';
import { describeRelease, news } from './release';
import { installerFromReferrer, invitationCodeOf, updateLinks } from './update-links';
import { UPDATE_CACHE_KEY, UPDATE_PROMPTED_KEY, Updater } from './updater';

const latest = { version: '1.2', build: 42 };

test('an invalid announcement of a build is ignored, and so are invalid notes in a valid one', () => {
  const refused = [
    ...['1.2.3.4.5', '12345', '1.2.', ' 1.2', 12].map((version) => ({ ...latest, version })),
    ...[0, 10_000_000, 1.5, '42'].map((build) => ({ ...latest, build })),
    [latest],
    null,
  ];
  expect(refused.filter((value) => parseLatest(value) !== null)).toEqual([]);
  // Unfit notes are dropped before the list is cut to three, so in de the blank and the 4 take no
  // place, and only 'd' is cut off. The list in fr is empty after its note of 161 characters is
  // dropped, so the language goes too. The malformed date is left out without refusing the build.
  const notes = { de: [' ', 'a', 'b', 4, ' c ', 'd'], fr: ['x'.repeat(161)], en: 'no list' };
  expect(parseLatest({ ...latest, version: '01.2', published: '2026-3-01', notes })).toEqual({
    version: '01.2',
    build: 42,
    notes: { de: ['a', 'b', 'c'] },
  });
  // Without de and en, the notes in ar are the last resort; those in fr are not used for another
  // language.
  expect(notesFor({ ...latest, notes: { ar: ['ع'], fr: ['f'] } }, 'de')).toEqual(['ع']);
  expect(notesFor({ ...latest, notes: { fr: ['f'] } }, 'de')).toEqual([]);
});

test('the next check for a newer build is due after six hours, or if the clock was set back', () => {
  const cache = parseCache('{"checkedAt":1000,"latest":{"version":"x"}}');
  expect(cache).toEqual({ checkedAt: 1000, latest: null });
  expect(parseCache('{"checkedAt":1000}')).toEqual(cache);
  expect(parseCache('{"checkedAt":"1000"}')).toBeNull();
  // In order: the clock was set back by 1 ms, no time has passed, 1 ms is missing to six hours,
  // and exactly six hours are over.
  const moments = [999, 1000, 999 + CHECK_EVERY_MS, 1000 + CHECK_EVERY_MS];
  expect(moments.map((now) => checkDue(cache, now))).toEqual([true, false, false, true]);
});

test('the build number decides whether the app is outdated or, without one, its version', () => {
  const versions = [
    ['1.2', '1.2.0'],
    ['1.10', '1.9'],
    ['1.2', '1.2.0.1'],
  ] as const;
  expect(versions.map(([one, other]) => compareVersions(one, other))).toEqual([0, 1, -1]);
  // The first two have versions that contradict their build numbers, which shows that the number
  // wins: 41 is outdated despite version 9, and 42 is not despite version 1. The third has only a
  // version to go by, and the last has nothing, so it is never called outdated.
  const installed = [
    { version: '9', build: 41 },
    { version: '1', build: 42 },
    { version: '1.1.9', build: null },
    { version: null, build: null },
  ];
  expect(installed.map((app) => isOutdated(app, latest))).toEqual([true, false, true, false]);
  expect([null, 41, 42].map((seen) => shouldPrompt(installed[0], latest, seen))).toEqual([
    true,
    true,
    false,
  ]);
  expect(installed.map(versionLabel)).toEqual(['v9', 'v1', 'v1.1.9', null]);
  expect(versionLabel({ version: '', build: 7 })).toBe('#7');
});

// The text is decoded before it is searched, and text that cannot be decoded is searched as it is.
// "(not set)" settles the matter even if a gclid follows. Of two utm_source entries the first
// counts, so an empty one hides "friend".
test.each([
  ['gclid=x', 'play'],
  ['utm_medium=a&utm_source=friend', 'play'],
  ['utm_source%3Dfriend', 'play'],
  ['utm_source=(not set)&gclid=x', 'unknown'],
  ['utm_source=%28not%20set%29', 'unknown'],
  ['utm_source=&utm_source=friend', 'unknown'],
  ['%E0%A4%A', 'unknown'],
  [7, 'unknown'],
])('the referrer %j means that the app was installed from: %s', (referrer, installer) => {
  expect(installerFromReferrer(referrer)).toBe(installer);
});

test('the update link fits the installer, and an invitation code is found in a pasted link', () => {
  expect(updateLinks('play', 'de').primary.url).toBe('market://details?id=app.lumora');
  expect(updateLinks('unknown', 'de').primary.url).toBe('https://lumora.test/de/download');
  const texts = [
    ' abcd2345 ',
    'https://x.y/z/s/abcd2345/?a=/b',
    '/fr/s/ABCD2345#x',
    '/s/ABCD2345_',
  ];
  expect(texts.map(invitationCodeOf)).toEqual(texts.map(() => 'ABCD2345'));
  // No code is found if the "/S/" is a capital, a further path part follows, the code has nine
  // characters, or it contains a 0, which CODE does not allow.
  const others = ['/S/ABCD2345', '/s/ABCD2345/x', '/s/ABCD23456', 'ABCD2340', '', null];
  expect(others.map(invitationCodeOf)).toEqual(others.map(() => null));
});

test('an app that is in no store is updated from the service, even if the phone names the store', () => {
  jest.replaceProperty(settings, 'storePackage', '');
  for (const installer of ['play', 'unknown'] as const) {
    expect(updateLinks(installer, 'ar')).toEqual({
      primary: { url: 'https://lumora.test/ar/download' },
    });
  }
  jest.restoreAllMocks();
});

test('each build has a name and a number of its own, also within an hour', () => {
  // Months count from 0, so this is 23:40 on 31 December. The first setting is that hour, 499655,
  // which gives build 499656. The second is made in the same hour, so nextBuild returns the higher
  // 499656, which is named after the next hour and gives build 499657.
  jest.useFakeTimers({ now: Date.UTC(2026, 11, 31, 23, 40) });
  const first = describeRelease(nextBuild(0));
  const second = describeRelease(nextBuild(first.build));
  jest.useRealTimers();
  expect([first.version, second.version]).toEqual(['2026.12.31.23', '2027.1.1.0']);
  expect(second.build).toBeGreaterThan(first.build);
  // The name has four parts of at most four digits, so phones accept it when they parse the
  // announcement.
  expect(parseLatest(second)).toEqual(second);
  // Those who count their builds by hand go on counting.
  expect(['', '7'].map((own) => describeRelease(own))).toMatchObject([
    { version: '1.0.0', build: 1 },
    { version: '1.0.7', build: 8 },
  ]);
});

test('an app shows only the news that its own code does not have', () => {
  const announced = { ...latest, notes: { en: ['Ludo is new.', 'So is chess.'] } };
  expect(newsFor(announced, 'de', { en: ['Ludo is new.'] })).toEqual(['So is chess.']);
  expect(newsFor(announced, 'de', undefined)).toHaveLength(2);
  expect(parseLatest({ ...latest, notes: news })).toEqual({ ...latest, notes: news });
});

function updater({ store = new MemoryStore(), build = 41, now = (): number => 1e6 } = {}) {
  const service = { answer: (): unknown => latest, asked: 0 };
  const made = new Updater({
    installed: { version: '1.1', build },
    referrer: async () => '',
    store,
    // Calls answer anew at each check, so a test can replace it between two checks, and counts the
    // checks that really reach the service.
    fetchLatest: async () => {
      service.asked += 1;
      return parseLatest(service.answer());
    },
    now,
  });
  return { updater: made, store, service };
}

test('a newer build is offered only once, even after a restart, and not during a game', async () => {
  const first = updater();
  await first.updater.start();
  expect(first.updater.snapshot()).toMatchObject({ outdated: true, sheet: false });
  first.updater.hold(false);
  expect(first.updater.snapshot().sheet).toBe(true);

  const again = updater({ store: first.store });
  // Released before start, when the store has not been read yet: prompt must wait, as it cannot
  // know that build 42 was already offered.
  again.updater.hold(false);
  await again.updater.start();
  expect(again.updater.snapshot()).toMatchObject({ outdated: true, sheet: false });
  // The stored check is 0 ms old, so no new one is due.
  expect(again.service.asked).toBe(0);

  const later = updater({ store: first.store, now: () => 1e6 + CHECK_EVERY_MS });
  later.service.answer = () => ({ version: '1.3', build: 43 });
  later.updater.hold(false);
  await later.updater.start();
  expect(later.updater.snapshot().sheet).toBe(true);
  expect(first.store.entries.get(UPDATE_PROMPTED_KEY)).toBe('43');
});

test('a build that the service has taken back is offered no longer', async () => {
  let now = 1e6;
  const { updater: phone, service } = updater({ now: () => now });
  phone.hold(false);
  await phone.start();
  expect(phone.snapshot()).toMatchObject({ outdated: true, sheet: true });
  service.answer = () => ({ version: '1.1', build: 41 });
  // Without this step the next check would not be due, and the service would not be asked again.
  now += CHECK_EVERY_MS;
  await phone.check();
  expect(phone.snapshot()).toMatchObject({ outdated: false, sheet: false });
});

test('a failed check changes nothing, and a fresh answer is not replaced by the stored one', async () => {
  const { updater: broken, service, store } = updater();
  // An announcement without a version parses to null. Nothing is stored then, so the second check
  // asks again although the clock stands still.
  service.answer = () => ({ build: 42 });
  await broken.start();
  await broken.check();
  expect(service.asked).toBe(2);
  expect(store.entries.size).toBe(0);

  const old = JSON.stringify({ checkedAt: 1, latest: { version: '1', build: 1 } });
  const fast = updater({ store: new MemoryStore(new Map([[UPDATE_CACHE_KEY, old]])) });
  // The stored check is only 999,999 ms old, so start alone would be content with build 1. The
  // check that is called first has no cache yet and asks the service, and its answer must win
  // whether it comes before or after the store is read.
  await Promise.all([fast.updater.check(), fast.updater.start()]);
  expect(fast.updater.snapshot().latest).toEqual(latest);
});
