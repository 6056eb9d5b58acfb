import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useAudio } from '@/audio/AudioProvider';
import { useTableScene } from '@/audio/use-scenes';
import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { RoomView } from '@/contracts/table/view';
import { useClockTicks } from '@/table/audio/use-clock-ticks';

import { type ColorEventMark, colorMoments, markOf, newEvents } from './events';
import { type FxMoment, hasFx } from './fx';
import { colorResult } from './result';
import { colorSounds } from './sounds';

type Options = { concealed: boolean; intro: boolean };

const MOST_FX = 8;
const RESULT_SOUNDS = { won: 'win', lost: 'lose', tie: 'trick' } as const;

/**
 * Plays the sounds for what happens at the table, and returns the effects to show for new moves.
 */
export function useColorMoments(
  { code }: RoomView,
  view: ColorCardsView,
  { concealed, intro }: Options,
) {
  const audio = useAudio();
  const seen = useRef<ColorEventMark | null>(null);
  const [fx, setFx] = useState<FxMoment[]>([]);
  const { phase, matchNumber } = view;

  const notice = useEffectEvent(() => {
    const before = seen.current;
    const batch = newEvents(view, before);
    const sameRound = before?.roundKey === batch.key;
    seen.current = sameRound && batch.events.length === 0 ? before : markOf(view);
    // Moves made before the table opened, or while it was hidden from view, make no sound and show
    // no effect.
    if (!before || concealed) return;
    if (!sameRound) audio?.emit('deal', `color:${code}:${batch.key}:deal`);
    if (intro) return;
    const moments = colorMoments(view, batch);
    for (const { event, key } of colorSounds(moments)) audio?.emit(event, `${code}:${key}`);
    // Once the round has ended, its result covers the felt, so no more effects are shown.
    const shown = phase === 'playing' ? moments.filter(hasFx) : [];
    setFx((queue) => [...(sameRound ? queue : []), ...shown].slice(-MOST_FX));
  });
  const { roundKey, revision } = markOf(view);
  useEffect(() => notice(), [roundKey, revision, phase]);

  const verdict = phase === 'finished' ? colorResult(view)?.verdict : undefined;
  const endMatch = useEffectEvent(() => {
    if (!verdict || concealed) return;
    audio?.emit(RESULT_SOUNDS[verdict], `color:${code}:${matchNumber}:result`);
  });
  useEffect(() => endMatch(), [verdict, matchNumber, concealed]);

  const end = ({ key }: FxMoment) => setFx((queue) => queue.filter((one) => one.key !== key));
  return { fx, end };
}

/** Plays the table's music, and ticks in the last seconds of the player's own turn. */
export function useColorAudio(
  room: RoomView,
  { phase }: ColorCardsView,
  { concealed, intro }: Options,
): void {
  const { code, selfId, turnClock } = room;
  const audio = useAudio();
  const scene = intro ? 'intro' : phase === 'playing' ? 'playing' : 'result';
  useTableScene('color-cards', scene, `color-cards:${code}`);

  const heard = !concealed && audio?.foreground === true;
  useClockTicks(room, heard && phase === 'playing' && turnClock?.playerId === selfId);
}
