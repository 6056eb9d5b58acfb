import { type Ref, type RefObject, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import {
  Pressable,
  type PressableProps,
  type PressableStateCallbackType,
  View,
} from 'react-native';

import './missing-clicks';

/**
 * In a browser, a selected button is called pressed, while a tab stays selected. The other roles
 * use `aria-checked`.
 */
function chosenState({ role, 'aria-selected': selected }: PressableProps) {
  if (role === 'tab') return { 'aria-selected': selected };
  return role === 'button' ? { 'aria-pressed': selected } : {};
}

/** Browsers know no `hitSlop`, so the area around a small button becomes a part of it. */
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

/**
 * Sets an attribute that React Native either does not pass on to the page or would also act upon.
 */
function useAttribute(button: RefObject<View | null>, name: string, value?: string) {
  useLayoutEffect(() => {
    const element = button.current as unknown as HTMLElement;
    if (value === undefined) element.removeAttribute(name);
    else element.setAttribute(name, value);
  }, [button, name, value]);
}

/**
 * A browser takes the focus away from a disabled button, and keyboard users would lose their place
 * on the page. This button keeps the focus: it is only marked as disabled, and ignores presses.
 */
export function Press({ ref, ...props }: PressableProps & { ref?: Ref<View> }) {
  const { children, disabled, hitSlop, onPress, style, accessibilityHint, ...given } = props;
  const { 'aria-selected': _, ...rest } = given;
  const button = useRef<View>(null);
  useImperativeHandle(ref, () => button.current!);
  useAttribute(button, 'aria-disabled', disabled ? 'true' : undefined);
  useAttribute(button, 'aria-description', accessibilityHint);
  // React Native is not told that the button is disabled, and would draw it as pressed.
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
