/*
 * Turns the answers about one trix contract into a round, and a recorded round back into answers.
 * The contract, the typed and per-queen switches and the doubling rule decide which questions
 * follow, and `countedTotal` keeps the questions and the actions agreed on when counts are used.
 * Seats and holders for the king or a queen are answered through the functions of the questions,
 * everything else through `act`. `input` does not check that the answers are complete, so the
 * questions must be answered first.
 */
import { SUITS, type trix, trixLadder } from '@/cards/trick';
import { PENALTY_TOTALS } from '@/cards/trick/trix/score';
import { isSeat, isWhole } from '@/cards/trick/whole-numbers';
import { type RulesOf, trixContractTotal } from '@/scorebook/engine/house-rules';
import { nextUp } from '@/scorebook/engine/progress/turn';
import { MAX_ROUND_POINTS, type RoundInput, type TrixRound } from '@/scorebook/engine/round';

import { addsUp, giveRest, setCount } from './counts';
import {
  type EntryForm,
  type EntryQuestion,
  type EntryStep,
  orZero,
  replaceAt,
  type SheetOf,
  sum,
  UNANSWERED,
} from './form';
import type { CardAnswers, TrixEntry } from './state';

type TrixRules = RulesOf<'trix'>;

/**
 * Shared by the king and all four queens, so it must be spread into a new object and never changed
 * in place.
 */
const UNKNOWN: CardAnswers = { takenBy: null, holder: null, ledBy: null };

/**
 * Every switch of contract or way of entering starts from here, so that answers to questions no
 * longer asked cannot stay behind.
 */
const fresh = (answers: Partial<TrixEntry> = {}): TrixEntry => ({
  kind: 'trix',
  contract: null,
  typed: false,
  ...UNKNOWN,
  perQueen: false,
  queens: { spades: UNKNOWN, hearts: UNKNOWN, diamonds: UNKNOWN, clubs: UNKNOWN },
  counts: UNANSWERED,
  auto: null,
  order: [],
  points: UNANSWERED,
  ...answers,
});

/**
 * Whether there are questions about each queen. Who took which queen matters only if cards can be
 * doubled.
 */
const isOneByOne = ({ doubling }: TrixRules, { contract, perQueen }: TrixEntry): boolean =>
  contract === 'queens' && perQueen && doubling;

/** How many cards or tricks the four counts must add up to; null where nothing is counted. */
function countedTotal(rules: TrixRules, entry: TrixEntry): number | null {
  const { contract, typed } = entry;
  // Null also makes `act` refuse counts and "rest", so no hidden counts build up while the points
  // are typed or the queens are entered one by one.
  if (typed || isOneByOne(rules, entry)) return null;
  const isCounted = contract === 'queens' || contract === 'diamonds' || contract === 'tricks';
  return isCounted ? PENALTY_TOTALS[contract] : null;
}

/** The questions about the king of hearts or about one queen. */
function cardQuestions(
  { doubling }: TrixRules,
  card: CardAnswers,
  step: (question: 'Taker' | 'Holder' | 'Leader') => EntryStep,
  put: (card: CardAnswers) => TrixEntry,
): EntryQuestion<TrixEntry>[] {
  const { takenBy, holder, ledBy } = card;
  const taker = {
    step: step('Taker'),
    answered: takenBy !== null,
    cleared: put(UNKNOWN),
    // A new taker drops the holder and the leader, because whether the leader is asked for depends
    // on both of the earlier answers.
    seat: (seat: number) => put({ ...UNKNOWN, takenBy: seat }),
  };
  if (!doubling) return [taker];

  const doubler = {
    step: step('Holder'),
    answered: holder !== null,
    cleared: put({ ...UNKNOWN, takenBy }),
    holder: (seat: CardAnswers['holder']) => put({ ...UNKNOWN, takenBy, holder: seat }),
  };
  // The leader matters only if the doubler took the card: taker 2 with holder 2 brings the third
  // question, holder 0 or "none" does not. The null check comes first because two missing answers
  // would also be equal.
  if (holder === null || holder !== takenBy) return [taker, doubler];

  const leader = {
    step: step('Leader'),
    answered: ledBy !== null,
    cleared: put({ ...card, ledBy: null }),
    seat: (seat: number) => put({ ...card, ledBy: seat }),
  };
  return [taker, doubler, leader];
}

