import { z } from 'zod';

import type { Locale } from '@/contracts/locales';
import { roomAction, type RoomAction } from '@/contracts/table/action';
import { createRoomInput, type NewTableOptions } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import { roomCode, roomIdentity, type RoomIdentity } from '@/contracts/table/identity';
import type { GatheringTableContext } from '@/gatherings/context';

export type RoomGathering = NewTableOptions &
  Pick<
    GatheringTableContext,
    'nuvraCode' | 'hostToken' | 'guests' | 'myGuestId' | 'nuvraName' | 'computer'
  >;

/** The seat of this device at an online table. */
export type RoomSession = NewTableOptions & {
  kind: 'create' | 'join';
  identity: RoomIdentity;
  /**
   * The id of the request that opened or joined the table. If the request is repeated, it has the
   * same id.
   */
  requestId: string;
  game: RoomGame;
  locale: Locale;
  /** Set if the table was opened to play against computer players only. */
  solo?: true;
  gathering?: RoomGathering;
  /** Missing until the service has answered the request for a new table. */
  code?: string;
  /** When the table ends, as far as this was known when the player sat down. */
  expiresAt?: string;
  /** The chair that a player who came after the start has asked for; missing once they have it. */
  seat?: number;
  accountBound?: true;
  /**
   * Set while this device takes the seat over from another one; `previous` is the seat that it had
   * before.
   */
  recovery?: { requestId: string; token: string; previous?: RoomSession };
  /** An action that was sent and has no answer yet. */
  pending?: RoomAction;
};

/** Whether the service has given the player this seat; before that, they have only asked for it. */
export const wasGranted = ({ expiresAt, accountBound, seat }: RoomSession): boolean =>
  seat === undefined && (expiresAt !== undefined || accountBound === true);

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
