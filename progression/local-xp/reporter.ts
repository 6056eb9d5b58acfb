import { OperationChain } from '@/platform/operation-chain';

import {
  failureOf,
  type LocalXpEntry,
  type LocalXpQueue,
  queueWith,
  readQueue,
  resultOf,
  type XpAward,
} from './queue';

export type LocalXpPorts = {
  load(): Promise<string | null>;
  save(text: string): Promise<void>;
  signedIn(): Promise<boolean>;
  /** Rejects with the service's code as the message. */
  post(entry: LocalXpEntry): Promise<unknown>;
  now(): number;
  uuid(): string;
};

/**
 * Reports games that were finished on this phone. Each is kept until the service has answered, and
 * sent again under the same id, so that it counts once however often an answer is lost.
 */
export class LocalXpReporter {
  private readonly chain = new OperationChain();

  constructor(private readonly ports: LocalXpPorts) {}

  /** What the game earned, or null while nobody can tell. */
  report(game: string, startedAt: number, gameId?: string): Promise<XpAward | null> {
    return this.chain.run(async () => {
      const { ports } = this;
      if (!(await ports.signedIn())) return null;
      const now = ports.now();
      const entry = {
        gameId: gameId ?? ports.uuid(),
        game,
        startedAt: new Date(Math.min(startedAt, now)).toISOString(),
        occurredAt: new Date(now).toISOString(),
      };
      await this.write(queueWith(await this.read(), entry, now));
      return this.send(entry);
    });
  }

  /** Sends what is still queued, until one game has to stay. */
  flush(): Promise<void> {
    return this.chain.run(async () => {
      const waiting = queueWith(await this.read(), null, this.ports.now());
      if (waiting.length === 0 || !(await this.ports.signedIn())) return;
      for (const entry of waiting) {
        const before = (await this.read()).length;
        await this.send(entry);
        const { length } = await this.read();
        if (length === 0 || length === before) return;
      }
    });
  }

  /** No game of one account may be reported for another. */
  forget(): Promise<void> {
    return this.chain.run(() => this.write([]));
  }

  private async send(entry: LocalXpEntry): Promise<XpAward | null> {
    try {
      const award = resultOf(await this.ports.post(entry));
      if (award) await this.remove(entry);
      return award;
    } catch (error) {
      const failure = failureOf(error);
      if (failure === 'drop') await this.remove(entry);
      if (failure === 'forget') await this.write([]);
      return null;
    }
  }

  private async read(): Promise<LocalXpQueue> {
    return readQueue(await this.ports.load());
  }

  private async write(queue: LocalXpQueue): Promise<void> {
    await this.ports.save(JSON.stringify(queue));
  }

  private async remove({ gameId }: LocalXpEntry): Promise<void> {
    await this.write((await this.read()).filter((entry) => entry.gameId !== gameId));
  }
}
