/*
 * Ties an `OnlineTable` and its `TableAttendant` to the life of a screen. Both are built on the
 * first render with the app's own ports; an effect then starts them, and the component is drawn
 * from the observed state. Unmounting stops the attendant and closes the table.
 */
import { useEffect, useState } from 'react';

import { connection, deviceId } from '@/account/gatherings/connection';
import { serviceClock } from '@/account/service-clock';
import {
  invitationIdentitySettled,
  onInvitationIdentityChange,
} from '@/account/web-account/session-headers';
import { webOriginStore } from '@/account/web-origin';
import { watchForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { randomUuid } from '@/platform/random-uuid';
import { settings } from '@/platform/settings';
import { activeTables } from '@/rooms/active-tables/active-tables';
import { durableRoomConfig } from '@/rooms/durable/config';
import { keepTableResult } from '@/rooms/ending/keep-table-result';
import { liveAddress } from '@/rooms/live/live-address';
import type { ConnectionSocket } from '@/rooms/live/live-connection';
import { roomRequestHeaders } from '@/rooms/requests/request-headers';

import { OnlineTable } from './online-table';
import type { TableOpening } from './parts/opening';
import { TableAttendant } from './table-attendant';

const createSocket = (url: string, protocols: string[]) =>
  new WebSocket(liveAddress(url, settings.webOrigin), protocols) as unknown as ConnectionSocket;

const openTable = (opening: TableOpening) =>
  new OnlineTable(opening, {
    rooms: durableRoomConfig(),
    endpoint: settings.webOrigin,
    // Waits for the identity to settle before the headers are built, so a request made during a
    // change of identity is held until then.
    headers: async () => {
      await invitationIdentitySettled();
      return roomRequestHeaders();
    },
    deviceId,
    storage: webOriginStore,
    sit: async (gathering, code, seat) => (await connection()).sit(gathering, code, seat),
    tables: () => activeTables.snapshot().tables,
    forgetTable: (code) => activeTables.forgetTable(code),
    keepResult: keepTableResult,
    uuid: randomUuid,
    now: Date.now,
  });

/**
 * Keeps the online table of a screen while the screen is mounted. Returns its state and the table
 * itself.
 */
export function useOnlineTable(opening: TableOpening) {
  // The function form builds the table on the first render and keeps it; a later `opening` reaches
  // it through `follow` below.
  const [table] = useState(() => openTable(opening));
  // The attendant keeps the opening of the first render. With a rooms service it makes no
  // refresher, and `createSocket` and `now` go unused.
  const [attendant] = useState(
    () =>
      new TableAttendant(table, opening, {
        createSocket,
        now: serviceClock.now,
        hasRoomsService: durableRoomConfig() !== null,
        remember: (room, scope) => activeTables.rememberRoom(room, scope),
      }),
  );

  useEffect(() => table.follow(opening), [table, opening]);
  // The attendant subscribes before `findSeat` starts, so that it hears of the changes the search
  // makes. `opening` is left out of the dependencies because a new one would otherwise run the
  // cleanup and close the table while the screen is still open.
  useEffect(() => {
    const stopAttending = attendant.attend();
    void table.findSeat();
    const unwatch = watchForeground((active) => table.setVisible(active));
    const unsubscribe = onInvitationIdentityChange(() => void table.findSeat());
    return () => {
      unsubscribe();
      unwatch();
      stopAttending();
      table.close();
    };
  }, [table, attendant]);

  return [useObservable(table), table] as const;
}
