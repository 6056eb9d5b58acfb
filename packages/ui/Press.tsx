import type { Ref } from 'react';
import { Pressable, type PressableProps, type View } from 'react-native';

import { meetButton } from '@/platform/touch-pause';

import { useStableCallback } from './use-stable-callback';

/**
 * The component that every button is made of. `Press.web.tsx` repairs what browsers do differently.
 */
export function Press(props: PressableProps & { ref?: Ref<View> }) {
  const label = useStableCallback(() => props['aria-label']);
  return (
    <Pressable onTouchStart={({ currentTarget }) => meetButton(currentTarget, label)} {...props} />
  );
}
