import { AppState } from 'react-native';

/** Tells when something lies over the app, such as the notification shade, and when it has gone. */
export function onWindowFocus(listener: (focused: boolean) => void): () => void {
  const subscriptions = [
    AppState.addEventListener('focus', () => listener(true)),
    AppState.addEventListener('blur', () => listener(false)),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}
