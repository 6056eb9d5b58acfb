import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

const CONTROL = ':is(button, input, textarea):not(:disabled, [aria-disabled="true"])';

/**
 * Each step of a game takes away what was pressed, and a browser then sends the keyboard back to the
 * top of the page. Here it goes on with what has come nearest to the place.
 */
export function useKeptFocus(page: RefObject<View | null>): void {
  useEffect(() => {
    const root = page.current as unknown as HTMLElement;
    /** From the control that the keyboard has reached up to the page. */
    let place: Element[] = [];
    const remember = ({ target }: FocusEvent) => {
      place = [];
      if (!(target as Element).matches(':focus-visible')) return;
      for (let box = target as Element | null; box !== root.parentElement && box;) {
        place.push(box);
        box = box.parentElement;
      }
    };
    const goOn = () => {
      if (place.length === 0 || place[0].isConnected) return;
      if (document.activeElement !== document.body) return;
      const around = place.filter((box) => box.isConnected);
      const next = around.map((box) => box.querySelector<HTMLElement>(CONTROL)).find(Boolean);
      next?.focus();
    };
    const watch = new MutationObserver(goOn);
    watch.observe(root, {
      childList: true,
      subtree: true,
      attributes: true,
      attributeFilter: ['aria-disabled'],
    });
    root.addEventListener('focusin', remember);
    return () => {
      watch.disconnect();
      root.removeEventListener('focusin', remember);
    };
  }, [page]);
}
