import { Action, Paragraph } from '@/packages/ui/kit';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { Spinner } from '@/packages/ui/Spinner';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { gameSeatCopy } from '@/rooms/copy/game-seat';
import { LateChairs } from '@/rooms/lobby/LateChairs';
import { canReturn, isSeatUnsaved, offersSeat } from '@/rooms/online-table/parts/table-state';
import { SteadyLine } from '@/rooms/panels/lines';
import { roomCopy } from '@/words/room';

import { SeatOffer } from './SeatOffer';
import type { TableScreen } from './table-screen';

/** Helps the player to a seat that they had before, or to a free chair at a running game. */
export function SeatHelp(screen: TableScreen) {
  const { state, table, opening } = screen;
  const { lang } = opening;
  const { room, session, scope, seatStatus, busy, problem, chairs, mayHaveAccount } = state;
  const words = gameSeatCopy[lang];
  const isAway = seatStatus === 'away';
  const isUnread = scope === undefined && problem !== null && !isAway;
  const returns = !room && (isAway || canReturn(state));
  // All this stands above the form or the game, and pushes it down when it appears.
  useTapGuard('unread', [isUnread, returns, offersSeat(state), isSeatUnsaved(state)].join());
  return (
    <>
      {!room && (scope === null || !mayHaveAccount) && (
        <SteadyLine hidden={scope !== null} lang={lang}>
          {words.signIn}
        </SteadyLine>
      )}
      {isUnread && (
        <Action disabled={busy} lang={lang} onPress={() => void table.restore()}>
          {words.retry}
        </Action>
      )}
      <SeatOffer {...screen} />
      {isSeatUnsaved(state) && <Paragraph lang={lang}>{words.autoFailed}</Paragraph>}
      {returns && (
        <Action
          disabled={seatStatus === 'unknown' || busy}
          lang={lang}
          onPress={() => void table.restore()}
        >
          {roomCopy[lang].restore}
        </Action>
      )}
      {/* Below the button to return, which must not move while the player taps it. */}
      {isAway && !problem && <Spinner lang={lang} />}
      {!room && session?.kind === 'join' && chairs.length > 0 && (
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
    </>
  );
}
