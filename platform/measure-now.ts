import type { View } from 'react-native';

export type Measure = (
  view: Pick<View, 'measureInWindow'>,
  tell: (x: number, y: number, width: number, height: number) => void,
) => void;

/** Tells at once where a view lies in the window, and how large it is. */
export const measureNow: Measure = (view, tell) => view.measureInWindow(tell);
