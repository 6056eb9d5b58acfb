import { restoreDe } from '@/words/restore-de';

/**
 * Replaces each "{key}" in a text by its value. A key without a value stays as it is, and so do
 * braces inside a value.
 */
export function fill(template: string, values: Record<string, string | number>): string {
  return restoreDe(
    template.replace(/\{(\w+)\}/g, (place, key: string) =>
      Object.hasOwn(values, key) ? `\u2068${values[key]}\u2069` : place,
    ),
  );
}
