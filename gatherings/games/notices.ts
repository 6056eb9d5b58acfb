import * as Notifications from 'expo-notifications';

import { palette } from '@/packages/ui/palette';
import { onForeground } from '@/platform/app-state';
import { openAppSettings } from '@/platform/links';

export type PhoneNotice = { title: string; body: string };

export const canNotify = true;

/**
 * Android never changes the sound and vibration of a channel, not even if it is deleted and made
 * again: new ones need a new name.
 */
const CHANNEL = 'lumora-games-2';
/** The channel of earlier versions of the app. Its notices do not vibrate. */
const FORMER_CHANNEL = 'lumora-games';
/** In milliseconds, a pause first. The library silences a notice that does not name it, too. */
const VIBRATION = [0, 250, 250, 250];
const MOST_NOTICES = 3;

let presented = false;

/** Shows notices also while the app is in use, but without a sound or a vibration. */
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

/**
 * Android shows notices only in a channel that exists. It is made before each notice, because older
 * phones need no permission and never get to `askNotice`.
 */
async function openChannel(): Promise<void> {
  const former = await Notifications.getNotificationChannelAsync(FORMER_CHANNEL);
  await Notifications.setNotificationChannelAsync(CHANNEL, {
    name: 'نوفرة · الألعاب',
    // The user may have turned the former channel off.
    importance: former?.importance ?? Notifications.AndroidImportance.DEFAULT,
    sound: null,
    vibrationPattern: VIBRATION,
    lightColor: palette.mint,
    lockscreenVisibility: Notifications.AndroidNotificationVisibility.PRIVATE,
  });
  if (former) await Notifications.deleteNotificationChannelAsync(FORMER_CHANNEL);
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

export async function notice(notices: readonly PhoneNotice[]): Promise<void> {
  if (notices.length === 0 || !(await noticeAllowed())) return;
  try {
    presentInApp();
    await openChannel();
    for (const content of notices.slice(0, MOST_NOTICES)) {
      await Notifications.scheduleNotificationAsync({
        content: { ...content, sound: false, vibrate: VIBRATION },
        trigger: { channelId: CHANNEL },
      });
    }
  } catch {
    // The games are shown on the home page even without a notice.
  }
}

export async function clearNotices(): Promise<void> {
  try {
    await Notifications.dismissAllNotificationsAsync();
  } catch {
    // They go the next time that the user comes back to the app.
  }
}
