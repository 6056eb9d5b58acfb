import { z } from 'zod';

import type { Locale } from '@/contracts/locales';
import { roomAction, type RoomAction } from '@/contracts/table/action';
import { createRoomInput } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import { roomCode, roomIdentity, type RoomIdentity } from '@/contracts/table/identity';
import type { GatheringTableContext } from '@/gatherings/context';

export type RoomGathering = Pick<
  GatheringTableContext,
  'nuvraCode' | 'hostToken' | 'guests' | 'myGuestId' | 'nuvraName' | 'computer' | 'partners'
>;

/** The seat of this device at an online table. */
export type RoomSession = {
  kind: 'create' | 'join';
  identity: RoomIdentity;
  /** Of the request that opened or joined the table; repeated when the request is. */
  requestId: string;
  game: RoomGame;
  locale: Locale;
  partners?: true;
  level?: 2 | 3;
  dominoRules?: 'levantine';
  /** Against computer players only. */
  solo?: true;
  gathering?: RoomGathering;
  /** None until the service has answered the request for a new table. */
  code?: string;
  /** When the table ends, as it was heard with the seat. */
  expiresAt?: string;
  /** The computer's chair that somebody who came late has asked for. */
  seat?: number;
  accountBound?: true;
  /** The seat is being taken over from another device, in place of `previous`. */
  recovery?: { requestId: string; token: string; previous?: RoomSession };
  /** Sent, and not yet answered. */
  pending?: RoomAction;
};

const { requestId, game, locale } = createRoomInput.shape;

const stored = z.object({
  kind: z.enum(['create', 'join']),
  identity: roomIdentity,
  requestId,
  game,
  locale,
  gathering: z.object({ nuvraCode: z.string(), hostToken: z.string().optional() }).optional(),
  code: z.union([z.literal(''), roomCode]).optional(),
  recovery: z.object({ requestId: z.string(), token: z.string() }).optional(),
  pending: roomAction.optional(),
});

export const isRoomSession = (value: unknown): value is RoomSession =>
  stored.safeParse(value).success;
