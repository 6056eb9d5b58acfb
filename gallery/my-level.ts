import { progressionProfile } from '@/contracts/progression';
import { Observable } from '@/platform/observable';
import type { ProgressionHttp } from '@/progression/client';

/** The level of whoever is signed in; null while there is none to show. */
export class MyLevel extends Observable<{ level: number | null }> {
  /** Only the newest answer counts. */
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

  /** For somebody else: the level of the one before must not stand beside their name. */
  readonly restart = (): void => {
    this.change({ level: null });
    void this.read();
  };

  stop(): void {
    this.newest += 1;
  }
}
