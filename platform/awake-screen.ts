import { OperationChain } from './operation-chain';

const AWAKE_MS = 10 * 60_000;

type Device = { hold: () => Promise<void>; release: () => Promise<void> };

/**
 * Keeps the screen from going dark for ten minutes after each call of `stayOn`, unless `letGo` is
 * called earlier.
 */
export class AwakeScreen {
  private readonly requests = new OperationChain();
  private held = false;
  private end: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly device: Device) {}

  readonly stayOn = (): void => {
    clearTimeout(this.end);
    this.end = setTimeout(this.letGo, AWAKE_MS);
    this.ask(true);
  };

  readonly letGo = (): void => {
    clearTimeout(this.end);
    this.ask(false);
  };

  private ask(on: boolean): void {
    const request = this.requests.run(async () => {
      if (this.held === on) return;
      this.held = false;
      await (on ? this.device.hold() : this.device.release());
      this.held = on;
    });
    // If a browser refuses, as some do before the first touch, the next touch asks again.
    request.catch(() => undefined);
  }
}
