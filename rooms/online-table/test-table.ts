import { TestService } from '@/account/test-service';
import type { RefusalCode } from '@/contracts/refusals';
import { trixTable } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';
import { MemoryStore } from '@/platform/memory-store';
import type { RoomSession } from '@/rooms/seat/room-session';
import { CODE, roomSession } from '@/rooms/seat/test-sessions';

import { OnlineTable } from './online-table';
import type { TableOpening } from './parts/opening';
import type { OnlineTablePorts } from './parts/ports';

type Reply = [status: number, body: unknown];

export const CREATE = 'POST /api/play/rooms';
const ROOM = `/api/play/rooms/${CODE}`;
export const [READ, JOIN, ACT] = [`GET ${ROOM}`, `POST ${ROOM}`, `PATCH ${ROOM}`];
export const [LOOK_UP, BIND] = [`GET ${ROOM}/account`, `POST ${ROOM}/account`];

/** The address of a player who has signed in. */
export const EMAIL = 'salma@example.com';

/** The id of the phone on which the table is open. */
export const DEVICE = '11111111-1111-4111-8111-111111111111';

export const refusal = (error: RefusalCode, more: object = {}): Reply => [409, { error, ...more }];

/** The table as the seat of `roomSession()` sees it. */
export const viewOf = (changes: object = {}): RoomView =>
  ({ ...trixTable, code: CODE, revision: 5, ...changes }) as unknown as RoomView;

const opened: TableOpening = {
  lang: 'en',
  profile: { name: 'Salma', avatar: 0, ring: '#3DE0B0' },
  initialGame: 'trix',
  solo: false,
  joinNow: false,
  createNow: false,
  sitNow: false,
  onIdentity: () => undefined,
};

/**
 * An online table for tests. Without `email`, the service no longer knows the session that the phone
 * keeps: the player is not signed in.
 */
export function testTable(changes: Partial<TableOpening> = {}, email?: string) {
  const seated: Reply = [200, viewOf()];
  const service = new TestService({
    'GET /api/account/session': email ? [200, { email }] : refusal('unauthenticated'),
    [READ]: seated,
    [ACT]: seated,
    [BIND]: seated,
    [LOOK_UP]: [200, { seat: null }],
    [CREATE]: ({ body }) => [200, viewOf({ selfId: body.playerId })],
    [JOIN]: ({ body }) => [200, viewOf({ selfId: body.playerId })],
  });
  const storage = new MemoryStore();
  const forgotten: string[] = [];
  let made = 0;
  const opening = { ...opened, ...changes };
  const ports: OnlineTablePorts = {
    endpoint: 'https://lumora.test',
    transport: service.transport,
    headers: async () => ({ authorization: 'Bearer session' }),
    deviceId: async () => DEVICE,
    storage: async () => storage,
    sit: async () => viewOf(),
    tables: () => [],
    forgetTable: (code) => forgotten.push(code),
    keepResult: async () => undefined,
    uuid: () => `${String((made += 1)).padStart(8, '0')}-0000-4000-8000-000000000000`,
    now: () => 1_777_665_600_000,
  };
  const table = new OnlineTable(opening, ports);

  const prefix = email ? `room.account.v1.${encodeURIComponent(email)}.` : '';
  const key = `${prefix}room.v2.room.${CODE}`;
  return {
    table,
    opening,
    ports,
    service,
    storage,
    forgotten,
    /** Saves a seat on the device, as if the player had been at the table before. */
    keep: (seatChanges: Partial<RoomSession> = {}) => {
      const seat = roomSession(seatChanges);
      storage.entries.set(key, JSON.stringify(seat));
      storage.entries.set(`${prefix}room.v2.last`, JSON.stringify({ code: CODE }));
      const used = [{ code: CODE, at: Date.now(), game: seat.game }];
      storage.entries.set(`${prefix}room.v2.used`, JSON.stringify(used));
      return seat;
    },
    kept: () => JSON.parse(storage.entries.get(key) ?? 'null'),
    sent: (to: string) => service.calls.filter((call) => call.to === to).map(({ body }) => body),
  };
}

/** Opens a table at which the player already has a seat. */
export async function seatedTable(...options: Parameters<typeof testTable>) {
  const world = testTable(...options);
  const seat = world.keep();
  await world.table.findSeat();
  return { ...world, seat };
}

/** Returns the code of the error that the screen shows; null if there is none. */
export const problemOf = (table: OnlineTable) => {
  const { problem } = table.snapshot();
  return problem && (problem.error as Error).message;
};
