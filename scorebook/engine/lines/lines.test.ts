/*
 * Checks the text of a round from end to end: a sheet is built with the helpers of `test-sheets`,
 * `describeRound` makes the tokens, and `renderLine` or `renderDeltas` writes them. Most texts are
 * compared after `plain` has taken out the direction marks, which keeps the expected strings
 * readable; one test compares the marks themselves. Others cover the languages, the names of teams
 * and the number of a round. The players are Amal, Basel, Carla and Dana in seats 0 to 3, unless a
 * test brings its own.
 */
import { type Locale, LOCALES } from '@/contracts/locales';
import { shownNames } from '@/packages/ui/names';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, newSheet, played, type Step } from '@/scorebook/engine/test-sheets';

import { describeRound } from './describe-round';
import { renderDeltas, renderLine } from './render-line';
import { shownTeam, teamLabel } from './roster';

/**
 * Removes the right-to-left mark and the four isolate marks, U+2066 to U+2069. A test of writing
 * direction must not use it.
 */
const plain = (text: string) => text.replace(/[\u200f\u2066-\u2069]/g, '');

/** The line of the last round, without the invisible marks around names and numbers. */
function line(sheet: ScoreSheet, lang: Locale = 'en', header = true): string {
  // The sheet needs at least one round, and a redeal counts as one here.
  const round = sheet.rounds[sheet.rounds.length - 1];
  return plain(renderLine(sheet, describeRound(sheet, round), lang, { header }));
}

/**
 * Without a `holder` the card was not doubled and `ledBy` is dropped. The leader is null by
 * default, as for a card that was doubled by someone other than its taker.
 */
const take = (takenBy: number, holder?: number, ledBy: number | null = null) => ({
  takenBy,
  doubled: holder === undefined ? null : { holder, ledBy },
});
const king = (...told: Parameters<typeof take>): RoundInput => ({
  kind: 'trix',
  facts: { contract: 'king', ...take(...told) },
});
/**
 * Holds the cases of a double side by side: spades taken by the one who doubled it on another's
 * lead, hearts doubled by another player, diamonds not doubled, and clubs taken, doubled and led
 * by one player. The deltas are −50 and +25, −50 and +25, −25, and −25, which add up to −100.
 */
const queens: RoundInput = {
  kind: 'trix',
  facts: {
    contract: 'queens',
    queens: { spades: take(1, 1, 2), hearts: take(0, 3), diamonds: take(2), clubs: take(1, 1, 1) },
  },
};
/**
 * The bidder is seat 1, Basel, so the bid belongs to the team of Basel and Dana.
 */
const tarneeb = (bid: number, bidderTeamTricks: number, trump: 'none' | 'spades'): RoundInput => ({
  kind: 'tarneeb',
  facts: { bidder: 1, bid, trump, bidderTeamTricks },
});

test('each kind of round is written as a line of text', () => {
  const trix = newSheet('trix');
  // One case below bids without trump, which the usual rules do not allow.
  const noTrump = newSheet('tarneeb', { rules: { allowNoTrump: true } });
  // `start: 3` makes Dana the dealer, so the line begins with Amal. With `exactBid` a trick too
  // many breaks a bid as well.
  const exact = newSheet('fortyone', { mode: 'solo', start: 3, rules: { exactBid: true } });
  // The bids add up to 11, the least total that the rules accept, and the tricks to 13. Basel's
  // bid of 7 gives 14 because bids are doubled from seven.
  const hand: RoundInput = {
    kind: 'fortyone',
    facts: { bids: [2, 7, 1, 1], taken: [2, 7, 2, 2] },
  };
  // The bids add up to 4, below the 11 that is needed, and that 4 appears in the text.
  const low: Step = { type: 'redeal', id: 'low', reason: 'bidsTooLow', bids: [1, 1, 1, 1] };
  // A case is a finished sheet and the line of its last round. A line starts with a number only if
  // the round was scored, so those of redeals start with the king or dealer.
  const cases: [ScoreSheet, string][] = [
    [played(trix, king(0)), '1 · Kingdom: Amal · King of Hearts on Amal −75'],
    [
      played(trix, king(2, 0)),
      '1 · Kingdom: Amal · King of Hearts on Carla −150 · doubled by Amal +75',
    ],
    [
      played(trix, king(1, 1, 3)),
      '1 · Kingdom: Amal · King of Hearts on Basel −150 · doubled by Basel · led by Dana +75',
    ],
    [
      played(trix, king(0), queens),
      '2 · Kingdom: Amal · Queens: ♠ on Basel (doubled by Basel, led by Carla) −50 · ' +
        '♥ on Amal (doubled by Dana) −50 · ♦ on Carla −25 · ' +
        '♣ on Basel (doubled by Basel, led by Basel) −25 · Carla +25 · Dana +25',
    ],
    [
      played(trix, { kind: 'trix', facts: { contract: 'diamonds', counts: [4, 5, 0, 4] } }),
      '1 · Kingdom: Amal · Diamonds: Basel 5 · Amal 4 · Dana 4',
    ],
    [
      played(trix, { kind: 'trix', facts: { contract: 'ladder', order: [2, 0, 3, 1] } }),
      '1 · Kingdom: Amal · Trix: Carla +200 · Amal +150 · Dana +100 · Basel +50',
    ],
    [
      played(trix, { kind: 'trix-typed', contract: 'king', points: [-150, 75, 0, 0] }),
      '1 · Kingdom: Amal · King of Hearts · typed by hand · Amal −150 · Basel +75 · Carla 0 · Dana 0',
    ],
    [after(trix, { type: 'redeal', id: 'twos', reason: 'trixTwos' }), 'Kingdom: Amal · Redeal'],
    [played(noTrump, tarneeb(9, 10, 'spades')), '1 · Dealer: Amal · Bid: Basel 9 ♠ · took 10 ✓'],
    [
      played(noTrump, tarneeb(13, 9, 'none')),
      '1 · Dealer: Amal · Bid: Basel Kabout no trump · took 9 ✗',
    ],
    [
      after(noTrump, { type: 'redeal', id: 'pass', reason: 'allPass' }),
      'Dealer: Amal · Redeal — all passed',
    ],
    [
      played(exact, hand),
      '1 · Dealer: Dana · Amal 2/2 ✓ +2 · Basel 7/7 ✓ +14 · Carla 1/2 ✗ −1 · Dana 1/2 ✗ −1',
    ],
    [after(exact, low), 'Dealer: Dana · Redeal — bid value 4'],
    [
      played(newSheet('baloot'), { kind: 'free', facts: { points: [80, -2], label: 'Hokum' } }),
      '1 · Hokum · Amal & Carla +80 · Basel & Dana −2',
    ],
    [
      played(newSheet('uno'), { kind: 'free', facts: { points: [0, 35, 0, 0], wentOut: 1 } }),
      '1 · Farvisa · round to Basel +35',
    ],
  ];
  for (const [sheet, text] of cases) expect(line(sheet)).toBe(text);
});

