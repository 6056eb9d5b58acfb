import { isPlainRecord } from '@/cards/kernel';
import { GAME_SHAPES } from '@/scorebook/engine/games';
import { must } from '@/scorebook/engine/refusal';
import { type ScoringContext, teamOf } from '@/scorebook/engine/sheet';

import { scoreFortyOne } from './fortyone';
import { scoreFree } from './free';
import { mustBeRedeal } from './redeal';
import { scoreTarneeb } from './tarneeb';
import { scoreTrix, typedTrix } from './trix';

/**
 * The points that a round gives each seat and each team. One of them may be null: tarneeb, for
 * example, counts only by team.
 */
export type RoundPoints = { seat: number[] | null; team: [number, number] | null };

/**
 * Returns the points of a round. Refuses a round that is impossible under the rules of the sheet.
 */
export function scoreRound(table: ScoringContext, round: unknown): RoundPoints {
  must(isPlainRecord(round));
  const { rules } = table;
  switch (round.kind) {
    case 'trix':
      must(rules.game === 'trix');
      return bySeat(table, scoreTrix(rules, round.facts));
    case 'trix-typed':
      must(rules.game === 'trix');
      return bySeat(table, typedTrix(rules, round.contract, round.points));
    case 'tarneeb': {
      must(rules.game === 'tarneeb');
      const [even, odd] = scoreTarneeb(rules, round.facts);
      return { seat: null, team: teamOf(table, 0) === 0 ? [even, odd] : [odd, even] };
    }
    case 'fortyone':
      must(rules.game === 'fortyone');
      return bySeat(table, scoreFortyOne(rules, round.facts));
    case 'free': {
      must(GAME_SHAPES[rules.game].entry === 'free');
      const points = scoreFree(table, round.facts);
      return table.teams
        ? { seat: null, team: [points[0], points[1]] }
        : { seat: points, team: null };
    }
    case 'redeal':
      mustBeRedeal(table, round.reason, round.bids);
      return noPoints(table);
    default:
      must(false);
  }
}

function bySeat({ teams }: ScoringContext, seat: number[]): RoundPoints {
  const sum = (seats: number[]) => seats.reduce((total, one) => total + seat[one], 0);
  return { seat, team: teams && [sum(teams[0].seats), sum(teams[1].seats)] };
}

const noPoints = ({ players, teams }: ScoringContext): RoundPoints => ({
  seat: players.map(() => 0),
  team: teams && [0, 0],
});

/** Returns the points of a round; all are zero when it does not fit the sheet. */
export function roundPoints(table: ScoringContext, round: unknown): RoundPoints {
  try {
    return scoreRound(table, round);
  } catch {
    return noPoints(table);
  }
}
