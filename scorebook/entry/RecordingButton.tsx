import { type ComponentProps, useEffect, useState } from 'react';

import { SheetButton } from '@/games/kit/notebook';

/** Even a second tap that is too slow for `useTapGuard` comes within this time after the first one. */
const SECOND_TAP_MS = 1000;

/**
 * A button that records a redeal or bids at one press. It appears where the players may have just
 * tapped, so it works only after a moment: a second tap must not record a round that was not played.
 */
export function RecordingButton({ disabled, ...props }: ComponentProps<typeof SheetButton>) {
  const [isNew, setIsNew] = useState(true);
  useEffect(() => {
    const end = setTimeout(() => setIsNew(false), SECOND_TAP_MS);
    return () => clearTimeout(end);
  }, []);
  return <SheetButton {...props} disabled={disabled || isNew} />;
}
