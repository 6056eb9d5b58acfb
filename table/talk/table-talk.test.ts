/*
 * Tests table talk at two levels. The first tests call `talkCandidates` directly and compare the
 * full list of possible comments for one change at the table. The later ones go through
 * `tableTalk`, which also takes the memory and the time, and check when a bot speaks, which line
 * it gets and how names are filled in. The last test runs random states to look for slots that
 * were left open.
 */
import { forSeeds } from '@/tools/jest/seeds';

import { talkCandidates } from './candidates';
import { actorKey, talkHash } from './hash';
import { emptyTalkMemory, type TalkMemory } from './memory';
import { SITUATIONS, type TalkKind } from './situations';
import type { ColorTalkEvent, PublicTalkState, SeatCard, TalkSeat } from './state';
import { STRONG_GAP_MS, TALK_GAP_MS, tableTalk } from './table-talk';

/**
 * All four seats are bots, so no candidate is lost because its speaker is a person.
 */
const BOTS: TalkSeat[] = ['Ziad', 'Salma', 'Fares', 'Farah'].map((name) => ({ name, bot: true }));

/**
 * The quiet starting point. Cases override only the fields they are about.
 */
const trix: PublicTalkState = {
  code: '0123456789AB',
  partners: false,
  phase: 'playing',
  contract: 'king',
  king: 0,
  turn: 0,
  handCounts: [13, 13, 13, 13],
  out: [],
  boardKey: '',
  lastTrick: null,
  doubleOpen: false,
  doubled: [],
  settled: 0,
  lastPoints: null,
};
const tarneeb: PublicTalkState = { ...trix, game: 'tarneeb', partners: true, contract: null };

/**
 * Reads a short name: a letter for the suit and a number for the rank, so "h13" is the king of
 * hearts.
 */
const card = (seat: number, name: string): SeatCard => {
  const suits = { s: 'spades', h: 'hearts', d: 'diamonds', c: 'clubs' } as const;
  return { seat, suit: suits[name[0] as keyof typeof suits], rank: Number(name.slice(1)) };
};
/** A trick led by seat 0. */
const trick = (winner: number, ...names: string[]) => ({
  lastTrick: { winner, cards: names.map((name, seat) => card(seat, name)) },
});

/** What could be said: kind, speaker, whom it is about and the values. */
const heard = (previous: PublicTalkState, next: PublicTalkState) =>
  talkCandidates(previous, next, BOTS).map(({ kind, seat, target, values }) =>
    [kind, String(seat), target === undefined ? '' : `>${target}`, JSON.stringify(values)]
      .filter(Boolean)
      .join(' '),
  );

/**
 * A title, the state before, the fields that change and the expected candidates.
 */
