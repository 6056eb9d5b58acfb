/*
 * Runs the app's online tables for tests, without a screen, over the transport that a test passes
 * in. A phone keeps one storage, one device id and one list of remembered tables for its whole
 * life, while it shows one table at a time. Opening a table waits until the list agrees with the
 * previous one, leaves that one, then attends the new one and looks for a seat. A hook closes the
 * tables that are still open after a test.
 */
import { randomUUID } from 'node:crypto';

import type { Transport } from '@/account/request';
import type { WebAccountClient } from '@/account/web-account/client';
import type { RoomGame } from '@/contracts/table/games';
import { MemoryStore } from '@/platform/memory-store';
import { createTableStore } from '@/rooms/active-tables/table-store';
import type { DurableRoomConfig } from '@/rooms/durable/config';
import { wasDeclined } from '@/rooms/lobby/late';
import { OnlineTable } from '@/rooms/online-table/online-table';
import type { TableOpening } from '@/rooms/online-table/parts/opening';
import { canReturn, offersForm, offersSeat } from '@/rooms/online-table/parts/table-state';
import { TableAttendant } from '@/rooms/online-table/table-attendant';
import { waitUntil } from '@/service/test-service';

type Owner = {
  name?: string;
  account?: WebAccountClient;
  /** Set if the app was built for a rooms service. */
  rooms?: DurableRoomConfig;
};

/**
 * Shared by all phones. Each function deletes itself while the hook goes through the set, which a
 * Set allows.
 */
const screens = new Set<() => void>();
afterEach(() => screens.forEach((close) => close()));

export const codeOf = (table: OnlineTable) => table.snapshot().room?.code;

/** Whether the page offers the form for a new table, and the way back to an earlier one. */
export const waysOf = (table: OnlineTable) => {
  const state = table.snapshot();
  return { form: offersForm(state), back: !state.room && canReturn(state) };
};

/** The app on one phone, which shows one online table after another. */
export function phoneAt(
  { origin: endpoint, transport }: { origin: string; transport: Transport },
  { name = 'Lina', account, rooms }: Owner = {},
) {
  const storage = new MemoryStore();
  const device = randomUUID();
  const headers = async () => {
    const token = await account?.accessToken();
    return {
      ...(token && { authorization: `Bearer ${token}` }),
      'x-lumora-games': 'color-cards@1',
    };
  };
  const tables = createTableStore({
    endpoint,
    storage: async () => storage,
    sessionHeaders: headers,
    onIdentityChange: (listener) => void account?.subscribeIdentity(listener),
    keepResult: async () => undefined,
    transport,
  });

  let shown: OnlineTable | null = null;
  let leave = () => {};
  account?.subscribeIdentity(() => void shown?.findSeat());
  // A room must be in the list exactly if its player was not declined, so a declined one counts as
  // settled once it is missing there. Without a room there is nothing to wait for.
  const isRemembered = () => {
    const room = shown?.snapshot().room;
    if (!room) return true;
    const isListed = tables.snapshot().tables.some(({ code }) => code === room.code);
    return isListed !== wasDeclined(room);
  };

  return {
    /** The tables that the home page offers to return to. */
    home: tables,
    open: async (initialGame: RoomGame, changes: Partial<TableOpening> = {}) => {
      // Has to come before leaving, which sets the shown table to null: the check would then pass
      // at once, and the next table could start from an outdated list.
      await waitUntil(isRemembered);
      leave();
      const opening: TableOpening = {
        lang: 'en',
        profile: { name, avatar: 0, ring: '#3DE0B0' },
        initialGame,
        solo: false,
        joinNow: false,
        createNow: false,
        sitNow: false,
        onIdentity: () => undefined,
        ...changes,
      };
      const table = new OnlineTable(opening, {
        rooms,
        endpoint,
        transport,
        // Waits for the account to settle before the token is read, which the headers of the list
        // don't do.
        headers: async () => {
          await account?.settled();
          return headers();
        },
        deviceId: async () => device,
        storage: async () => storage,
        sit: async () => undefined,
        uuid: randomUUID,
        tables: () => tables.snapshot().tables,
        forgetTable: (code) => tables.forgetTable(code),
        keepResult: async () => undefined,
        now: Date.now,
      });
      // Trying to open a socket throws, so no table here gets its updates that way.
      const createSocket = () => {
        throw new Error('no line');
      };
      const remember = (...seen: Parameters<typeof tables.rememberRoom>) =>
        tables.rememberRoom(...seen);
      const ports = { hasRoomsService: !!rooms, createSocket, remember };
      const stop = new TableAttendant(table, opening, ports).attend();
      leave = () => {
        screens.delete(leave);
        stop();
        table.close();
        shown = null;
      };
      screens.add(leave);
      shown = table;
      await table.findSeat();
      // The search for a seat can end before a solo table is ready, so this also waits for an
      // offered seat or a vote.
      if (opening.solo)
        await waitUntil(
          () => offersSeat(table.snapshot()) || table.snapshot().room?.phase === 'voting',
        );
      return table;
    },
  };
}
