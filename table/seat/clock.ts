/**
 * A turn's clock: `deadline` and `serverNow` by the service's clock, `receivedAt` by this device's.
 */
export type SeatClock = {
  deadline: number;
  serverNow: number;
  total: number;
  receivedAt: number;
  /** Says to screen readers how many seconds are left. */
  label: (seconds: number) => string;
};

export type ServerTimes = Pick<SeatClock, 'deadline' | 'serverNow'>;

/**
 * Returns how many milliseconds are left of a turn. As the device's clock may be wrong, it only
 * measures the time since `receivedAt`.
 */
export const timeLeft = (
  { deadline, serverNow }: ServerTimes,
  receivedAt: number,
  now: number,
): number => Math.max(0, deadline - serverNow - Math.max(0, now - receivedAt));

type Times = ServerTimes & Pick<SeatClock, 'total'>;

/** Returns what is left of a turn, as its ring shows it. */
export function clockLeft({ total, ...times }: Times, receivedAt: number, now: number) {
  const left = timeLeft(times, receivedAt, now);
  return {
    fraction: Math.min(1, left / total),
    seconds: Math.ceil(Math.min(left, total) / 1000),
  };
}
