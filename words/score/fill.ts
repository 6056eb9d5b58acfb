/** Puts `values` in the places of a text written as "{key}", in one pass; a place without a value stays. */
export function fill(template: string, values: Record<string, string | number>): string {
  return template.replace(/\{(\w+)\}/g, (place, key: string) =>
    Object.hasOwn(values, key) ? `\u2068${values[key]}\u2069` : place,
  );
}
