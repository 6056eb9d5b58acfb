/*
 * Feeds the turn's server times to one `ClockTicker` and emits a tick sound for the seconds it
 * reports. The ticker outlives pauses of `ticking`, so the remaining time stays right when ticking
 * resumes.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { useAudio } from '@/audio/AudioProvider';
import type { RoomView } from '@/contracts/table/view';

import { ClockTicker } from './clock-ticker';

/** Makes the last seconds of the present turn tick while `ticking` is set. */
export function useClockTicks({ code, turnClock }: RoomView, ticking: boolean): void {
  const audio = useAudio();
  const [ticker] = useState(() => new ClockTicker());
  const { deadline = 0, serverNow = 0 } = turnClock ?? {};
  // Depends on the two numbers and not on the `turnClock` object, which may be a new one with the
  // same times. It stands before the effect that starts the ticker, so the times are set first.
  useEffect(() => ticker.setClock({ deadline, serverNow }), [ticker, deadline, serverNow]);

  // The key is the same for repeated ticks within one second and changes with the second or the
  // deadline. As an effect event it reads the latest code and deadline without restarting the
  // interval.
  const tick = useEffectEvent((seconds: number) =>
    audio?.emit('tick', `${code}:clock:${deadline}:${seconds}`),
  );
  // The function that `start` returns is the effect's cleanup, so the interval ends when `ticking`
  // turns false or the component unmounts.
  useEffect(
    () => (ticking ? ticker.start((seconds) => tick(seconds)) : undefined),
    [ticker, ticking],
  );
}
