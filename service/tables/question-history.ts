import { remember } from '@/games/questions/question-order';
import type { Records } from '@/service/database';

import type { Table } from './table';

/**
 * How long a phone's questions are kept after its last game with the same list. The privacy page
 * says so.
 */
const KEPT_MS = 183 * 24 * 60 * 60_000;

/**
 * Names the list from which a table's questions come. Only proverbs differ between the languages,
 * and quick proverbs are among the proverbs of the other game.
 */
const listOf = ({ game, locale }: Table): string =>
  game === 'proverb' || game === 'speed' ? `proverb ${locale}` : game;

/** Returns the game's own questions: before it begins, `asked` may contain those of other tables. */
const questionsOf = ({ state, asked }: Table): readonly number[] => (state === null ? [] : asked);

const phonesAt = ({ keys }: Table): string[] =>
  keys.flatMap(({ device, gone }) => (device && !gone ? [device] : []));

/**
 * Keeps for each phone which questions it was asked and when, so that friends who meet every week
 * get new ones.
 */
export class QuestionHistory {
  constructor(
    private readonly store: Records,
    private readonly now: () => number,
  ) {}

  /**
   * Notes the questions of a game that begins, and takes back those that it has not reached when its
   * table is closed.
   */
  update(before: Table, after: Table): void {
    const [dropped, asked] = [questionsOf(before), questionsOf(after)];
    if (String(dropped) === String(asked)) return;
    const now = this.now();
    const changes = Object.fromEntries([
      // `json_patch` deletes what is null.
      ...dropped.map((question) => [question, null]),
      ...asked.map((question) => [question, now]),
    ]);
    for (const phone of phonesAt(after)) {
      this.store.run(
        `INSERT INTO asked_questions (phone, list, latest, questions)
         VALUES (?1, ?2, ?3, json_patch('{}', ?4))
         ON CONFLICT DO UPDATE SET latest = ?3, questions = json_patch(questions, ?4)`,
        phone,
        listOf(after),
        now,
        JSON.stringify(changes),
      );
    }
  }

  /**
   * Returns what a new game at this table should not ask, the oldest first: the questions of the
   * evening's tables and, as if they were newer, those that these players were asked anywhere.
   */
  askedBefore(table: Table, evening: readonly Table[]): number[] {
    const nearby = evening
      .filter((other) => listOf(other) === listOf(table))
      .sort((one, other) => (one.begunAt ?? 0) - (other.begunAt ?? 0));
    return [...nearby.map(questionsOf), this.askedAnywhere(table)].reduce<number[]>(
      (asked, more) => remember(asked, more),
      [...table.asked],
    );
  }

  /** Forgets what the phone with this hash was asked. */
  forget(phone: string): void {
    this.store.run('DELETE FROM asked_questions WHERE phone = ?', phone);
  }

  deleteOld(): void {
    this.store.run('DELETE FROM asked_questions WHERE latest < ?', this.now() - KEPT_MS);
  }

  /** Returns what at least one of the phones at this table was asked, the oldest first. */
  private askedAnywhere(table: Table): number[] {
    const found = this.store.all<{ question: string }>(
      `SELECT asked.key AS question
       FROM asked_questions JOIN json_each(questions) AS asked
       WHERE list = ? AND phone IN (SELECT value FROM json_each(?))
       GROUP BY asked.key ORDER BY max(asked.value)`,
      listOf(table),
      JSON.stringify(phonesAt(table)),
    );
    return found.map(({ question }) => Number(question));
  }
}
