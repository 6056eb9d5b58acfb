/*
 * Checks what a player reads and sees at the online table, each time from a room built by
 * `trixRoom` with a few fields changed. The tests cover the text about the turn, the seats, the
 * cards on the felt, what computer players may talk about, and the choice of cards to double.
 * Texts are compared in English.
 */
import { playerId } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';

import { doubleChoice, doublingState, keepPicks, togglePick } from './doubling';
import { feltCards } from './felt-cards';
import { trixSeats } from './seat-models';
import { isolateSigned } from './signed-numbers';
import { trixCard, trixRoom } from './test-room';
import { trixTalkState } from './trix-talk-state';
import { turnCue } from './turn-cue';

/**
 * Names and signed numbers can be wrapped in invisible direction marks, which would make a
 * comparison with plain text fail.
 */
const plain = (text: string) => text.replace(/[\u2066-\u2069]/g, '');
const queens = [trixCard('spades', 12), trixCard('clubs', 12)];
const open = { open: true, mine: queens, doubled: [] };
const shown = { open: false, mine: [], doubled: [{ seat: 2, card: queens[0] }] };
const led = [{ seat: 3, card: trixCard('hearts', 9) }];
/**
 * With `legal` false, the only card in hand is a club that doesn't follow the hearts led, and the
 * cue names the suit. The default hand holds the same card with `legal` true, which gives the
 * plain "Your turn".
 */
const held = (legal: boolean) => [{ ...trixCard('clubs', 4), legal }];

// Each row gives a name, the arguments for `trixRoom`, the expected text and whether the cue is
// the player's own. The last two rows differ only in `waiting`: with it, the cue names the player
// on turn instead of telling of auto-play.
test.each<[string, Parameters<typeof trixRoom>, string, boolean]>([
  ['my lead', [{}], 'Your lead', true],
  ['a suit to follow', [{ played: led, hand: held(false) }], 'Your turn — follow hearts', true],
  ['a free card', [{ played: led }], 'Your turn', true],
  ["another's card", [{ turn: 2 }], "Lubna's turn", false],
  ['my call', [{ phase: 'calling', callable: ['king'] }], 'Your turn — call the contract', true],
  ["another's call", [{ phase: 'calling', turn: 1 }], 'Ziad is calling', false],
  ['the ladder', [{ phase: 'ladder' }], 'Your turn — lay a card on the board', true],
  ['queens to double', [{ turn: 1 }, { trixDouble: open }], 'Double it?', true],
  [
    "others' doubling",
    [{}, { trixDouble: { ...open, mine: [] } }],
    'Players are deciding on doubling…',
    false,
  ],
  ['my absence', [{ turn: 1 }, { away: [playerId(0)] }], 'Auto-play', false],
  [
    'whom the table waits for',
    [{ turn: 1 }, { away: [playerId(0)], waiting: true }],
    "Ziad's turn",
    false,
  ],
])('the text about the turn tells of %s', (_, room, text, mine) => {
  const cue = turnCue(trixRoom(...room), 'en')!;
  expect([plain(cue.text), cue.mine]).toEqual([text, mine]);
});

const moment = { led: true, crowned: true, clocks: true, receivedAt: 7 };
const seatsOf = (...room: Parameters<typeof trixRoom>) =>
  trixSeats(trixRoom(...room), 'en', moment);
/**
 * Without a `playerId`, the clock belongs to nobody in particular, so a seat shows it only if it
 * is the player's own and they have to decide on doubling.
 */
const clock = { playerId: null, deadline: 9, serverNow: 1, total: 8 };

// Seat 1 is also the king in the default room, so its missing crown shows that a place in the
// ladder takes precedence over the crown.
test('a player who has finished the ladder shows the points for it, and no crown', () => {
  const { bottom, right, top, left } = seatsOf({
    phase: 'ladder',
    contract: 'ladder',
    out: [1, 3],
  });
  expect(right).toMatchObject({ badge: { label: '1st' }, crown: undefined });
  expect(plain(right.badge!.text)).toBe('+200');
  expect(plain(left.badge!.text)).toBe('+150');
  expect([bottom.badge, top.badge]).toEqual([undefined, undefined]);
});

