import { useEffect, useState } from 'react';

import type { RoomView } from '@/contracts/table/view';

const NOTE_MS = 4000;

/** Returns true for the first few seconds after the table has revealed who holds the twos. */
export function useTwosNote({ code, trixTwos = [] }: Pick<RoomView, 'code' | 'trixTwos'>): boolean {
  const lie = trixTwos.length > 0;
  const [note, setNote] = useState({ code, lie: false, shown: false });
  if (note.code !== code || note.lie !== lie) setNote({ code, lie, shown: lie });

  const { shown } = note;
  useEffect(() => {
    if (!shown) return;
    const timer = setTimeout(() => setNote((last) => ({ ...last, shown: false })), NOTE_MS);
    return () => clearTimeout(timer);
  }, [shown, code]);
  return shown;
}
