import { html } from 'hono/html';

import { copy } from '@/words/app/copy';

export const PREVIEW_PICTURE = '/link.jpg';

/**
 * Adds to a page what chats show beside a link to it. That is the same for every link: the details of
 * an evening are for its guests.
 */
export function withPreview(page: string, origin: string): string {
  const line = `${copy.ar.emptyTitle} ${copy.en.emptyTitle}`;
  const preview = html`<meta name="description" property="og:description" content="${line}" />
    <meta property="og:image" content="${origin}${PREVIEW_PICTURE}" />`;
  return page.replace('</head>', () => `${String(preview)}</head>`);
}
