import { z } from 'zod';

export const MAX_TALK_SEQUENCE = 1_000_000;
export const MAX_TALK_BYTES = 16_384;
export const MAX_ACTORS = 16;
export const MAX_SEEN = 64;
export const MAX_USED = 48;
const MAX_KINDS = 96;

const step = z.int().min(0).max(MAX_TALK_SEQUENCE);
const kind = z.string().regex(/^[A-Za-z]{1,24}$/);
const atMost = (count: number) => (record: object) => Object.keys(record).length <= count;
const lineIds = z
  .array(z.string().regex(/^[actpf]\d{1,2}$/))
  .max(MAX_USED)
  .refine((ids) => new Set(ids).size === ids.length);

/**
 * What the computer players said lately at one table. It is stored, so that they do not repeat
 * themselves after the app was closed.
 */
const talkMemory = z
  .object({
    version: z.literal(2),
    /**
     * Counts the changes at the table that were considered, whether or not a computer player spoke.
     */
    sequence: step,
    seen: z.array(z.string().regex(/^[A-Za-z0-9:-]{1,48}$/)).max(MAX_SEEN),
    lastAt: z.int().min(0),
    actors: z.record(z.string().regex(/^[a-z0-9]{1,7}$/), step).refine(atMost(MAX_ACTORS)),
    cool: z.record(kind, step).refine(atMost(MAX_KINDS)),
    used: z.record(kind, lineIds).refine(atMost(MAX_KINDS)),
  })
  .refine(({ sequence, actors, cool }) =>
    [...Object.values(actors), ...Object.values(cool)].every((spoken) => spoken <= sequence),
  );

export type TalkMemory = z.infer<typeof talkMemory>;

export function emptyTalkMemory(): TalkMemory {
  return { version: 2, sequence: 0, seen: [], lastAt: 0, actors: {}, cool: {}, used: {} };
}

/**
 * Reads the memory from a stored text. A missing text, or one of the first version, gives an empty
 * memory; an invalid one gives null.
 */
export function parseTalkMemory(text: string | null): TalkMemory | null {
  if (!text) return emptyTalkMemory();
  if (text.length > MAX_TALK_BYTES) return null;
  let stored: unknown;
  try {
    stored = JSON.parse(text);
  } catch {
    return null;
  }
  if (isFirstVersion(stored)) return emptyTalkMemory();
  return talkMemory.safeParse(stored).data ?? null;
}

function isFirstVersion(stored: unknown): boolean {
  return (
    typeof stored === 'object' && stored !== null && 'version' in stored && stored.version === 1
  );
}

export function encodeTalkMemory(memory: TalkMemory): string {
  const { version, sequence, seen, lastAt, actors, cool, used } = memory;
  const text = JSON.stringify({ version, sequence, seen, lastAt, actors, cool, used });
  if (!parseTalkMemory(text)) throw new Error('Invalid table speech ledger');
  return text;
}
