/*
 * Keeps one check-in object alive for the table on screen while the room code, token, account
 * binding and progression identity stay the same. Foreground changes are passed on to it. When the
 * identity changes, it is stopped and a counter goes up, which makes the effect clean up and build
 * a new one.
 */
import { useEffect, useState } from 'react';

import { deviceId } from '@/account/gatherings/connection';
import { serviceClock } from '@/account/service-clock';
import { watchForeground } from '@/platform/app-state';
import { progressionClient, watchProgressionIdentity } from '@/progression/client';

import { TableCheckIn } from './table-check-in';

/** Checks the player in at the table on screen, if the seat is bound to the account. */
export function useProgressionCheckIn(
  roomCode: string | undefined,
  token: string | undefined,
  accountBound = false,
): void {
  const [identity, setIdentity] = useState(0);
  useEffect(() => {
    if (!roomCode || !token || !accountBound) return;
    const client = progressionClient();
    if (!client) return;
    const checkIn = new TableCheckIn(
      { roomCode, token },
      {
        client,
        deviceId,
        now: serviceClock.now,
      },
    );
    const unwatch = watchProgressionIdentity(client, () => {
      checkIn.stop();
      // The number itself means nothing; a new value only reruns the effect.
      setIdentity((count) => count + 1);
    });
    const unlisten = watchForeground((active) => checkIn.setActive(active));
    return () => {
      checkIn.stop();
      client.invalidate();
      unwatch();
      unlisten();
    };
  }, [roomCode, token, accountBound, identity]);
}
