/*
 * Writes the tokens of a round as text in one language. `lineContextOf` gathers the names, words
 * and number formats, `headerOf` writes the round's number and turn, and `bodyOf` finds the kind
 * of round by the tokens that are present and hands them to the function for that kind. Each
 * function returns parts, which are joined at the end by one separator. Names and numbers are
 * isolated, so that they keep their own direction inside a right-to-left line.
 */
import { type Suit, SUITS, tarneeb } from '@/cards/trick';
import type { Locale } from '@/contracts/locales';
import { formatSigned } from '@/packages/ui/numbers';
import { isolate } from '@/packages/ui/text';
import { scoreCopy } from '@/words/score/score-copy';
import { contractNames } from '@/words/trick-words';

import { lineCopy } from './copy';
import { isolated, type LineRoster, nameAt, shownTeam } from './roster';
import type { LineToken, RoundDescription } from './tokens';

type Kind = LineToken['kind'];
/**
 * An intersection and not `Extract`, because one member of `LineToken` can cover several kinds,
 * such as `take`, `double` and `lead`.
 */
type TokenOf<K extends Kind> = LineToken & { kind: K };

const SEPARATOR = ' · ';
const PIPS: Record<Suit, string> = { spades: '♠', hearts: '♥', diamonds: '♦', clubs: '♣' };

/**
 * The result keeps the order of the tokens, whatever the order of `kinds`. It is a new array, so a
 * caller may sort it.
 */
const allOf = <K extends Kind>(tokens: LineToken[], ...kinds: K[]): TokenOf<K>[] =>
  tokens.filter((token): token is TokenOf<K> => (kinds as Kind[]).includes(token.kind));

/** Writes one round as a line of text. The header is the round's number and its king or dealer. */
export function renderLine(
  roster: LineRoster,
  { tokens }: RoundDescription,
  lang: Locale,
  { header = true }: { header?: boolean } = {},
): string {
  const context = lineContextOf(roster, lang);
  return [...(header ? headerOf(tokens, context) : []), ...bodyOf(tokens, context)].join(SEPARATOR);
}

/** Writes only the points that a round gave; empty for a redeal. */
export function renderDeltas(
  roster: LineRoster,
  { tokens, seat, team }: RoundDescription,
  lang: Locale,
): string {
  // The test is on the token and not on the points, so a redeal stays empty whatever points come
  // with it.
  if (allOf(tokens, 'redeal').length > 0) return '';
  const { scored, teamScored } = lineContextOf(roster, lang);
  // Team points win over seat points where both exist. `map` passes the delta first and the index
  // second, which fits `teamScored`, while `scored` takes the seat first and needs the wrapper.
  const changes = team?.map(teamScored) ?? seat?.map((delta, index) => scored(index, delta)) ?? [];
  return changes.join(SEPARATOR);
}

type LineContext = ReturnType<typeof lineContextOf>;

/** The names and words of a line in one language. */
function lineContextOf(roster: LineRoster, lang: Locale) {
  const name = (seat: number) => nameAt(roster, seat);
  return {
    name,
    // A missing delta is written as 0.
    scored: (seat: number, delta = 0) => `${name(seat)} ${formatSigned(delta)}`,
    teamScored: (delta: number, team: number) =>
      `${isolated(shownTeam(roster, team, lang))} ${formatSigned(delta)}`,
    seats: roster.players.map((_, seat) => seat),
    words: lineCopy[lang],
    contracts: contractNames[lang],
    colorCards: scoreCopy[lang].games.uno,
  };
}

function headerOf(tokens: LineToken[], { name, words }: LineContext): string[] {
  return allOf(tokens, 'round', 'king', 'dealer').map((token) => {
    if (token.kind === 'round') return isolate(String(token.qty));
    return words[token.kind === 'king' ? 'kingdom' : 'dealer'](name(token.seat));
  });
}

