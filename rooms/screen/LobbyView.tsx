/*
 * Turns the state of an online table into the props of `CardLobby`. What the player may do is
 * worked out here from the saved seat, the opening and the room; taps come back through callbacks
 * that send an action with `table.act`, except for sharing, which goes through `shareLink`. A
 * callback that is not for this player is passed as undefined.
 */
import type { Locale } from '@/contracts/locales';
import { PEOPLE_ONLY } from '@/contracts/table/action';
import type { RoomView } from '@/contracts/table/view';
import { gameTitle } from '@/games/library/catalog';
import { fill } from '@/packages/ui/text';
import { durableRoomConfig } from '@/rooms/durable/config';
import { CardLobby } from '@/rooms/lobby/CardLobby';
import { inviteSuggestions } from '@/rooms/lobby/invite';
import { isHost } from '@/rooms/room-view/is-host';
import { offersLeaving } from '@/rooms/room-view/offers-leaving';
import { lobbyCopy } from '@/words/lobby';

import { lobbyChrome } from './chrome';
import { shareLink } from './share-link';
import { isBusy, type TableScreen } from './table-screen';

/**
 * The link comes last, in a second call, so `shareLink` can be given a function that still waits
 * for it. An empty or missing name gives the general message.
 */
const inviteText = (room: RoomView, lang: Locale, name: string | undefined) => (url: string) => {
  const { inviteMessage, inviteMessageTo } = lobbyCopy[lang];
  const game = gameTitle(room.game, lang);
  return name ? fill(inviteMessageTo, { name, game, url }) : fill(inviteMessage, { game, url });
};

type LobbyViewProps = { screen: TableScreen; room: RoomView; height: number };

/** The lobby of a card table: its chairs, before the cards are dealt. */
export function LobbyView({ screen, room, height }: LobbyViewProps) {
  const { state, table, opening } = screen;
  const { lang } = opening;
  const kept = state.session?.gathering;
  // The gathering saved with the seat tells whether the host wanted computer players at this table.
  // Its guest list may be out of date by the evening, so the current one is preferred.
  const isForPeople = (kept ?? opening.gathering)?.computer === false;
  // No gathering, or one that does not mention the computer, leaves the bots allowed: only an
  // explicit `false` rules them out.
  const botsAllowed = !durableRoomConfig() && !isForPeople;
  // One gathering is taken whole, so the guest list and the player's own guest id come from the
  // same source. Without any, both are undefined.
  const { guests, myGuestId } = opening.gathering ?? kept ?? {};
  const host = isHost(room);
  const start = () => void table.act('start', botsAllowed ? {} : { choice: PEOPLE_ONLY });
  return (
    <CardLobby
      botsAllowed={botsAllowed}
      busy={isBusy(state)}
      chrome={lobbyChrome(screen, room, height)}
      height={height}
      inviteGuests={inviteSuggestions(room, guests, myGuestId ?? undefined)}
      lang={lang}
      onColorTable={
        host ? (colorTable) => void table.act('color-table', { colorTable }) : undefined
      }
      onRemove={
        host && offersLeaving(room)
          ? (playerId) => void table.act('remove', { playerId })
          : undefined
      }
      onSeat={(type, fields) => void table.act(type, fields)}
      onShare={(name) => void shareLink(table, room.code, lang, inviteText(room, lang, name))}
      onStart={host ? start : undefined}
      room={room}
    />
  );
}
