import { useEffect, useEffectEvent, useRef } from 'react';

import type { PadKey } from './keypad';

/** Returns which key of the pad a typed one stands for, also on Arabic and Persian keyboards. */
function padKeyOf(typed: string): PadKey | null {
  // The last four bits in the code of a digit are its value.
  if (/^[0-9٠-٩۰-۹]$/.test(typed)) return String(typed.charCodeAt(0) & 15) as PadKey;
  if (typed === 'Backspace') return '⌫';
  return typed === '-' ? '±' : null;
}

/** Whether the key belongs to something else than the page: a text field, a dialog or the browser. */
const isElsewhere = ({ altKey, ctrlKey, metaKey, target }: KeyboardEvent) =>
  altKey ||
  ctrlKey ||
  metaKey ||
  (target as Element).matches('input, textarea') ||
  document.querySelector('[aria-modal="true"]') !== null;

/**
 * Lets a real keyboard type on the number pad, wherever the focus is. As an empty pad means zero,
 * Enter only counts right after another key of the pad. Otherwise, it presses the focused button.
 */
export function useTypedKeys(onKey: (key: PadKey) => void, onEnter: () => void): void {
  const hasTyped = useRef(false);
  const answer = useEffectEvent((event: KeyboardEvent) => {
    const ends = event.key === 'Enter' && hasTyped.current;
    const padKey = isElsewhere(event) ? null : padKeyOf(event.key);
    hasTyped.current = padKey !== null;
    if (padKey) onKey(padKey);
    else if (ends) onEnter();
    else return;
    event.preventDefault();
    event.stopPropagation();
  });
  useEffect(() => {
    const listener = (event: KeyboardEvent) => answer(event);
    const forget = () => {
      hasTyped.current = false;
    };
    document.addEventListener('keydown', listener, true);
    document.addEventListener('pointerdown', forget, true);
    return () => {
      document.removeEventListener('keydown', listener, true);
      document.removeEventListener('pointerdown', forget, true);
    };
  }, []);
}
