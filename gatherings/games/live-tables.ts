import type { InvitationClient } from '@/account/gatherings/client';
import type { GatheringEntry } from '@/account/gatherings/records';
import type { GatheringTableList } from '@/contracts/gathering-tables';
import type { GatheringTableContext } from '@/gatherings/context';
import { keepEqual } from '@/platform/keep-equal';
import { Observable } from '@/platform/observable';

import { announce, isDue, type LiveGame, liveGames, pollable, remember } from './live-games';

const MOST_GATHERINGS = 6;

type Client = Pick<InvitationClient, 'games' | 'gameContext'>;

/** What `LiveTables` needs to know of the home page that shows it. */
type LivePage = {
  entries: readonly GatheringEntry[];
  disabled: boolean;
  onOpenGame: (context: GatheringTableContext) => void;
  /** Called when there are tables that were not there before. `news` are those to report. */
  onNews: (tables: LiveGame[], news: LiveGame[]) => void;
};

/**
 * Reads the open tables at the user's gatherings, and reports new ones that other hosts have
 * opened.
 */
export class LiveTables extends Observable<{ games: readonly LiveGame[]; busy: boolean }> {
  private page!: LivePage;
  private shown = false;
  private replies = new Map<string, GatheringTableList>();
  private seen: string[] | null = null;

  constructor(
    private readonly client: () => Promise<Client>,
    private readonly now: () => number,
  ) {
    super({ games: [], busy: false });
  }

  /** Must be called before anything else, and again whenever the page changes. */
  setPage(page: LivePage): void {
    this.page = page;
  }

  show(): () => void {
    this.shown = true;
    return () => {
      this.shown = false;
    };
  }

  async poll(): Promise<void> {
    const codes = this.codes();
    if (codes.length > 0) {
      const client = await this.client().catch(() => null);
      if (!client) return;
      const answers = await Promise.allSettled(codes.map((code) => client.games(code)));
      if (!this.shown) return;
      answers.forEach((answer, place) => {
        if (answer.status === 'fulfilled') this.replies.set(codes[place]!, answer.value);
      });
      // Before the first answer nothing is remembered, or tables that are already open would be
      // reported as new.
      if (this.seen === null && this.replies.size === 0) return;
    }
    const wanted = this.codes();
    for (const code of this.replies.keys()) if (!wanted.includes(code)) this.replies.delete(code);
    const open = liveGames(this.page.entries, this.replies, this.now());
    const games = open.filter((game) => isDue(game, this.now()));
    const news = announce(this.seen, games);
    const hasNewTables = open.some(({ roomCode }) => !this.seen?.includes(roomCode));
    // Also remembers the tables that are not shown yet, so that they are no news when their day
    // comes.
    if (codes.length > 0) this.seen = remember(this.seen, open);
    this.change({ games: keepEqual(this.snapshot().games, games) });
    if (hasNewTables) this.page.onNews(open, news);
  }

  async open({ nuvraCode, roomCode }: LiveGame): Promise<void> {
    if (this.snapshot().busy || this.page.disabled) return;
    this.change({ busy: true });
    try {
      const context = await (await this.client()).gameContext(nuvraCode);
      const event = this.page.entries.find(({ code }) => code === nuvraCode)?.event;
      if (this.shown && event) {
        const { guests, myGuestId, name } = event;
        this.page.onOpenGame({ ...context, roomCode, guests, myGuestId, nuvraName: name });
      }
    } catch {
      // The table stays on the list for another try.
    }
    this.change({ busy: false });
  }

  private codes(): string[] {
    return pollable(this.page.entries, this.now()).slice(0, MOST_GATHERINGS);
  }
}
