type Values = Record<string, string | number>;

/**
 * Replaces each "{name}" in a text with its value. Adds no marks for the writing direction: the
 * caller uses `isolate` where a value needs them.
 */
export function fill(template: string, values: Values): string {
  return template.replace(/\{(\w+)\}/g, (place, name) =>
    Object.hasOwn(values, name) ? String(values[name]) : place,
  );
}

/** Keeps the parts of a number in their order within Arabic text. */
export function isolate(text: string | number, rtl: boolean): string {
  return rtl ? `\u2066${text}\u2069` : String(text);
}
