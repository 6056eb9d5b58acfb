/** What can be said at a table with one tap: five phrases, then four emoji. */
export const TABLE_EMOTES = [
  'well-played',
  'thanks',
  'nice-team',
  'oops',
  'rematch',
  'wave',
  'clap',
  'laugh',
  'heart',
] as const;
export type TableEmote = (typeof TABLE_EMOTES)[number];

/** Whether the tables offer them already. */
export const EMOTES_AT_TABLES: boolean = false;

export const EMOTE_COOLDOWN_MS = 3000;

export function isTableEmote(value: unknown): value is TableEmote {
  return (TABLE_EMOTES as readonly unknown[]).includes(value);
}

/** Sends one emote at a time, with a pause after each that arrived. */
export function emoteSender(deliver: (id: TableEmote) => Promise<unknown>, now = Date.now) {
  let sending = false;
  let nextAt = 0;
  return {
    /** How many milliseconds are left of the pause. */
    remaining: () => Math.max(0, nextAt - now()),
    /** False when it is too early or there is no such emote; rejects when the delivery failed. */
    async send(id: unknown): Promise<boolean> {
      if (!isTableEmote(id) || sending || now() < nextAt) return false;
      sending = true;
      try {
        await deliver(id);
        nextAt = now() + EMOTE_COOLDOWN_MS;
        return true;
      } finally {
        sending = false;
      }
    },
  };
}
