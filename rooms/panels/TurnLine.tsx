import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { shownName } from '@/packages/ui/names';
import { colon, isRtl } from '@/packages/ui/text';
import { ownSeat } from '@/rooms/room-view/own-seat';
import { TurnPill } from '@/table/bar/notices';

type TurnLineProps = {
  room: RoomView;
  lang: Locale;
  /** Stands before the player's name. */
  word: string;
  /** The seat whose turn it is. */
  turn: number;
  /** Stands after the name while the game waits for a player who is away. */
  away?: string;
};

/**
 * Names the player whose turn it is. Screen readers hear it from the page of the table, together
 * with the last move.
 */
export function TurnLine({ room, lang, word, turn, away }: TurnLineProps) {
  const { id, name } = room.players[turn];
  const note = away && room.away?.includes(id) ? ` · ${away}` : '';
  return (
    <TurnPill
      heading
      mine={turn === ownSeat(room)}
      rtl={isRtl(lang)}
      text={`${word}${colon(lang)}${shownName(name, lang)}${note}`}
    />
  );
}
