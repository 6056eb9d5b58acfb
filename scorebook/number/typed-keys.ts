import type { RefObject } from 'react';

import type { PadKey } from './keypad';

/** Only a browser tells the app which keys are pressed on a real keyboard. */
export function useTypedKeys(
  _pad: RefObject<unknown>,
  _keys: RefObject<unknown>,
  _onKey: (key: PadKey) => void,
  _onEnd: () => void,
): void {}
