/*
 * Tests the plain functions behind the score sheets, without rendering: short names, the tables
 * and highlights made from a log, and the sentences about a tarneeb hand. Small builders supply a
 * complete log entry, and each test overrides only the fields it is about. Points are listed by
 * seat, and seats 0 and 2 play against seats 1 and 3. The texts carry invisible marks and
 * non-breaking spaces, which are removed before comparing unless the test is about them.
 */
import { TRIX_CONTRACTS, type TrixLogEntry } from '@/contracts/table/trix';

import {
  pairOf,
  standings,
  tarneebBidLine,
  tarneebTitle,
  tarneebTricksLine,
  tricksWord,
} from './lines';
import { shortNames, tarneebHighlights, tarneebTable, trixHighlights, trixTable } from './model';
import { tarneebHand } from './test-hand';

/**
 * Leaves out `counts`, `order` and `doubled`, so a test also covers entries without them unless it
 * adds them.
 */
const trix = (entry: Partial<TrixLogEntry>): TrixLogEntry => ({
  king: 0,
  contract: 'king',
  points: [-75, 0, 0, 0],
  ...entry,
});

const PASSED = tarneebHand({ kind: 'allPass', bidder: null, bid: null, trump: null, taken: null });
const NAMES = ['Ali', 'Rana', 'Sami', 'Huda'];

/** Removes the invisible marks from a text, and makes its non-breaking spaces ordinary ones. */
const plain = (text: string | null) =>
  text?.replace(/[\u2068\u2069\uFE0E]/g, '').replaceAll('\u00A0', ' ');

test('names are cut to their first word and told apart by the second', () => {
  // The spaces around and inside a name are tidied first, and an empty name stays empty.
  expect(shortNames(['Ali Hassan', ' Ali  Omar', 'Sara', ''])).toEqual([
    'Ali H.',
    'Ali O.',
    'Sara',
    '',
  ]);
  // Cutting can create namesakes: both long names become "Alexan…", and only the one with a second
  // word can add an initial. The foxes count as seven letters, although each takes two UTF-16
  // units.
  expect(shortNames(['Alexander', 'Alexandra K', '🦊🦊🦊🦊🦊🦊🦊', 'Ali'])).toEqual([
    'Alexan…',
    'Alexan… K.',
    '🦊🦊🦊🦊🦊🦊🦊',
    'Ali',
  ]);
});

test.each([
  ['بو خالد', 'أبو اليسر', 'أم عبد الرحمن', 'أبو إبراهيم'],
  ['Abu Yusuf', 'Umm al-Khair', 'Abou Khaled', 'Oum Ibrahim'],
  ['Aboe Khalid', 'Oem Youssef', 'Abo Ali', 'Im Elias'],
])('the names of parents such as %s and %s stay whole', (...names) => {
  // Every first part is unique here, so "Haddad" is dropped. The parts of two words stay whole
  // even beyond seven letters.
  expect(shortNames(names.map((name) => `${name} Haddad`))).toEqual(names);
});

test('"Mohamad 2" is never cut to "Mohamad"', () => {
  // The rest of the name is only a number, which has no initial, so the whole name is kept
  // although "Mohamad 2" is longer than seven letters.
  expect(shortNames(['محمد', 'محمد 2', 'Mohamad', 'Mohamad 2'])).toEqual([
    'محمد',
    'محمد 2',
    'Mohamad',
    'Mohamad 2',
  ]);
});

test.each([
  ['عبد الرحمن الخطيب', 'عبد الرحمن'],
  ['عبدالرحمن', 'عبدالرحمن'],
  ['عبد الله', 'عبد الله'],
  ['أمة الرزاق الشامي', 'أمة الرزاق'],
  ['Abdulrahman Khatib', 'Abdulrahman'],
  ['Abdul Rahman Khatib', 'Abdul Rahman'],
  ['Abd al-Rahman', 'Abd al-Rahman'],
  ['Abd El Karim Haddad', 'Abd El Karim'],
  ['Abdel-Fattah', 'Abdel-Fattah'],
  ['Abdessalam', 'Abdessalam'],
  ['Amatullah', 'Amatullah'],
  ['Abdel', 'Abdel'],
  ['Abdo Khoury', 'Abdo'],
])('a name is never cut to the word for "servant": %s', (name, short) => {
  // The limit of 5 would cut the longer names, such as "Abdulrahman", if they were ordinary ones.
  expect(shortNames([name, 'Sara'], 5)).toEqual([short, 'Sara']);
});