test('only a player who must decide sees the clock for doubling', () => {
  const clocks = (trixDouble: RoomView['trixDouble']) =>
    Object.values(seatsOf({}, { trixDouble, turnClock: clock })).map(
      (seat) => seat.clock?.receivedAt,
    );
  // The 7 is `receivedAt` from `moment`, passed on to the clock.
  expect(clocks(open)).toContain(7);
  expect(clocks(open).filter(Boolean)).toHaveLength(1);
  expect(clocks({ ...open, mine: [] }).filter(Boolean)).toEqual([]);
});

test('a seat shows how many cards it took, unless doubled cards make that unclear', () => {
  const points = [-50, 0, 0, 0];
  // At −25 a queen, −50 means two cards. Once a double is shown, the same total no longer tells
  // how many were taken, so `taken` becomes null.
  expect(seatsOf({ points }).bottom).toMatchObject({ cost: -50, taken: { count: 2 } });
  const doubled = seatsOf({ points }, { trixDouble: shown });
  expect(doubled.bottom.taken).toBeNull();
  expect(doubled.top.doubled).toBe('Doubled');
  // The result of −75 comes from the last entry of the log, not from the −50 passed in `points`.
  const calling = seatsOf({ phase: 'calling', contract: null, points });
  expect(calling.bottom).toMatchObject({ cost: 0, result: -75, taken: null });
});

test('partners are told apart from rivals', () => {
  const tones = (partners: boolean) =>
    Object.values(seatsOf({ partners, sides: partners ? [0, 0] : null })).map(({ tone }) => tone);
  expect(tones(true)).toEqual(['me', 'them', 'us', 'them']);
  expect(tones(false)).toEqual(['me', 'them', 'them', 'them']);
});

test('a card on the felt says what it costs', () => {
  const played = [{ seat: 2, card: queens[0] }];
  const [card] = feltCards(trixRoom({ played }, { trixDouble: shown }), 'en');
  expect(card).toMatchObject({ place: 'top', cost: -25, doubled: 'Doubled', won: false });
  expect(plain(card.label!)).toBe('Queen of Spades · Lubna · −25');
  // The trick is left out in the ladder phase even though `played` still holds a card.
  expect(feltCards(trixRoom({ played, phase: 'ladder' }), 'en')).toEqual([]);
});

// The log holds the points of four seats; for pairs they are added up to two numbers, so that
// `recent` has the same form as `scores`.
test('the computer players talk about the points of pairs when pairs play', () => {
  expect(trixTalkState(trixRoom({ partners: true, sides: [-75, 0] }))).toMatchObject({
    scores: [-75, 0],
    recent: [[-75, 0]],
    settled: 1,
    lastContract: 'king',
  });
  expect(trixTalkState(trixRoom({}))).toMatchObject({ scores: [-75, 0, 0, 0] });
});

test('the cards to double are sent as one number, and only while they can be doubled', () => {
  // Spades is bit 1 and clubs bit 8, so the two queens give 9; hearts alone gives 2.
  expect([doubleChoice([]), doubleChoice(queens), doubleChoice([trixCard('hearts', 13)])]).toEqual([
    0, 9, 2,
  ]);
  const state = doublingState({ trixDouble: { ...open, mine: [queens[1]] } });
  const picks = togglePick(togglePick([], queens[0].id), queens[1].id);
  expect(keepPicks(picks, state)).toEqual([queens[1].id]);
  expect(keepPicks(picks, doublingState({ trixDouble: shown }))).toEqual([]);
  // `toBe` compares identity: when all picks are still possible, the same array must come back,
  // not an equal copy.
  const kept = [queens[1].id];
  expect(keepPicks(kept, state)).toBe(kept);
});

test('signs stay with their numbers', () => {
  expect(isolateSigned('pays −150, gets +75.')).toBe(
    'pays \u2068−150\u2069, gets \u2068+75\u2069.',
  );
});
