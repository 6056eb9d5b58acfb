import type { RoomView } from '@/contracts/table/view';

/** Names what a table asks for: another name brings other buttons under the finger. */
export function tableStep(room: RoomView): string {
  const { phase, round, party, teamGame, board, table, tarneeb, trix } = room;
  const { colorCards, shedding, trixDouble } = room;
  const ludo = table?.kind === 'ludo' ? table.game : undefined;
  const part = party ?? teamGame ?? ludo ?? tarneeb ?? trix ?? colorCards;
  // Between cards nobody has to wait.
  const turn = (party ?? board ?? table)?.turn;
  const passes = (colorCards?.round ?? shedding)?.canPass;
  const turned = board?.open?.length === 2;
  return [phase, round, part?.phase, turn, turned, trixDouble?.open, passes].join();
}