type Change = [string, PublicTalkState, Partial<PublicTalkState>, string[]];
// The order of the expected candidates counts too. For the pair that takes the lead, side 0 was 10
// behind and now leads, which makes a comeback, and 36 of 41 leaves 5, inside the zone of 6. The
// gap of 11 is too wide for a close score. For the three lost contracts, seats 0 and 2 share the
// lowest result in the last three rows, and the older first row ends both streaks at 3.
test.each<Change>([
  [
    'the king of hearts, doubled and given',
    trix,
    { ...trick(2, 's5', 'h13', 's14', 's2'), doubled: [card(1, 'h13')] },
    [
      'tookDoubled 2',
      'doubleLanded 1 >2',
      'tookKing 2',
      'gaveKing 1 >2',
      'teaseKing 0 >2',
      'teaseKing 3 >2',
    ],
  ],
  [
    'two queens, of which the one from the partner does not count as given',
    { ...trix, contract: 'queens', partners: true },
    trick(2, 's12', 's5', 's14', 'd12'),
    ['tookQueens 2 {"n":2}', 'gaveQueen 3 >2', 'teaseQueen 1 >2 {"n":2}'],
  ],
  [
    'a trick without penalties that was taken over from the partner',
    { ...trix, contract: 'diamonds', partners: true },
    trick(2, 's5', 's4', 's14', 's2'),
    ['partnerHelped 0 >2'],
  ],
  [
    'a single diamond, which is not worth a word',
    { ...trix, contract: 'diamonds' },
    trick(2, 's5', 's4', 's14', 'd2'),
    [],
  ],
  [
    'a finished contract: who got away, who paid',
    trix,
    { settled: 1, lastContract: 'queens', lastCounts: [0, 3, 1, 0], lastPoints: [0, -75, -25, 0] },
    ['clean 0', 'badContract 1 {"pts":75}', 'clean 3'],
  ],
  [
    'a player who has laid all cards before the partner',
    { ...trix, contract: 'ladder', phase: 'ladder', partners: true, out: [1] },
    { out: [1, 2] },
    ['selfOut 2', 'partnerOut 0 >2'],
  ],
  [
    'a player who passes on the ladder',
    { ...trix, contract: 'ladder', phase: 'ladder' },
    { turn: 1 },
    ['passed 0'],
  ],
  [
    'the call of the last contract',
    { ...trix, phase: 'calling', contract: null },
    { phase: 'ladder', contract: 'ladder', king: 3, remaining: 1 },
    ['lastRound 3', 'callLadder 3'],
  ],
  [
    'a doubled card, once doubling is over',
    { ...trix, doubleOpen: true },
    { doubleOpen: false, doubled: [card(1, 'h13')] },
    ['iDoubled 1', 'doubledAgainst 0', 'doubledAgainst 2', 'doubledAgainst 3'],
  ],
  [
    'a raised bid',
    { ...tarneeb, phase: 'bidding', bids: [7, 'pass', null, null] },
    { bids: [7, 'pass', 9, null] },
    ['raised 2 >0 {"bid":3}'],
  ],
  [
    'a first bid, which is not worth a word',
    { ...tarneeb, phase: 'bidding', bids: [null, null] },
    { bids: [7, null] },
    [],
  ],
  [
    'a won auction',
    { ...tarneeb, phase: 'bidding' },
    { phase: 'trump', bidder: 1, bids: [7, 9] },
    ['bidWon 1 {"bid":3}'],
  ],
  [
    'an auction that was won with a high bid',
    { ...tarneeb, phase: 'bidding' },
    { phase: 'trump', bidder: 1, bids: [7, 12] },
    ['bidHigh 1 {"bid":6}'],
  ],
  [
    'an auction that was won with a bid of all thirteen tricks',
    { ...tarneeb, phase: 'bidding' },
    { phase: 'trump', bidder: 1, bids: [13] },
    ['bidKabout 1'],
  ],
  [
    'a trick that was taken with a trump',
    { ...tarneeb, trump: 'hearts' },
    trick(1, 's14', 'h2', 's3', 's4'),
    ['cutTrump 1', 'partnerCut 3 >1', 'tookTrick 1', 'partnerTrick 3 >1'],
  ],
  [
    'a missed bid',
    tarneeb,
    {
      settled: 1,
      phase: 'hand-over',
      handKind: 'missed',
      bidder: 0,
      lastBidMade: false,
      bidTricks: 9,
      taken: [7, 6],
    },
    [
      'missedBid 0 {"short":2}',
      'partnerMissed 2 >0 {"short":2}',
      'opponentMissed 1 >0 {"short":2}',
      'opponentMissed 3 >0 {"short":2}',
    ],
  ],
  [
    'an auction in which everyone passed',
    tarneeb,
    { settled: 1, handKind: 'allPass' },
    ['allPass 0'],
  ],
  [
    'a pair that takes the lead and comes close to the target',
    { ...tarneeb, scores: [20, 30], target: 41 },
    { settled: 1, scores: [36, 25] },
    [
      'comeback 0',
      'comeback 2',
      'nearWin 0 {"n":5}',
      'nearWin 2 {"n":5}',
      'nearLose 1 {"n":5}',
      'nearLose 3 {"n":5}',
    ],
  ],
  [
    'three lost contracts in a row',
    { ...trix, scores: [0, 0, 0, 0] },
    {
      settled: 4,
      scores: [-90, 9, 200, 99],
      recent: [[9, 0, 5, 5], ...Array(3).fill([-30, 9, -30, 5])],
    },
    ['losingStreak 0 {"n":3}', 'losingStreak 2 {"n":3}'],
  ],
  [
    'a won game',
    tarneeb,
    { phase: 'finished', scores: [41, 20] },
    ['gameWon 0', 'gameLost 1', 'gameWon 2', 'gameLost 3'],
  ],
  [
    'a shared first place, which is not worth a word',
    trix,
    { phase: 'finished', scores: [9, 9, 1, 1] },
    [],
  ],
])('what the computer players can say about %s', (_, before, change, candidates) => {
  // The change is laid over the state before, so the two states differ only in the fields that the
  // case names.
  expect(heard(before, { ...before, ...change })).toEqual(candidates);
});

