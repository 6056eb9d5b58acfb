import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { contentFrameWidth } from '@/packages/ui/layout';

/** Returns the width that the page frame leaves for a level page. */
export function useLevelColumn(): number {
  const { width } = useWindowDimensions();
  return contentFrameWidth(width, 'reading', useSafeAreaInsets()) - 32;
}
