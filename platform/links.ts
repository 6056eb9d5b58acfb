import { Linking } from 'react-native';

/** Returns the link that opened the app, or null if it was opened without one. */
export function initialLink(): Promise<string | null> {
  return Linking.getInitialURL();
}

const followers = new Set<(url: string) => void>();

/**
 * Calls `listener` with every link that reaches the running app. Returns a function that removes
 * the listener.
 */
export function onLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  followers.add(listener);
  return () => {
    followers.delete(listener);
    subscription.remove();
  };
}

/** Opens a link that was pasted into the app, as if the user had tapped it. */
export function followLink(url: string): void {
  for (const follow of followers) follow(url);
}

/** Opens an address outside the app. On a phone, throws if no app can open it. */
export async function openAddress(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** Opens the phone's settings, where the user can allow what the app may no longer ask for. */
export async function openAppSettings(): Promise<void> {
  await Linking.openSettings();
}
