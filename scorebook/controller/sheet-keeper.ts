import type { Locale } from '@/contracts/locales';
import { saveGameResult } from '@/games/history/game-history';
import type { DeviceStoreHandle } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { keepScoreSheetOnce } from '@/scorebook/engine/storage/keep-once';
import { discardSheet } from '@/scorebook/engine/storage/open-list';
import { playerUuid } from '@/scorebook/engine/storage/result';
import {
  archiveSheet,
  type OpenSheets,
  readLastSheet,
  readOpenSheets,
  writeSheet,
} from '@/scorebook/engine/storage/sheets';
import { discardUnreadable } from '@/scorebook/engine/storage/single-sheet';
import { nightResultOf } from '@/scorebook/evening/night-result';
import type { SheetEvenings } from '@/scorebook/evening/sheet-evenings';

import { openWhenFree } from './open-store';
import type { Problem } from './problem';

export type ScoreBookPorts = {
  openStore(): Promise<DeviceStoreHandle>;
  openHistory(): Promise<KeyValueStore>;
  evenings: SheetEvenings;
  now(): number;
  uuid(): string;
};

/**
 * Keeps score sheets in the device's store, and the results of finished games in the history and
 * for their evening.
 */
export class SheetKeeper {
  private handle: DeviceStoreHandle | null = null;
  private readonly openedAt: number;

  constructor(
    private readonly ports: ScoreBookPorts,
    /** The code of the gathering that the score book was opened from, or null. */
    private readonly gathering: string | null,
    private lang: Locale,
  ) {
    this.openedAt = ports.now();
  }

  /**
   * Sets the language in which results are written. It matters for a team without a name, which is
   * called by its members, as in "Sami & Lina".
   */
  setLanguage(lang: Locale): void {
    this.lang = lang;
  }

  /** Opens the device's store, and reads the open games and the one that was kept last. */
  async load(): Promise<OpenSheets & { last: ScoreSheet | null }> {
    this.handle ??= await openWhenFree(this.ports.openStore);
    const { store } = this.handle;
    const [found, last] = await Promise.all([
      readOpenSheets(store),
      readLastSheet(store).catch(() => null),
    ]);
    return { ...found, last: last?.kind === 'sheet' ? last.sheet : null };
  }

  /** Reads the open games again; null if the device's store is not open. */
  async readOpen(): Promise<OpenSheets | null> {
    return this.handle && readOpenSheets(this.handle.store);
  }

  close(): void {
    this.handle?.release();
    this.handle = null;
  }

  /** Stores an open game. Returns why that has failed, or null. */
  async write(sheet: ScoreSheet): Promise<Problem | null> {
    const written = this.handle && (await writeSheet(this.handle.store, sheet));
    if (written?.ok) return null;
    return written?.error === 'storage_full' ? 'openFull' : 'saveFailed';
  }

  async discard(id: string): Promise<void> {
    if (this.handle) await discardSheet(this.handle.store, id);
    await this.ports.evenings.leave(id);
  }

  async discardUnreadable(): Promise<void> {
    if (this.handle) await discardUnreadable(this.handle.store).catch(() => false);
  }

  /**
   * Takes a confirmed sheet off the open games. If this fails, the store may still list it there. It
   * is then archived when the score book is next opened.
   */
  async archive(sheet: ScoreSheet): Promise<void> {
    if (this.handle) await archiveSheet(this.handle.store, sheet);
  }

  /** Puts a confirmed sheet into the history. Resolves to whether the history has it. */
  async intoHall(sheet: ScoreSheet): Promise<boolean> {
    try {
      const history = await this.ports.openHistory();
      await keepScoreSheetOnce(history, sheet, saveGameResult, { lang: this.lang });
      return true;
    } catch {
      return false;
    }
  }

  /**
   * Notes a game for its evening, when it begins and when it ends. At its beginning, only the page
   * from which the score book was opened matters.
   */
  async joinEvening({ id, players, rounds, endedAt }: ScoreSheet): Promise<void> {
    const lastRound = rounds.at(-1);
    // A game that is only ended here may have been played elsewhere.
    const isOld = lastRound && Date.parse(lastRound.at) < this.openedAt;
    const page = isOld ? null : this.gathering;
    if (!page && !endedAt) return;
    const seat = players.findIndex(({ me }) => me);
    const me = seat < 0 ? undefined : playerUuid(id, seat);
    await this.ports.evenings.join(id, page, { lastPage: this.gathering, me });
  }

  /** Tells the evening that a game is over, or that it goes on after all. */
  async noteEnd(sheet: ScoreSheet): Promise<void> {
    const { evenings } = this.ports;
    await this.joinEvening(sheet);
    await evenings.note(sheet.id, nightResultOf(sheet));
    // The result itself is sent later, but its evening can be found now.
    void evenings.send();
  }

  async tellEvening(sheet: ScoreSheet): Promise<void> {
    const { evenings } = this.ports;
    const result = nightResultOf(sheet);
    if (result) await evenings.finish(sheet.id, result);
    void evenings.send();
  }
}