test.each([
  [
    ['محمد علي', 'محمد علي 2', 'محمد علي 3', 'محمد'],
    ['محمد ع.', 'محمد ع. 2', 'محمد ع. 3', 'محمد'],
  ],
  [
    ['محمد خالد', 'محمد الخليل', 'محمد عمر', 'هدى'],
    ['محمد خا.', 'محمد خل.', 'محمد ع.', 'هدى'],
  ],
  [
    ['Abu Hassan', 'Abu Hassan 2', 'Abu Haidar', 'Rima'],
    ['Abu Hassan', 'Abu Hassan 2', 'Abu Haidar', 'Rima'],
  ],
  [
    ['أبو خالد', 'أبو خالد الكبير', 'محمد خالد', 'محمد خالد علي'],
    ['أبو خالد', 'أبو خالد ك.', 'محمد خالد', 'محمد خالد ع.'],
  ],
])('the namesakes %j are told apart', (names, short) => {
  // Equal second names do not lengthen each other's initials; their number separates them. The
  // article is skipped, so الخليل is compared as خليل and needs two letters beside خالد.
  expect(shortNames(names)).toEqual(short);
});

test('two players named "Abd al-Rahman" are told apart by their next name', () => {
  // The beginning of two words counts as the first name, so the initial comes from the word after
  // it, again without its article.
  expect(shortNames(['عبد الرحمن الخطيب', 'عبد الرحمن عمر', 'عبد العزيز'])).toEqual([
    'عبد الرحمن خ.',
    'عبد الرحمن ع.',
    'عبد العزيز',
  ]);
});

test('the trix sheet has a kingdom for every five contracts of a king', () => {
  // Each kingdom sums to five times [1, 2, 3, -4], which is [5, 10, 15, -20], or 5 + 15 = 20 and
  // 10 - 20 = -10 by pair.
  const game = [2, 3, 0, 1].flatMap((king) =>
    TRIX_CONTRACTS.map((contract) => trix({ king, contract, points: [1, 2, 3, -4] })),
  );
  const { kingdoms, total } = trixTable(game);
  expect(kingdoms.map(({ king, rows }) => [king, rows.length])).toEqual([
    [2, 5],
    [3, 5],
    [0, 5],
    [1, 5],
  ]);
  expect(kingdoms[0]).toMatchObject({ seat: [5, 10, 15, -20], pair: [20, -10] });
  expect(total).toEqual({ seat: [20, 40, 60, -80], pair: [80, -40] });

  // A sixth contract of the same king opens a new kingdom, as one holds five at most.
  const repeated = Array.from({ length: 6 }, () => trix({}));
  expect(trixTable(repeated).kingdoms.map(({ rows }) => rows.length)).toEqual([5, 1]);
});

test("the trix total is the table's own if it has a score for each player", () => {
  expect(trixTable([trix({})], [10, 20, 30, 40]).total).toEqual({
    seat: [10, 20, 30, 40],
    pair: [40, 60],
  });
  // Three scores do not cover the four seats, so the log is added up instead.
  expect(trixTable([trix({})], [10, 20, 30]).total.seat).toEqual([-75, 0, 0, 0]);
});

test('trix highlights leave out what three share and what nobody took', () => {
  const log = [
    trix({ contract: 'queens', counts: [1, 1, 1, 1] }),
    trix({ contract: 'diamonds', counts: [6, 6, 1, 0] }),
    trix({ contract: 'tricks' }),
    trix({ contract: 'ladder', order: [3, 1, 0, 2] }),
    trix({ contract: 'ladder' }),
  ];
  // Four players share the queens, nobody has a count in `tricks`, and `king` is not in the log.
  // The second `ladder` has no order and adds nothing.
  expect(trixHighlights(log)).toEqual([
    { contract: 'diamonds', count: 6, seats: [0, 1] },
    { contract: 'ladder', count: 1, seats: [3] },
  ]);
});

