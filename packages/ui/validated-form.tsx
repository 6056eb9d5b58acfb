import {
  createContext,
  type PropsWithChildren,
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
} from 'react';
import type { View } from 'react-native';

import { useBringIntoView } from './ScrollArea';

type IsFirst = () => boolean;
const Refusal = createContext<IsFirst | null>(null);

/** Returns a function that is true for the first field that calls it, and false for all others. */
function firstAfter(_attempt: unknown): IsFirst {
  let asked = false;
  return () => {
    const first = !asked;
    asked = true;
    return first;
  };
}

/**
 * Wraps the fields of a form. After each refused `attempt`, the first wrong field is focused and
 * scrolled into view.
 */
export function ValidatedForm({ attempt, children }: PropsWithChildren<{ attempt: unknown }>) {
  const isFirst = useMemo(() => firstAfter(attempt), [attempt]);
  return <Refusal value={isFirst}>{children}</Refusal>;
}

/**
 * Returns two refs: one for the input that is to be focused, one for the whole field with its
 * label, which is scrolled into view.
 */
export function useInvalidField<Focused extends { focus(): void }>(
  wrong: boolean,
): [focused: RefObject<Focused | null>, field: RefObject<View | null>] {
  const focused = useRef<Focused>(null);
  const field = useRef<View>(null);
  const isFirst = useContext(Refusal);
  const bringIntoView = useBringIntoView(field);
  // Effects run in the order of the fields on the page, so the first wrong field calls first.
  const show = useEffectEvent(() => {
    if (!wrong || !isFirst?.()) return;
    focused.current?.focus();
    bringIntoView();
  });
  useEffect(() => show(), [isFirst]);
  return [focused, field];
}
