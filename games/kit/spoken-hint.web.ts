import type { View } from 'react-native';

/** React Native's own property is lost on the way to a browser's page, but for a `Press`. */
export const spokenHint = (text = '') => ({
  ref: (view: View | null) =>
    (view as unknown as HTMLElement | null)?.setAttribute('aria-description', text),
});