function bodyOf(tokens: LineToken[], context: LineContext): string[] {
  const { words, contracts, name } = context;
  // The tests go from the most telling token to the least: a redeal ends the line at once, a
  // contract means trix, and a bid is looked for before bare results, because a round with a bid
  // has a result too.
  const [redeal] = allOf(tokens, 'redeal');
  if (redeal) return [redealPart(redeal, context)];

  const [called] = allOf(tokens, 'contract');
  if (called) {
    const title = contracts[called.contract];
    const [typed] = allOf(tokens, 'typed');
    if (typed) return [title, words.typed, ...pointParts(tokens, context)];
    if (called.contract === 'king') return kingParts(tokens, title, context);
    return [`${title}${words.colon} ${contractEntries(tokens, context).join(SEPARATOR)}`];
  }

  const results = allOf(tokens, 'made', 'broken');
  const mark = ({ kind }: (typeof results)[number]) => (kind === 'made' ? '✓' : '✗');
  const [bid] = allOf(tokens, 'bid');
  if (bid) {
    // A bid for all 13 tricks is called kabout; a bid of 9 stays a number.
    const said = bid.qty === tarneeb.TARNEEB_TRICKS ? words.kabout : isolate(String(bid.qty));
    const trump = bid.suit === 'none' ? words.noTrump : PIPS[bid.suit];
    // A bid comes with exactly one result, that of the bidder's team, so the first is enough.
    const [result] = results;
    return [words.bid(name(bid.seat), said, trump), words.took(result.qty, mark(result))];
  }
  if (results.length > 0) {
    return results.flatMap((result) => {
      // Results of a team have no seat; the test leaves only those of single players, which also
      // carry `taken`.
      if (!('seat' in result)) return [];
      const { seat, qty, taken, delta } = result;
      // The bid stands before the tricks taken: a bid of 1 with 2 tricks is `1/2`.
      const tricks = isolate(`${qty}/${taken}`);
      return [`${name(seat)} ${tricks} ${mark(result)} ${formatSigned(delta)}`];
    });
  }

  const labels = allOf(tokens, 'label').map(({ text }) => isolate(text));
  const [winner] = allOf(tokens, 'wentOut');
  if (!winner) return [...labels, ...pointParts(tokens, context)];
  const to = `${words.roundTo(name(winner.seat))} ${formatSigned(winner.delta)}`;
  // The name of the game stands between the label and the winner, who is the only player whose
  // points are written.
  return [...labels, context.colorCards, to];
}

function redealPart({ reason, qty }: TokenOf<'redeal'>, { words }: LineContext): string {
  // Tested before the number, so a round that all passed never shows the value of its bids.
  if (reason === 'allPass') return `${words.redeal} — ${words.allPass}`;
  return qty === undefined ? words.redeal : `${words.redeal} — ${words.bidValue(qty)}`;
}

/**
 * Both shapes have the kind `points`; the one with `team` in it is named by team, the other by
 * seat.
 */
const pointParts = (tokens: LineToken[], { scored, teamScored }: LineContext): string[] =>
  allOf(tokens, 'points').map((token) =>
    'team' in token ? teamScored(token.delta, token.team) : scored(token.seat, token.delta),
  );

function kingParts(tokens: LineToken[], title: string, { name, words }: LineContext): string[] {
  const texts = {
    take: (seat: string) => words.on(title, seat),
    double: words.kingDoubledBy,
    lead: words.ledBy,
  };
  return allOf(tokens, 'take', 'double', 'lead').map(({ kind, seat, delta }) => {
    const text = texts[kind](name(seat));
    // The taker's points are written even if they are 0 or missing. A double or lead has points
    // only for a player who is not the taker: Basel, who took and doubled the card, gets −150
    // once.
    const isCharged = kind === 'take' || delta !== undefined;
    return isCharged ? `${text} ${formatSigned(delta ?? 0)}` : text;
  });
}

/** Who took what, or who went out when, in every contract but the king of hearts. */
function contractEntries(tokens: LineToken[], context: LineContext): string[] {
  // A contract gives only one of the three sorts of token, so two of the lists below are empty.
  const places = allOf(tokens, 'order').sort((one, other) => one.qty - other.qty);
  return [
    ...places.map(({ seat, delta }) => context.scored(seat, delta)),
    ...allOf(tokens, 'count').map(
      ({ seat, qty }) => `${context.name(seat)} ${isolate(String(qty))}`,
    ),
    ...queenEntries(tokens, context),
  ];
}

/**
 * Each queen with the points of its taker, then the points that other players gained by doubles.
 */
function queenEntries(tokens: LineToken[], { name, scored, seats, words }: LineContext): string[] {
  const told = allOf(tokens, 'take', 'double', 'lead').filter((token) => token.card === 'queen');
  const queens = SUITS.flatMap((suit) => {
    const own = told.filter((token) => token.suit === suit);
    const take = own.find(({ kind }) => kind === 'take');
    // A suit without a taker is left out, notes and all.
    if (!take) return [];
    // Only who doubled and who led is noted in the brackets; their points wait for the sums below.
    const notes = own.flatMap(({ kind, seat }) => {
      if (kind === 'take') return [];
      return [kind === 'double' ? words.queenDoubledBy(name(seat)) : words.ledBy(name(seat))];
    });
    // The suit sign stands in front instead of a card's name, and `trim` removes the space that
    // the empty name leaves: ` on Basel` becomes `on Basel`.
    const taker = words.on('', name(take.seat)).trim();
    const noted = notes.length > 0 ? ` (${notes.join(words.comma)})` : '';
    return [`${PIPS[suit]} ${taker}${noted} ${formatSigned(take.delta ?? 0)}`];
  });

  // Adds up each seat's doubles over the four queens, so a player who gained 25 on two of them is
  // written once with +50. A taker's own double has no delta and adds 0, and seats that end at 0
  // are left out.
  const gains = seats.map((seat) =>
    told
      .filter((token) => token.kind !== 'take' && token.seat === seat)
      .reduce((total, { delta = 0 }) => total + delta, 0),
  );
  return [
    ...queens,
    ...seats.filter((seat) => gains[seat] !== 0).map((seat) => scored(seat, gains[seat])),
  ];
}
