import { useSyncExternalStore } from 'react';

/** State that outlives a screen: a class changes it, components read it with `useObservable`. */
export abstract class Observable<State> {
  private readonly listeners = new Set<() => void>();

  protected constructor(private state: State) {}

  readonly snapshot = (): State => this.state;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /** Listeners are only called if a value has really changed. */
  protected change(next: Partial<State>): void {
    const state = withChange(this.state, next);
    if (state === this.state) return;
    this.state = state;
    for (const listener of [...this.listeners]) listener();
  }
}

/** Returns `state` with these values; the same object if it has them already. */
export function withChange<State>(state: State, next: Partial<State>): State {
  const names = Object.keys(next) as (keyof State)[];
  return names.every((name) => Object.is(next[name], state[name])) ? state : { ...state, ...next };
}

export function useObservable<State>(source: Observable<State>): State {
  return useSyncExternalStore(source.subscribe, source.snapshot, source.snapshot);
}
