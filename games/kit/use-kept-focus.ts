import type { RefObject } from 'react';
import type { View } from 'react-native';

/** A phone's screen reader finds its way by itself; the twin does it for a browser's keyboard. */
export function useKeptFocus(_page: RefObject<View | null>): void {}
