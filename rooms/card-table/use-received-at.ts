import { useState } from 'react';

import type { TurnClock } from '@/contracts/table/turns';

const heardNow = ({ deadline, serverNow }: Partial<TurnClock>) => ({
  deadline,
  serverNow,
  at: Date.now(),
});

/** Returns when this device received the current turn clock, in the device's own time. */
export function useReceivedAt(clock: Partial<TurnClock> = {}): number {
  const [heard, setHeard] = useState(() => heardNow(clock));
  const { deadline, serverNow } = clock;
  if (deadline !== heard.deadline || serverNow !== heard.serverNow) setHeard(heardNow(clock));
  return heard.at;
}
