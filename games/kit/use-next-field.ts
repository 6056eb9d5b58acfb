import { type ComponentProps, useRef } from 'react';

import type { TextInput } from '@/packages/ui/text-views';

/**
 * The properties of a text field that say what the keyboard's return key does, and whether focus
 * selects the text.
 */
export type ReturnKey = Pick<
  ComponentProps<typeof TextInput>,
  'ref' | 'returnKeyType' | 'submitBehavior' | 'onSubmitEditing' | 'selectTextOnFocus'
>;

/**
 * For fields below each other: the keyboard's return key moves to the next field, and closes the
 * keyboard in the last one.
 */
export function useNextField(count: number): (index: number) => ReturnKey {
  const fields = useRef<({ focus: () => void } | null)[]>([]);
  return (index) => {
    const isLast = index === count - 1;
    return {
      ref: (field) => {
        fields.current[index] = field;
      },
      // Typing replaces the old text, as after reaching a field with the tab key in a browser.
      selectTextOnFocus: true,
      returnKeyType: isLast ? 'done' : 'next',
      submitBehavior: isLast ? 'blurAndSubmit' : 'submit',
      onSubmitEditing: () => {
        if (!isLast) fields.current[index + 1]?.focus();
      },
    };
  };
}
