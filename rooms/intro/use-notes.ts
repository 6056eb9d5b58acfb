import { useEffect, useState } from 'react';

import { INTERSTITIAL_MS } from './interstitials';
import { nextNote, NO_NOTES, updateNotes } from './notes';
import type { IntroRoom } from './timeline';

/** How long the table stays free between two notes, in milliseconds. */
const PAUSE = 50;

/**
 * Returns the note to show now. While `held`, it returns none, and tells of the changes afterwards.
 */
export function useNotes(room: IntroRoom | null, revision: number, held: boolean) {
  const [notes, setNotes] = useState(NO_NOTES);
  const news = room?.code !== notes.room?.code || (!held && revision !== notes.revision);
  if (room && news) setNotes(updateNotes(notes, room, revision));

  const { serial, waiting } = notes;
  const note = waiting.at(0);
  const stays = note && INTERSTITIAL_MS[note.kind] + PAUSE;
  useEffect(() => {
    if (stays === undefined) return;
    const timer = setTimeout(() => setNotes(nextNote), stays);
    return () => clearTimeout(timer);
  }, [serial, stays]);

  return held || !note ? null : { note, serial };
}
