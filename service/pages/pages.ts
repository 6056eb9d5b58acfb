import type { Context, Hono } from 'hono';
import { html } from 'hono/html';

import { type Locale, LOCALES } from '@/contracts/locales';
import { colon, keepMarks } from '@/packages/ui/text';
import { originOf } from '@/service/http';
import { type LatestBuild, notesFor } from '@/updates/latest';
import { describeRelease } from '@/updates/release';

import { downloadCopy } from './download-copy';
import { type Html, layout } from './layout';
import { legalCopy } from './legal/documents';
import { LEGAL_PAGES, type LegalDocument } from './legal/legal-pages';
import { withPreview } from './preview';

/** Who runs this service, and where its Android app can be found. */
export type Publisher = {
  /** Name and postal address. */
  name?: string;
  contact?: string;
  /**
   * The package name of the Android app, for its page in the Play store and for links into the app.
   */
  androidPackage?: string;
  /** Where the Android app can be downloaded, if it is not in the Play store. */
  androidFile?: string;
  /** The newest build of the Android app, if it is not that of the code. */
  latest?: LatestBuild;
  /** SHA-256 fingerprints of the certificates that the app is signed with. */
  certificates?: readonly string[];
};

type Fill = (text: string) => (string | Html)[];

const legalText = ({ lead, blocks }: LegalDocument, fill: Fill) =>
  html`<p>${lead}</p>
    ${blocks.map(
      ({ id, heading, paragraphs = [], table, items, after }) =>
        html`<section ${id && html`id="${id}"`}>
          <h2>${heading}</h2>
          ${paragraphs.map((text) => html`<p>${fill(text)}</p>`)}
          ${
            table &&
            html`<table>
              <tr>
                ${table.head.map((cell) => html`<th>${cell}</th>`)}
              </tr>
              ${table.rows.map(
                (row) =>
                  html`<tr>
                    ${row.map((cell, column) => html`<td data-head="${table.head[column]}">${cell}</td>`)}
                  </tr>`,
              )}
            </table>`
          }
          ${
            items &&
            html`<ul>
              ${items.map((item) => html`<li>${item}</li>`)}
            </ul>`
          }
          ${after && html`<p>${fill(after)}</p>`}
        </section>`,
    )}`;

function downloadText(locale: Locale, publisher: Publisher): Html {
  const { androidFile, androidPackage, latest = describeRelease() } = publisher;
  const copy = downloadCopy[locale];
  const store = androidPackage && `https://play.google.com/store/apps/details?id=${androidPackage}`;
  const android = androidFile ?? store;
  // The first builds of the app were announced with the sentence that now stands above the version.
  const notes = notesFor(latest, locale).filter((note) => note !== copy.about);
  return html`<p>${copy.about}</p>
    ${
      android &&
      html`<p>${copy.version}${colon(locale)}<bdi>${latest.version}</bdi></p>
        ${
          notes.length > 0 &&
          html`<ul>
            ${notes.map((note) => html`<li>${note}</li>`)}
          </ul>`
        }`
    }
    <p>
      ${android && html`<a href="${android}">${androidFile ? copy.file : copy.store}</a> · `}<a
        href="/"
        >${copy.browser}</a
      >
    </p>`;
}

/**
 * Returns the pattern for a page's address. Some chats take the punctuation mark after a link, such
 * as an Arabic comma, for a part of it.
 */
const addressOf = (locale: Locale, page: string) => `/${locale}/:page{${page}[\\W_]*}`;

/** Serves the web pages to which the app links, and the announcement of the newest build. */
export function servePages(service: Hono, publisher: Publisher): void {
  const show = async (context: Context, page: Html) =>
    context.html(withPreview(keepMarks(String(await page)), originOf(context)), 200, {
      'content-security-policy': "default-src 'none'; style-src 'unsafe-inline'",
    });

  for (const locale of LOCALES) {
    const copy = legalCopy[locale];
    const values: Record<string, string | Html> = {
      publisher: publisher.name ?? copy.unnamed.publisher,
      contact: publisher.contact ?? copy.unnamed.contact,
      licence: html`<a href="/emoji-licence.txt">MIT</a>`,
    };
    const fill: Fill = (text) =>
      text.split(/\{(\w+)\}/).map((part, place) => (place % 2 ? values[part]! : part));
    for (const page of LEGAL_PAGES) {
      const text = html`${legalText(copy[page], fill)}<small>${copy.updated}</small>`;
      service.get(addressOf(locale, page), (context) =>
        show(context, layout(locale, page, copy[page].title, text)),
      );
    }
    service.get(addressOf(locale, 'download'), (context) => {
      const text = downloadText(locale, publisher);
      return show(context, layout(locale, 'download', downloadCopy[locale].title, text));
    });
  }
  service.get('/download/lumora-android-test.json', (context) =>
    context.json(publisher.latest ?? describeRelease()),
  );
}
