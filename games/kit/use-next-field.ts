import { type ComponentProps, useRef } from 'react';

import type { TextInput } from '@/packages/ui/text-views';

/** What the keyboard's return key does in a field. */
export type ReturnKey = Pick<
  ComponentProps<typeof TextInput>,
  'ref' | 'returnKeyType' | 'submitBehavior' | 'onSubmitEditing' | 'selectTextOnFocus'
>;

/** For fields below each other: the keyboard's return key goes to the next one, and ends the last. */
export function useNextField(count: number): (index: number) => ReturnKey {
  const fields = useRef<({ focus: () => void } | null)[]>([]);
  return (index) => {
    const isLast = index === count - 1;
    return {
      ref: (field) => {
        fields.current[index] = field;
      },
      // What stands there is typed over, as when a browser's tab key comes by.
      selectTextOnFocus: true,
      returnKeyType: isLast ? 'done' : 'next',
      submitBehavior: isLast ? 'blurAndSubmit' : 'submit',
      onSubmitEditing: () => {
        if (!isLast) fields.current[index + 1]?.focus();
      },
    };
  };
}
