import { type ComponentProps, useRef } from 'react';

import { hasKeyboard } from '@/platform/has-keyboard';

import type { TextInput } from './text-views';

/**
 * The properties of a text field that say what the keyboard's return key and the Tab key do, and
 * whether focus selects the text.
 */
export type ReturnKey = Pick<
  ComponentProps<typeof TextInput>,
  | 'ref'
  | 'returnKeyType'
  | 'submitBehavior'
  | 'onSubmitEditing'
  | 'selectTextOnFocus'
  | 'onChange'
  | 'onKeyPress'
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

/** In a browser, the Tab key also selects the text of the field that it leads to. */
type NextField = { focus: () => void; select?: () => void };

/**
 * For fields below each other: the keyboard's return key moves to the next field. In the last one,
 * it closes a phone's keyboard, and the Enter key presses the form's `button`.
 *
 * Right after typing, the Tab key moves to the next field, too, past the buttons between them.
 * Otherwise it stops at each button.
 */
export function useNextField(count: number, button?: FormButton): (index: number) => ReturnKey {
  const fields = useRef<(NextField | null)[]>([]);
  /** The field in which the user has typed since the last Tab key. */
  const typedIn = useRef<number | null>(null);
  return (index) => {
    const ref: ReturnKey['ref'] = (field) => {
      fields.current[index] = field;
    };
    if (index === count - 1) {
      return { ref, returnKeyType: 'done', ...(button && pressOnEnter(button)) };
    }
    const moveOn = () => fields.current[index + 1]?.focus();
    const tabOn: ReturnKey = {
      onChange: () => {
        typedIn.current = index;
      },
      onKeyPress: (event) => {
        const { key, shiftKey } = event.nativeEvent as KeyboardEvent;
        if (key !== 'Tab') return;
        const next = fields.current[index + 1];
        if (next && typedIn.current === index && !shiftKey) {
          event.preventDefault();
          next.focus();
          next.select?.();
        }
        typedIn.current = null;
      },
    };
    return {
      ref,
      returnKeyType: 'next',
      submitBehavior: 'submit',
      onSubmitEditing: moveOn,
      ...(hasKeyboard && tabOn),
    };
  };
}
