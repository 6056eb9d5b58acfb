import { useEffect } from 'react';

import { useAudio } from './AudioProvider';
import { type AudioPhase, CARD_TABLES } from './policy';

/** Tells the app's audio that a card table is on the screen, so that its music can play. */
export function useTableScene(game: string, phase: AudioPhase, table: string): void {
  const scene = useAudio()?.scene;
  useEffect(() => scene?.(game, phase, table), [scene, game, phase, table]);
}

/** Like `useTableScene`, for a game on one phone: its music ends when the table closes. */
export function useTableMusic(game: string, phase: AudioPhase, table: string): void {
  const scene = useAudio()?.scene;
  useTableScene(game, phase, table);
  useEffect(() => () => scene?.(null, 'menu'), [scene]);
}

const OWN_SCENES = ['room', 'shedding'];
const MENUS = [
  'home',
  'games',
  'gatherings',
  'create',
  'invite',
  'join',
  'language',
  'suggest',
  'store',
  'profile',
  'history',
];

/** Tells the app's audio that the user is in a menu or in a game without music. */
export function useMenuAudio(screen: string) {
  const audio = useAudio();
  const scene = audio?.scene;
  useEffect(() => {
    if (OWN_SCENES.includes(screen)) return;
    scene?.(null, MENUS.includes(screen) ? 'menu' : 'playing');
  }, [scene, screen]);
  return audio;
}

type RoomAudio = { game: string | null; hasView: boolean; phase?: string; isAway: boolean };

/**
 * Tells the app's audio what the screen of an online table shows. An open card table does so
 * itself.
 */
export function useRoomAudio({ game, hasView, phase, isAway }: RoomAudio): void {
  const { scene, pause } = useAudio() ?? {};
  useEffect(() => {
    const cardTable = game !== null && CARD_TABLES.includes(game);
    // After a look at another app, the table is loaded again. Music that was muted must stay so.
    if (isAway && !hasView) pause?.();
    else if (phase === 'closed' || !cardTable) scene?.(null, 'playing');
    else if (!hasView) scene?.(game, 'lobby', `setup:${game}`);
  }, [scene, pause, game, hasView, phase, isAway]);
}
