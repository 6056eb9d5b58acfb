import type { RoomView } from '@/contracts/table/view';

import { ownSeat } from './panels/panel-room';

/** Names what a table asks for: another name brings other buttons under the finger. */
export function tableStep(room: RoomView): string {
  const { phase, round, party, teamGame, tarneeb, trix, colorCards, shedding, trixDouble } = room;
  // Between cards nobody has to wait.
  const part = party ?? teamGame ?? tarneeb ?? trix ?? colorCards;
  const passes = (colorCards?.round ?? shedding)?.canPass;
  return [phase, round, part?.phase, party?.turn, boardStep(room), trixDouble?.open, passes].join();
}

/** At a board everything stays where it is when one's turn comes: only what follows within it is new. */
function boardStep(room: RoomView): string | false | undefined {
  const { board, table } = room;
  if ((board ?? table)?.turn !== ownSeat(room)) return false;
  if (table?.kind === 'ludo') return table.game.phase !== 'roll' && table.game.phase;
  return board?.open?.length === 2 && 'turned';
}