function contractQuestions(rules: TrixRules, entry: TrixEntry): EntryQuestion<TrixEntry>[] {
  const { contract, counts, order, points, queens } = entry;
  if (contract === null) return [];
  if (entry.typed) {
    const isComplete = sum(points) === trixContractTotal(rules, contract);
    // Empty places count as 0 in the sum. Without this check, a contract whose total is 0 would
    // seem answered before anything was typed.
    const answered = isComplete && points.some((one) => one !== null);
    return [{ step: 'typedPoints', answered, cleared: { ...entry, points: UNANSWERED } }];
  }
  if (contract === 'king') {
    // The king's answers lie directly on the entry, unlike those of the queens, so they are
    // gathered into a card here and spread back afterwards.
    return cardQuestions(
      rules,
      { takenBy: entry.takenBy, holder: entry.holder, ledBy: entry.ledBy },
      (question) => `king${question}`,
      (card) => ({ ...entry, ...card }),
    );
  }
  if (contract === 'ladder') {
    return [{ step: 'ladder', answered: order.length === 4, cleared: { ...entry, order: [] } }];
  }
  const total = countedTotal(rules, entry);
  if (total !== null) {
    return [
      {
        step: contract === 'queens' ? 'queensCounts' : 'counts',
        answered: addsUp(counts, total),
        cleared: { ...entry, counts: UNANSWERED, auto: null },
      },
    ];
  }
  // Only queens entered one by one get this far. That way of entering requires doubling, so each
  // queen brings two or three questions.
  return SUITS.flatMap((suit) =>
    cardQuestions(
      rules,
      queens[suit],
      (question) => `queen${question}:${suit}` as const,
      (card) => ({ ...entry, queens: { ...queens, [suit]: card } }),
    ),
  );
}

export const trixForm: EntryForm<TrixEntry, SheetOf<'trix'>> = {
  start: () => fresh(),

  questions: ({ rules }, entry) => [
    { step: 'contract', answered: entry.contract !== null, cleared: fresh() },
    ...contractQuestions(rules, entry),
  ],

  act(sheet, entry, action) {
    const { contract, counts, order } = entry;
    const total = countedTotal(sheet.rules, entry);
    switch (action.type) {
      case 'contract': {
        // Only a contract that the current kingdom still has to play is accepted. Choosing it
        // again also clears its answers.
        const turn = nextUp(sheet);
        const isLeft = turn.kind === 'trix' && turn.remaining.includes(action.contract);
        return isLeft ? fresh({ contract: action.contract }) : entry;
      }
      case 'typed':
        return contract ? fresh({ contract, typed: action.on }) : entry;
      case 'perQueen':
        if (contract !== 'queens' || !sheet.rules.doubling) return entry;
        return fresh({ contract, perQueen: action.on });
      case 'count': {
        const { seat, value } = action;
        if (total === null || !isSeat(seat) || !isWhole(value, 0, total)) return entry;
        return { ...entry, ...setCount(entry, total, seat, value) };
      }
      case 'rest': {
        const rest = total !== null && isSeat(action.seat) && giveRest(counts, total, action.seat);
        return rest ? { ...entry, ...rest } : entry;
      }
      case 'place': {
        const { seat } = action;
        // Three places are enough, since the fourth follows from them: placing seat 1 after [2, 0]
        // gives [2, 0, 1], which is completed to [2, 0, 1, 3].
        const isOpen = contract === 'ladder' && !entry.typed && order.length < 3;
        if (!isOpen || !isSeat(seat) || order.includes(seat)) return entry;
        const placed = [...order, seat];
        return { ...entry, order: placed.length < 3 ? placed : trixLadder.completeOrder(placed) };
      }
      case 'unplace':
        // The fourth place was filled in automatically, so it is removed together with the third.
        if (order.length === 0) return entry;
        // [2, 0, 1, 3] goes back to [2, 0], and [2, 0] to [2]. Removing only the fourth place
        // would leave three, a length at which no seat can be placed any more.
        return { ...entry, order: order.slice(0, order.length === 4 ? 2 : -1) };
      case 'points': {
        const { side, value } = action;
        const isFit = value === null || isWhole(value, -MAX_ROUND_POINTS, MAX_ROUND_POINTS);
        if (!entry.typed || !isSeat(side) || !isFit) return entry;
        return { ...entry, points: replaceAt(entry.points, side, value) };
      }
      default:
        return entry;
    }
  },

  input({ rules }, entry): RoundInput | null {
    const { contract, counts, order, points, queens } = entry;
    if (contract === null) return null;
    if (entry.typed) return { kind: 'trix-typed', contract, points: orZero(points) };
    switch (contract) {
      case 'king':
        return { kind: 'trix', facts: { contract, ...takeOf(entry, rules) } };
      case 'ladder':
        return { kind: 'trix', facts: { contract, order } };
      case 'queens':
        // Queens that were only counted leave the switch and are recorded below, like diamonds and
        // tricks.
        if (!isOneByOne(rules, entry)) break;
        return {
          kind: 'trix',
          facts: {
            contract,
            queens: {
              spades: takeOf(queens.spades, rules),
              hearts: takeOf(queens.hearts, rules),
              diamonds: takeOf(queens.diamonds, rules),
              clubs: takeOf(queens.clubs, rules),
            },
          },
        };
    }
    return { kind: 'trix', facts: { contract, counts: orZero(counts) } };
  },
};

