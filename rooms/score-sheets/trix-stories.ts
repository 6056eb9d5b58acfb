/*
 * Turns a log of trix contracts into one story per seat, for the last contract or for the whole
 * game. Facts come from the log where its details add up, and from points otherwise. The phrases
 * told are not stored: both entry points replay the log through `trixHistory`, so the same log
 * gives the same phrases on each call.
 */
import { isPenaltyContract, PENALTY_CONTRACTS, PENALTY_TOTALS } from '@/cards/trick/trix/score';
import type { Locale } from '@/contracts/locales';
import { SEATS } from '@/contracts/table/seat';
import { TRIX_CONTRACTS, type TrixLogEntry } from '@/contracts/table/trix';
import { contractNames } from '@/words/trick-words';

import { resultLinesCopy } from './stories-copy';
import {
  addsUp,
  countFact,
  countKind,
  type Fact,
  phraseAt,
  pickPhrases,
  pointsFact,
  type ResultLine,
} from './story';

/**
 * Four kings with five contracts each.
 */
const GAME = 20;

/**
 * With the length fixed at the number of seats, finding every seat in the list also rules out
 * duplicates.
 */
const finishOrder = ({ order }: TrixLogEntry) =>
  order?.length === SEATS.length && SEATS.every((seat) => order.includes(seat)) ? order : null;

const takenCounts = ({ contract, counts }: TrixLogEntry) =>
  isPenaltyContract(contract) && addsUp(counts, PENALTY_TOTALS[contract]) ? counts : null;

/**
 * Tries the finishing order, then the counts, then the points, so a broken entry still gives a
 * fact.
 */
function contractFact(entry: TrixLogEntry, seat: number, lang: Locale): Fact {
  const words = resultLinesCopy[lang];
  const order = entry.contract === 'ladder' && finishOrder(entry);
  if (order) {
    const place = order.indexOf(seat) + 1;
    return countFact(lang, place === 1 ? 'first' : 'placed', words.place, place);
  }
  const counts = takenCounts(entry);
  return counts
    ? countFact(lang, countKind(counts, seat), contractNames[lang][entry.contract], counts[seat])
    : pointsFact(lang, words.points, entry.points[seat] ?? 0);
}

/** Picks the phrases for the whole game so far, because each depends on those before it. */
function trixHistory(log: readonly TrixLogEntry[], lang: Locale, settled: number) {
  const heard = SEATS.map(() => new Set<string>());
  // With 7 contracts settled and 1 in the log, 6 are missing. The lower bound of zero covers a
  // `settled` below the log's length.
  const missing = Math.max(0, settled - log.length);
  let lines: ResultLine[] = [];
  // `lines` is overwritten on each turn, so the last contract's stories remain, while `heard`
  // grows over all turns.
  log.slice(-GAME).forEach((entry, index) => {
    const facts = SEATS.map((seat) => contractFact(entry, seat, lang));
    if (missing === 0) {
      lines = pickPhrases(facts, heard, index, lang);
      return;
    }
    // Without the start of the log, it is unknown which phrases were told before, so they are taken
    // in turn.
    lines = facts.map((fact, seat) => {
      const text = phraseAt(resultLinesCopy[lang].lines.generic, missing + index + seat);
      heard[seat].add(text);
      return { seat, ...fact, text };
    });
  });
  return { heard, lines };
}

/**
 * Returns the stories of the last contract. `settled` counts all finished contracts, also those
 * missing from the log.
 */
export const trixContractLines = (
  log: readonly TrixLogEntry[],
  lang: Locale,
  settled = log.length,
): ResultLine[] => trixHistory(log, lang, settled).lines;

/**
 * Needs 20 entries with usable details and every pairing of king and contract. Together these mean
 * that no pairing occurs twice.
 */
const isWholeGame = (log: readonly TrixLogEntry[]): boolean =>
  log.length === GAME &&
  log.every((entry) => takenCounts(entry) ?? (entry.contract === 'ladder' && finishOrder(entry))) &&
  SEATS.every((king) =>
    TRIX_CONTRACTS.every((contract) =>
      log.some((entry) => entry.king === king && entry.contract === contract),
    ),
  );

/** Returns what stands out in a player's game; null if nothing does. */
function gameFact(log: readonly TrixLogEntry[], seat: number, lang: Locale): Fact | null {
  // The counts can be read without a check because the caller first makes sure that the game is
  // whole.
  const totals = PENALTY_CONTRACTS.map((contract) => {
    const entries = log.filter((entry) => entry.contract === contract);
    const counts = SEATS.map((each) =>
      entries.reduce((sum, entry) => sum + entry.counts![each], 0),
    );
    return { contract, count: counts[seat], kind: countKind(counts, seat) };
  });
  // Having taken the most of something goes before having avoided something. Within each, the
  // order of `PENALTY_CONTRACTS` decides.
  const feat =
    totals.find(({ kind }) => kind === 'most') ?? totals.find(({ kind }) => kind === 'none');
  if (feat) return countFact(lang, feat.kind, contractNames[lang][feat.contract], feat.count);

  // Reached only by a seat that took some of everything without leading anywhere.
  const firsts = SEATS.map((each) => log.filter(({ order }) => order?.[0] === each).length);
  return firsts[seat] > 0
    ? countFact(lang, countKind(firsts, seat), resultLinesCopy[lang].firsts, firsts[seat])
    : null;
}

export function trixGameLines(
  log: readonly TrixLogEntry[],
  scores: readonly number[],
  lang: Locale,
): ResultLine[] {
  if (scores.length !== SEATS.length) return [];
  // Passing the full length marks a shorter log as incomplete, so its phrases are replayed in
  // turn.
  const { heard } = trixHistory(log, lang, GAME);
  const whole = isWholeGame(log);
  // `whole` must be tested first, since `gameFact` relies on complete counts. A seat without a
  // feat gets its score.
  const facts = SEATS.map(
    (seat) =>
      (whole && gameFact(log, seat, lang)) ||
      pointsFact(lang, resultLinesCopy[lang].points, scores[seat]),
  );
  // The game's stories count as the round after the last contract and avoid what each seat has
  // already heard.
  return pickPhrases(facts, heard, GAME, lang);
}
