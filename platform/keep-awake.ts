import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import { AwakeScreen } from './awake-screen';

/** Not the default one, with which development builds hold the screen on all the time. */
const TAG = 'game';

export const awakeScreen = new AwakeScreen({
  hold: () => activateKeepAwakeAsync(TAG),
  release: () => deactivateKeepAwake(TAG),
});
