import { useEffect } from 'react';

/** For what a dialog holds: once that has gone, the focus is back on what opened it. */
export function useReturnedFocus(): void {
  useEffect(() => {
    const opener = document.activeElement as HTMLElement;
    const byKey = opener.matches(':focus-visible');
    // Otherwise the dialog would give it back itself, and the page jump there under a finger that is
    // on the next button already.
    opener.blur();
    return () => {
      if (document.activeElement === document.body) opener.focus({ preventScroll: !byKey });
    };
  }, []);
}
