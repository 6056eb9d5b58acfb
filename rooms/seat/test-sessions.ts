/*
 * Supplies a joined seat with fixed ids, in which a test overrides whole top-level fields through
 * `changes`.
 */
import type { RoomSession } from './room-session';

export const CODE = '0A1B2C3D4E5F';

/**
 * Pass 1 to 9: 0 gives the default player's id, and 10 a first group that is too long.
 */
export const uuidOf = (digit: number) => `${digit}0000000-0000-4000-8000-000000000000`;

/** A seat as this device keeps it, for tests. */
export const roomSession = (changes: Partial<RoomSession> = {}): RoomSession => ({
  kind: 'join',
  identity: {
    playerId: '00000000-0000-4000-8000-000000000000',
    token: uuidOf(1) + uuidOf(2),
    name: 'سلمى',
    avatarId: 1,
  },
  requestId: uuidOf(3),
  game: 'trix',
  locale: 'ar',
  code: CODE,
  ...changes,
});
