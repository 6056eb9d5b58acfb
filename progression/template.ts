type Values = Record<string, string | number>;

/** Puts `values` in the places of a text written as "{name}", as they are. */
export function fill(template: string, values: Values): string {
  return template.replace(/\{(\w+)\}/g, (place, name) =>
    Object.hasOwn(values, name) ? String(values[name]) : place,
  );
}

/** Keeps the parts of a number in their order inside a text that runs from right to left. */
export function isolate(text: string | number, rtl: boolean): string {
  return rtl ? `\u2066${text}\u2069` : String(text);
}
