/*
 * Turns a room into the right tarneeb screen for one seat. The hooks run first, then the result is
 * chosen in order: nothing without tarneeb data, a cover, the game-over screen, and last the
 * full-screen or inline table. Both layouts get the same table, talk channel and intro.
 */
import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { talkSeats } from '@/rooms/card-table/plates';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { useSeatView } from '@/rooms/card-table/use-seat-view';
import { useTableIntro } from '@/rooms/intro/use-table-intro';
import type { TableFinish } from '@/rooms/score-sheets/GameOver';
import { useCardAudio } from '@/table/audio/use-card-audio';
import { useTableTalk } from '@/table/talk/use-table-talk';
import { tarneebCopy } from '@/words/tarneeb';

import type { TarneebAction } from './felt-controls';
import { FullScreenTable } from './FullScreenTable';
import { InlineTable } from './InlineTable';
import { tarneebTableOf } from './table';
import { tarneebTalkState } from './talk-state';
import { TarneebGameOver } from './TarneebGameOver';

type RemoteTarneebProps = {
  room: RoomView;
  lang: Locale;
  /** Whether a move is being sent. */
  busy: boolean;
  onAction: TarneebAction;
  /** Given if the table fills the screen. */
  chrome?: RoomChrome;
  finish?: TableFinish;
};

/** The online tarneeb table, as one seat sees it. */
export function RemoteTarneeb(props: RemoteTarneebProps) {
  const { room, lang, busy, onAction, chrome, finish } = props;
  const { cover, receivedAt, ...menu } = useSeatView(room, lang, tarneebCopy[lang]);
  // Kept here and not in InlineTable, so an open sheet is still open after a cover has replaced
  // the table for a while.
  const [sheetOpen, setSheetOpen] = useState(false);
  const intro = useTableIntro(room, lang);
  const channel = useTableTalk(
    tarneebTalkState(room),
    talkSeats(room),
    lang,
    !intro.playing,
    room.tableSpeed,
  );
  useCardAudio(room, Boolean(cover || chrome?.notice), intro.playing);

  // The returns must stay below the hooks, because React needs the same hooks in the same order on
  // every render.
  if (!room.tarneeb) return null;
  // Comes before any table is built, so no cards are drawn while a cover is up.
  if (cover) return cover;

  const table = tarneebTableOf(room, room.tarneeb, lang);
  // Checked before chrome, so a finished game looks the same in both layouts.
  if (room.tarneeb.phase === 'finished') {
    return <TarneebGameOver channel={channel} finish={finish} table={table} />;
  }
  const shared = { table, busy, onAction, channel, intro, receivedAt };
  return chrome ? (
    <FullScreenTable {...shared} chrome={chrome} menu={menu} />
  ) : (
    <InlineTable {...shared} onToggleSheet={() => setSheetOpen(!sheetOpen)} sheetOpen={sheetOpen} />
  );
}