function takeOf(card: CardAnswers, { doubling }: TrixRules): trix.PenaltyCardTake {
  const takenBy = card.takenBy ?? 0;
  const { holder, ledBy } = card;
  // An open question and the answer "none" both give an undoubled card. With doubling switched
  // off, a holder that is still in the entry is ignored.
  if (!doubling || holder === null || holder === 'none') return { takenBy, doubled: null };
  return { takenBy, doubled: { holder, ledBy: holder === takenBy ? ledBy : null } };
}

/**
 * The reverse of `takeOf`. An undoubled card becomes "none" rather than null while doubling is
 * allowed, because null would leave the question about the holder open.
 */
const answersOf = (
  { takenBy, doubled }: trix.PenaltyCardTake,
  { doubling }: TrixRules,
): CardAnswers => ({
  takenBy,
  holder: doubling ? (doubled?.holder ?? 'none') : null,
  ledBy: doubled?.ledBy ?? null,
});

/** Returns the answers that led to a recorded round. */
export function trixEntryOf(rules: TrixRules, round: TrixRound): TrixEntry {
  if (round.kind === 'trix-typed') {
    return fresh({ contract: round.contract, typed: true, points: round.points });
  }
  const { facts } = round;
  const { contract } = facts;
  // The key that is present tells the kinds of facts apart. Queens may have been recorded as
  // counts, so the contract alone would not be enough.
  if ('counts' in facts) return fresh({ contract, counts: facts.counts });
  if ('order' in facts) return fresh({ contract, order: facts.order });
  if ('takenBy' in facts) return fresh({ contract, ...answersOf(facts, rules) });

  const { spades, hearts, diamonds, clubs } = facts.queens;
  // Without doubling the queens are asked for as counts only, so the takers are tallied: takers
  // [1, 1, 3, 0] become counts [1, 2, 0, 1].
  if (!rules.doubling) {
    const takers = [spades, hearts, diamonds, clubs].map(({ takenBy }) => takenBy);
    const counts = [0, 1, 2, 3].map((seat) => takers.filter((taker) => taker === seat).length);
    return fresh({ contract, counts });
  }
  const queens = {
    spades: answersOf(spades, rules),
    hearts: answersOf(hearts, rules),
    diamonds: answersOf(diamonds, rules),
    clubs: answersOf(clubs, rules),
  };
  // `perQueen` must be set, or the form would ask for counts and ignore these answers.
  return fresh({ contract, perQueen: true, queens });
}
