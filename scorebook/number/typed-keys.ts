import type { PadKey } from './keypad';

/** Only a browser tells the app which keys are pressed on a real keyboard. */
export function useTypedKeys(_onKey: (key: PadKey) => void, _onEnter: () => void): void {}
