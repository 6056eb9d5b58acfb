import { Observable } from './observable';

class DiskSpace extends Observable<{ isFull: boolean }> {
  constructor() {
    super({ isFull: false });
  }

  readonly report = (isFull: boolean): void => this.change({ isFull });
}

/**
 * Whether the phone's disk is full: what was stored last is then lost if the app closes. Always false
 * in browsers, which don't tell.
 */
export const diskSpace = new DiskSpace();
