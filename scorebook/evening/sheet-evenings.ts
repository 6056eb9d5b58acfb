import { z } from 'zod';

import { connection } from '@/account/gatherings/connection';
import type { GatheringEntry } from '@/account/gatherings/records';
import { InvitationError, isGatheringGone } from '@/account/invitation-error';
import { serviceClock } from '@/account/service-clock';
import { actualStartOf, type Gathering } from '@/contracts/gathering';
import { type Guest, takesPart } from '@/contracts/guest';
import { cutName, isSameSpelling, withoutNumber } from '@/contracts/names';
import { type NightResult, nightResult } from '@/contracts/night';
import { isNamedInBoth } from '@/gatherings/rules/other-person';
import { keepEqual } from '@/platform/keep-equal';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { SharedRecord } from '@/platform/shared-record';
import { textStore } from '@/platform/text-store';

import { eveningAt } from './evening-at';

const HOUR_MS = 3_600_000;
/**
 * How long a result is stored here after the players have kept it. If it has not been sent by then,
 * it is given up.
 */
const KEPT_MS = 7 * 24 * HOUR_MS;
/**
 * If the players have sent fewer replies to a gathering, the game is played elsewhere: a couple who
 * have replied together may also play at home.
 */
const FEWEST_REPLIES = 2;
/**
 * The page from which the score book was opened counts only this close to the beginning of its
 * gathering. Guests may stay for a weekend, but last week's invitation is only a way to the score book.
 */
const PAGE_COUNTS_MS = 3 * 24 * HOUR_MS;

const entry = z.object({
  sheet: z.string(),
  /**
   * The code of the gathering whose evening gets the result. Until that is `settled`, it is the one
   * from whose page the score book was last opened to play this game, or null.
   */
  gathering: z.string().nullable(),
  settled: z.boolean().optional(),
  /**
   * The code of the gathering from whose page the score book was last opened, even if only to end
   * this game; null if it was opened from home. Earlier versions did not store it.
   */
  lastPage: z.string().nullish(),
  /** The id of the player to whom this phone belongs; missing if they do not play. */
  me: z.string().optional(),
  /** Null until the game is over. */
  result: nightResult.nullable(),
  /** 0 until the players have kept the result. */
  keptAt: z.number(),
  sent: z.boolean(),
});
type Entry = z.infer<typeof entry>;
type Player = NightResult['players'][number];

type Ports = {
  store: KeyValueStore;
  /** The user's gatherings, or null if they cannot be read now. */
  gatherings(): Promise<readonly GatheringEntry[] | null>;
  post(gathering: string, result: NightResult): Promise<unknown>;
  now(): number;
  /** The time by the service's clock, which the gatherings follow. */
  serviceNow(): number;
};

/**
 * Finds out at which evening each game from the score book was played, and sends the results to its
 * board. Its methods do not fail: if a result could not be sent, `isBehind` is true until a later
 * call of `send` has succeeded.
 */
export class SheetEvenings extends Observable<{ isBehind: boolean }> {
  private entries: readonly Entry[] = [];
  private sending = false;
  /**
   * The sheets whose game has ended since the app was started: their players may still be looking
   * at the result, and can go on with the game.
   */
  private readonly justEnded = new Set<string>();
  /**
   * When the service last refused the result of each sheet. `send` tries again after an hour at the
   * earliest, since the host may have let the player in by then.
   */
  private readonly refused = new Map<string, number>();
  private readonly record: SharedRecord<readonly Entry[]>;

  constructor(private readonly ports: Ports) {
    super({ isBehind: false });
    this.record = new SharedRecord<readonly Entry[]>({
      open: async () => ports.store,
      key: 'score-sheet.evenings.v1',
      read: (text) =>
        readEntries(text).filter(({ keptAt }) => !keptAt || ports.now() - keptAt < KEPT_MS),
      show: (entries) => (this.entries = entries),
    });
  }

