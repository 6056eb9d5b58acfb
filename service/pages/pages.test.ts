/*
 * Checks the public pages mostly from the outside: a test starts a service with the publisher
 * settings it needs and reads what ask returns. The settings decide what the imprint and the
 * download page show, so tests that vary them start a new service for each case. The comparison of
 * the translations needs no service and works on the legal texts directly.
 */
import { LOCALES } from '@/contracts/locales';
import { startService } from '@/service/test-service';
import { parseLatest } from '@/updates/latest';

import { legalCopy } from './legal/documents';
import { LEGAL_PAGES } from './legal/legal-pages';

/**
 * The ampersand and the angle brackets are there to show that the name is escaped when the imprint
 * prints it.
 */
const publisher = { name: 'Lina & Omar <Delft>', contact: 'hello@example.com' };

test('every page to which the app links can be read in every language', async () => {
  const { ask } = await startService({ publisher });
  for (const locale of LOCALES) {
    // The download page is not among LEGAL_PAGES, as it has no legal document, but it is served in
    // each language as well.
    for (const page of [...LEGAL_PAGES, 'download']) {
      const answer = await ask(`/${locale}/${page}`);
      const text = await answer.text();
      // Matching only a part of the header leaves room for a charset after the type.
      expect([answer.status, answer.headers.get('content-type')]).toEqual([
        200,
        expect.stringContaining('text/html'),
      ]);
      expect(text).toContain(`<html lang="${locale}" dir="${locale === 'ar' ? 'rtl' : 'ltr'}">`);
      // Finds three kinds of slip in the finished page: a missing value, a placeholder such as
      // {contact} that was not filled in, and an object or promise that was turned into text.
      expect(text).not.toMatch(/undefined|\{\w+\}|\[object/);
    }
  }
  // Some chats take the mark after a link for a part of it.
  for (const mark of ['.', '،', '_', '»', '\u200f']) {
    // The underscore counts as a word character in a pattern, so the route has to allow it
    // separately from the other marks. The last mark is the invisible right-to-left mark.
    expect(await (await ask(`/en/privacy${mark}`)).text()).toContain(legalCopy.en.privacy.title);
  }
  const imprint = await (await ask('/de/imprint')).text();
  expect(imprint).toContain('Lina &amp; Omar &lt;Delft&gt;');
  expect(imprint).toContain(publisher.contact);
  // Without publisher settings, the imprint has to fall back to the sentence for an unnamed
  // publisher.
  const unnamed = await (await (await startService()).ask('/de/imprint')).text();
  expect(unnamed).toContain(legalCopy.de.unnamed.publisher);
});

// Covers no app, only a store package, and both: a file to download takes precedence over the
// store, so the third case expects a single link.
test.each([
  [{}, []],
  [{ androidPackage: 'app.lumora' }, ['https://play.google.com/store/apps/details?id=app.lumora']],
  [
    { androidPackage: 'app.lumora', androidFile: 'https://example.com/lumora.apk' },
    ['https://example.com/lumora.apk'],
  ],
])(
  'the download page links to the Android app that the settings name: %j',
  async (settings, links) => {
    const { ask } = await startService({ publisher: settings });
    const page = await (await ask('/de/download')).text();
    // Only links that begin with https count, which leaves out the link to the browser version at
    // /. A page without a match gives null, hence the empty list.
    expect(page.match(/(?<=href=")https[^"]+/g) ?? []).toEqual(links);
  },
);

test('the download page names a version only if there is an Android app', async () => {
  for (const [settings, count] of [
    [{}, 0],
    [{ androidFile: '/lumora.apk' }, 1],
  ] as const) {
    const { ask } = await startService({ publisher: settings });
    const page = await (await ask('/en/download')).text();
    // Splitting gives one piece more than there are occurrences: two pieces for one mention of the
    // version, one piece for none.
    expect(page.split('Newest version')).toHaveLength(count + 1);
  }
});

test('the legal documents have the same parts in every language', () => {
  // Reduces a text to what translations must share. A string becomes the list of its placeholders,
  // or an empty string if it has none, so the wording may differ; lists keep their length and
  // order.
  const shape = (value: unknown): unknown => {
    if (typeof value === 'string') return value.match(/\{\w+\}/g) ?? '';
    if (Array.isArray(value)) return value.map(shape);
    // An id is kept as it is, since the same anchor has to work in every language.
    return Object.fromEntries(
      Object.entries(value as object).map(([key, part]) => [
        key,
        key === 'id' ? part : shape(part),
      ]),
    );
  };
  for (const locale of LOCALES) expect(shape(legalCopy[locale])).toEqual(shape(legalCopy.en));
});

test('a line of a French page cannot begin with a punctuation mark', async () => {
  const { ask } = await startService();
  const page = await (await ask('/fr/privacy')).text();
  // The space before the colon has to be a non-breaking one in the finished page.
  expect(page).toContain('Les défis\u00a0:');
  expect(page).not.toMatch(/ [?!:;»]|« /);
});

test('phones can read the whole announcement of the newest build', async () => {
  const { ask } = await startService();
  const latest = await (await ask('/download/lumora-android-test.json')).json();
  // Equality shows that parseLatest accepts the announcement and drops or changes none of its
  // fields.
  expect(parseLatest(latest)).toEqual(latest);
});
