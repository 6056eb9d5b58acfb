import { BackHandler } from 'react-native';

/**
 * Calls `press` when the user presses the phone's back key, unless a newer listener has handled it.
 * `press` returns whether it has handled the key. Returns a function that removes the listener.
 */
export function onBackKey(press: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', press);
  return () => subscription.remove();
}
