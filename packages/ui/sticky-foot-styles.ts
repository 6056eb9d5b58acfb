import { StyleSheet } from 'react-native';

import { palette } from './palette';

/** The free space between the foot and the lower edge. */
export const FOOT_MARGIN = 6;

export const footStyles = StyleSheet.create({
  whole: { gap: 14 },
  /**
   * The shadow sets the foot off from what it covers, and the ground keeps that from shining through
   * a disabled button.
   */
  foot: {
    borderRadius: 16,
    backgroundColor: palette.night,
    boxShadow: `0 -4px 14px 4px ${palette.night}`,
  },
});
