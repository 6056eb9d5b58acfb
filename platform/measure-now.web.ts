import type { Measure } from './measure-now';

/** In a browser, React Native's own way answers only after a moment. */
export const measureNow: Measure = (view, tell) => {
  const { x, y, width, height } = (view as unknown as HTMLElement).getBoundingClientRect();
  tell(x, y, width, height);
};
