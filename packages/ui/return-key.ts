import { type ComponentProps, useRef } from 'react';

import { hasKeyboard } from '@/platform/has-keyboard';

import type { TextInput } from './text-views';

/**
 * The properties of a text field that say what the keyboard's return key does, and whether focus
 * selects the text.
 */
export type ReturnKey = Pick<
  ComponentProps<typeof TextInput>,
  'ref' | 'returnKeyType' | 'submitBehavior' | 'onSubmitEditing' | 'selectTextOnFocus'
>;

/** The properties that a form's button has, too. */
export type FormButton = { disabled?: boolean; onPress: () => void };

/**
 * For a field of a form: the Enter key presses the form's button. On a phone it does not, as users
 * press "Done" there to see what the keyboard covers, and may not have finished.
 */
export const pressOnEnter = ({ disabled, onPress }: FormButton): ReturnKey => ({
  onSubmitEditing: () => {
    if (hasKeyboard && !disabled) onPress();
  },
});

/**
 * For fields below each other: the keyboard's return key moves to the next field. In the last one,
 * it closes a phone's keyboard, and the Enter key presses the form's `button`.
 */
export function useNextField(count: number, button?: FormButton): (index: number) => ReturnKey {
  const fields = useRef<({ focus: () => void } | null)[]>([]);
  return (index) => {
    const ref: ReturnKey['ref'] = (field) => {
      fields.current[index] = field;
    };
    const moveOn = () => fields.current[index + 1]?.focus();
    return index < count - 1
      ? { ref, returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: moveOn }
      : { ref, returnKeyType: 'done', ...(button && pressOnEnter(button)) };
  };
}
