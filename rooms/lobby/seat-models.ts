/*
 * Turns the lobby's chairs into the plates that the table draws, keyed by the side of the table
 * where each chair stands. `lobbySeats` drops the empty chairs and `seatModel` builds one plate
 * for each of the others, so a side without a plate is a free chair.
 */
import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { fill } from '@/packages/ui/text';
import { tableLobbyCopy } from '@/rooms/copy/table-lobby';
import { introCopy } from '@/rooms/intro/copy';
import type { TableSide } from '@/table/geometry';
import type { SeatModel } from '@/table/seat/seat-model';
import { lobbyCopy } from '@/words/lobby';
import { scoreCopy } from '@/words/score/score-copy';

import { type LobbyChair, pairedTable } from './chairs';

/**
 * Returns the plates of the chairs that are taken or reserved for a guest. `ChairSpot` draws the
 * free ones.
 */
export function lobbySeats(
  room: RoomView,
  chairs: readonly LobbyChair[],
  lang: Locale,
): Partial<Record<TableSide, SeatModel>> {
  return Object.fromEntries(
    chairs
      .filter(({ kind }) => kind !== 'empty')
      .map((chair) => [chair.place, seatModel(room, chair, lang)]),
  );
}

function seatModel(room: RoomView, chair: LobbyChair, lang: Locale): SeatModel {
  const { kind, name, role, host, first } = chair;
  const words = lobbyCopy[lang];
  const { heldTag, heldChair } = tableLobbyCopy[lang];
  const trix = room.game === 'trix';
  // The part shared by held and taken chairs. The partner label needs a paired table as well as
  // the role.
  const plate = {
    name,
    avatarId: chair.avatarId ?? undefined,
    partner: pairedTable(room) && role === 'partner' ? introCopy[lang].partner : undefined,
  };
  // Returns early, so a reserved chair gets no bot tag, crown or dealer mark.
  if (kind === 'held') {
    const badge = { text: heldTag, tone: 'mint', label: fill(heldChair, { name }) } as const;
    return { ...plate, tone: role === 'rival' ? 'them' : 'us', badge };
  }
  // In trix the first player wears a crown, and a host who goes first loses the host badge to it.
  // In other games the first player gets the dealer pill, and a host keeps the badge beside it.
  const crowned = first && trix;
  return {
    ...plate,
    tone: ({ rival: 'them', me: 'me', partner: 'us' } as const)[role],
    bot: kind === 'bot' ? words.botTag : undefined,
    crown: crowned ? fill(words.firstKingIs, { name }) : undefined,
    dealer: first && !trix ? scoreCopy[lang].dealerPill : undefined,
    // The crown stands where the badge would.
    badge: host && !crowned ? { text: words.hostTag, tone: 'mint' } : undefined,
  };
}
