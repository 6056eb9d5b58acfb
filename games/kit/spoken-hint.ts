/** Gives a view a hint that screen readers speak after its name. */
export const spokenHint = (text?: string) => ({ accessibilityHint: text });
