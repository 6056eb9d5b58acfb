import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { shownName } from '@/packages/ui/names';
import { colon, isRtl } from '@/packages/ui/text';
import { TurnPill } from '@/table/bar/notices';

import { ownSeat } from './panel-room';

type TurnLineProps = {
  room: RoomView;
  lang: Locale;
  /** Stands before the player's name. */
  word: string;
  /** The seat whose turn it is. */
  turn: number;
};

/**
 * Names the player whose turn it is. Screen readers hear it from the page of the table, together
 * with the last move.
 */
export function TurnLine({ room, lang, word, turn }: TurnLineProps) {
  return (
    <TurnPill
      heading
      mine={turn === ownSeat(room)}
      rtl={isRtl(lang)}
      text={`${word}${colon(lang)}${shownName(room.players[turn].name, lang)}`}
    />
  );
}
