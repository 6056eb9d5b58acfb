/** What opens or covers a hand on a phone that is passed round. */
export type SheddingVisibilityEvent =
  | { type: 'manual-cover' | 'turn-changed' }
  | { type: 'app-state'; state: string }
  | { type: 'focus'; focused: boolean }
  | { type: 'reveal'; playerId: string };

export type SheddingVisibility = {
  mode: 'covered' | 'revealed';
  viewerPlayerId: string | null;
  /** Counts the changes. */
  version: number;
};

/** Whether the app is in the background, or its window has lost the focus. */
export const isAway = (event: SheddingVisibilityEvent): boolean =>
  (event.type === 'app-state' && event.state !== 'active') ||
  (event.type === 'focus' && !event.focused);

export function reduceSheddingVisibility(
  visibility: SheddingVisibility,
  event: SheddingVisibilityEvent,
): SheddingVisibility {
  const version = visibility.version + 1;
  if (event.type === 'reveal') {
    return { mode: 'revealed', viewerPlayerId: event.playerId, version };
  }
  const covers = event.type === 'manual-cover' || event.type === 'turn-changed' || isAway(event);
  return covers ? { mode: 'covered', viewerPlayerId: null, version } : visibility;
}
