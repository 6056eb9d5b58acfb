/** The app runs only once on a phone. The twin of this file keeps the tabs of a browser apart. */
export async function lockForTab(_name: string): Promise<() => void> {
  return () => undefined;
}
