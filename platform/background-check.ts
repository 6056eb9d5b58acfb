import { registerTaskAsync, unregisterTaskAsync } from 'expo-background-task';
import { defineTask, getTaskOptionsAsync } from 'expo-task-manager';
import { Platform } from 'react-native';

const TASK = 'lumora-check';

/**
 * Sets what Android runs while the app is in the background. Must be called while the app's script
 * loads: if the app has been ended, Android loads only this script for the check, and no screen.
 */
export function onBackgroundCheck(check: () => Promise<void>): void {
  defineTask(TASK, check);
}

/**
 * Lets Android run the check after this time, or later if that saves battery; null cancels it. Unless
 * the check plans the next one, it is repeated after the same time. If this time is planned already,
 * the phone goes on waiting, and does not begin anew.
 */
export async function planBackgroundCheck(minutes: number | null): Promise<void> {
  // Android 7 would run each planned check at once.
  if (Number(Platform.Version) < 26) return;
  const planned = await getTaskOptionsAsync<{ minimumInterval: number } | null>(TASK);
  if (planned?.minimumInterval === minutes) return;
  await unregisterTaskAsync(TASK);
  if (minutes !== null) await registerTaskAsync(TASK, { minimumInterval: minutes });
}
