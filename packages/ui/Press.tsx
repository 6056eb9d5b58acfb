import { type Ref, useRef } from 'react';
import {
  type GestureResponderEvent,
  type NativeTouchEvent,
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

/** A finger that comes up further than this from where it came down has swiped. */
const SWIPE = 40;

/**
 * The component that every button is made of. `Press.web.tsx` repairs what browsers do differently.
 */
export function Press({ style, onPress, ...props }: PressableProps & { ref?: Ref<View> }) {
  const label = useStableCallback(() => props['aria-label']);
  const down = useRef<NativeTouchEvent>(null);
  /** Measures by the screen, as the button may move under a finger that rests. */
  const hasSwiped = (event: GestureResponderEvent) => {
    if (!down.current) return false;
    const { identifier, pageX, pageY } = down.current;
    const up = event.nativeEvent;
    return up.identifier === identifier && Math.hypot(up.pageX - pageX, up.pageY - pageY) > SWIPE;
  };
  return (
    <Pressable
      // Draws a dimmed button as a whole. Otherwise, Android would draw letter by letter, with bright
      // lines where Arabic letters join.
      needsOffscreenAlphaCompositing
      onPress={(event) => {
        // React Native only asks whether the finger is still on the button, however wide that is.
        if (!hasSwiped(event)) onPress?.(event);
      }}
      onTouchStart={({ currentTarget, nativeEvent }) => {
        if (nativeEvent.touches.length === 1) down.current = nativeEvent;
        meetButton(currentTarget, label);
      }}
      style={(state) => cutShadow(typeof style === 'function' ? style(state) : style)}
      {...props}
    />
  );
}
