import { Observable } from '@/platform/observable';

/** Farther off, a phone's clock was set wrong, and evenings would begin and end on the wrong day. */
const TOLERATED_MS = 60_000;

/** The time, as the service's answers tell it where this device has another one. */
class ServiceClock extends Observable<{ ahead: number }> {
  constructor() {
    super({ ahead: 0 });
  }

  readonly now = (): number => Date.now() + this.snapshot().ahead;

  /** `date` is the header of an answer that has just come. */
  adjust(date: string | null | undefined): void {
    const ahead = Date.parse(date ?? '') - Date.now();
    if (Math.abs(ahead - this.snapshot().ahead) <= TOLERATED_MS || Number.isNaN(ahead)) return;
    this.change({ ahead: Math.abs(ahead) > TOLERATED_MS ? ahead : 0 });
  }
}

export const serviceClock = new ServiceClock();
