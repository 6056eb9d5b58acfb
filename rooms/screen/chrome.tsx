/*
 * Builds the object from which a card game's lobby and table take their menu entries, notices and
 * questions. `commonChrome` makes the shared part; `lobbyChrome` and `tableChrome` spread it
 * first, so what they add afterwards can replace an entry. An entry that depends on a condition is
 * left out when the condition fails, as `close` is for players who are not the host. The callbacks
 * act through `table` or `onExit`, except for the report, which the caller handles.
 */
import type { RoomView } from '@/contracts/table/view';
import { reportableBots } from '@/rooms/bot-report/bot-report';
import type { RoomChrome } from '@/rooms/card-table/room-chrome';
import { botReportCopy } from '@/rooms/copy/bot-report';
import { gameSeatCopy } from '@/rooms/copy/game-seat';
import { standingIn } from '@/rooms/lobby/late';
import { hasSeatPrompts, TableSeatPrompts } from '@/rooms/lobby/TableSeatPrompts';
import { isSeatUnsaved } from '@/rooms/online-table/parts/table-state';
import { isHost } from '@/rooms/room-view/is-host';
import { offersLeaving } from '@/rooms/room-view/offers-leaving';
import { lobbyCopy } from '@/words/lobby';
import { roomCopy } from '@/words/room';
import { scoreCopy } from '@/words/score/score-copy';
import { tableWords } from '@/words/trick-words';

import { problemText } from './problem-text';
import { isBusy, type TableScreen } from './table-screen';

export const backLabel = ({ opening: { lang, gathering } }: TableScreen): string =>
  roomCopy[lang][gathering ? 'backToNuvra' : 'back'];

export function noticeText({ state: { notice }, opening: { lang } }: TableScreen): string {
  // `left` has its text in `lobbyCopy`; the other notices serve directly as keys of `roomCopy`.
  if (notice === 'left') return lobbyCopy[lang].left;
  return notice ? roomCopy[lang][notice] : '';
}

/** Returns what the menu and notices offer both in a card game's lobby and at its table. */
function commonChrome(screen: TableScreen, room: RoomView, height: number): RoomChrome {
  const { state, table, opening, onExit } = screen;
  const { lang } = opening;
  const { session, problem, busy } = state;
  const { close, closeAsk, confirm, cancel, retry, offline } = roomCopy[lang];
  const host = isHost(room);
  // An unanswered action is sent again without a tap, so the player is told about the connection,
  // not about the last attempt's error.
  const waiting = state.notice === 'offline' || (session?.pending && !busy);
  // The notice is the first that applies: the connection, then a problem, then the state's own
  // notice. With a pending action and `busy` false, `offline` hides the problem; while `busy` is
  // true, the problem shows unless the state's notice is itself `offline`. The `retry` entry
  // depends on `pending` alone, so it stays during an attempt.
  return {
    height,
    back: { label: backLabel(screen), onPress: onExit },
    theme: {
      id: room.tableThemeId,
      ...(host && { onChoose: (themeId) => void table.act('table-theme', { themeId }) }),
    },
    notice: waiting ? offline : problemText(problem, lang) || noticeText(screen),
    ...(isSeatUnsaved(state) && {
      remark: {
        text: gameSeatCopy[lang].autoFailed,
        close: { label: tableWords[lang].dismiss, onPress: () => table.hideClaimFailure() },
      },
    }),
    ...(host && {
      close: {
        label: close,
        ask: closeAsk,
        confirm,
        cancel,
        onConfirm: () => void table.act('close'),
      },
    }),
    ...(session?.pending && { retry: { label: retry, onPress: () => void table.retry() } }),
  };
}

export function lobbyChrome(screen: TableScreen, room: RoomView, height: number): RoomChrome {
  const { table, opening } = screen;
  const { leave, leaveAsk, leaveYes, stay } = lobbyCopy[opening.lang];
  // The host has `close` from `commonChrome` instead, so the menu never offers both closing and
  // leaving.
  const leaves = !isHost(room) && offersLeaving(room);
  return {
    ...commonChrome(screen, room, height),
    ...(leaves && {
      leave: {
        label: leave,
        ask: leaveAsk,
        confirm: leaveYes,
        cancel: stay,
        onConfirm: () => void table.leave(),
      },
    }),
  };
}

export function tableChrome(
  screen: TableScreen,
  room: RoomView,
  height: number,
  onReport: () => void,
): RoomChrome {
  const { state, table, opening } = screen;
  const { lang } = opening;
  // Built before the rest because the notice about a result that was not kept appears only if
  // there is no other notice. When it does appear, its `retry` replaces the common one and calls
  // `keepResult`, not `table.retry`.
  const chrome = commonChrome(screen, room, height);
  const { leaveTable, leaveTableAsk, leaveTableYes } = lobbyCopy[lang];
  // Besides the host, a player for whom `standingIn` holds gets no entry for leaving, and neither
  // does anyone in a room without `tableSeats`. The value may be undefined instead of false;
  // spreading either adds nothing.
  const leaves = !isHost(room) && room.tableSeats && !standingIn(room);
  return {
    ...chrome,
    // Colour cards show their result at the table itself, so this is told nowhere else.
    ...(room.phase === 'finished' &&
      state.kept === 'error' &&
      !chrome.notice && {
        notice: scoreCopy[lang].hallFailed,
        retry: { label: roomCopy[lang].retry, onPress: () => void table.keepResult() },
      }),
    ...(hasSeatPrompts(room) && {
      prompts: (
        <TableSeatPrompts
          busy={isBusy(state)}
          lang={lang}
          onAnswer={(playerId, approve) =>
            void table.act(approve ? 'seat-approve' : 'seat-decline', { playerId })
          }
          onReturn={() => void table.act('seat-return')}
          room={room}
        />
      ),
    }),
    // Unlike `table.leave()` in the lobby, this does not give up the seat: the player can come back
    // and play on, as long as no newcomer has got the chair.
    ...(leaves && {
      leave: {
        label: leaveTable,
        ask: leaveTableAsk,
        confirm: leaveTableYes,
        cancel: roomCopy[lang].cancel,
        onConfirm: () => void table.act('leave'),
      },
    }),
    ...(reportableBots(room).length > 0 && {
      report: { label: botReportCopy[lang].menu, onPress: onReport },
    }),
  };
}
