/*
 * Keeps the players' own questions in a record on the device and tells observers about each
 * change. Edits go through the shared record, which calls `show` with the resulting list, and
 * `show` updates the snapshot. Until something is loaded or added, the snapshot is an empty list.
 */
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { SharedRecord } from '@/platform/shared-record';

import { type CustomQuestion, parseStored } from './custom-questions';

/** The questions that players have written on this device. */
export class QuestionList extends Observable<{ questions: readonly CustomQuestion[] }> {
  private readonly record: SharedRecord<readonly CustomQuestion[]>;

  constructor(
    open: () => Promise<KeyValueStore>,
    private readonly now: () => number = Date.now,
  ) {
    super({ questions: [] });
    const show = (questions: readonly CustomQuestion[]) => this.change({ questions });
    this.record = new SharedRecord<readonly CustomQuestion[]>({
      open,
      key: 'questions.v1',
      read: parseStored,
      show,
    });
  }

  async load(): Promise<void> {
    await this.record.load().catch(() => undefined);
  }

  async add(question: Omit<CustomQuestion, 'id'>): Promise<void> {
    // With the clock at 7 and one question in the list, a question for 'who' gets the id who-7-1.
    const id = `${question.game}-${this.now()}-${this.snapshot().questions.length}`;
    await this.edit((questions) => [...questions, { id, ...question }]);
  }

  async remove({ id }: CustomQuestion): Promise<void> {
    await this.edit((questions) => questions.filter((other) => other.id !== id));
  }

  private async edit(
    change: (questions: readonly CustomQuestion[]) => readonly CustomQuestion[],
  ): Promise<void> {
    // Takes a function and not a finished list, so that the change can be applied to what another
    // tab has stored meanwhile. A failure is not reported to the caller.
    await this.record.edit(change).catch(() => undefined);
  }
}
