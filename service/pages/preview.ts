import { html } from 'hono/html';

import { copy } from '@/words/app/copy';

export const PREVIEW_PICTURE = '/link.jpg';

/**
 * Adds the text and the picture that chat apps show beside a link to the page. They are the same
 * for every link, because the details of a gathering are only for its guests.
 */
export function withPreview(page: string, origin: string): string {
  const line = `${copy.ar.emptyTitle} ${copy.en.emptyTitle}`;
  const preview = html`<meta name="description" property="og:description" content="${line}" />
    <meta property="og:image" content="${origin}${PREVIEW_PICTURE}" />`;
  return page.replace('</head>', () => `${String(preview)}</head>`);
}
