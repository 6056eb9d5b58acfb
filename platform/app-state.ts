import { AppState } from 'react-native';

/** Calls `listener` whenever the app comes to the foreground (true) or leaves it (false). */
export function onForeground(listener: (active: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
  return () => subscription.remove();
}
