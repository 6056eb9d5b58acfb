/*
 * Shows the end of a finished game: the XP earned, whether the game was kept in the history, and a
 * button that opens a picture to share. The history state and its retry belong to the parent,
 * while the picture is local state.
 */
import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { type ResultShareData, tryResultShareData } from '@/contracts/share-data';
import type { RoomView } from '@/contracts/table/view';
import { historyCopy } from '@/games/history/copy';
import { useKeptText } from '@/games/history/use-kept-text';
import { shareCopy } from '@/games/share/copy';
import { ShareCardSheet } from '@/games/share/ShareCardSheet';
import { Action, Paragraph } from '@/packages/ui/kit';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { roomResult } from '@/rooms/ending/room-result';
import type { OnlineTableState } from '@/rooms/online-table/parts/table-state';

type FinishedRoomProps = {
  room: RoomView;
  lang: Locale;
  /**
   * Nothing is shown while this is unset. Any set value other than `saved` shows the error text,
   * and `error` also offers the retry through `onKeep`.
   */
  kept: OnlineTableState['kept'];
  onKeep: () => void;
};

/** Shows what a finished game brings: XP, its entry in the history, and a picture to share. */
export function FinishedRoom({ room, lang, kept, onKeep }: FinishedRoomProps) {
  const [poster, setPoster] = useState<ResultShareData | null>(null);
  const history = historyCopy[lang];
  // A hook, so it runs on every render, even when the text is not shown.
  const saved = useKeptText(lang, history.saved);
  // The result is built on the press, so it carries the time of sharing and not that of the game's
  // end. If no share data comes back, the sheet stays closed.
  const share = () => setPoster(tryResultShareData(roomResult(room, new Date().toISOString())));
  return (
    <>
      {room.game !== 'color-cards' && <XpEarned lang={lang} result={room.xpEarned} />}
      {kept && <Paragraph lang={lang}>{kept === 'saved' ? saved : history.error}</Paragraph>}
      {kept === 'error' && (
        <Action lang={lang} onPress={onKeep} secondary>
          {history.retry}
        </Action>
      )}
      <Action icon="ui-trophy" lang={lang} onPress={share} secondary>
        {shareCopy[lang].results}
      </Action>
      {poster && (
        <ShareCardSheet data={poster} lang={lang} onClose={() => setPoster(null)} visible />
      )}
    </>
  );
}
