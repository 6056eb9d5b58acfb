/*
 * Draws a table as a plain stack in the page: a spoken summary, then the body for the current
 * phase, then the closing controls that fit. `TableOnPage` decides on those controls, the host's
 * close button while the game runs or one action once it is over, and `CurrentPhase` picks the
 * body. Actions on the room go through `screen.table`, and leaving goes through `onExit`. The only
 * state kept here is whether the dialog for closing the table is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { ExitActions } from '@/games/kit/ExitActions';
import { DeleteDialog } from '@/packages/ui/DeleteDialog';
import { Action, Heading, ui } from '@/packages/ui/kit';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { gameIsOver, tableIsOver } from '@/rooms/ending/is-over';
import { lateRequest } from '@/rooms/lobby/late';
import { LateWaiting } from '@/rooms/lobby/LateWaiting';
import { isHost } from '@/rooms/room-view/is-host';
import { recordCopy } from '@/rooms/score-sheets/copy';
import { spokenSummary } from '@/rooms/voice/spoken-summary';
import { roomCopy } from '@/words/room';

import { backLabel } from './chrome';
import { LobbyView } from './LobbyView';
import { RemoteGame } from './RemoteGame';
import { isBusy, type TableScreen } from './table-screen';
import { WaitingRoom } from './WaitingRoom';

/** The height of a card lobby that is a part of the page, as while a seat is being taken over. */
const PAGE_LOBBY = 720;

type TableOnPageProps = { screen: TableScreen; room: RoomView };

/** A table that does not fill the screen: its waiting room, its game, and how it ends. */
export function TableOnPage({ screen, room }: TableOnPageProps) {
  const { table, opening, state, onExit } = screen;
  const { lang, initialCode } = opening;
  const { game, phase } = room;
  const over = gameIsOver(phase);
  // These rooms get no button below, because `CurrentPhase` already hands their view a way out:
  // `onLeave` for a late request, `finish` for the two card games. A finished `trix` room gives
  // true here, a finished `ludo` room false.
  const ownEnd =
    lateRequest(room) || (phase === 'finished' && (game === 'trix' || game === 'tarneeb'));

  return (
    <View style={ui.stack}>
      <VisuallyHidden>{spokenSummary(room, lang)}</VisuallyHidden>
      <CurrentPhase room={room} screen={screen} />
      {isHost(room) && !over && <CloseTable screen={screen} />}
      {over && !ownEnd && (
        <Action
          disabled={state.busy}
          lang={lang}
          onPress={() => (initialCode ? onExit() : void table.playAgain())}
        >
          {initialCode ? backLabel(screen) : roomCopy[lang].newRoom}
        </Action>
      )}
    </View>
  );
}

function CurrentPhase({ screen, room }: TableOnPageProps) {
  const { table, opening, state, onExit } = screen;
  const { lang, initialCode } = opening;
  const { phase, game } = room;
  // Tested before the phase, so a player with a late request sees the waiting view whether the
  // room is in its lobby or in play.
  const request = lateRequest(room);
  if (request) {
    const leave = async () => {
      // `onExit` runs only once `forget` has resolved.
      await table.forget();
      onExit();
    };
    return (
      <LateWaiting
        lang={lang}
        onLeave={() => void leave()}
        over={tableIsOver(room)}
        request={request}
        room={room}
      />
    );
  }
  if (phase === 'lobby') {
    if (isCardGame(game)) return <LobbyView height={PAGE_LOBBY} room={room} screen={screen} />;
    return <WaitingRoom room={room} screen={screen} />;
  }
  // All phases after this line draw the game, `finished` included, so the last state of the board
  // stays in view together with the `finish` actions.
  if (phase === 'closed') return <Heading lang={lang}>{roomCopy[lang].closed}</Heading>;

  const { again, back } = recordCopy[lang];
  // With an `initialCode` there is only `back`, the same split as for the button in `TableOnPage`.
  const finish = {
    ...(!initialCode && { again: { label: again, onPress: () => void table.playAgain() } }),
    back: { label: back, onPress: onExit },
  };
  // A `tabIndex` of -1 lets code move the focus to the game, but keeps the region itself out of
  // the Tab order.
  return (
    <View role="region" style={styles.game} tabIndex={-1}>
      <RemoteGame
        act={table.act}
        busy={isBusy(state)}
        finish={phase === 'finished' ? finish : undefined}
        lang={lang}
        room={room}
      />
    </View>
  );
}

function CloseTable({ screen: { table, state, opening } }: { screen: TableScreen }) {
  // The first press only opens the dialog; `close` is sent from its confirm button.
  const [asking, setAsking] = useState(false);
  const { lang } = opening;
  const { close, closeAsk, confirm, cancel } = roomCopy[lang];
  const { busy } = state;
  return (
    <>
      <ExitActions
        actions={[{ label: close, onPress: () => setAsking(true), disabled: busy, deletes: true }]}
        lang={lang}
      />
      <DeleteDialog
        busy={busy}
        cancel={cancel}
        confirm={confirm}
        lang={lang}
        onClose={() => setAsking(false)}
        onConfirm={() => void table.act('close')}
        question={closeAsk}
        visible={asking}
      />
    </>
  );
}

const styles = StyleSheet.create({
  // In a browser, a finger that rests on a board would select a word and open a menu.
  game: { userSelect: 'none' },
});
