import { z } from 'zod';

import type { InvitationClient } from '@/account/gatherings/client';
import type { GatheringEntry } from '@/account/gatherings/records';
import { isGatheringGone } from '@/account/invitation-error';
import { type Locale, LOCALES } from '@/contracts/locales';
import { nuvraGamesCopy, tableGameName } from '@/gatherings/copy/games';
import { fillOne } from '@/gatherings/copy/words';
import { shownName } from '@/packages/ui/names';
import type { KeyValueStore } from '@/platform/key-value-store';
import { SharedRecord } from '@/platform/shared-record';

import { announce, gatheringsToAttend, type LiveGame, liveGames, remember } from './live-games';
import type { PhoneNotice } from './notices';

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
  gatheringsToAttend(entries, now)
    .filter(({ isHost }) => !isHost)
    .map(({ code, startsAt, startedAt, endsAt }) => ({
      code,
      // A host may begin before the planned time.
      startsAt: startedAt ?? startsAt,
      endsAt,
    }));

type Ports = {
  open: () => Promise<KeyValueStore>;
  client: () => Promise<Pick<InvitationClient, 'get' | 'games' | 'latestEntries'>>;
  now: () => number;
  allowed: () => Promise<boolean>;
  notify: (notices: readonly PhoneNotice[]) => Promise<void>;
  /** Plans the next `check`, in minutes; null cancels it. The same time again changes nothing. */
  plan: (minutes: number | null) => Promise<void>;
};

/**
 * Reports tables that other hosts open at the user's gatherings, each only once, whether the home
 * page or a check in the background finds them.
 */
export class TableReporter {
  private readonly news: SharedRecord<NewsRecord>;
  /** The codes of tables that the user has seen since last leaving the app. */
  private readonly seen = new Set<string>();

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
          fillOne(words.notifyBody, 'game', tableGameName(lang, game)),
          'name',
          shownName(nuvraName, lang),
        ),
      }));
    await this.ports.notify(notices);
  }

  /** Notes tables that will be no news in the background, because the user has seen them. */
  markSeen(tables: readonly { code: string }[]): void {
    for (const { code } of tables) this.seen.add(code);
  }

  /** Plans the checks in the background; called when the user leaves the app. */
  async planChecks(lang: Locale): Promise<void> {
    const tables = [...this.seen].map((roomCode) => ({ roomCode }));
    this.seen.clear();
    await this.news.edit((record) => ({ ...record, lang, known: remember(record.known, tables) }));
    const entries = (await this.ports.client()).latestEntries;
    // If the gatherings have not been read since the app started, the earlier plan still holds.
    if (!entries) return;
    const allowed = await this.ports.allowed();
    const evenings = allowed ? eveningsOf(entries, this.ports.now()).slice(0, MOST_EVENINGS) : [];
    await this.news.edit((record) => ({ ...record, evenings }));
    await this.plan(evenings);
  }

  /** Looks once for new tables at the evenings that are going on. */
  async check(): Promise<void> {
    if (!(await this.ports.allowed())) return this.plan([]);
    const { lang, evenings } = await this.news.load();
    const now = this.ports.now();
    const begun = evenings.filter(({ startsAt }) => Date.parse(startsAt) <= now);
    const client = await this.ports.client();
    const cancelled: string[] = [];
    const read = async ({ code }: Evening) => {
      try {
        return [await client.get(code), await client.games(code)] as const;
      } catch (error) {
        if (isGatheringGone(error)) cancelled.push(code);
        return null;
      }
    };
    const readings = (await Promise.all(begun.map(read))).filter((reading) => reading !== null);
    const entries = readings.map(([entry]) => entry);
    const replies = new Map(readings.map(([{ code }, tables]) => [code, tables]));
    const tables = liveGames(entries, replies, now);
    await this.report(tables, announce([], tables), lang);

    // An evening that has not begun yet, or could not be read, is kept until its planned end.
    const others = evenings.filter(
      ({ code, endsAt }) =>
        !replies.has(code) && !cancelled.includes(code) && Date.parse(endsAt) > now,
    );
    const left = [...eveningsOf(entries, now), ...others];
    await this.news.edit((record) => ({ ...record, evenings: left }));
    // Android would repeat the check by itself, but begin the wait anew whenever the app starts.
    await this.ports.plan(null);
    await this.plan(left);
  }

  private async plan(evenings: readonly Evening[]): Promise<void> {
    const start = Math.min(...evenings.map(({ startsAt }) => Date.parse(startsAt)));
    const wait = Math.ceil((start - this.ports.now()) / MINUTE_MS);
    await this.ports.plan(evenings.length > 0 ? Math.max(SHORTEST_PAUSE, wait) : null);
  }
}
