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

/** Says yes to the field that asks first after an attempt. */
function firstAfter(_attempt: unknown): IsFirst {
  let asked = false;
  return () => {
    const first = !asked;
    asked = true;
    return first;
  };
}

/** Around the fields of a form: the first wrong one shows itself after each refused `attempt`. */
export function ValidatedForm({ attempt, children }: PropsWithChildren<{ attempt: unknown }>) {
  const isFirst = useMemo(() => firstAfter(attempt), [attempt]);
  return <Refusal value={isFirst}>{children}</Refusal>;
}

/** For what takes the focus in a field, and for the field with its label, which come into view. */
export function useInvalidField<Focused extends { focus(): void }>(
  wrong: boolean,
): [focused: RefObject<Focused | null>, field: RefObject<View | null>] {
  const focused = useRef<Focused>(null);
  const field = useRef<View>(null);
  const isFirst = useContext(Refusal);
  const bringIntoView = useBringIntoView(field);
  // Effects run in the order of the page.
  const show = useEffectEvent(() => {
    if (!wrong || !isFirst?.()) return;
    focused.current?.focus();
    bringIntoView();
  });
  useEffect(() => show(), [isFirst]);
  return [focused, field];
}
