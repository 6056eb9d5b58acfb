import { useEffect, useEffectEvent, useState } from 'react';

import { useAudio } from '@/audio/AudioProvider';
import type { RoomView } from '@/contracts/table/view';

import { audioView, tickingClock } from './audio-view';
import { ClockTicker } from './clock-ticker';

/**
 * Plays the sounds of an online trix or tarneeb table, from the lobby on. What happens while the
 * table is `concealed` makes no sound, not even afterwards.
 */
export function useCardAudio(room: RoomView, concealed = false, intro = false): void {
  const audio = useAudio();
  const foreground = audio?.foreground ?? false;
  const view = audioView(room);

  const scene = view && sceneOf(view.phase, intro);
  const table = view?.table;
  const setScene = useEffectEvent(() => {
    if (scene) audio?.scene(room.game, scene, table);
  });
  useEffect(() => setScene(), [room.game, table, scene]);

  const moment = JSON.stringify(view);
  const heard = view !== null && !concealed && foreground;
  const observe = useEffectEvent(() => {
    if (heard) audio?.observe(view);
    else audio?.resetEvents();
  });
  useEffect(() => observe(), [moment, heard, audio?.foregroundEpoch]);

  const [ticker] = useState(() => new ClockTicker());
  const clock = tickingClock(room);
  const { deadline = 0, serverNow = 0 } = room.turnClock ?? {};
  useEffect(() => ticker.setClock({ deadline, serverNow }), [ticker, deadline, serverNow]);

  const ticking = clock !== null && !concealed && foreground;
  const tick = useEffectEvent((seconds: number) =>
    audio?.emit('tick', `${room.code}:clock:${deadline}:${seconds}`),
  );
  useEffect(
    () => (ticking ? ticker.start((seconds) => tick(seconds)) : undefined),
    [ticker, ticking],
  );
}

function sceneOf(phase: string, intro: boolean) {
  if (phase === 'lobby') return 'lobby';
  if (intro) return 'intro';
  return phase === 'finished' ? 'result' : 'playing';
}
