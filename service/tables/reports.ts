/*
 * Stores the latest noted move of a computer player when someone reports it, and tells the caller
 * whether the report was new and in which game and phase it happened. A seat that no computer
 * holds, or whose computer has no noted move, is refused as not found.
 */
import type { BotReportResult } from '@/contracts/bot-report';
import type { Records } from '@/service/database';
import { Refusal } from '@/service/refusal';

import type { Table } from './table';

/** Stores the computer's moves that players have reported as bad, so that it can be improved. */
export class Reports {
  constructor(private readonly store: Records) {}

  add(table: Table, seat: number, at: number): BotReportResult {
    const player = table.players[seat]?.id ?? '';
    const move = table.bots.includes(player) ? table.computerMoves[player] : undefined;
    if (!move) throw new Refusal('not_found');
    const { seen, revision } = move;
    // The id joins table, revision and seat, so a second report of the same move inserts nothing
    // and `reported` is false.
    const { changes } = this.store.run(
      'INSERT INTO bot_report (id, at, record) VALUES (?, ?, ?) ON CONFLICT DO NOTHING',
      `${table.code}:${revision}:${seat}`,
      at,
      JSON.stringify(move),
    );
    const phase = seen.trix?.phase ?? seen.tarneeb?.phase ?? seen.colorCards?.round.phase;
    return {
      reported: changes > 0,
      game: table.game as BotReportResult['game'],
      phase: phase ?? seen.phase,
      contract: seen.trix?.contract ?? null,
    };
  }
}
