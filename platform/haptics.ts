import * as Haptics from 'expo-haptics';

const ignore = () => undefined;

/** A phone without a vibration motor, or with it switched off, simply stays still. */
export const haptics = {
  selection: () => void Haptics.selectionAsync().catch(ignore),
  light: () => void Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light).catch(ignore),
  success: () =>
    void Haptics.notificationAsync(Haptics.NotificationFeedbackType.Success).catch(ignore),
};
