import { isPlainRecord } from '@/cards/kernel';
import { trixKingdom } from '@/cards/trick';
import { isSeat } from '@/cards/trick/whole-numbers';
import { hasKeys, isRoundId, isTime } from '@/scorebook/engine/checks';
import { GAME_SHAPES } from '@/scorebook/engine/games';
import { must } from '@/scorebook/engine/refusal';
import type { SheetRound } from '@/scorebook/engine/round';
import { scoreRound } from '@/scorebook/engine/scoring/score-round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { naturalEnd } from './outcome';
import { advance, type SheetProgress } from './progress';
import { crownAfter, dealerAfter, hasContractsLeft } from './turn';

const KEYS: Record<SheetRound['kind'], readonly string[]> = {
  trix: ['king', 'facts'],
  'trix-typed': ['king', 'contract', 'points'],
  tarneeb: ['dealer', 'facts'],
  fortyone: ['dealer', 'facts'],
  free: ['facts'],
  redeal: ['dealer', 'reason'],
};

/** Returns the progress after one more round. Refuses a round that cannot come next. */
export function addRound(sheet: ScoreSheet, before: SheetProgress, round: unknown): SheetProgress {
  mustBeRow(round);
  if (sheet.game === 'trix') mustBeTrixTurn(sheet, before, round);
  else {
    const { entry } = GAME_SHAPES[sheet.game];
    must(round.kind === entry || round.kind === 'redeal');
    must(entry === 'free' || round.dealer === dealerAfter(before, sheet));
    must(!naturalEnd(sheet, before), 'finished');
  }
  const points = scoreRound(sheet, round);
  return advance(before, round as SheetRound, points);
}

/** Whether a round is possible in the game of this sheet, at any time. */
export function isRoundOf(sheet: ScoreSheet, round: unknown): boolean {
  try {
    mustBeRow(round);
    scoreRound(sheet, round);
    return true;
  } catch {
    return false;
  }
}

type Row = Record<string, unknown> & { kind: SheetRound['kind'] };

function mustBeRow(round: unknown): asserts round is Row {
  must(isPlainRecord(round) && Object.hasOwn(KEYS, String(round.kind)));
  const kind = round.kind as SheetRound['kind'];
  const optional = kind === 'redeal' ? ['editedAt', 'bids'] : ['editedAt'];
  must(hasKeys(round, ['id', 'at', 'kind', ...KEYS[kind]], optional));
  must(isRoundId(round.id) && isTime(round.at));
  must(!('editedAt' in round) || isTime(round.editedAt));
}

/**
 * Refuses a round out of turn. Any player with contracts left may open a kingdom, since the players
 * can choose its king.
 */
function mustBeTrixTurn({ start }: ScoreSheet, before: SheetProgress, round: Row): void {
  const { king, boundary, done } = crownAfter(before, { start, nextKing: null });
  must(!done, 'finished');
  const mayRule = (seat: number) => (boundary ? hasContractsLeft(before, seat) : seat === king);

  if (round.kind === 'redeal') {
    const { dealer } = round;
    must(isSeat(dealer) && mayRule(dealer));
    // This redeal is for hands with twos, which are a burden only in the ladder. It is refused once
    // the king has played that contract.
    must(!before.contracts[dealer].includes('ladder'), 'contractSpent');
    return;
  }
  must(round.kind === 'trix' || round.kind === 'trix-typed');
  must(isSeat(round.king));
  must(mayRule(round.king), 'notKing');
  const told = round.kind === 'trix' && isPlainRecord(round.facts) ? round.facts : round;
  const contract = trixKingdom.TRIX_CONTRACTS.find((one) => one === told.contract);
  must(contract);
  must(!before.contracts[round.king].includes(contract), 'contractSpent');
}
