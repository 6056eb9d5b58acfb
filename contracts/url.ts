/** The address that a text is, or null. Older browsers have no `URL.parse`. */
export function urlOf(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}
