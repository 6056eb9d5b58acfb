import type { View } from 'react-native';

/**
 * In a browser, only `Press` passes `accessibilityHint` on, so other views need the attribute
 * itself.
 */
export const spokenHint = (text = '') => ({
  ref: (view: View | null) =>
    (view as unknown as HTMLElement | null)?.setAttribute('aria-description', text),
});
