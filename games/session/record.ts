import { z } from 'zod';

type RecordVersion<Saved> = {
  /** The longest text of such a record, in characters. */
  maxLength: number;
  /** Throws anything on a game that the rules could not have led to. */
  read(session: unknown): Saved;
};

/** How one game is kept on the device: {"v": version, "session": the game or null}. */
export type SessionFormat<Saved> = {
  key: string;
  /** The versions that can be read. */
  versions: Record<number, RecordVersion<Saved>>;
  /** The record to write; null is no saved game. */
  record(saved: Saved | null): { v: number; session: object | null };
};

const versioned = z.looseObject({ v: z.int() });
const envelope = z.strictObject({ v: z.int(), session: z.looseObject({}).nullable() });

/** Reads a stored text whole, or fails with "session_version" or "session_corrupt". */
export function readRecord<Saved>(format: SessionFormat<Saved>, text: string | null): Saved | null {
  if (text === null) return null;
  const longest = Math.max(...Object.values(format.versions).map(({ maxLength }) => maxLength));
  if (text.length > longest) throw new Error('session_corrupt');

  let code = 'session_corrupt';
  try {
    const value: unknown = JSON.parse(text);
    const version = format.versions[versioned.parse(value).v];
    if (version) {
      const { session } = envelope.parse(value);
      if (text.length <= version.maxLength) return session && version.read(session);
    } else {
      code = 'session_version';
    }
  } catch {
    // Whatever is wrong with it, this text is no saved game.
  }
  throw new Error(code);
}
