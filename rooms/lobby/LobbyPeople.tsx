/*
 * Offers a guest the way out of the table and the host a chip for removing each other player.
 * Neither acts at once: a tap stores the question in `asking`, the whole component is then
 * replaced by a confirmation card, and only the yes button there calls `onLeave` or `onRemove`.
 * Answering either way clears the question and brings the first view back.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { INK, rowOf } from '@/games/kit/ink';
import { SheetButton, SheetCard, SheetChip, SheetText } from '@/games/kit/notebook';
import { fill } from '@/packages/ui/text';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { isHost } from '@/rooms/room-view/is-host';
import { lobbyCopy } from '@/words/lobby';

type LobbyPeopleProps = {
  room: RoomView;
  lang: Locale;
  /**
   * Blocks opening a question and saying yes, but not saying no, so a question can be dropped at
   * any time.
   */
  busy: boolean;
  onLeave: () => void;
  /**
   * Gets the id of the player, not the name or the seat.
   */
  onRemove: (playerId: string) => void;
};

/** Lets a player leave the table, or the host remove others from it. */
export function LobbyPeople({ room, lang, busy, onLeave, onRemove }: LobbyPeopleProps) {
  /** What the player has to confirm: "leave", or the id of a player to remove; null for nothing. */
  const [asking, setAsking] = useState<string | null>(null);
  // Stays above the returns below, since React needs the same hooks to be called in the same order
  // on each render.
  useTapGuard('harm', asking);
  const words = lobbyCopy[lang];
  // Looked up afresh on each render. If the player in question leaves meanwhile, nothing is found
  // and the card disappears, so the host can't confirm the removal of someone who is gone.
  const removed = room.players.find(({ id }) => id === asking);
  // Leaves out the reader, so hosts get no chip for removing themselves.
  const others = room.players.filter(({ id }) => id !== room.selfId);

  // `removed` also picks the wording: if it is set, the card asks about that player, otherwise
  // about leaving.
  if (asking === 'leave' || removed) {
    return (
      <SheetCard edge={INK.coral} testID="lobby-confirm">
        <SheetText lang={lang} size={14} tone="cream">
          {removed ? fill(words.removeAsk, { name: removed.name }) : words.leaveAsk}
        </SheetText>
        <View style={[styles.row, rowOf(lang)]}>
          <View style={styles.half}>
            <SheetButton
              compact
              disabled={busy}
              kind="danger"
              label={removed ? words.removeYes : words.leaveYes}
              lang={lang}
              onPress={() => {
                // The card closes before the callback runs and doesn't wait for its result.
                // `removed` still holds the player of this render, so its id remains available
                // after the reset.
                setAsking(null);
                if (removed) onRemove(removed.id);
                else onLeave();
              }}
              testID="lobby-confirm-yes"
            />
          </View>
          <View style={styles.half}>
            <SheetButton
              compact
              kind="quiet"
              label={removed ? words.cancel : words.stay}
              lang={lang}
              onPress={() => setAsking(null)}
              testID="lobby-confirm-no"
            />
          </View>
        </View>
      </SheetCard>
    );
  }
  // Comes after the confirmation, because a guest who tapped leave must see the card instead of
  // this button again.
  if (!isHost(room)) {
    return (
      <SheetButton
        compact
        disabled={busy}
        kind="quiet"
        label={words.leave}
        lang={lang}
        onPress={() => setAsking('leave')}
        testID="lobby-leave"
      />
    );
  }
  // A host who is alone has nobody to remove, so not even the heading is drawn.
  if (others.length === 0) return null;
  return (
    <View style={styles.people} testID="lobby-people">
      <SheetText lang={lang} size={12}>
        {words.people}
      </SheetText>
      <View style={[styles.chips, rowOf(lang)]}>
        {others.map(({ id, name }) => (
          <SheetChip
            disabled={busy}
            key={id}
            label={fill(words.remove, { name })}
            lang={lang}
            onPress={() => setAsking(id)}
            testID={`lobby-remove-${id}`}
            tone={INK.coral}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * `half` gives both answers the same width, however long their labels are.
 */
const styles = StyleSheet.create({
  row: { gap: 10 },
  half: { flex: 1 },
  people: { gap: 6 },
  chips: { flexWrap: 'wrap', gap: 8 },
});
