import { useState } from 'react';

import type { TurnClock } from '@/contracts/table/turns';

const heardNow = ({ deadline, serverNow }: Partial<TurnClock>) => ({
  deadline,
  serverNow,
  at: Date.now(),
});

/** The moment on this device at which the present clock came in. */
export function useReceivedAt(clock: Partial<TurnClock> = {}): number {
  const [heard, setHeard] = useState(() => heardNow(clock));
  const { deadline, serverNow } = clock;
  if (deadline !== heard.deadline || serverNow !== heard.serverNow) setHeard(heardNow(clock));
  return heard.at;
}
