/**
 * Returns the FNV-1a hash of the text's UTF-16 units. The table talk chooses with it instead of at
 * random, so that the phones at a table usually show the same lines.
 */
export function talkHash(text: string): number {
  let hash = 0x811c9dc5;
  for (let index = 0; index < text.length; index += 1) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 0x01000193);
  }
  return hash >>> 0;
}

/** Returns the key of a computer player in the talk memory. */
export function actorKey(name: string): string {
  return talkHash(`actor:${name.trim()}`).toString(36);
}
