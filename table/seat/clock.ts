/** A turn's clock in the service's time, with the moment at which this device heard of it. */
export type SeatClock = {
  deadline: number;
  serverNow: number;
  total: number;
  receivedAt: number;
  /** Spoken; "{n}" stands for the seconds left. */
  label: string;
};

type Times = Omit<SeatClock, 'label' | 'receivedAt'>;

/** What is left of a turn. The device's clock may be wrong, so only what passed on it counts. */
export function clockLeft({ deadline, serverNow, total }: Times, receivedAt: number, now: number) {
  const left = Math.max(0, deadline - serverNow - Math.max(0, now - receivedAt));
  return {
    fraction: Math.min(1, left / total),
    seconds: Math.ceil(Math.min(left, total) / 1000),
  };
}
