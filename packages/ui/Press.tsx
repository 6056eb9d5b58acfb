import type { Ref } from 'react';
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native';

import { meetButton } from '@/platform/touch-pause';

import { useStableCallback } from './use-stable-callback';

/** Removes the shadow of a dimmed button, of which Android would only draw what lies in its corners. */
function cutShadow(style: StyleProp<ViewStyle>): StyleProp<ViewStyle> {
  const { opacity = 1, boxShadow } = StyleSheet.flatten(style) ?? {};
  return boxShadow && Number(opacity) < 1 ? [style, { boxShadow: undefined }] : style;
}

/**
 * The component that every button is made of. `Press.web.tsx` repairs what browsers do differently.
 */
export function Press({ style, ...props }: PressableProps & { ref?: Ref<View> }) {
  const label = useStableCallback(() => props['aria-label']);
  return (
    <Pressable
      // Draws a dimmed button as a whole. Otherwise, Android would draw letter by letter, with bright
      // lines where Arabic letters join.
      needsOffscreenAlphaCompositing
      onTouchStart={({ currentTarget }) => meetButton(currentTarget, label)}
      style={(state) => cutShadow(typeof style === 'function' ? style(state) : style)}
      {...props}
    />
  );
}
