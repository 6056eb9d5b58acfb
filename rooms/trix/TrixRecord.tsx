import type { Locale } from '@/contracts/locales';
import { SEATS } from '@/contracts/table/seat';
import { nameAt } from '@/rooms/intro/caption-of';
import { TableResults } from '@/rooms/score-sheets/TableResults';
import { trixContractLines, trixGameLines } from '@/rooms/score-sheets/trix-stories';
import { TrixSheet } from '@/rooms/score-sheets/TrixSheet';

import { trixCopy } from './copy';
import { lastSettled, pairTotals, type TrixRoom } from './trix-room';

type TrixRecordProps = { room: TrixRoom; lang: Locale };

const sitting = (room: TrixRoom) => ({
  names: SEATS.map((seat) => nameAt(room, seat)),
  faces: SEATS.map((seat) => room.players[seat]?.avatarId),
  selfSeat: room.trix.selfSeat,
});

function storiesOf(room: TrixRoom, lang: Locale) {
  const { trix, trixLog = [] } = room;
  if (trix.phase === 'finished') return trixGameLines(trixLog, trix.scores, lang);
  const last = lastSettled(room);
  const log = trixLog.length > 0 ? trixLog : last ? [last] : [];
  return trixContractLines(log, lang, Math.max(log.length, 20 - trix.remaining));
}

/**
 * Shows a short text about each player: how they did in the last contract or, at the end, in the
 * whole game.
 */
export function TrixStories({ room, lang }: TrixRecordProps) {
  return <TableResults lang={lang} lines={storiesOf(room, lang)} {...sitting(room)} />;
}

/** The points of every contract so far, if the service sends them. */
export function TrixScores({ room, lang }: TrixRecordProps) {
  const { trix, trixLog } = room;
  return (
    trixLog && (
      <TrixSheet
        lang={lang}
        log={trixLog}
        paired={pairTotals(room) !== null}
        scores={trix.scores}
        words={trixCopy[lang]}
        {...sitting(room)}
      />
    )
  );
}

export const hasRecord = (room: TrixRoom): boolean =>
  room.trixLog !== undefined || lastSettled(room) !== null;
