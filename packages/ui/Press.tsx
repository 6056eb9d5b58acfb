import type { Ref } from 'react';
import { Pressable, type PressableProps, type View } from 'react-native';

import { touchedButton } from '@/platform/touch-pause';

/**
 * The component that every button is made of. `Press.web.tsx` repairs what browsers do differently.
 */
export function Press(props: PressableProps & { ref?: Ref<View> }) {
  return <Pressable {...touchedButton} {...props} />;
}
