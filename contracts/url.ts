/** Returns the text as an address, or null if it is none. Older browsers have no `URL.parse`. */
export function urlOf(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}
