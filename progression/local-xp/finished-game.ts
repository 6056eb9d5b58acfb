import { Observable } from '@/platform/observable';

import type { XpAward } from './queue';
import type { LocalXpReporter } from './reporter';

/**
 * What a game remembers about itself. The id identifies a game that is restored after a restart of
 * the app.
 */
export type GameOwn = { startedAt?: number; gameId?: string };

type Ports = { reporter: () => Pick<LocalXpReporter, 'report'> | null; now: () => number };

/** Follows the games on one screen, and reports each game that finishes there. */
export class FinishedGame extends Observable<{ award: XpAward | null }> {
  private startedAt: number;
  private begun = false;
  private reported = false;
  /** Changes with each new game, so that a late answer is not shown for the next one. */
  private round = 0;

  constructor(private readonly ports: Ports) {
    super({ award: null });
    this.startedAt = ports.now();
  }

  /** `finished` is null while the screen is still loading its game. */
  follow(game: string, finished: boolean | null, { startedAt, gameId }: GameOwn = {}): void {
    if (finished === null) return;
    if (!finished) {
      if (this.reported) this.startedAt = this.ports.now();
      this.begun = true;
      this.reported = false;
      this.round += 1;
      if (this.snapshot().award) this.change({ award: null });
      return;
    }
    if (this.reported || (!this.begun && gameId === undefined)) return;
    this.reported = true;
    void this.report(game, startedAt ?? this.startedAt, gameId);
  }

  private async report(game: string, startedAt: number, gameId?: string): Promise<void> {
    const { round } = this;
    // If the report fails, no award is shown. The game itself is not affected.
    const award = await this.ports
      .reporter()
      ?.report(game, startedAt, gameId)
      .catch(() => null);
    if (award && round === this.round) this.change({ award });
  }
}
