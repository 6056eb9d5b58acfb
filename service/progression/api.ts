/*
 * Registers the routes through which a signed-in player reads their progression, hides from the
 * weekly board, reports local games and checks in at a table. Each handler takes the account from
 * `requireAccount`, not from the request's body, and passes its id on to `progression` or
 * `checkIns`, which do the work.
 */
import { z } from 'zod';

import { instant } from '@/contracts/fields';
import {
  progressionBoard,
  progressionCheckIn,
  progressionLocalGame,
  progressionLocalGameResult,
  progressionPreference,
  progressionProfile,
} from '@/contracts/progression';
import { requireAccount } from '@/service/accounts/api';
import { type Api, OK, okReply } from '@/service/http';
import { RateLimit } from '@/service/limits';

import type { CheckIns } from './check-ins';
import type { Progression } from './progression';

const PATH = '/api/account/progression';
const CHECK_AGAIN_MS = 10 * 60_000;
const HOUR = 60 * 60_000;

type Options = { progression: Progression; checkIns: CheckIns; now: () => number };

export function progressionApi(api: Api, { progression, checkIns, now }: Options): void {
  // Enough for a phone that was offline for a week and then sends 80 games at once. There is a
  // limit because each game is stored for good.
  const localGames = new RateLimit(160, HOUR, now);

  api.on('GET', PATH, {
    reply: progressionProfile,
    // This is more than a read: asking for a profile also credits evenings that have ended.
    handle: (ask) => progression.profile(requireAccount(ask).id),
  });
  api.on('PATCH', PATH, {
    body: progressionPreference,
    reply: okReply,
    handle: (ask) => {
      progression.hide(requireAccount(ask).id, ask.body.weeklyBoardOptOut);
      return OK;
    },
  });
  api.on('GET', `${PATH}/weekly`, {
    reply: progressionBoard,
    handle: (ask) => progression.board(requireAccount(ask).id),
  });
  api.on('POST', `${PATH}/local-game`, {
    body: progressionLocalGame,
    reply: progressionLocalGameResult,
    handle: (ask) => {
      const { id } = requireAccount(ask);
      // Has to come before the credit, which stores the game. The limit of 160 leaves room for two
      // batches of 80 in an hour.
      localGames.countAttempt(id, ask.body.gameId);
      return { recorded: true, ...progression.creditLocalGame(id, ask.body) };
    },
  });
  api.on('POST', `${PATH}/check-in`, {
    body: progressionCheckIn,
    reply: z.object({ checkedIn: z.boolean(), nextCheckAt: instant }),
    handle: (ask) => {
      // The device comes after the spread, so it replaces a `deviceId` from the body. `add` throws
      // if the seat or the device belongs to another account, and then no next check is announced.
      checkIns.add(requireAccount(ask).id, { ...ask.body, deviceId: ask.device! });
      return { checkedIn: true, nextCheckAt: new Date(now() + CHECK_AGAIN_MS).toISOString() };
    },
  });
}
