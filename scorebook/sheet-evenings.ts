import { z } from 'zod';

import { connection } from '@/account/gatherings/connection';
import { InvitationError, isGatheringGone } from '@/account/gatherings/invitation-error';
import { type NightResult, nightResult } from '@/contracts/night';
import type { KeyValueStore } from '@/platform/key-value-store';
import { SharedRecord } from '@/platform/shared-record';
import { textStore } from '@/platform/text-store';

const HOUR_MS = 3_600_000;
/**
 * How long a result is stored here after the players have kept it. If it has not been sent by then,
 * it is given up.
 */
const KEPT_MS = 7 * 24 * HOUR_MS;
/** How long after the end of a game a rematch still belongs to the same evening. */
const NIGHT_MS = 12 * HOUR_MS;

const entry = z.object({
  sheet: z.string(),
  gathering: z.string(),
  /** Null until the game is over. */
  result: nightResult.nullable(),
  /** 0 until the players have kept the result. */
  keptAt: z.number(),
  sent: z.boolean(),
});
type Entry = z.infer<typeof entry>;

type Ports = {
  store: KeyValueStore;
  post(gathering: string, result: NightResult): Promise<unknown>;
  now(): number;
};

/**
 * Remembers which gathering each score sheet belongs to, and sends the results to the board of its
 * evening. Its methods do not fail: if a result could not be sent, a later call of `send` tries
 * again.
 */
export class SheetEvenings {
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
    this.record = new SharedRecord<readonly Entry[]>({
      open: async () => ports.store,
      key: 'score-sheet.evenings.v1',
      read: (text) =>
        readEntries(text).filter(({ keptAt }) => !keptAt || ports.now() - keptAt < KEPT_MS),
      show: (entries) => (this.entries = entries),
    });
  }

  /**
   * Assigns a sheet to a gathering, unless it already belongs to one: a game that is resumed from
   * another gathering stays with its first one.
   */
  join(sheet: string, gathering: string): Promise<void> {
    return this.edit((entries) => {
      if (entries.some((one) => one.sheet === sheet)) return entries;
      return [...entries, { sheet, gathering, result: null, keptAt: 0, sent: false }];
    });
  }

  leave(sheet: string): Promise<void> {
    return this.edit((entries) => entries.filter((one) => one.sheet !== sheet));
  }

  /**
   * The gathering at whose evening a rematch of this sheet is played; null if there is none, or if
   * the game ended too long ago.
   */
  async eveningOfRematch(sheet: string): Promise<string | null> {
    await this.load();
    const before = this.entries.find((one) => one.sheet === sheet);
    if (!before?.result) return null;
    const since = this.ports.now() - Date.parse(before.result.finishedAt);
    return since < NIGHT_MS ? before.gathering : null;
  }

  /**
   * Notes the result of a game that is over, or null if its players go on with it after all. It is
   * sent once they keep it, or at the next start if the app is ended before that.
   */
  note(sheet: string, result: NightResult | null): Promise<void> {
    this.justEnded.add(sheet);
    return this.edit((entries) =>
      entries.map((one) =>
        one.sheet === sheet ? { ...one, result, keptAt: 0, sent: false } : one,
      ),
    );
  }

  /** Keeps the result of a finished game for its evening, if it belongs to one. */
  finish(sheet: string, result: NightResult): Promise<void> {
    const keptAt = this.ports.now();
    return this.edit((entries) =>
      entries.map((one) => (one.sheet === sheet && !one.keptAt ? { ...one, result, keptAt } : one)),
    );
  }

  /**
   * Tries once to send each result that still waits, except those that were refused within the last
   * hour.
   */
  async send(): Promise<void> {
    if (this.sending) return;
    this.sending = true;
    await this.load();
    const tried = new Set<string>();
    const isPaused = (sheet: string) =>
      this.ports.now() - (this.refused.get(sheet) ?? -Infinity) < HOUR_MS;
    const next = () =>
      this.entries.find(
        (one) => this.isWaiting(one) && !tried.has(one.sheet) && !isPaused(one.sheet),
      );
    for (let one = next(); one; one = next()) {
      tried.add(one.sheet);
      if (await this.trySend(one)) await this.markSent(one);
    }
    this.sending = false;
  }

  private isWaiting({ sheet, result, keptAt, sent }: Entry): boolean {
    return result !== null && !sent && (keptAt > 0 || !this.justEnded.has(sheet));
  }

  private async trySend({ sheet, gathering, result }: Entry): Promise<boolean> {
    try {
      await this.ports.post(gathering, result!);
      return true;
    } catch (error) {
      const isRefused = error instanceof InvitationError && error.status === 403;
      if (isRefused) this.refused.set(sheet, this.ports.now());
      // If the gathering no longer exists, the result need not be sent again.
      return isGatheringGone(error);
    }
  }

  private markSent({ sheet, result }: Entry): Promise<void> {
    // The players may have gone on with the game meanwhile, and then its result is another one.
    const isSame = (one: Entry) =>
      one.sheet === sheet && one.result?.finishedAt === result!.finishedAt;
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

function readEntries(text: string | null): Entry[] {
  try {
    const stored: unknown[] = JSON.parse(text ?? '[]');
    return stored.flatMap((one) => entry.safeParse(one).data ?? []);
  } catch {
    return [];
  }
}

export const sheetEvenings = new SheetEvenings({
  store: textStore,
  post: async (code, result) => (await connection()).postNightResult(code, result),
  now: Date.now,
});
