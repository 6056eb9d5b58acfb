import * as Notifications from 'expo-notifications';

import { palette } from '@/packages/ui/palette';
import { onForeground } from '@/platform/app-state';
import { openAppSettings } from '@/platform/links';

export type Notice = { title: string; body: string };

export const canNotify = true;

const CHANNEL = 'lumora-games';
const MOST_NOTICES = 3;

let presented = false;

/** Also somebody who is using the app sees the notice, but nobody hears it. */
function presentInApp(): void {
  if (presented) return;
  presented = true;
  Notifications.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: false,
      shouldSetBadge: false,
    }),
  });
}

export async function noticeAllowed(): Promise<boolean> {
  try {
    return (await Notifications.getPermissionsAsync()).granted;
  } catch {
    return false;
  }
}

/** A phone that need not ask shows notices of channels that exist, so each notice sees to it. */
async function openChannel(): Promise<void> {
  await Notifications.setNotificationChannelAsync(CHANNEL, {
    name: 'نوفرة · الألعاب',
    importance: Notifications.AndroidImportance.DEFAULT,
    lightColor: palette.mint,
    lockscreenVisibility: Notifications.AndroidNotificationVisibility.PRIVATE,
  });
}

const comingBack = () =>
  new Promise<void>((resolve) => {
    const stop = onForeground((active) => {
      if (!active) return;
      stop();
      resolve();
    });
  });

/** Asks the user or, when the phone no longer lets the app ask, leads to the app's settings. */
export async function askNotice(): Promise<boolean> {
  try {
    await openChannel();
    const { granted, canAskAgain } = await Notifications.getPermissionsAsync();
    if (granted) return true;
    if (canAskAgain) return (await Notifications.requestPermissionsAsync()).granted;
    const back = comingBack();
    await openAppSettings();
    await back;
    return await noticeAllowed();
  } catch {
    return false;
  }
}

export async function notice(notices: readonly Notice[]): Promise<void> {
  if (notices.length === 0 || !(await noticeAllowed())) return;
  try {
    presentInApp();
    await openChannel();
    for (const content of notices.slice(0, MOST_NOTICES)) {
      await Notifications.scheduleNotificationAsync({
        content: { ...content, sound: false },
        trigger: { channelId: CHANNEL },
      });
    }
  } catch {
    // The games are on the home page all the same.
  }
}
