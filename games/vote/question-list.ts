import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';

import { type CustomQuestion, parseStored } from './custom-questions';

const KEY = 'questions.v1';

/** The questions that this device's players have written. */
export class QuestionList extends Observable<{ questions: readonly CustomQuestion[] }> {
  private readonly work = new OperationChain();
  private read = false;

  constructor(
    private readonly open: () => Promise<KeyValueStore>,
    private readonly now: () => number = Date.now,
  ) {
    super({ questions: [] });
  }

  async load(): Promise<void> {
    await this.work.run(() => this.join()).catch(() => undefined);
  }

  add(question: Omit<CustomQuestion, 'id'>): Promise<void> {
    const { questions } = this.snapshot();
    const id = `${question.game}-${this.now()}-${questions.length}`;
    return this.keep([...questions, { id, ...question }]);
  }

  remove(question: CustomQuestion): Promise<void> {
    return this.keep(this.snapshot().questions.filter((other) => other !== question));
  }

  private async keep(questions: readonly CustomQuestion[]): Promise<void> {
    this.change({ questions });
    await this.work
      .run(async () => {
        // Until the stored questions have been read, writing would cost all of them.
        await this.join();
        await (await this.open()).set(KEY, JSON.stringify(this.snapshot().questions));
      })
      .catch(() => undefined);
  }

  private async join(): Promise<void> {
    if (this.read) return;
    const stored = parseStored(await (await this.open()).get(KEY));
    this.read = true;
    this.change({ questions: [...stored, ...this.snapshot().questions] });
  }
}
