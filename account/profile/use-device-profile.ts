/*
 * Gives a component the device profile and the actions that change it. One `ProfileKeeper` holds
 * the state: it is connected to the account port, loads again when the app comes to the
 * foreground, and renders the component again through `useObservable`.
 */
import { useCallback, useEffect, useState } from 'react';

import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { privateStore } from '@/platform/private-store';

import type { AccountProfilePort, DeviceProfile } from './device-profile';
import { ProfileKeeper, type ProfileState } from './profile-keeper';

export type DeviceProfileControls = ProfileState & {
  save(profile: DeviceProfile): Promise<void>;
  adoptIdentity: ProfileKeeper['adoptIdentity'];
  followGuest: ProfileKeeper['followGuest'];
  reload(): Promise<void>;
};

export function useDeviceProfile(port: AccountProfilePort | null): DeviceProfileControls {
  // The initializer runs only on the first render, so the same keeper stays when `port` changes.
  const [keeper] = useState(() => new ProfileKeeper(() => privateStore('device-profile')));
  // What `connect` returns is the effect's cleanup, which React runs before it connects another
  // port.
  useEffect(() => keeper.connect(port), [keeper, port]);
  // The profile may have been changed on another phone with the same account, or in another page of
  // the same browser.
  useEffect(() => onForeground((active) => void (active && keeper.load())), [keeper]);

  const state = useObservable(keeper);
  const save = useCallback((profile: DeviceProfile) => keeper.save(profile), [keeper]);
  const learn = useCallback<ProfileKeeper['adoptIdentity']>(
    (...who) => keeper.adoptIdentity(...who),
    [keeper],
  );
  const followGuest = useCallback<ProfileKeeper['followGuest']>(
    (guest) => keeper.followGuest(guest),
    [keeper],
  );
  const reload = useCallback(() => keeper.load(), [keeper]);
  return { ...state, save, adoptIdentity: learn, followGuest, reload };
}
