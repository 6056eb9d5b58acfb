import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { CoveredHand } from '@/rooms/card-table/CoveredHand';
import { useConcealed } from '@/rooms/card-table/use-concealed';
import { useReceivedAt } from '@/rooms/card-table/use-received-at';
import { botAt } from '@/rooms/computer-players';
import { useTableIntro } from '@/rooms/intro/use-table-intro';
import type { TableFinish } from '@/rooms/record/GameOver';
import type { RoomChrome } from '@/rooms/room-chrome';
import { useCardAudio } from '@/table/audio/use-card-audio';
import { useTableTalk } from '@/table/talk/use-table-talk';

import { tarneebCopy } from './copy';
import type { TarneebAction } from './felt-controls';
import { FullTable } from './FullTable';
import { InlineTable } from './InlineTable';
import { tarneebTableOf } from './table';
import { tarneebTalkState } from './talk-state';
import { TarneebGameOver } from './TarneebGameOver';

type RemoteTarneebProps = {
  room: RoomView;
  lang: Locale;
  /** A move is on its way. */
  busy: boolean;
  onAction: TarneebAction;
  /** With it the table fills the screen. */
  chrome?: RoomChrome;
  finish?: TableFinish;
};

/** The online tarneeb table, as one seat sees it. */
export function RemoteTarneeb(props: RemoteTarneebProps) {
  const { room, lang, busy, onAction, chrome, finish } = props;
  const [concealed, setConcealed] = useConcealed(`${room.code}:${room.selfId}`);
  const [sheetOpen, setSheetOpen] = useState(false);
  const receivedAt = useReceivedAt(room.turnClock);
  const intro = useTableIntro(room, lang);
  const channel = useTableTalk(
    tarneebTalkState(room),
    [0, 1, 2, 3].map((seat) => ({
      name: room.players[seat]?.name ?? '',
      bot: botAt(room, seat),
    })),
    lang,
    !intro.playing,
    room.tableSpeed,
  );
  useCardAudio(room, concealed || Boolean(chrome?.notice), intro.playing);

  if (!room.tarneeb) return null;
  if (concealed)
    return <CoveredHand lang={lang} onShow={() => setConcealed(false)} words={tarneebCopy[lang]} />;

  const table = tarneebTableOf(room, room.tarneeb, lang);
  if (room.tarneeb.phase === 'finished') {
    return <TarneebGameOver channel={channel} finish={finish} table={table} />;
  }
  const shared = { table, busy, onAction, channel, intro, receivedAt };
  return chrome ? (
    <FullTable {...shared} chrome={chrome} />
  ) : (
    <InlineTable {...shared} onToggleSheet={() => setSheetOpen(!sheetOpen)} sheetOpen={sheetOpen} />
  );
}
