/*
 * Lays a `ChairSpot` over each chair and uses the middle of the table for whatever the last tap
 * calls for: the menu of a free chair, the offer to remove a picked player, or nothing. What is
 * tapped lives in `taps`, which the caller owns, so both parts see the same state. Actions clear
 * that state first and are sent afterwards.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { chairMenuWidth } from '@/packages/ui/layout';
import { isHost } from '@/rooms/room-view/is-host';
import type { TableGeometry } from '@/table/geometry';

import { ChairMenu } from './ChairMenu';
import { ChairSpot } from './ChairSpot';
import { type ChairChoice, chairChoices } from './choices';
import type { OnSeat } from './lobby-actions';
import { RemoveOffer } from './RemoveOffer';
import type { ChairTaps } from './use-chair-taps';

type ChairsOnTableProps = {
  room: RoomView;
  lang: Locale;
  busy: boolean;
  geometry: TableGeometry;
  taps: ChairTaps;
  botsAllowed: boolean;
  canShare: boolean;
  /** Whether inviting friends is what the player should do first. */
  invites: boolean;
  onInvite: () => void;
  onSeat: OnSeat;
  /** Given only to the host. */
  onRemove?: (playerId: string) => void;
};

/** The chairs around a card table and, in the middle, what the player can do with the tapped one. */
export function ChairsOnTable(props: ChairsOnTableProps) {
  const { room, lang, busy, geometry, taps, onRemove } = props;
  const { chairs, openChair, dropPick } = taps;
  // Worked out once for both the mark on the chair and the menu. When nothing can be done with the
  // chair the list is empty, and neither of them appears.
  const choices = openChair ? chairChoices(room, openChair.seat, props) : [];
  return (
    <>
      {chairs.map((chair) => (
        <ChairSpot
          busy={busy}
          chair={chair}
          geometry={geometry}
          key={chair.seat}
          lang={lang}
          onPress={() => taps.tap(chair)}
          onRemove={() => {
            // Drops any pick first, since the chairs are about to change. A chair without an id
            // has nobody to remove, so nothing is sent.
            dropPick();
            if (chair.id) onRemove?.(chair.id);
          }}
          open={chair === openChair && choices.length > 0}
          trix={room.game === 'trix'}
        />
      ))}
      <View style={[styles.middle, { top: geometry.box.top, height: geometry.box.height }]}>
        <TappedChair {...props} choices={choices} />
      </View>
    </>
  );
}

/**
 * The menu goes first; the offer to remove is reached only when there is no menu to show.
 */
function TappedChair(props: ChairsOnTableProps & { choices: ChairChoice[] }) {
  const { room, lang, busy, geometry, taps, choices, invites, onInvite, onSeat, onRemove } = props;
  const { picked, openChair, removing, setRemoving, closeMenu, dropPick } = taps;
  const { seats, box } = geometry;
  // The wish is 52 more than the box, but at most 212: a box of 140 asks for 192, one of 200 for
  // 212.
  const width = chairMenuWidth(
    useWindowDimensions().width,
    seats.right.left + seats.right.width,
    Math.min(212, box.width + 52),
  );
  if (openChair && choices.length > 0) {
    const { seat } = openChair;
    // What is not one of the three named choices is taken as sitting down, so a new choice needs a
    // branch of its own here.
    const choose = (choice: ChairChoice) => {
      closeMenu();
      if (choice === 'invite') onInvite();
      else if (choice === 'bot') onSeat('bot-add', { seat });
      else if (choice === 'release') onSeat('seat-release', { seat });
      else onSeat('seat-move', { playerId: room.selfId, seat });
    };
    return (
      <ChairMenu
        busy={busy}
        chair={openChair}
        choices={choices}
        invites={invites}
        lang={lang}
        onChoose={choose}
        onClose={closeMenu}
        width={width}
      />
    );
  }
  const id = picked?.id;
  // Only a host with a handler may remove, and not themselves. A pick without an id is no player.
  if (!picked || !id || !isHost(room) || !onRemove || id === room.selfId) return null;
  // `removing` holds an id rather than a flag, so a question opened for one player does not show
  // up for the next one picked.
  return (
    <RemoveOffer
      asking={removing === id}
      busy={busy}
      lang={lang}
      name={picked.name}
      onAsk={() => setRemoving(id)}
      onNo={() => setRemoving(null)}
      onYes={() => {
        // `id` was read before the pick is dropped, so it still names the right player in the last
        // call.
        setRemoving(null);
        dropPick();
        onRemove(id);
      }}
      width={width}
    />
  );
}

/**
 * The middle spans the full width above the chairs. With `box-none` it takes no presses itself, so
 * the chairs under its empty parts can still be tapped.
 */
const styles = StyleSheet.create({
  middle: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
});
