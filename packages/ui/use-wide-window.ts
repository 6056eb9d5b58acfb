import { useWindowDimensions } from 'react-native';

import { WIDE_WINDOW } from './layout';

/**
 * Whether there is more space beside each other than on any phone. Most such windows are those of
 * laptops, which are low.
 */
export const useWideWindow = (): boolean => useWindowDimensions().width >= WIDE_WINDOW;
