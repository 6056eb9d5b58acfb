import type { RoomView } from '@/contracts/table/view';
import { Observable, useObservable } from '@/platform/observable';

import type { AuthorPicks } from './author-picks';

/** What a player has typed or picked, but not sent yet. */
type Draft = {
  answer: string;
  authors: AuthorPicks;
  question: string;
  number: string;
  word: string;
  title: string;
  /** Whether the player has hidden the card with the secret word. */
  hidden: boolean;
};

/** Identifies what the player is asked now. A draft counts only for this. */
function momentOf({ code, selfId, round, phase, party, teamGame }: RoomView): string {
  const turn = party && [party.round, party.turn, party.wordCount];
  return [code, selfId, round, phase, turn, teamGame?.round].join();
}

/**
 * Keeps drafts while the table is off the screen, as when the phone's display goes dark. Some are
 * secret, so they are kept only in memory, and only until the player enters something for another
 * question.
 */
class Drafts extends Observable<{ moment: string; draft: Partial<Draft> }> {
  constructor() {
    super({ moment: '', draft: {} });
  }

  keep(moment: string, changes: Partial<Draft>): void {
    const before = this.snapshot();
    const draft = before.moment === moment ? before.draft : {};
    this.change({ moment, draft: { ...draft, ...changes } });
  }
}

const drafts = new Drafts();

/**
 * Like `useState`, but the value lasts until the player is asked something else, even if the
 * component is removed meanwhile.
 */
export function useDraft<Field extends keyof Draft>(
  room: RoomView,
  field: Field,
  empty: Draft[Field],
): [Draft[Field], (value: Draft[Field]) => void] {
  const { moment, draft } = useObservable(drafts);
  const now = momentOf(room);
  const kept = moment === now ? draft[field] : undefined;
  return [kept ?? empty, (value) => drafts.keep(now, { [field]: value })];
}
