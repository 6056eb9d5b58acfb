import { z } from 'zod';

type RecordVersion<Saved> = {
  /** How long a record of this version may be, in characters. */
  maxLength: number;
  /** Reads the game, or throws any error if the rules could not have led to it. */
  read(session: unknown): Saved;
};

/** How one game is kept on the device: {"v": version, "session": the game or null}. */
export type SessionFormat<Saved> = {
  key: string;
  /** The versions that can be read. */
  versions: Record<number, RecordVersion<Saved>>;
  /** Returns the record to write; `saved` is null if there is no game. */
  record(saved: Saved | null): { v: number; session: object | null };
};

const versioned = z.looseObject({ v: z.int() });
const envelope = z.strictObject({ v: z.int(), session: z.looseObject({}).nullable() });

/** Reads a stored text, or fails with "session_version" or "session_corrupt". */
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
    // All errors mean the same here: this text is not a valid saved game.
  }
  throw new Error(code);
}
