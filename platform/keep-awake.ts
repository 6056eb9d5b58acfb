import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import { AwakeScreen } from './awake-screen';

/**
 * A tag of its own, because development builds use the default one to keep the screen on all the
 * time.
 */
const TAG = 'game';

export const awakeScreen = new AwakeScreen({
  hold: () => activateKeepAwakeAsync(TAG),
  release: () => deactivateKeepAwake(TAG),
});
