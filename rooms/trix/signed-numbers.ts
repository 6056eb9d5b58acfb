import { isolate } from '@/packages/ui/text';

/**
 * Keeps each sign in front of its number: in an Arabic sentence, it would appear on the other side.
 */
export const isolateSigned = (text: string): string => text.replace(/[\u2212+-]\d+/g, isolate);
