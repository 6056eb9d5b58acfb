import { InvitationError } from '@/account/invitation-error';
import { type NightMemory, type NightView, nightView } from '@/contracts/night';
import { type Problem, problemOf } from '@/gatherings/hub/messages';
import { keepEqual } from '@/platform/keep-equal';
import { Observable } from '@/platform/observable';

/** After one of these answers, the board is no longer read. */
const REFUSED = [401, 403, 404, 503];

/** What `ResultsBoard` needs to know of the page that shows it. */
export type BoardPage = {
  ended: boolean;
  fetchNight: () => Promise<unknown>;
  approveResult: (id: string) => Promise<unknown>;
  onMemory: (memory: NightMemory | null) => void;
};

type BoardState = {
  view: NightView | null;
  approving: boolean;
  /** The result whose last approval failed, and why. */
  refused: { id: string; problem: Problem } | null;
};

/** The finished games of one gathering. */
export class ResultsBoard extends Observable<BoardState> {
  private page!: BoardPage;
  private shown = false;
  private stopped = false;

  constructor() {
    super({ view: null, approving: false, refused: null });
  }

  /** Must be called before anything else, and again whenever the page changes. */
  setPage(page: BoardPage): void {
    this.page = page;
  }

  show(): () => void {
    this.shown = true;
    return () => {
      this.shown = false;
    };
  }

  async read(): Promise<void> {
    if (this.stopped) return;
    try {
      // An answer that cannot be parsed is ignored, since the next one may be fine.
      const answer = nightView.parse(await this.page.fetchNight());
      const view = keepEqual(this.snapshot().view, answer);
      if (!this.shown) return;
      this.change({ view });
      this.page.onMemory(view.ended || this.page.ended ? view.memory : null);
    } catch (error) {
      if (!(error instanceof InvitationError) || !REFUSED.includes(error.status)) return;
      this.stopped = true;
      if (!this.shown) return;
      this.change({ view: null });
      this.page.onMemory(null);
    }
  }

  async approve(id: string): Promise<void> {
    if (this.snapshot().approving) return;
    this.change({ approving: true, refused: null });
    const refused = await this.page.approveResult(id).then(
      () => null,
      (error) => ({ id, problem: problemOf(error) }),
    );
    // Also after a failure: the result may have been approved although the answer was lost. The
    // host does not have to wait for this before trying again.
    const reading = this.read();
    if (!refused) await reading;
    this.change({ approving: false, refused });
  }
}
