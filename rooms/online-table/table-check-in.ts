import { z } from 'zod';

import type { ProgressionCheckIn } from '@/contracts/progression';
import { failedWith, type FailureCode } from '@/contracts/refusals';
import type { ProgressionHttp } from '@/progression/client';

const PATH = '/api/account/progression/check-in';
const RETRIES = 2;
const RETRY_MS = 4_000;
const LONGEST_WAIT_MS = 24 * 60 * 60_000;
/** Added to each wait, because at the exact moment the service still finds the check too early. */
const MARGIN_MS = 100;

/** Refusals that asking again will not change. */
const FINAL: FailureCode[] = [
  'unauthenticated',
  'progression_unavailable',
  'identity_changed',
  'not_allowed',
  'expired',
  'not_found',
];

const reply = z.object({
  checkedIn: z.unknown(),
  nextCheckAt: z.string().optional().catch(undefined),
});

type Ports = {
  client: Pick<ProgressionHttp, 'request'>;
  deviceId: () => Promise<string>;
  now?: () => number;
};

/**
 * Tells the service that the account is at a table on this phone, and repeats this when the service
 * asks for it, until it has been counted.
 */
export class TableCheckIn {
  private active = false;
  private asking = false;
  private over = false;
  private retries = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly seat: Omit<ProgressionCheckIn, 'deviceId'>,
    private readonly ports: Ports,
  ) {}

  /** Only an app in the foreground checks in. */
  setActive(active: boolean): void {
    this.active = active;
    void this.check();
  }

  stop(): void {
    this.over = true;
    clearTimeout(this.timer);
  }

  private async check(): Promise<void> {
    if (!this.active || this.asking || this.over) return;
    this.asking = true;
    const wait = await this.ask().catch((error) => this.retryAfter(error));
    this.asking = false;
    if (wait === null || this.over) return;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.check(), wait);
  }

  /** Checks in once. Returns how long to wait before the next check, or null if there is none. */
  private async ask(): Promise<number | null> {
    const { client, deviceId, now = Date.now } = this.ports;
    const body = { ...this.seat, deviceId: await deviceId() };
    if (this.over) return null;
    const { checkedIn, nextCheckAt } = reply.parse(await client.request(PATH, body));
    if (checkedIn === true) this.stop();
    const wait = nextCheckAt ? Date.parse(nextCheckAt) - now() : 0;
    return wait >= 1 && wait <= LONGEST_WAIT_MS ? wait + MARGIN_MS : null;
  }

  private retryAfter(error: unknown): number | null {
    if (failedWith(error, ...FINAL) || this.retries === RETRIES) return null;
    this.retries += 1;
    return this.retries * RETRY_MS;
  }
}
