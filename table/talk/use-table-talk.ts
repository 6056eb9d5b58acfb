/*
 * Ties a talker to the life of a screen component and exposes its current line to React. The first
 * hook passes every drawing and each change of foreground to the talker, and the second subscribes
 * to the channel that the first one returns.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';

import type { Locale } from '@/contracts/locales';
import type { TableSpeed } from '@/contracts/table/speeds';
import { onForeground } from '@/platform/app-state';

import type { TalkChannel } from './channel';
import type { PublicTalkState, TalkSeat } from './state';
import { tableTalkStore } from './store';
import type { TalkSaid } from './table-talk';
import { TableTalker } from './table-talker';

/**
 * Lets the computer players talk at the table that a screen shows. `useTalkSaid` reads the current
 * line from the returned channel.
 */
export function useTableTalk(
  state: PublicTalkState | null,
  seats: TalkSeat[],
  lang: Locale,
  enabled = true,
  speed: TableSpeed = 'normal',
): TalkChannel {
  const [talker] = useState(() => new TableTalker(tableTalkStore));

  // Has no dependency list on purpose: the talker finds changes by comparing each drawing with the
  // one before.
  useEffect(() => talker.setPage({ state, seats, lang, enabled, speed }));
  useEffect(() => {
    const stop = onForeground((active) => talker.setForeground(active));
    return () => {
      stop();
      talker.close();
    };
  }, [talker]);

  return talker.channel;
}

/**
 * Kept outside the hook because a new `subscribe` function on each drawing would make React
 * subscribe again.
 */
const never = () => () => undefined;
const nothing = () => null;

export function useTalkSaid(channel: TalkChannel | null | undefined): TalkSaid | null {
  return useSyncExternalStore(channel?.subscribe ?? never, channel?.get ?? nothing, nothing);
}
