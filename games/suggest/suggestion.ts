import { z } from 'zod';

import {
  createSuggestionInput,
  type CreateSuggestionInput,
  SUGGESTION_AUDIENCES,
  type SuggestionAudience,
  suggestionReceipt,
  type SuggestionReceipt,
} from '@/contracts/suggestion';

/** The form as typed: it may be unfinished. */
export type SuggestionDraft = {
  title: string;
  rules: string;
  /** In the order in which they were chosen; never empty. */
  audiences: SuggestionAudience[];
  /** The name to credit for the idea; empty if the player wants to stay anonymous. */
  credit: string;
};

export type SuggestionState = {
  draft: SuggestionDraft;
  /**
   * The suggestion as it was sent or is about to be sent; null before that. It stays here after the
   * service has confirmed it with a `receipt`.
   */
  pending: CreateSuggestionInput | null;
  receipt: SuggestionReceipt | null;
};

export const emptySuggestion = (): SuggestionState => ({
  draft: { title: '', rules: '', audiences: ['family'], credit: '' },
  pending: null,
  receipt: null,
});

const draft: z.ZodType<SuggestionDraft> = z.strictObject({
  title: z.string().max(60),
  rules: z.string().max(600),
  audiences: z
    .array(z.enum(SUGGESTION_AUDIENCES))
    .min(1)
    .refine((audiences) => new Set(audiences).size === audiences.length),
  credit: z.string().refine((name) => name.trim().length <= 32),
});

const stored = z
  .object({
    draft,
    pending: createSuggestionInput.nullable(),
    receipt: suggestionReceipt.nullable(),
  })
  .refine(({ pending, receipt }) => !receipt || receipt.id === pending?.requestId);

export const decodeSuggestion = (text: string): SuggestionState => stored.parse(JSON.parse(text));