// An unknown kind is judged by the points of the bidder's pair. The bidder sits in seat 1, so [8,
// -8] means a missed bid.
test.each([
  [tarneebHand({ kind: 'sweep' }), true],
  [tarneebHand({ kind: 'swept' }), false],
  [tarneebHand({ kind: 'later word' }), true],
  [tarneebHand({ kind: 'later word', delta: [8, -8] }), false],
  [PASSED, null],
])('a tarneeb hand tells whether its bid was made (%#)', (entry, made) => {
  expect(tarneebTable([entry]).rows[0].made).toBe(made);
});

test('tarneeb highlights keep the earlier of two equal bids', () => {
  const log = [
    tarneebHand({ bidder: 2, bid: 9 }),
    tarneebHand({ bidder: 1, bid: 9 }),
    tarneebHand({ bidder: 1, bid: 13, kind: 'kaboutFailed' }),
    PASSED,
  ];
  // The failed 13 counts among the bids won by seat 1 but cannot be the best. A bid of 9 replaces
  // an earlier one only if it is higher.
  expect(tarneebHighlights(log)).toEqual({
    bids: { count: 2, seats: [1] },
    best: { seat: 2, bid: 9 },
  });
  expect(tarneebHighlights([PASSED])).toEqual({ bids: null, best: null });
});

test('equal scores share a place and the next one is skipped', () => {
  // A place is one more than the number of higher scores: 5 has two above it, so it is third.
  expect(standings([5, 10, 10, 0]).map(({ seat, place }) => [seat, place])).toEqual([
    [1, 1],
    [2, 1],
    [0, 3],
    [3, 4],
  ]);
  // The sum with NaN becomes 0, and the missing fourth seat counts as 0.
  expect(pairOf([1, NaN, 3])).toEqual([4, 0]);
});

test("the result of a tarneeb hand is told from the reader's point of view", () => {
  expect(tarneebTitle(tarneebHand(), 0, 'en')).toBe('They made the bid');
  // The bidders are our own pair, so the title begins with us even though the other side took the
  // tricks.
  expect(tarneebTitle(tarneebHand({ kind: 'swept' }), 1, 'en')).toBe(
    'We missed — they took all 13',
  );
  expect(tarneebTitle(tarneebHand({ kind: 'later word' }), 1, 'en')).toBe('We made the bid');
  expect(tarneebTitle(PASSED, 0, 'en')).toBe('Everyone passed — deal again.');
  expect(plain(tarneebTricksLine(tarneebHand(), 1, 'en'))).toBe('Tricks: us 8 · them 5');
  expect(tarneebTricksLine(PASSED, 1, 'en')).toBeNull();
});

test('the bid line breaks only between its parts', () => {
  const line = tarneebBidLine(tarneebHand(), NAMES, 'en');
  expect(plain(line)).toBe('Bid: Rana · 2 (8 tricks) · ♥ Hearts');
  // Only the spaces around the two dots are ordinary ones. Those four give five pieces, and the
  // spaces inside a part do not split.
  expect(line.split(' ')).toHaveLength(5);
  expect(plain(tarneebBidLine(tarneebHand({ bid: 13 }), NAMES, 'en'))).toBe(
    'Bid: Rana · Kabout · ♥ Hearts',
  );
  expect(plain(tarneebBidLine(tarneebHand({ trump: null }), NAMES, 'en'))).toBe(
    'Bid: Rana · 2 (8 tricks)',
  );
  expect(tarneebBidLine(PASSED, NAMES, 'en')).toBe('Everyone passed');
});

test('Arabic counts tricks in its four forms', () => {
  // Zero has a text of its own, one and two are said without a numeral, and 3 and 11 take
  // different plurals.
  const said = [0, 1, 2, 3, 11].map((count) => plain(tricksWord(count, 'ar')));
  expect(said).toEqual(['ولا لطش', 'لطش واحد', 'لطشين', '3 لطوش', '11 لطش']);
});
