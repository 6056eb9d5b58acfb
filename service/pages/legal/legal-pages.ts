type Cells = readonly [string, string, string];

type Block = {
  /** For links to this very block. */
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

/** {publisher} and {contact} stand for whoever runs the service, {licence} for a link to its text. */
export type LegalCopy = Record<LegalPage, LegalDocument> & {
  updated: string;
  nav: Record<LegalPage | 'deleteAccount', string>;
  /** Said instead of a name and of an address that the service has not been told. */
  unnamed: { publisher: string; contact: string };
};
