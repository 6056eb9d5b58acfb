import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';

/**
 * Returns a function that gives one of the phone's own pulses, unless the user has turned them off.
 * Every version of Android has those below, and gives the shorter one also if the phone's motor has
 * only one strength. A weak pulse made by hand would be a long buzz there.
 */
const pulse = (type: AndroidHaptics) => () =>
  void performAndroidHapticsAsync(type).catch(() => undefined);

const tick = pulse(AndroidHaptics.Context_Click);

export const haptics = {
  selection: tick,
  light: tick,
  success: pulse(AndroidHaptics.Long_Press),
};
