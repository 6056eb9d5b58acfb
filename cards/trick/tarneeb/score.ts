import { itemAt } from '@/cards/item-at';
import { isWhole } from '@/cards/trick/whole-numbers';

export const TARNEEB_TRICKS = 13;

/** Seats 0 and 2 play against seats 1 and 3. */
export const SIDES = [
  [0, 2],
  [1, 3],
] as const;

export type Side = 0 | 1;
export type SidePoints = [number, number];

export type TarneebRules = {
  minimumBid: number;
  target: number;
  /** Whether a side that makes its bid scores the bid instead of the tricks taken. */
  scoreBidNotTricks: boolean;
  defendersScoreOnMade: boolean;
  /** The points for making and for missing a bid of all thirteen tricks. */
  kabout: number;
  kaboutFailed: number;
  kaboutFailedDefendersDouble: boolean;
  /** The points for taking all thirteen tricks without having bid them. */
  sweep: number;
  /**
   * "once": each player bids or passes a single time. "laps" and "climb": the bidding goes round
   * until no player raises. In "laps", the dealer may also take over the highest bid at the same
   * number.
   */
  auction: 'once' | 'laps' | 'climb';
};

export const TARNEEB_DEFAULTS: TarneebRules = {
  minimumBid: 7,
  target: 31,
  scoreBidNotTricks: false,
  defendersScoreOnMade: false,
  kabout: 26,
  kaboutFailed: -16,
  kaboutFailedDefendersDouble: false,
  sweep: 16,
  auction: 'once',
};

export type TarneebHandKind = 'kabout' | 'kaboutFailed' | 'sweep' | 'swept' | 'made' | 'missed';

export const sideOf = (seat: number): Side => (seat % 2 === 0 ? 0 : 1);

/** Players call a bid of seven tricks "one". */
export const displayBid = (tricks: number): number => tricks - 6;
export const bidTricks = (shown: number): number => shown + 6;

export const validTarneebBid = (
  value: unknown,
  rules: Pick<TarneebRules, 'minimumBid'> = TARNEEB_DEFAULTS,
): value is number => isWhole(value, rules.minimumBid, TARNEEB_TRICKS);

export function tarneebHandKind(
  bid: number,
  declaringSide: number,
  taken: readonly number[],
): TarneebHandKind {
  const tricks = itemAt(taken, declaringSide);
  const made = tricks >= bid;
  if (bid === TARNEEB_TRICKS) return made ? 'kabout' : 'kaboutFailed';
  if (tricks === TARNEEB_TRICKS) return 'sweep';
  if (taken[1 - declaringSide] === TARNEEB_TRICKS) return 'swept';
  return made ? 'made' : 'missed';
}

export function scoreTarneebHand(
  bid: number,
  declaringSide: number,
  taken: readonly number[],
  rules: TarneebRules = TARNEEB_DEFAULTS,
): SidePoints {
  if (!isWhole(declaringSide, 0, 1)) throw new RangeError('declaringSide');
  if (!isWhole(bid, 1, TARNEEB_TRICKS)) throw new RangeError('bid');
  const [one, other] = taken;
  if (!isWhole(one, 0) || !isWhole(other, 0) || one + other !== TARNEEB_TRICKS) {
    throw new RangeError('taken');
  }

  const [declarers, defenders] = scoreDeclarersFirst(bid, declaringSide, taken, rules);
  return declaringSide === 0 ? [declarers, defenders] : [defenders, declarers];
}

function scoreDeclarersFirst(
  bid: number,
  declaringSide: number,
  taken: readonly number[],
  rules: TarneebRules,
): SidePoints {
  const tricks = itemAt(taken, declaringSide);
  const against = TARNEEB_TRICKS - tricks;
  switch (tarneebHandKind(bid, declaringSide, taken)) {
    case 'kabout':
      return [rules.kabout, 0];
    case 'kaboutFailed':
      return [rules.kaboutFailed, rules.kaboutFailedDefendersDouble ? 2 * against : against];
    case 'sweep':
      return [rules.sweep, 0];
    case 'swept':
      return [-bid, rules.sweep];
    case 'made':
      return [rules.scoreBidNotTricks ? bid : tricks, rules.defendersScoreOnMade ? against : 0];
    case 'missed':
      return [-bid, against];
  }
}
