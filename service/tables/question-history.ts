import { remember } from '@/games/party/question-order';

import type { Table } from './table';

/** What one table has asked, and the phones of those who played there. */
type AskedRound = Pick<Table, 'gathering' | 'asked'> & {
  /** See `listOf`. */
  list: string;
  /** When the game began. */
  at: number;
  phones: readonly string[];
};

/**
 * Names the list from which a table's questions come. "Who among us" and "This or that" ask the same
 * in every language, and quick proverbs are among the proverbs of the other game.
 */
function listOf({ game, locale }: Table): string {
  if (game === 'who' || game === 'two') return game;
  return `${game === 'speed' ? 'proverb' : game} ${locale}`;
}

const phonesAt = ({ keys }: Table): string[] =>
  keys.flatMap(({ device, gone }) => (device && !gone ? [device] : []));

/**
 * Remembers what the tables have asked for as long as their records exist: friends often come back
 * to a game when its last table has long left the memory.
 */
export class QuestionHistory {
  private readonly rounds = new Map<string, AskedRound>();

  add(table: Table): void {
    const { code, gathering, asked, state, begunAt, openedAt } = table;
    // Before the game begins, `asked` may contain the questions of other tables.
    if (state === null || asked.length === 0) return;
    const at = begunAt ?? openedAt;
    this.rounds.set(code, { gathering, asked, at, list: listOf(table), phones: phonesAt(table) });
  }

  /** Forgets all tables but these. */
  keepOnly(codes: readonly string[]): void {
    const kept = new Set(codes);
    for (const code of this.rounds.keys()) if (!kept.has(code)) this.rounds.delete(code);
  }

  /**
   * Returns what a new game at this table should not ask, the oldest first: the questions of the
   * gathering's tables and, as if they were newer, those that these players were asked anywhere.
   */
  askedBefore(table: Table): number[] {
    const list = listOf(table);
    const phones = new Set(phonesAt(table));
    const alike = [...this.rounds.values()].filter((round) => round.list === list);
    const nearby = alike.filter(({ gathering }) => gathering && gathering === table.gathering);
    const own = alike.filter((round) => round.phones.some((phone) => phones.has(phone)));
    return [nearby, own]
      .flatMap((rounds) => rounds.sort((one, other) => one.at - other.at))
      .reduce((asked, round) => remember(asked, round.asked), [...table.asked]);
  }
}
