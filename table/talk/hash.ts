/** FNV-1a over whole UTF-16 units. Every choice of the talk comes from it, so all devices agree. */
export function talkHash(text: string): number {
  let hash = 0x811c9dc5;
  for (let index = 0; index < text.length; index += 1) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 0x01000193);
  }
  return hash >>> 0;
}

/** A computer player in the memory of a table. */
export function actorKey(name: string): string {
  return talkHash(`actor:${name.trim()}`).toString(36);
}
