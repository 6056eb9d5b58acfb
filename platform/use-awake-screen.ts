import { useEffect } from 'react';

import { watchForeground } from './app-state';
import { awakeScreen } from './keep-awake';
import { onTouch } from './touches';

const { stayOn, letGo } = awakeScreen;

/**
 * Keeps the phone awake for longer while this component is shown, because the player could miss a
 * turn, for example while the phone lies on the table. The time begins again with each touch and
 * each new `change`.
 */
export function useAwakeScreen(change?: number | null): void {
  useEffect(() => onTouch(stayOn), []);
  useEffect(() => watchForeground((active) => (active ? stayOn() : letGo())), [change]);
  useEffect(() => letGo, []);
}
