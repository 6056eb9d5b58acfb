import { type Interstitial, interstitialsFor } from './interstitials';
import type { IntroRoom } from './timeline';

/** The notes of one table: the first of `waiting` is the one that shows. */
type Notes = {
  /** The table as it was when the notes were last updated; null before that. */
  room: IntroRoom | null;
  revision: number;
  waiting: readonly Interstitial[];
  /** Changes with every note, so that each starts its own animation. */
  serial: number;
};

export const NO_NOTES: Notes = { room: null, revision: -1, waiting: [], serial: 0 };

/**
 * Returns the notes after a change of the table. New notes replace those that are still waiting.
 */
export function updateNotes(notes: Notes, room: IntroRoom, revision: number): Notes {
  const found = interstitialsFor(notes.room, room);
  const { serial, waiting } = notes;
  if (found.length > 0) return { room, revision, waiting: found, serial: serial + 1 };
  const over = room.phase === 'finished' || room.code !== notes.room?.code;
  return { room, revision, waiting: over ? [] : waiting, serial };
}

export const nextNote = (notes: Notes): Notes => ({
  ...notes,
  waiting: notes.waiting.slice(1),
  serial: notes.serial + 1,
});
