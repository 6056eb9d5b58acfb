import { BackHandler } from 'react-native';

/**
 * Calls `press` for the phone's back key; it tells whether it has dealt with it. The newest
 * listener is asked first. Returns how to stop.
 */
export function onBackKey(press: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', press);
  return () => subscription.remove();
}
