/*
 * Wraps the content of a page in the frame that the website's pages share: head, style, menu and
 * language links. `html` escapes plain strings but inserts its own results unchanged, so a title
 * may hold any character, while `content` has to come from `html` to keep its tags.
 */
import { html } from 'hono/html';

import { type Locale, LOCALES, RTL_LOCALES } from '@/contracts/locales';

import { legalCopy } from './legal/documents';
import { LEGAL_PAGES } from './legal/legal-pages';

/**
 * What `html` returns, which may also be a promise. A plain string in its place would be shown as
 * text, tags included.
 */
export type Html = ReturnType<typeof html>;

/**
 * Made once and put into each page. Margins and alignment are given by start and end, not left and
 * right, so right-to-left languages need no rules of their own. Up to 480 px wide, a table becomes
 * a list: its first row, with the heads, is hidden, and each cell after the first shows its
 * `data-head` instead. Tables therefore need that attribute on their cells.
 */
const style = html`<style>
  body {
    margin: 0 auto;
    padding: 24px 20px 60px;
    max-width: 720px;
    background: #100c2b;
    color: #fff4e0;
    font:
      17px/1.6 system-ui,
      sans-serif;
  }
  a {
    color: #3de0b0;
  }
  nav a {
    display: inline-block;
    padding: 8px 0;
    margin-inline-end: 18px;
  }
  table {
    border-collapse: collapse;
  }
  th,
  td {
    padding: 10px;
    border: 1px solid #4a4278;
    text-align: start;
    vertical-align: top;
  }
  small {
    color: #bdb5da;
  }
  @media (max-width: 480px) {
    table,
    tbody,
    tr,
    td {
      display: block;
    }
    tr:first-child {
      display: none;
    }
    tr {
      padding: 14px 0;
      border-top: 1px solid #4a4278;
    }
    td {
      padding: 2px 0;
      border: 0;
    }
    td + td::before {
      /* Without a space, Arabic letters join those of the next word. */
      content: attr(data-head) ' ';
      margin-inline-end: 4px;
      color: #bdb5da;
    }
  }
</style>`;

/** The name of a language in that language. */
const nameOf = (locale: Locale) => new Intl.DisplayNames(locale, { type: 'language' }).of(locale)!;

/** Returns a page of the website, with links to its other pages and languages. */
export function layout(locale: Locale, page: string, title: string, content: Html): Html {
  // `page` is the path after the language, so on `/de/privacy` the link to French leads to
  // `/fr/privacy`. The link for deleting an account needs a block with the id `delete` in the
  // privacy text of each language.
  const { nav } = legalCopy[locale];
  return html`<!doctype html>
    <html lang="${locale}" dir="${RTL_LOCALES.has(locale) ? 'rtl' : 'ltr'}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <meta name="color-scheme" content="dark" />
        <title>${title} · Lumora</title>
        ${style}
      </head>
      <body>
        <nav>
          ${LEGAL_PAGES.map((name) => html`<a href="/${locale}/${name}">${nav[name]}</a>`)}
          <a href="/${locale}/privacy#delete">${nav.deleteAccount}</a>
        </nav>
        <main>
          <h1>${title}</h1>
          ${content}
        </main>
        <nav>
          ${LOCALES.map((other) => html`<a href="/${other}/${page}" hreflang="${other}">${nameOf(other)}</a>`)}
        </nav>
      </body>
    </html>`;
}
