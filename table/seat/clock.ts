/**
 * A turn's clock: `deadline` and `serverNow` by the service's clock, `receivedAt` by this device's.
 */
export type SeatClock = {
  deadline: number;
  serverNow: number;
  total: number;
  receivedAt: number;
  /** For screen readers; "{n}" stands for the seconds left. */
  label: string;
};

type Times = Omit<SeatClock, 'label' | 'receivedAt'>;

/**
 * Returns what is left of a turn. As the device's clock may be wrong, it only measures the time
 * since `receivedAt`.
 */
export function clockLeft({ deadline, serverNow, total }: Times, receivedAt: number, now: number) {
  const left = Math.max(0, deadline - serverNow - Math.max(0, now - receivedAt));
  return {
    fraction: Math.min(1, left / total),
    seconds: Math.ceil(Math.min(left, total) / 1000),
  };
}
