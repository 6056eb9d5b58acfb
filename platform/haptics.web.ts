import * as Haptics from 'expo-haptics';

const ignore = () => undefined;

/**
 * Errors are ignored, as a phone may have no vibration motor or the user may have turned it off.
 */
export const haptics = {
  selection: () => void Haptics.selectionAsync().catch(ignore),
  light: () => void Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light).catch(ignore),
  success: () =>
    void Haptics.notificationAsync(Haptics.NotificationFeedbackType.Success).catch(ignore),
};
