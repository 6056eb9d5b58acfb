import { z } from 'zod';

import { areFieldsValid, trimmedText, uuid } from './fields';
import { LOCALES } from './locales';

export const SUGGESTION_AUDIENCES = ['family', 'friends', 'kids', 'two'] as const;
export type SuggestionAudience = (typeof SUGGESTION_AUDIENCES)[number];

/** A game that a user would like to find in the app. */
export const createSuggestionInput = z.strictObject({
  /** The same when the suggestion is sent again, so that it is stored only once. */
  requestId: uuid,
  title: trimmedText(2, 60),
  rules: trimmedText(20, 600),
  audiences: z
    .array(z.enum(SUGGESTION_AUDIENCES))
    .min(1)
    .max(SUGGESTION_AUDIENCES.length)
    .refine((audiences) => new Set(audiences).size === audiences.length, { when: areFieldsValid }),
  /** The name of the person to thank for the suggestion. */
  credit: trimmedText(0, 32).default(''),
  locale: z.enum(LOCALES),
});
export type CreateSuggestionInput = z.infer<typeof createSuggestionInput>;

export const suggestionReceipt = z.object({ id: uuid, status: z.literal('pending') });
export type SuggestionReceipt = z.infer<typeof suggestionReceipt>;
