import { Observable } from '@/platform/observable';

/**
 * A phone's clock that is off by more than this is corrected, or evenings could begin and end on
 * the wrong day.
 */
const TOLERATED_MS = 60_000;

/** Gives the current time, corrected by the service's answers if this device's clock is wrong. */
class ServiceClock extends Observable<{ ahead: number }> {
  constructor() {
    super({ ahead: 0 });
  }

  readonly now = (): number => Date.now() + this.snapshot().ahead;

  /** `date` is the `date` header of an answer that has just arrived. */
  adjust(date: string | null | undefined): void {
    const ahead = Date.parse(date ?? '') - Date.now();
    if (Math.abs(ahead - this.snapshot().ahead) <= TOLERATED_MS || Number.isNaN(ahead)) return;
    this.change({ ahead: Math.abs(ahead) > TOLERATED_MS ? ahead : 0 });
  }
}

export const serviceClock = new ServiceClock();
