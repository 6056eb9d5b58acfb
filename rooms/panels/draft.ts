import type { RoomView } from '@/contracts/table/view';
import { Observable, useObservable } from '@/platform/observable';

import type { AuthorPicks } from './author-picks';

/** What a player has typed or picked, and not yet sent. */
type Draft = {
  answer: string;
  authors: AuthorPicks;
  question: string;
  number: string;
  word: string;
  title: string;
  /** The card was put out of sight. */
  hidden: boolean;
};

/** Another moment asks for something else. */
function momentOf({ code, selfId, round, phase, party, teamGame }: RoomView): string {
  const turn = party && [party.round, party.turn, party.wordCount];
  return [code, selfId, round, phase, turn, teamGame?.round].join();
}

/**
 * Outlives a dark screen, which takes the table off it. Some of it is secret, so it lies in memory
 * only, and only until something is typed at another moment.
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

/** Like `useState`, for this moment of this seat. */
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
