import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { Pressable, type PressableProps, type View } from 'react-native';

/**
 * A browser takes the focus from a disabled button, and with it one's place on the page. This one
 * keeps it: it is only marked as disabled, and ignores the press.
 */
export function Press({ disabled, onPress, ref, ...given }: PressableProps & { ref?: Ref<View> }) {
  // What a phone calls a selected button is a pressed one in a browser.
  const { 'aria-selected': selected, ...rest } = given;
  const props = given.role === 'button' ? { 'aria-pressed': selected, ...rest } : given;
  const button = useRef<View>(null);
  useImperativeHandle(ref, () => button.current!);
  useLayoutEffect(() => {
    // Given as a property, it would disable the element as well.
    const element = button.current as unknown as HTMLElement;
    if (disabled) element.setAttribute('aria-disabled', 'true');
    else element.removeAttribute('aria-disabled');
  }, [disabled]);
  return <Pressable {...props} onPress={disabled ? undefined : onPress} ref={button} />;
}
