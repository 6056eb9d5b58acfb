import { useEffect, useEffectEvent } from 'react';

import { useAudio } from '@/audio/AudioProvider';
import type { RoomView } from '@/contracts/table/view';

import { audioView, tickingClock } from './audio-view';
import { useClockTicks } from './use-clock-ticks';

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

  useClockTicks(room, tickingClock(room) !== null && !concealed && foreground);
}

function sceneOf(phase: string, intro: boolean) {
  if (phase === 'lobby') return 'lobby';
  if (intro) return 'intro';
  return phase === 'finished' ? 'result' : 'playing';
}
