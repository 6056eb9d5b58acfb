/*
 * Lists the computer players that can be reported at a card table, and sends the report about one
 * of them. The `seat` from `reportableBots` is what `postBotReport` sends to the service. A
 * request that fails comes back as an outcome, so callers need not catch it.
 */
import { fetchJson, type RequestHeaders, type Transport } from '@/account/request';
import type { BotReportInput } from '@/contracts/bot-report';
import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';

/** Returns the computer players whose last move the player at this phone may report. */
export function reportableBots({ game, selfId, players, bots = [] }: RoomView) {
  const ids = new Set(bots.map(({ id }) => id));
  if (!isCardGame(game) || ids.has(selfId)) return [];
  // Numbers and filters in one pass, so `seat` stays the place among all players. Filtered first,
  // bots at 1 and 3 would become 0 and 1.
  return players.flatMap(({ id, name }, seat) => (ids.has(id) ? { seat, name } : []));
}

export type BotReportOutcome = 'sent' | 'already' | 'none' | 'failed';

type BotReport = {
  endpoint: string;
  code: string;
  token: string;
  seat: number;
  /** Returns the headers that identify the signed-in account. */
  headers?: () => Promise<RequestHeaders>;
  transport?: Transport;
};

export async function postBotReport(report: BotReport): Promise<BotReportOutcome> {
  const { endpoint, code, token, seat, headers, transport } = report;
  if (!endpoint) return 'failed';
  try {
    const { ok, status, body } = await fetchJson(
      `${endpoint}/api/play/rooms/${encodeURIComponent(code)}/bot-report`,
      {
        method: 'POST',
        // The token comes last so that it wins over one in the account's headers.
        headers: async () => ({ ...(await headers?.()), 'x-player-token': token }),
        body: { seat } satisfies BotReportInput,
        transport,
      },
    );
    // Has to come before the check of `ok`, which would turn a 404 into 'failed'.
    if (status === 404) return 'none';
    if (!ok) return 'failed';
    return (body as { reported?: unknown } | null)?.reported === false ? 'already' : 'sent';
  } catch {
    return 'failed';
  }
}
