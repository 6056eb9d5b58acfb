type Cells = readonly [string, string, string];

type Block = {
  /** The anchor for links to this block. */
  id?: string;
  heading: string;
  paragraphs?: readonly string[];
  table?: { head: Cells; rows: readonly Cells[] };
  items?: readonly string[];
  after?: string;
};

export type LegalDocument = { title: string; lead: string; blocks: readonly Block[] };

export const LEGAL_PAGES = ['privacy', 'terms', 'imprint'] as const;

type LegalPage = (typeof LEGAL_PAGES)[number];

/**
 * `paragraphs` and `after` may contain {publisher} and {contact}, for who runs the service and how
 * to reach them, and {licence}, for a link to the licence of the icons.
 */
export type LegalCopy = Record<LegalPage, LegalDocument> & {
  updated: string;
  nav: Record<LegalPage | 'deleteAccount', string>;
  /** Shown if the service was not told the publisher's name or a contact address. */
  unnamed: { publisher: string; contact: string };
};
