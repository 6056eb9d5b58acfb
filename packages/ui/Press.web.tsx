import { type Ref, type RefObject, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import {
  Pressable,
  type PressableProps,
  type PressableStateCallbackType,
  View,
} from 'react-native';

import './slow-press';

/** What a phone calls a selected button is a pressed one in a browser; the rest are checked. */
function chosenState({ role, 'aria-selected': selected }: PressableProps) {
  if (role === 'tab') return { 'aria-selected': selected };
  return role === 'button' ? { 'aria-pressed': selected } : {};
}

/** Browsers know no `hitSlop`: what is touched around a small button is a part of it. */
function Reach({ hitSlop }: Pick<PressableProps, 'hitSlop'>) {
  if (!hitSlop) return null;
  const around = (side: 'left' | 'right' | 'top' | 'bottom') =>
    -((typeof hitSlop === 'number' ? hitSlop : hitSlop[side]) ?? 0);
  return (
    <View
      style={{
        position: 'absolute',
        left: around('left'),
        right: around('right'),
        top: around('top'),
        bottom: around('bottom'),
      }}
    />
  );
}

/** For what React Native loses on the way to the page, or does more with than to say it. */
function useAttribute(button: RefObject<View | null>, name: string, value?: string) {
  useLayoutEffect(() => {
    const element = button.current as unknown as HTMLElement;
    if (value === undefined) element.removeAttribute(name);
    else element.setAttribute(name, value);
  }, [button, name, value]);
}

/**
 * A browser takes the focus from a disabled button, and with it one's place on the page. This one
 * keeps it: it is only marked as disabled, and ignores the press.
 */
export function Press({ ref, ...props }: PressableProps & { ref?: Ref<View> }) {
  const { children, disabled, hitSlop, onPress, style, accessibilityHint, ...given } = props;
  const { 'aria-selected': _, ...rest } = given;
  const button = useRef<View>(null);
  useImperativeHandle(ref, () => button.current!);
  useAttribute(button, 'aria-disabled', disabled ? 'true' : undefined);
  useAttribute(button, 'aria-description', accessibilityHint);
  // React Native, which is not told that the button is disabled, would draw it as pressed.
  const drawn = (state: PressableStateCallbackType) =>
    disabled ? { ...state, pressed: false } : state;
  return (
    <Pressable
      {...rest}
      {...chosenState(props)}
      onPress={disabled ? undefined : onPress}
      ref={button}
      style={(state) => [
        typeof style === 'function' ? style(drawn(state)) : style,
        disabled && { cursor: 'auto' },
      ]}
    >
      {(state) => (
        <>
          <Reach hitSlop={hitSlop} />
          {typeof children === 'function' ? children(drawn(state)) : children}
        </>
      )}
    </Pressable>
  );
}
