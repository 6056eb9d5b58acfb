import { AppState } from 'react-native';

let dialogs = 0;

/** An open dialog takes the focus, too, yet nobody looks away from the app. Its end calls the result. */
export function holdWindowFocus(): () => void {
  dialogs += 1;
  return () => void (dialogs -= 1);
}

/** Tells when something lies over the app, such as the notification shade, and when it has gone. */
export function onWindowFocus(listener: (focused: boolean) => void): () => void {
  const subscriptions = [
    AppState.addEventListener('focus', () => listener(true)),
    AppState.addEventListener('blur', () => dialogs === 0 && listener(false)),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}
