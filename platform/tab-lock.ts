/** The app runs once on a phone; its twin keeps a browser's tabs apart. Gives how to let go. */
export async function lockForTab(_name: string): Promise<() => void> {
  return () => undefined;
}
