import { z } from 'zod';

import { avatarId, trimmedText, uuid } from '@/contracts/fields';
import { MAX_NAME } from '@/contracts/names';

export const roomCode = z.string().regex(/^[0-9A-F]{12}$/);

/** The secret that opens a player's seat. */
export const roomToken = z.string().regex(/^[a-zA-Z0-9-]{64,100}$/);

/** A player who sits down, as their phone introduces them to the service. */
export const roomIdentity = z.strictObject({
  playerId: uuid,
  token: roomToken,
  name: trimmedText(1, MAX_NAME),
  avatarId,
});
export type RoomIdentity = z.infer<typeof roomIdentity>;

/** A player as everybody at the table sees them. */
export const roomPlayer = z.object({ id: uuid, name: z.string(), avatarId });
export type RoomPlayer = z.infer<typeof roomPlayer>;