test('what the computer players can say at a colour-card table', () => {
  // The state before each event. Its `boardKey` is still the empty one from `trix`.
  const table: PublicTalkState = {
    ...trix,
    game: 'color-cards',
    contract: null,
    handCounts: [5, 5, 5, 5],
    turn: 1,
  };
  // A plain number card from seat 0, which alone gives no comment. What a case expects therefore
  // comes from its own changes.
  const event: ColorTalkEvent = {
    kind: 'play',
    seat: 0,
    card: 'number',
    declared: false,
    draws: [],
    color: null,
    challengeResult: null,
  };
  // Changes to the event, changes to the state and the expected candidates. With partners, seat 2
  // does not warn of the last card of seat 0. A challenge without a reported draw falls back to 6,
  // and a draw of 3 is below the limit of 4.
  const cases: [Partial<ColorTalkEvent>, Partial<PublicTalkState>, string[]][] = [
    [{ card: 'draw-two', pending: 2 }, {}, ['colorStacked 0 >1 {"n":2}']],
    [{ card: 'draw-two', pending: 6 }, {}, ['colorStackBack 0 >1 {"n":6}']],
    [{ card: 'reverse' }, {}, ['colorReverse 0']],
    [{ card: 'reverse', players: 2 }, {}, ['colorSkipped 1 >0', 'colorSkip 0 >1']],
    [{ card: 'wild', color: 'blue' }, {}, ['colorWild 0 {"color":"blue"}']],
    [
      { declared: true },
      { handCounts: [1, 5, 5, 5], partners: true },
      ['colorOne 0', 'colorOneWarn 1 >0', 'colorOneWarn 3 >0'],
    ],
    [
      { kind: 'catch', seat: 2, draws: [{ seat: 0, count: 2 }] },
      {},
      ['colorCaught 2 >0', 'colorGotCaught 0 >2'],
    ],
    [
      { kind: 'challenge', seat: 1, challengeResult: 'clear' },
      {},
      ['colorChallengeWrong 1 {"n":6}'],
    ],
    [{ kind: 'draw', draws: [{ seat: 0, count: 3 }] }, {}, []],
  ];
  for (const [change, state, said] of cases) {
    // The new `boardKey` is needed, as without it the event would count as old.
    const next = { ...table, ...state, boardKey: '1:1:2', colorEvent: { ...event, ...change } };
    expect(heard(table, next)).toEqual(said);
    // The event is still in the state, but an unchanged `boardKey` keeps it from being commented
    // on twice.
    expect(heard(next, next)).toEqual([]);
  }
});

test('the hash of a text is the same on every device, also for Arabic letters', () => {
  // The empty text gives the start value of the hash, as the loop never runs. The Arabic letter is
  // a single UTF-16 unit above 255, so it shows that whole units are hashed and not bytes.
  expect([talkHash(''), talkHash('abc'), talkHash('\u0628')]).toEqual([
    2166136261, 440920331, 755594775,
  ]);
  // Spaces around a name must not turn one player into two in the memory.
  expect(actorKey(' x ')).toBe(actorKey('x'));
});

describe('whether a computer player speaks', () => {
  // Seat 0 wins the trick with its own king, so nobody gave it. The candidates are `tookKing` from
  // seat 0 and `teaseKing` from the three others.
  const tookKing = { ...trix, ...trick(0, 'h13', 'h2', 'h3', 'h4') };
  // This is the state before the pass; a copy with turn 1 is the state after it.
  const passed: PublicTalkState = { ...trix, phase: 'ladder', contract: 'ladder' };
  // Chooses the state before by identity: only the `tookKing` object itself is compared with
  // `trix`. A copy of it would be compared with the ladder state.
  const say = (
    next: PublicTalkState,
    memory: TalkMemory,
    now?: number,
    speed: 'fast' | 'relaxed' = 'fast',
  ) =>
    tableTalk(
      next === tookKing ? trix : passed,
      next,
      BOTS,
      'en',
      memory,
      now === undefined ? undefined : { now, speed },
    );

  test('a change is considered only once, and gives the same line on every device', () => {
    const first = say(tookKing, emptyTalkMemory(), 90_000);
    expect(first.said).toMatchObject({ seat: 0, kind: 'tookKing' });
    expect(say(tookKing, emptyTalkMemory(), 90_000)).toEqual(first);

    // Much later, the same change still gives no line. `toBe` also requires the very same memory
    // object, so nothing was counted or rewritten.
    const again = say(tookKing, first.memory, 180_000);
    expect(again.said).toBeNull();
    expect(again.memory).toBe(first.memory);
    // Without a state before there is nothing to compare, so the memory must stay untouched here
    // as well.
    expect(tableTalk(null, trix, BOTS, 'en', first.memory).memory).toBe(first.memory);
  });

  test('an important comment needs a short silence before it, a small one a longer silence', () => {
    const spokeAt = { ...emptyTalkMemory(), lastAt: 50_000 };
    // The limit is inclusive: one millisecond less is silent, and exactly the gap is enough.
    expect(say(tookKing, spokeAt, 50_000 + STRONG_GAP_MS - 1).said).toBeNull();
    expect(say(tookKing, spokeAt, 50_000 + STRONG_GAP_MS).said).not.toBeNull();

    // The forty values of `king` make forty different changes, while the only candidate stays
    // `passed` from seat 0. Each one is tried just before the gap ends and exactly at its end.
    const said = Array.from({ length: 40 }, (_, turn) => ({ ...passed, turn: 1, king: turn })).map(
      (next) => [
        say(next, spokeAt, 50_000 + TALK_GAP_MS.relaxed - 1, 'relaxed').said,
        say(next, spokeAt, 50_000 + TALK_GAP_MS.relaxed, 'relaxed').said,
      ],
    );
    expect(said.filter(([early]) => early)).toEqual([]);
    // A small comment need not be made each time, so the test asks only for more than five out of
    // forty.
    expect(said.filter(([, late]) => late).length).toBeGreaterThan(5);
  });

  test('one speaker goes through every line before the first comes again', () => {
    let memory = emptyTalkMemory();
    const texts: string[] = [];
    // `settled` is the same in both states, so no hand seems to have ended, but its new value
    // makes each round a different change. Otherwise the second round would be ignored as already
    // seen.
    for (let settled = 0; settled < 9; settled += 1) {
      const decision = tableTalk(
        { ...trix, settled },
        { ...tookKing, settled },
        [BOTS[0]!],
        'en',
        memory,
      );
      // The memory must be carried over, because it holds the lines that were already used.
      memory = decision.memory;
      texts.push(decision.said!.text);
    }
    expect(new Set(texts.slice(0, 7)).size).toBe(7);
    // `pickLine` takes unused lines first. Once all have been used it forgets them and again
    // prefers the persona's own, so the eighth text is the first one again.
    expect(texts[7]).toBe(texts[0]);
    expect(texts[7]).not.toBe(texts[6]);
  });

  test('long names are shortened on the screen, but not for screen readers', () => {
    // Seat 0 is now a person and cannot comment on taking the king. That leaves the other three,
    // who tease that seat and may name it.
    const seats = [{ name: 'Abdulrahman II', bot: false }, ...BOTS.slice(1)];
    const { said } = tableTalk(trix, tookKing, seats, 'en', emptyTalkMemory());
    expect(said?.kind).toBe('teaseKing');
    // Not each line has to contain the name, so the test compares two facts: the short form is on
    // the screen exactly when the full name is in the text for screen readers.
    const named = said!.accessibilityText.includes('Abdulrahman II');
    // The short form is ten letters and an ellipsis. The marks around it isolate the direction of
    // the name from that of the line.
    expect(said!.text.includes('\u2068Abdulrahma…\u2069')).toBe(named);
  });
});

