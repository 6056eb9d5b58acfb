/** The emotes: five phrases, then four emoji. */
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

/**
 * Whether players can send emotes at a table yet. Until then, the store marks them as coming soon.
 */
export const EMOTES_AT_TABLES: boolean = false;

export const EMOTE_COOLDOWN_MS = 3000;

export function isTableEmote(value: unknown): value is TableEmote {
  return (TABLE_EMOTES as readonly unknown[]).includes(value);
}

/** Sends one emote at a time, with a pause after each that was delivered. No screen uses it. */
export function emoteSender(deliver: (id: TableEmote) => Promise<unknown>, now = Date.now) {
  let sending = false;
  let nextAt = 0;
  return {
    /** Returns how many milliseconds of the pause are left. */
    remaining: () => Math.max(0, nextAt - now()),
    /**
     * Returns false if the emote is unknown, another is being sent or the pause is not over.
     * Rejects if the delivery fails.
     */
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
