import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { gameTitle } from '@/games/library/catalog';
import { Action, ArtIcon, ErrorLine, Heading, Note, Paragraph, ui } from '@/packages/ui/kit';
import { gameIconName } from '@/packages/ui/pictures';
import { BackAction } from '@/packages/ui/QuietAction';
import { Spinner } from '@/packages/ui/Spinner';
import { fill, lineStyle } from '@/packages/ui/text';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { lateRequest } from '@/rooms/lobby/late';
import { offersForm } from '@/rooms/online-table/parts/table-state';
import { roomCopy } from '@/words/room';

import { backLabel, noticeText } from './chrome';
import { FinishedRoom } from './FinishedRoom';
import { problemText } from './problem-text';
import { SeatHelp } from './SeatHelp';
import type { TableScreen } from './table-screen';
import { TableForm } from './TableForm';
import { TableOnPage } from './TableOnPage';

/** Draws an online table that does not fill the screen, and the form to open or join one. */
export function RoomPage({ screen }: { screen: TableScreen }) {
  const { state, table, opening } = screen;
  const { lang } = opening;
  const { room, session, seatStatus, busy, problem } = state;
  const words = roomCopy[lang];
  const error = problemText(problem, lang);
  // The waiting room itself shows that its link was copied, below the button for it.
  const notice = state.notice === 'copied' ? '' : noticeText(screen);
  // In a wide window, these lines stand beside the title and leave their height to the game.
  const wide = useWideWindow();
  // The waiting room of a card table shows the name of its game by itself.
  const game = room && !(room.phase === 'lobby' && isCardGame(room.game)) && (
    <Heading lang={lang} small>
      {gameTitle(room.game, lang)}
    </Heading>
  );
  const remote = !(room && isCardGame(room.game)) && (
    <View style={lineStyle(lang)}>
      <View style={styles.grow}>
        <Paragraph accent lang={lang}>
          {words.remote}
        </Paragraph>
      </View>
      {seatStatus === 'unknown' && !problem && <Spinner lang={lang} />}
    </View>
  );

  return (
    <View style={[ui.stack, !(room && needsWidth(room)) && ui.column]}>
      <PageHeader screen={screen}>
        {wide && (
          <View style={[styles.grow, styles.beside]}>
            {game}
            {remote}
          </View>
        )}
      </PageHeader>
      {!wide && remote}
      <SeatHelp {...screen} />
      {!wide && game}
      {room && <TableOnPage key={room.code} room={room} screen={screen} />}
      {offersForm(state) && <TableForm {...screen} />}
      {room?.phase === 'finished' && !lateRequest(room) && (
        <FinishedRoom
          kept={state.kept}
          lang={lang}
          onKeep={() => void table.keepResult()}
          room={room}
        />
      )}
      {notice !== '' && <Note lang={lang}>{notice}</Note>}
      <ErrorLine lang={lang}>{error}</ErrorLine>
      {session?.pending && !busy && (
        <Action lang={lang} onPress={() => void table.retry()}>
          {words.retry}
        </Action>
      )}
    </View>
  );
}

/** Whether the page shows a card table, or a board that may have its controls beside it. */
function needsWidth({ game, phase }: RoomView): boolean {
  return isCardGame(game) || (phase !== 'lobby' && (game === 'ludo' || game === 'domino'));
}

type PageHeaderProps = PropsWithChildren<{ screen: TableScreen }>;

/** The title of the page, with `children` beside it. */
function PageHeader({ screen, children }: PageHeaderProps) {
  const { state, opening, onExit } = screen;
  const { lang, gathering, initialCode } = opening;
  const { title, fromNuvra } = roomCopy[lang];
  // A link holds only the table's code, so the game is not known until the table has been read.
  const game = state.room?.game ?? (initialCode ? undefined : state.form.game);
  return (
    <View style={[ui.row, lineStyle(lang)]}>
      <BackAction arrowOnly disabled={state.busy} lang={lang} onPress={onExit}>
        {backLabel(screen)}
      </BackAction>
      <View style={!children && styles.grow}>
        <Heading lang={lang}>{title}</Heading>
        {gathering?.nuvraName && (
          <Paragraph accent lang={lang}>
            {fill(fromNuvra, { name: gathering.nuvraName })}
          </Paragraph>
        )}
      </View>
      {children}
      {game && <ArtIcon name={gameIconName(game)} size={64} />}
    </View>
  );
}

const styles = StyleSheet.create({
  grow: { flex: 1 },
  beside: { marginHorizontal: 8 },
});
