import { Linking } from 'react-native';

/** The link that opened the app, if one did. */
export function initialLink(): Promise<string | null> {
  return Linking.getInitialURL();
}

const followers = new Set<(url: string) => void>();

/** Calls `listener` with every link that reaches the running app; returns how to stop it. */
export function onLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  followers.add(listener);
  return () => {
    followers.delete(listener);
    subscription.remove();
  };
}

/** For a link that was pasted into the app: it leads where a tap on it would have led. */
export function followLink(url: string): void {
  for (const follow of followers) follow(url);
}

/** Leaves the app; fails when nothing on the device can open the address. */
export async function openAddress(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** Where the user allows what the phone no longer lets the app ask for. */
export async function openAppSettings(): Promise<void> {
  await Linking.openSettings();
}
