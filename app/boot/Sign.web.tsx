import { View } from 'react-native';

/**
 * The page's style draws the sign on this element (see `tools/setup/first-files.mjs`), so that it is
 * there at once. During development, it is missing.
 */
export const Sign = ({ size }: { size: number }) => (
  <View id="sign" style={{ width: size, height: size }} />
);
