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
  /** Rejects with an error whose message is the refusal code of the service, if it has sent one. */
  post(entry: LocalXpEntry): Promise<unknown>;
  now(): number;
  uuid(): string;
};

/**
 * Reports games that were finished on this phone. Each is stored before it is sent. If no answer
 * comes, it is sent again later with the same id, so that the game counts only once.
 */
export class LocalXpReporter {
  private readonly chain = new OperationChain();

  constructor(private readonly ports: LocalXpPorts) {}

  /**
   * Returns what the game has earned, or null if the user is not signed in or the service has not
   * confirmed the XP.
   */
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

  /** Sends the queued games one by one, and stops at the first that has to stay in the queue. */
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

  /**
   * Clears the queue when the user changes, so that games are never reported for another account.
   */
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