  /**
   * Notes a game that begins or ends. `page` is the code of the gathering from whose page the score
   * book was opened to play it, or null.
   */
  join(sheet: string, page: string | null, opening: Pick<Entry, 'lastPage' | 'me'>): Promise<void> {
    return this.edit((entries) => {
      const known = entries.find((one) => one.sheet === sheet);
      const blank: Entry = { sheet, gathering: null, result: null, keptAt: 0, sent: false };
      const joined = known ?? blank;
      const gathering = joined.settled ? joined.gathering : (page ?? joined.gathering);
      return [...entries.filter((one) => one !== known), { ...joined, ...opening, gathering }];
    });
  }

  leave(sheet: string): Promise<void> {
    return this.edit((entries) => entries.filter((one) => one.sheet !== sheet));
  }

  /**
   * Notes the result of a game that is over, or null if its players go on with it after all. It is
   * sent once they keep it, or at the next start if the app is ended before that. The evening stays
   * the same: on the board of another one, the game would count twice.
   */
  note(sheet: string, result: NightResult | null): Promise<void> {
    this.justEnded.add(sheet);
    return this.edit((entries) =>
      entries.map((one) =>
        one.sheet === sheet ? { ...one, result, keptAt: 0, sent: false } : one,
      ),
    );
  }

  /** Keeps the result of a finished game for its evening. */
  finish(sheet: string, result: NightResult): Promise<void> {
    const keptAt = this.ports.now();
    return this.edit((entries) =>
      entries.map((one) =>
        one.sheet === sheet && !one.keptAt
          ? { ...one, result, keptAt, sent: one.sent && isSameScore(one.result, result) }
          : one,
      ),
    );
  }

  /**
   * Finds the evenings of new results, and tries once to send each result that still waits, except
   * those that were refused within the last hour.
   */
  async send(): Promise<void> {
    if (this.sending) return;
    this.sending = true;
    await this.load();
    await this.settle();
    const tried = new Set<string>();
    const next = () => this.entries.find((one) => this.isWaiting(one) && !tried.has(one.sheet));
    for (let one = next(); one; one = next()) {
      tried.add(one.sheet);
      if (await this.trySend(one)) await this.markSent(one);
    }
    this.sending = false;
    this.change({ isBehind: this.entries.some((one) => isNew(one) || this.isWaiting(one)) });
  }

  /**
   * Finds out to which evenings the new results belong, and drops those that belong to none. This
   * does not wait until they are sent, because the host may close the evening while the players still
   * look at the result.
   */
  private async settle(): Promise<void> {
    if (!this.entries.some(isNew)) return;
    const gatherings = await this.ports.gatherings().catch(() => null);
    if (!gatherings) return;
    await this.edit((entries) =>
      entries.flatMap((one) => {
        if (!isNew(one)) return one;
        const gathering = this.eveningOf(one, gatherings);
        return gathering === null ? [] : { ...one, gathering, settled: true };
      }),
    );
  }

  /**
   * Returns the code of the gathering that was going on at the last round, if its guests have played
   * the game or the score book was opened from its page. Otherwise, the page from which it was opened
   * to play decides; null if there is none.
   */
  private eveningOf(
    { gathering: page, lastPage, me, result }: Entry,
    gatherings: readonly GatheringEntry[],
  ): string | null {
    const { finishedAt, players } = result!;
    const { now, serviceNow } = this.ports;
    const time = Date.parse(finishedAt) + serviceNow() - now();
    const fits = (event: Gathering) => countReplies(event, players, me) >= FEWEST_REPLIES;
    const isOpened = ({ code }: Gathering) => code === page || code === lastPage;
    const evening =
      eveningAt(gatherings, time, { page, fits }) ??
      eveningAt(gatherings, time, { page, fits: isOpened });
    if (evening) return evening.code;
    const opened = gatherings.find(({ code }) => code === page)?.event;
    return opened && Math.abs(time - actualStartOf(opened)) > PAGE_COUNTS_MS ? null : page;
  }