test('no line has an empty slot, whatever changes at the table', () => {
  const said = new Set<TalkKind>();
  forSeeds(3000, (random) => {
    const pick = <T>(...values: T[]) => values[Math.floor(random() * values.length)]!;
    const cards = () =>
      [0, 1, 2, 3].map((seat) => card(seat, pick('h13', 's12', 'd12', 'd4', 'd9', 's14', 'c3')));
    // Chosen once per run, so that both states belong to the same game. Colour-card runs have no
    // event and therefore give no candidates.
    const game = pick('tarneeb', 'trix', 'color-cards') as PublicTalkState['game'];
    // The two states of a run are drawn independently, so they need not follow from each other in
    // real play. That covers odd combinations, such as a missing bidder or unknown tricks, in
    // which a value for a slot could be absent.
    const state = (): PublicTalkState => ({
      ...trix,
      game,
      partners: pick(true, false),
      phase: pick('calling', 'playing', 'ladder', 'bidding', 'trump', 'hand-over', 'finished'),
      contract: pick('king', 'queens', 'diamonds', 'tricks', 'ladder', null),
      turn: pick(0, 1, 2, 3),
      out: pick([], [1], [1, 2]),
      boardKey: String(random()),
      lastTrick: { winner: pick(0, 1, 2, 3), cards: cards() },
      settled: pick(0, 9),
      lastPoints: pick(null, [-75, 0, 0, 0]),
      bidder: pick(null, 0, 3),
      lastBidMade: pick(true, false),
      handKind: pick('allPass', 'kabout', 'kaboutFailed', 'sweep', 'swept', 'made', 'missed'),
      taken: pick(null, [13, 0], [6, 7]),
      bidTricks: pick(null, 7, 13),
      bids: pick([7, 0, 9, 0], [13, 0, 0, 0], [11, 0, 12, 0]),
      scores: pick([30, 41], [41, 20]),
      trump: pick('hearts', 'spades'),
    });
    const { said: line, memory } = tableTalk(state(), state(), BOTS, 'ar', emptyTalkMemory());
    if (line) {
      said.add(line.kind);
      expect(line.text).not.toMatch(/[{}]/);
    }
    // One call considers at most one change, so an empty memory can count no further than 1.
    expect(memory.sequence).toBeLessThanOrEqual(1);
  });
  // Guards the test itself: if only a few kinds of comment came up, the search for open slots
  // would prove little.
  if (!process.env.SEED) expect(said.size).toBeGreaterThan(SITUATIONS.length / 3);
});
