import { progressionProfile } from '@/contracts/progression';
import { Observable } from '@/platform/observable';
import type { ProgressionHttp } from '@/progression/client';

/** The level of the signed-in user; null if it is not known or no user is signed in. */
export class MyLevel extends Observable<{ level: number | null }> {
  /** The number of the latest request. Answers to earlier requests are ignored. */
  private newest = 0;

  constructor(private readonly client: Pick<ProgressionHttp, 'request'>) {
    super({ level: null });
  }

  readonly read = async (): Promise<void> => {
    const turn = ++this.newest;
    const level = await this.client
      .request('/api/account/progression')
      .then((answer) => progressionProfile.parse(answer).level)
      .catch(() => null);
    if (turn === this.newest) this.change({ level });
  };

  /**
   * Reads the level again after the signed-in user has changed. The old level is cleared first, so
   * that it does not appear beside the new user's name.
   */
  readonly restart = (): void => {
    this.change({ level: null });
    void this.read();
  };

  stop(): void {
    this.newest += 1;
  }
}
