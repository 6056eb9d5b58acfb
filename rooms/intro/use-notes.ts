import { useEffect, useState } from 'react';

import { INTERSTITIAL_MS } from './interstitials';
import { nextNote, NO_NOTES, updateNotes } from './notes';
import type { IntroRoom } from './timeline';

/** Lets a note go before the next one comes. */
const PAUSE = 50;

/** The note that a table shows now. While it is `held`, changes wait and are told afterwards. */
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
