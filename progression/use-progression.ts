/*
 * Ties the loading of levels to the life of a component. The effect starts it, repeats it on a
 * refresh, on a return to the app or when the identity changes, and stops it on unmount.
 */
import { useEffect, useMemo, useState } from 'react';

import { onRefresh } from '@/packages/ui/refresh';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';

import { progressionClient, watchProgressionIdentity } from './client';
import { LevelKeeper, type ProgressionView } from './level-keeper';

const AGAIN_MS = 5000;

/**
 * Returns the player's level and friends board. They are loaded again when the user refreshes the
 * page or comes back to the app, and after a failure.
 */
export function useProgression(): ProgressionView {
  // The initialisers run once, so the client and the keeper stay the same between drawings, and
  // the effect does not start over.
  const [client] = useState(progressionClient);
  const [progress] = useState(() => new LevelKeeper(client));

  useEffect(() => {
    if (!client) return;
    const restart = () => void progress.start();
    const unwatch = watchProgressionIdentity(client, restart);
    const unregister = onRefresh(() => progress.load());
    const unlisten = onForeground((active) => void (active && progress.reloadIfIdle()));
    restart();
    return () => {
      unwatch();
      unregister();
      unlisten();
      progress.stop();
      client.invalidate();
    };
  }, [client, progress]);

  const actions = useMemo(
    () => ({
      retry: () => void progress.retry(),
      setOptOut: (hidden: boolean) => void progress.setOptOut(hidden),
    }),
    [progress],
  );
  const view = useObservable(progress);
  // `null` turns the polling off, so it runs only while the last outcome is an error.
  usePolling(view.state === 'error' ? AGAIN_MS : null, () => void progress.reloadIfIdle());
  return { ...view, ...actions };
}
