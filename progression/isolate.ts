/** Keeps the parts of a number in their order within Arabic text. */
export function isolate(text: string | number, rtl: boolean): string {
  return rtl ? `\u2066${text}\u2069` : String(text);
}
