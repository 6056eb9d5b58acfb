/*
 * Draws the page of an online table as one column, from the parts of `screen`: `state` decides
 * which blocks appear, `opening` gives the language, and `table` receives the taps. The blocks are
 * tested one by one and do not exclude each other, so several can stand on the page together.
 * Promises from `table` are dropped with `void`; what the player sees of progress and failure
 * comes from `busy`, `problem` and `notice` in the state.
 */
import { StyleSheet, View } from 'react-native';

import { isCardGame } from '@/contracts/table/games';
import { Action, ArtIcon, ErrorLine, Heading, Note, Paragraph, ui } from '@/packages/ui/kit';
import { gameIconName } from '@/packages/ui/pictures';
import { BackAction } from '@/packages/ui/QuietAction';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { Spinner } from '@/packages/ui/Spinner';
import { fill, lineStyle } from '@/packages/ui/text';
import { gameSeatCopy } from '@/rooms/copy/game-seat';
import { TableForm } from '@/rooms/join/TableForm';
import { lateRequest } from '@/rooms/lobby/late';
import { LateChairs } from '@/rooms/lobby/LateChairs';
import { roomCopy } from '@/words/room';

import { AccountPanel } from './AccountPanel';
import { backLabel, noticeText } from './chrome';
import { FinishedRoom } from './FinishedRoom';
import { problemText } from './problem-text';
import { RoomContent } from './RoomContent';
import type { TableScreen } from './table-screen';
import { canReturn, isSeatUnsaved, offersForm } from './table-state';

/** Draws an online table that does not fill the screen, and the form to open or join one. */
export function RoomPage({ screen }: { screen: TableScreen }) {
  const { state, table, opening } = screen;
  const { lang } = opening;
  // `scope` has three cases below: null, a guest, shows the sentence about signing in; undefined
  // together with a problem offers to try again; an account shows neither.
  const { room, session, scope, seatStatus, busy, problem, chairs } = state;
  const words = roomCopy[lang];
  const seatWords = gameSeatCopy[lang];
  const error = problemText(problem, lang);
  // The waiting room itself shows that its link was copied, below the button for it.
  const notice = state.notice === 'copied' ? '' : noticeText(screen);
  const isAway = seatStatus === 'away';
  // Chairs are offered only to someone who came to join and has no room yet. Because this constant
  // holds the checks themselves, TypeScript also knows below that `session` is not null where
  // `session.game` is read.
  const late = !room && session?.kind === 'join' && chairs.length > 0;

  // Two buttons can look alike but differ: the upper ones call `restore` to get back to the table,
  // the last one calls `retry` for a request still saved in `session.pending`. While the seat is
  // `away` without a room, the return button has a spinner below it; once there is a problem, the
  // spinner goes and the button stays.
  return (
    <View style={ui.stack}>
      <PageHeader screen={screen} />
      {!(room && isCardGame(room.game)) && (
        <Paragraph accent lang={lang}>
          {words.remote}
        </Paragraph>
      )}
      {scope === null && !room && <Paragraph lang={lang}>{seatWords.signIn}</Paragraph>}
      {scope === undefined && problem && !isAway && (
        <Action disabled={busy} lang={lang} onPress={() => void table.restore()}>
          {seatWords.retry}
        </Action>
      )}
      <AccountPanel {...screen} />
      {isSeatUnsaved(state) && <Paragraph lang={lang}>{seatWords.autoFailed}</Paragraph>}
      {seatStatus === 'unknown' && !problem && <Spinner lang={lang} />}
      {!room && (isAway || canReturn(state)) && (
        <Action
          disabled={seatStatus === 'unknown' || busy}
          lang={lang}
          onPress={() => void table.restore()}
        >
          {words.restore}
        </Action>
      )}
      {/* Below the button to return, which must not move while the player taps it. */}
      {isAway && !problem && <Spinner lang={lang} />}
      {late && (
        <ScrollIntoView>
          <LateChairs
            busy={busy}
            chairs={chairs}
            game={session.game}
            lang={lang}
            onAsk={(seat) => void table.askForChair(seat)}
          />
        </ScrollIntoView>
      )}
      {room && <RoomContent key={room.code} room={room} screen={screen} />}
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

/**
 * The picture follows the room's game if there is a room, else the game chosen in the form; with a
 * code from a link and no room yet, there is none. The back button is disabled while a request is
 * running.
 */
function PageHeader({ screen }: { screen: TableScreen }) {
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
      <View style={styles.title}>
        <Heading lang={lang}>{title}</Heading>
        {gathering?.nuvraName && (
          <Paragraph accent lang={lang}>
            {fill(fromNuvra, { name: gathering.nuvraName })}
          </Paragraph>
        )}
      </View>
      {game && <ArtIcon name={gameIconName(game)} size={64} />}
    </View>
  );
}

/**
 * The title takes the width that the back button and the picture leave.
 */
const styles = StyleSheet.create({
  title: { flex: 1 },
});
