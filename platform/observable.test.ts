/*
 * Checks through a small subclass when `Observable` replaces its state and calls its listeners.
 */
import { Observable } from './observable';

class Counter extends Observable<{ count: number; busy: boolean }> {
  constructor() {
    super({ count: 0, busy: false });
  }
  readonly set = (next: { count?: number; busy?: boolean }) => this.change(next);
}

test('listeners are only called if a value has changed', () => {
  const counter = new Counter();
  const heard = jest.fn();
  const stop = counter.subscribe(() => heard(counter.snapshot()));
  const before = counter.snapshot();
  counter.set({ busy: false });
  // It must be the same object, as `useSyncExternalStore` renders again when the snapshot differs.
  expect(counter.snapshot()).toBe(before);
  counter.set({ count: 1, busy: false });
  stop();
  // Comes after `stop`, so it must not be heard.
  counter.set({ count: 2 });
  expect(heard.mock.calls).toEqual([[{ count: 1, busy: false }]]);
});
