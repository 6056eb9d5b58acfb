import { AppState } from 'react-native';

/** Calls `listener` whenever the app comes to the foreground (true) or leaves it (false). */
export function onForeground(listener: (active: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
  return () => subscription.remove();
}

/** Like `onForeground`, but also calls `listener` at once with the current state. */
export function watchForeground(listener: (active: boolean) => void): () => void {
  listener(AppState.currentState === 'active');
  return onForeground(listener);
}