test('the line of a round is written in each language', () => {
  const trix = played(newSheet('trix'), queens);
  // Only the start of each line is compared, up to the first queen, which has a double and a lead
  // in it. The record needs a text for each locale, so a new language does not compile without
  // one.
  const starts: Record<Locale, string> = {
    ar: '1 · مملكة Amal · بنات: ♠ على Basel (مدبّلة من Basel، الفتحة من Carla) −50',
    en: '1 · Kingdom: Amal · Queens: ♠ on Basel (doubled by Basel, led by Carla) −50',
    nl: '1 · Koninkrijk: Amal · Vrouwen: ♠ bij Basel (gedubbeld door Basel, uitgekomen door Carla) −50',
    de: '1 · Königreich: Amal · Damen: ♠ bei Basel (gedoppelt von Basel, ausgespielt von Carla) −50',
    fr: '1 · Royaume : Amal · Dames : ♠ pour Basel (doublée par Basel, entame de Carla) −50',
  };
  for (const lang of LOCALES) expect(line(trix, lang).startsWith(starts[lang])).toBe(true);

  const tarneebRound = played(newSheet('tarneeb'), tarneeb(13, 13, 'spades'));
  // A bid of 13 is written as the word for kabout and not as a number, while the tricks taken stay
  // a number.
  expect(line(tarneebRound, 'ar')).toBe('1 · التوزيع لـAmal · المزاد لـBasel كبوت ♠ · جابوا 13 ✓');
  expect(line(tarneebRound, 'fr', false)).toBe('Enchère : Basel Kabout ♠ · réalisé 13 ✓');
});

test('names and signed numbers keep their own writing direction', () => {
  const sheet = played(newSheet('trix'), king(0));
  const [round] = sheet.rounds;
  const description = describeRound(sheet, round);
  const name = '\u2068Amal\u2069';
  // The name is in a first-strong isolate and the points in a left-to-right one, with a true minus
  // sign, U+2212. Without a header the line starts at the card.
  expect(renderLine(sheet, description, 'en', { header: false })).toBe(
    `King of Hearts on ${name} \u2066\u221275\u2069`,
  );
  // An unknown seat gives an empty name without marks, so two spaces meet between the colon and
  // the separator.
  const nobody = { players: [], teams: null };
  expect(renderLine(nobody, description, 'en')).toContain('Kingdom:  · ');
});

test('the points of a round can be written alone, by team where there are teams', () => {
  const deltas = (sheet: ScoreSheet) =>
    plain(renderDeltas(sheet, describeRound(sheet, sheet.rounds[0]), 'ar'));
  // Team 1 gets a name and team 0 does not, so one line shows both a team's own name and its
  // members joined by the Arabic `و`.
  const named = after(newSheet('tarneeb'), { type: 'renameTeam', team: 1, name: 'The aunts' });
  expect(deltas(played(named, tarneeb(9, 10, 'spades')))).toBe('Amal وCarla 0 · The aunts +10');
  expect(deltas(played(newSheet('trix'), king(0)))).toBe('Amal −75 · Basel 0 · Carla 0 · Dana 0');
  expect(deltas(after(named, { type: 'redeal', id: 'pass', reason: 'allPass' }))).toBe('');
  // There are only teams 0 and 1; an index past them gives an empty text and does not throw.
  expect([teamLabel(named, 0, 'de'), teamLabel(named, 2, 'de')]).toEqual(['Amal & Carla', '']);
});

test('a team without a name of its own shows the names of its players, in any script', () => {
  // One name in each script, because the order and marks of mixed names are where the two ways of
  // writing them could drift apart.
  const players = ['Lina', 'ليلى'];
  const pair = {
    players: players.map((name) => ({ name })),
    teams: [{ name: null, seats: [0, 1] }],
  };
  for (const lang of LOCALES) expect(shownTeam(pair, 0, lang)).toBe(shownNames(players, lang));
});

test('a round that is not on the sheet gets the number of the last one', () => {
  const sheet = played(newSheet('trix'), king(0), queens);
  const number = (round: ScoreSheet['rounds'][number]) => describeRound(sheet, round).tokens[0];
  expect(number(sheet.rounds[0])).toEqual({ kind: 'round', qty: 1 });
  // The spread makes an equal object that is not the one on the sheet, so it is numbered 2, after
  // the last round, although its content is that of round 1.
  expect(number({ ...sheet.rounds[0] })).toEqual({ kind: 'round', qty: 2 });
});
