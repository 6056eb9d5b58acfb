import { z } from 'zod';

import type { InvitationClient } from '@/account/gatherings/client';
import type { GatheringEntry } from '@/account/gatherings/records';
import { type Locale, LOCALES } from '@/contracts/locales';
import { nuvraGamesCopy, tableName } from '@/gatherings/copy/games';
import { fillOne } from '@/gatherings/hub/words';
import { shownName } from '@/packages/ui/names';
import type { KeyValueStore } from '@/platform/key-value-store';
import { SharedRecord } from '@/platform/shared-record';

import { announce, gatheringsToAsk, type LiveGame, liveGames, remember } from './live-games';
import type { Notice } from './notices';

const MINUTE_MS = 60_000;
/** In minutes. Android runs nothing in the background more often than this. */
const SHORTEST_PAUSE = 15;
const MOST_EVENINGS = 6;

const eveningRecord = z.object({ code: z.string(), startsAt: z.string(), endsAt: z.string() });
const newsRecord = z.object({
  lang: z.enum(LOCALES),
  /** The evenings to look after in the background, which the user attends as a guest. */
  evenings: z.array(eveningRecord),
  /** The codes of tables that this phone has listed or reported, the latest first. */
  known: z.array(z.string()),
});
type NewsRecord = z.infer<typeof newsRecord>;
type Evening = NewsRecord['evenings'][number];

function readNews(text: string | null): NewsRecord {
  try {
    return newsRecord.parse(JSON.parse(text ?? ''));
  } catch {
    return { lang: 'ar', evenings: [], known: [] };
  }
}

const eveningsOf = (entries: readonly GatheringEntry[], now: number): Evening[] =>
  gatheringsToAsk(entries, now)
    .filter(({ isHost }) => !isHost)
    .map(({ code, startsAt, endsAt }) => ({ code, startsAt, endsAt }));

type Ports = {
  open: () => Promise<KeyValueStore>;
  client: () => Promise<Pick<InvitationClient, 'get' | 'games' | 'latestEntries'>>;
  now: () => number;
  allowed: () => Promise<boolean>;
  notify: (notices: readonly Notice[]) => Promise<void>;
  /** Plans the next `check`, in minutes; null cancels it. */
  plan: (minutes: number | null) => Promise<void>;
};

/**
 * Reports tables that other hosts open at the user's gatherings, each only once, whether the home
 * page or a check in the background finds them.
 */
export class TableReporter {
  private readonly news: SharedRecord<NewsRecord>;

  constructor(private readonly ports: Ports) {
    const { open } = ports;
    this.news = new SharedRecord({ open, key: 'news', read: readNews, show: () => undefined });
  }

  /** Reports what is new among `news`. All `tables` are known from now on. */
  async report(
    tables: readonly Pick<LiveGame, 'roomCode'>[],
    news: readonly LiveGame[],
    lang: Locale,
  ): Promise<void> {
    const { known } = await this.news.load();
    // Stored first: otherwise, a phone that can't store anything would report a table again and
    // again.
    await this.news.edit((record) => ({ ...record, known: remember(record.known, tables) }));
    const words = nuvraGamesCopy[lang];
    const notices = news
      .filter(({ roomCode }) => !known.includes(roomCode))
      .map(({ game, nuvraName }) => ({
        title: words.notifyTitle,
        body: fillOne(
          fillOne(words.notifyBody, 'game', tableName(lang, game)),
          'name',
          shownName(nuvraName, lang),
        ),
      }));
    await this.ports.notify(notices);
  }

  /**
   * Plans the checks in the background; called when the user leaves the app. The tables at which the
   * user plays are no news.
   */
  async leave(lang: Locale, played: readonly string[]): Promise<void> {
    const entries = (await this.ports.client()).latestEntries;
    // If the gatherings have not been read since the app started, the earlier plan still holds.
    if (!entries) return;
    const allowed = await this.ports.allowed();
    const evenings = allowed ? eveningsOf(entries, this.ports.now()).slice(0, MOST_EVENINGS) : [];
    const tables = played.map((roomCode) => ({ roomCode }));
    await this.news.edit(({ known }) => ({ lang, evenings, known: remember(known, tables) }));
    await this.plan(evenings);
  }

  /** Looks once for new tables at the evenings that are going on. */
  async check(): Promise<void> {
    if (!(await this.ports.allowed())) return this.plan([]);
    const { lang, evenings } = await this.news.load();
    const now = this.ports.now();
    const begun = evenings.filter(({ startsAt }) => Date.parse(startsAt) <= now);
    const client = await this.ports.client();
    const read = async ({ code }: Evening) =>
      [await client.get(code), await client.games(code)] as const;
    const readings = (await Promise.allSettled(begun.map(read))).flatMap((reading) =>
      reading.status === 'fulfilled' ? [reading.value] : [],
    );
    const entries = readings.map(([entry]) => entry);
    const replies = new Map(readings.map(([{ code }, tables]) => [code, tables]));
    const tables = liveGames(entries, replies, now);
    await this.report(tables, announce([], tables), lang);

    // An evening that has not begun yet, or could not be read, is kept until its planned end.
    const others = evenings.filter(
      ({ code, endsAt }) => !replies.has(code) && Date.parse(endsAt) > now,
    );
    const left = [...eveningsOf(entries, now), ...others];
    await this.news.edit((record) => ({ ...record, evenings: left }));
    await this.plan(left);
  }

  private async plan(evenings: readonly Evening[]): Promise<void> {
    const start = Math.min(...evenings.map(({ startsAt }) => Date.parse(startsAt)));
    const wait = Math.ceil((start - this.ports.now()) / MINUTE_MS);
    await this.ports.plan(evenings.length > 0 ? Math.max(SHORTEST_PAUSE, wait) : null);
  }
}
