/*
 * Checks how a room view is turned into the facts that sounds depend on, when a turn's clock may
 * tick, and when the ticker reports its last seconds. The cases start from one parsed trix table
 * and override a few fields, so a change to that fixture moves the expected values here. Tarneeb
 * rooms are built on the same trix room, with the game, its part and its log replaced. The ticker
 * test runs on fake timers and needs no room.
 */
import { playerId, trixTable } from '@/contracts/table/test-views';
import { type RoomView, roomView } from '@/contracts/table/view';

import { audioView, tickingClock } from './audio-view';
import { ClockTicker } from './clock-ticker';

const trix = roomView.parse(trixTable);
/**
 * `part` changes fields inside the trix view and `room` changes fields beside it. The merged trix
 * part is written last, so a `trix` given in `room` would be lost.
 */
const withTrix = (part: Partial<NonNullable<RoomView['trix']>>, room: Partial<RoomView> = {}) =>
  audioView({ ...trix, ...room, trix: { ...trix.trix!, ...part } });

/**
 * Holds just the fields that `audioView` reads from a tarneeb view, hence the cast. A further
 * field read there has to be added here too.
 */
const tarneebPart = {
  selfSeat: 1,
  phase: 'playing',
  contract: { seat: 2, tricks: 8, trump: 'hearts' },
  handCounts: [13, 13, 12, 12],
  lastTrick: null,
  scores: [10, 20],
} as unknown as NonNullable<RoomView['tarneeb']>;
/**
 * The log's entries stay undefined, because only its length is read, as the number of settled
 * hands.
 */
const tarneeb = (part: Partial<typeof tarneebPart>, settled: number) =>
  audioView({
    ...trix,
    game: 'tarneeb',
    tarneeb: { ...tarneebPart, ...part },
    tarneebLog: Array.from({ length: settled }) as RoomView['tarneebLog'],
  });

// The hands of the fixture hold 50 cards together, so 52 - 50 = 2 cards count as played.
test('everything that the sounds depend on is read from a trix table', () => {
  expect(audioView(trix)).toEqual({
    table: 'trix:0A1B2C3D4E5F',
    hand: 19,
    phase: 'playing',
    publicPlayedCount: 2,
    trick: '3:0-trix-c2,1-trix-c3,2-trix-c4,3-trix-c5',
    contract: 'queens',
    doubled: ['1:trix-s12'],
    outcome: null,
    lobbyPlayers: [0, 1, 2, 3].map(playerId),
  });
  // The ladder is a phase of its own in the view, but for the sounds it is ordinary play.
  expect(withTrix({ phase: 'ladder' })?.phase).toBe('playing');
});

test('the last hand keeps its number while its result shows', () => {
  const log = [...trix.trixLog!, trix.trixLog![0]];
  // With the added entry the log has 20 contracts. The finished phase takes one off, so the hand
  // stays 19 as it was during play.
  expect(withTrix({ phase: 'finished' }, { trixLog: log })?.hand).toBe(19);
  // Without a log the number comes from the contracts that remain: 20 - 20 = 0.
  expect(withTrix({ remaining: 20 }, { trixLog: undefined })?.hand).toBe(0);
  // Two settled hands during play and three while a result shows both mean hand 2.
  expect([tarneeb({}, 2)?.hand, tarneeb({ phase: 'hand-over' }, 3)?.hand]).toEqual([2, 2]);
});

// Players are compared one by one, pairs by their totals. Without `sides` the totals are added
// from seats 0 and 2 and seats 1 and 3, so [1, 9, 2, 3] gives 3 against 12.
test.each([
  ['the first place wins', { scores: [5, 1, 2, 3] }, 'win'],
  ['a shared first place wins', { scores: [5, 5, 2, 3] }, 'win'],
  ['the second place loses', { scores: [5, 6, 2, 3] }, 'lose'],
  ['a pair loses with fewer points together', { partners: true, scores: [1, 9, 2, 3] }, 'lose'],
  ['a pair wins with as many points as the other', { partners: true, sides: [7, 7] }, 'win'],
])('the sound at the end of a trix game: %s', (_, part, outcome) => {
  expect(withTrix({ phase: 'finished', ...part })?.outcome).toBe(outcome);
});

test('other games make no card-table sounds, nor does a tarneeb table without its log', () => {
  expect(audioView({ ...trix, game: 'shedding' })).toBeNull();
  // The room's phase decides here: the trix part is still present, but the lobby view is returned
  // without reading it.
  expect(audioView({ ...trix, phase: 'lobby' })).toMatchObject({ phase: 'lobby', hand: 0 });
  expect(audioView({ ...trix, game: 'tarneeb', tarneeb: tarneebPart })).toBeNull();
});

test('only the player’s own clock ticks, and only while a card has to be played', () => {
  const turnClock = { ...trix.turnClock!, playerId: trix.selfId };
  expect(tickingClock(trix)).toBeNull();
  // `toBe` asks for the very same clock object, not an equal copy.
  expect(tickingClock({ ...trix, turnClock })).toBe(turnClock);
  const calling = { ...trix.trix!, phase: 'calling' as const };
  expect(tickingClock({ ...trix, turnClock, trix: calling })).toBeNull();
});

test('the last seconds of a turn tick at the right time, even after the table was hidden', () => {
  jest.useFakeTimers();
  const ticks: number[] = [];
  const ticker = new ClockTicker();
  // Ten seconds are left at this moment, which the ticker remembers as the time of receipt.
  ticker.setClock({ deadline: 110_000, serverNow: 100_000 });
  const hide = ticker.start((seconds) => ticks.push(seconds));
  // The last check before hiding runs after 6750 ms, with 3250 ms left. That rounds up to 4
  // seconds, one too many for a tick.
  jest.advanceTimersByTime(6900);
  hide();
  expect(ticks).toEqual([]);

  // Nothing runs while hidden, but the clock goes on: after 8100 ms in all, 1900 ms are left.
  jest.advanceTimersByTime(1200);
  const stop = ticker.start((seconds) => ticks.push(seconds));
  jest.advanceTimersByTime(5000);
  stop();
  // Checks come every 250 ms, so a second is reported several times and the set keeps one of each.
  // Starting the count afresh on `start` would give other numbers than 2 and 1.
  expect([...new Set(ticks)]).toEqual([2, 1]);
  jest.useRealTimers();
});
