import { AppState } from 'react-native';

let dialogs = 0;

/**
 * Called when a dialog opens, which takes the focus although the user still looks at the app. Call
 * the returned function when it closes.
 */
export function holdWindowFocus(): () => void {
  dialogs += 1;
  return () => void (dialogs -= 1);
}

/**
 * Calls `listener` with false when something covers the app, such as the notification shade, and
 * with true when it is visible again.
 */
export function onWindowFocus(listener: (focused: boolean) => void): () => void {
  const subscriptions = [
    AppState.addEventListener('focus', () => listener(true)),
    AppState.addEventListener('blur', () => dialogs === 0 && listener(false)),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}