  private isWaiting({ sheet, settled, result, keptAt, sent }: Entry): boolean {
    const isOver = result !== null && (keptAt > 0 || !this.justEnded.has(sheet));
    const isRefused = this.ports.now() - (this.refused.get(sheet) ?? -Infinity) < HOUR_MS;
    return isOver && !sent && settled === true && !isRefused;
  }

  private async trySend({ sheet, gathering, result }: Entry): Promise<boolean> {
    try {
      await this.ports.post(gathering!, result!);
      return true;
    } catch (error) {
      const isRefused = error instanceof InvitationError && error.status === 403;
      if (isRefused) this.refused.set(sheet, this.ports.now());
      // If the gathering no longer exists, the result need not be sent again.
      return isGatheringGone(error);
    }
  }

  private markSent({ sheet, result }: Entry): Promise<void> {
    // The players may have corrected the result meanwhile, or gone on with the game.
    const isSame = (one: Entry) => one.sheet === sheet && isSameScore(one.result, result);
    return this.edit((entries) =>
      entries.map((one) => (isSame(one) ? { ...one, sent: true } : one)),
    );
  }

  private async load(): Promise<void> {
    await this.record.load().catch(() => undefined);
  }

  private async edit(change: (entries: readonly Entry[]) => readonly Entry[]): Promise<void> {
    await this.record.edit(change).catch(() => undefined);
  }
}

/** Whether the evening of the result is still to be found. */
const isNew = ({ result, settled }: Entry): boolean => result !== null && !settled;

/** Whether the players, their scores and their places are the same in both results. */
const isSameScore = (one: NightResult | null, other: NightResult | null): boolean =>
  keepEqual(one?.players, other?.players) === one?.players;

/**
 * Counts the replies that name the players, but at most one for each player: of three namesakes, only
 * one may be here.
 */
function countReplies(
  { guests, myGuestId }: Gathering,
  players: readonly Player[],
  me: string | undefined,
): number {
  const isMe = ({ id }: Player) => id === me;
  const isMine = ({ id }: Guest) => id === myGuestId && players.some(isMe);
  const replies = guests.filter(
    (guest) =>
      takesPart(guest) && (isMine(guest) || players.some((player) => isNamedIn(guest, player))),
  );
  const came = players.filter(
    (player) => isMe(player) || replies.some((guest) => isNamedIn(guest, player)),
  );
  return Math.min(replies.length, came.length);
}

/** Whether a reply names the player, to whose name the app may have added a number. */
const isNamedIn = ({ name: reply }: Guest, { name: played }: Player): boolean =>
  [...new Set([played, withoutNumber(played)])].some(
    (name) => isSameSpelling(name, cutName(reply)) || isNamedInBoth(name, reply),
  );

function readEntries(text: string | null): Entry[] {
  try {
    const stored: unknown[] = JSON.parse(text ?? '[]');
    return stored.flatMap((one) => {
      const { data } = entry.safeParse(one);
      if (!data) return [];
      // An earlier version has sent results without settling their evening, and has settled that a
      // game belongs to none.
      return { ...data, settled: data.gathering !== null && (data.settled || data.sent) };
    });
  } catch {
    return [];
  }
}

/**
 * Reads the user's gatherings anew. Without a connection, those that were read before the game will
 * do; null if there are none, or if one of them has not been read yet.
 */
async function readGatherings(): Promise<readonly GatheringEntry[] | null> {
  const client = await connection();
  await client.list().catch(() => undefined);
  const entries = client.latestEntries;
  return entries?.some(({ event, unanswered }) => !event && unanswered) ? null : entries;
}

export const sheetEvenings = new SheetEvenings({
  store: textStore,
  gatherings: readGatherings,
  post: async (code, result) => (await connection()).postNightResult(code, result),
  now: Date.now,
  serviceNow: serviceClock.now,
});
