/** Gives a view what is spoken after its name. */
export const spokenHint = (text?: string) => ({ accessibilityHint: text });
