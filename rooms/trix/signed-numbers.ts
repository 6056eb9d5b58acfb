import { isolate } from '@/packages/ui/text';

/** Keeps each sign in a sentence at its number: Arabic would show it on the other side. */
export const isolateSigned = (text: string): string => text.replace(/[\u2212+-]\d+/g, isolate);
