import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';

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
 * Enter and Tab only end a number right after one of the pad's `keys` was typed or clicked.
 * Otherwise, they do what they always do.
 */
export function useTypedKeys(
  pad: RefObject<unknown>,
  keys: RefObject<unknown>,
  onKey: (key: PadKey) => void,
  onEnd: () => void,
): void {
  const hasTyped = useRef(false);
  /** Whether a finger or a mouse has pressed a button of the pad since the last key. */
  const hasClicked = useRef(false);
  const answer = useEffectEvent((event: KeyboardEvent) => {
    const isPress = event.key === 'Enter' || event.key === ' ';
    const isEnd = event.key === 'Enter' || (event.key === 'Tab' && !event.shiftKey);
    const ends = isEnd && hasTyped.current;
    const padKey = isElsewhere(event) ? null : padKeyOf(event.key);
    // The focus is still on the clicked button, and the key would press that again: one more digit,
    // or "Done" for the next player.
    const repeats = isPress && hasClicked.current;
    hasTyped.current = padKey !== null;
    hasClicked.current = false;
    if (!padKey && !ends && !repeats) return;
    // If the focus stayed on "Back", one Enter too many would lose all points.
    (pad.current as HTMLElement).focus();
    if (padKey) onKey(padKey);
    else if (ends) onEnd();
    event.preventDefault();
    event.stopPropagation();
  });
  useEffect(() => {
    (pad.current as HTMLElement).setAttribute('tabindex', '0');
    const listener = (event: KeyboardEvent) => answer(event);
    const click = ({ detail, target }: MouseEvent) => {
      // Keyboards and screen readers send clicks without a touch, and may press a key repeatedly.
      if (detail === 0) return;
      hasTyped.current = (keys.current as HTMLElement).contains(target as Node);
      hasClicked.current = (pad.current as HTMLElement).contains(target as Node);
    };
    document.addEventListener('keydown', listener, true);
    document.addEventListener('click', click, true);
    return () => {
      document.removeEventListener('keydown', listener, true);
      document.removeEventListener('click', click, true);
    };
  }, [pad, keys]);
}
