import { useCallback, useContext, useEffect, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRoomAudio } from '@/audio/use-scenes';
import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { lobbyHeight } from '@/packages/ui/layout';
import { useResponsiveFrame } from '@/packages/ui/scroll-frame';
import { TypingContext } from '@/packages/ui/typing';
import { useStableCallback } from '@/packages/ui/use-stable-callback';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { leaveTableAddress } from '@/platform/address';
import { namePage } from '@/platform/page';
import { settings } from '@/platform/settings';
import { onTouch } from '@/platform/touches';
import { useAwakeScreen } from '@/platform/use-awake-screen';
import { SHORTEST_SCREEN } from '@/table/play-layout';
import { TableThemeOverride, useThemeChoice } from '@/table/themes/ThemeProvider';
import { RoomWidthContext } from '@/table/themes/ThemeRoom';
import { roomCopy } from '@/words/room';

import { BotReportSheet } from './bot-report/BotReportSheet';
import type { TableOpening } from './online-table/parts/opening';
import { useOnlineTable } from './online-table/use-online-table';
import { useProgressionCheckIn } from './online-table/use-progression-check-in';
import { myTurnIn } from './room-view/my-turn';
import { recordCopy } from './score-sheets/copy';
import { backLabel, tableChrome } from './screen/chrome';
import { HandInView } from './screen/HandInView';
import { LobbyView } from './screen/LobbyView';
import { problemText } from './screen/problem-text';
import { RemoteGame } from './screen/RemoteGame';
import { RoomPage } from './screen/RoomPage';
import { isBusy, type TableScreen } from './screen/table-screen';
import { pawnChoice, repeatedTurn, tableStep } from './screen/table-step';
import { viewKind } from './screen/view-kind';
import { TableLoading } from './TableLoading';

/** The height that the frame takes up above and below a view that fills the screen. */
const EDGES = 8;

type RoomScreenProps = TableOpening & Pick<TableScreen, 'onExit' | 'onSignIn'>;

/** The screen of an online table, from opening or joining it to the game's result. */
export function RoomScreen({ onExit, onSignIn, ...opening }: RoomScreenProps) {
  const { chosen: themeId } = useThemeChoice();
  const [state, table] = useOnlineTable({ ...opening, themeId });
  const { room, session, form } = state;
  const { initialCode } = opening;
  // One tap too many could start the game, skip the results of a question or leave the table.
  useTapGuard('harm', room?.phase);
  useTapGuard('unread', room && tableStep(room));
  useTapGuard('unread', room && pawnChoice(room));
  useTapGuard('repeat', room && repeatedTurn(room));
  useEffect(() => () => leaveTableAddress(initialCode ?? ''), [initialCode]);
  useAwakeTable(room);
  const noteTyping = useTouches(table);
  useRoomAudio({
    game: room?.game ?? form.game,
    hasView: room !== null,
    phase: room?.phase,
    isAway: state.seatStatus === 'away',
  });
  useProgressionCheckIn(room?.code, session?.identity.token, session?.accountBound);

  return (
    <TableThemeOverride id={room?.tableThemeId}>
      <TypingContext value={noteTyping}>
        <CurrentView screen={{ state, table, opening, onExit, onSignIn }} />
      </TypingContext>
    </TableThemeOverride>
  );
}

/**
 * Keeps the phone awake at a table. Except at card tables, each change counts like a touch: while
 * others talk and guess, the player touches nothing for a long time, and would miss their turn on a
 * dark screen.
 */
function useAwakeTable(room: RoomView | null): void {
  useAwakeScreen(room && !isCardGame(room.game) ? room.revision : null);
}

/**
 * Tells the table of each touch, or the others would go on without the player after a while. Returns
 * the function to call when the player types or dictates, which is no touch of the app.
 */
function useTouches({ noteTouch }: TableScreen['table']): () => void {
  const noteTyping = useContext(TypingContext);
  useEffect(() => onTouch(noteTouch), [noteTouch]);
  return useCallback(() => {
    noteTyping();
    noteTouch();
  }, [noteTyping, noteTouch]);
}

function CurrentView({ screen }: { screen: TableScreen }) {
  const { state, opening } = screen;
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const frame = useResponsiveFrame();
  const { room, session } = state;
  const { lang } = opening;
  const free = height - top - bottom - EDGES;
  const tableHeight = Math.max(SHORTEST_SCREEN, free);

  const kind = viewKind(state, opening);
  const settingUp = kind === 'loading' || (session?.solo && room?.phase === 'lobby');
  // Otherwise the focus would go from the form to the button that leads back, and a second Enter
  // would press it.
  useEffect(() => {
    if (settingUp) namePage(lang, true);
  }, [settingUp, lang]);
  if (kind === 'page') return <RoomPage screen={screen} />;
  return (
    <RoomWidthContext value={frame?.width}>
      <View style={styles.full}>
        {kind === 'loading' && <SoloLoading height={tableHeight} screen={screen} />}
        {kind === 'lobby' && room && (
          <LobbyView height={lobbyHeight(free)} room={room} screen={screen} />
        )}
        {kind === 'table' && room && (
          <FullScreenGame height={tableHeight} room={room} screen={screen} />
        )}
      </View>
    </RoomWidthContext>
  );
}

type FullProps = { screen: TableScreen; height: number };

function SoloLoading({ screen, height }: FullProps) {
  const { state, table, opening, onExit } = screen;
  const { lang } = opening;
  const { form, room, session, seatStatus, problem } = state;
  const { name, avatarId, game } = form;
  const label = backLabel(screen);
  const failed = room ? null : problemText(problem, lang) || null;
  const leave = useStableCallback(onExit);
  const retry = useStableCallback(
    () => void (session || seatStatus !== 'known' ? table.restore() : table.create({ solo: true })),
  );
  // Memoized, or each step of setting up the game would draw the whole table anew.
  return useMemo(
    () => (
      <TableLoading
        back={{ label, onPress: leave }}
        failed={failed}
        game={game}
        height={height}
        lang={lang}
        me={{ name: name.trim(), avatarId }}
        retry={{ label: roomCopy[lang].retry, onPress: retry }}
      />
    ),
    [label, leave, failed, game, height, lang, name, avatarId, retry],
  );
}

function FullScreenGame({ screen, height, room }: FullProps & { room: RoomView }) {
  const [reporting, setReporting] = useState(false);
  const { state, table, opening, onExit } = screen;
  const { lang } = opening;
  const { session } = state;
  const chrome = tableChrome(screen, room, height, () => setReporting(true));
  return (
    <>
      <RemoteGame
        act={table.act}
        busy={isBusy(state)}
        chrome={chrome}
        finish={{ back: { label: recordCopy[lang].back, onPress: onExit } }}
        lang={lang}
        room={room}
      />
      <HandInView turn={myTurnIn(room)} />
      {chrome.report && session && (
        <BotReportSheet
          endpoint={settings.webOrigin}
          lang={lang}
          onClose={() => setReporting(false)}
          room={room}
          token={session.identity.token}
          visible={reporting}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  /** Reaches over most of the frame's padding, so that the table nearly fills the screen. */
  full: { marginHorizontal: -8, marginTop: -18, marginBottom: -26 },
});
