/*
 * Drives the whole intro through its hook on simulated time. `seen` mounts the hook with a room,
 * `pass` moves the clock, and the elements that the hook returns are rendered separately to read
 * their labels. The tables all have the room code of `base`, so within a test they share one entry
 * in `introRuns`, which is how an intro outlives an unmount.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { useEffect } from 'react';

import { playerId, trixTable } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';
import { roomView } from '@/contracts/table/view';
import { tableGeometry } from '@/table/geometry';

import { captionOf } from './caption-of';
import { introRuns } from './intro-runs';
import { labelOf } from './test-layout';
import { introSteps } from './timeline';
import { useTableIntro } from './use-table-intro';

// The simulated clock must cover `Date.now` as well as the timeouts, because an intro measures its
// progress from the time at which it began.
beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  // A run that stays in the map, even a finished one, would keep the next test's table from
  // getting an intro.
  introRuns.clear();
  jest.useRealTimers();
});

/**
 * A fresh table: an empty log, no last trick and the phase `calling` together let an intro start.
 */
const base = roomView.parse({
  ...trixTable,
  trixLog: [],
  trixTwos: undefined,
  trixDouble: undefined,
  trix: {
    ...trixTable.trix,
    phase: 'calling',
    king: 1,
    contract: null,
    played: [],
    lastTrick: null,
    lastSettled: null,
    points: [0, 0, 0, 0],
    scores: [0, 0, 0, 0],
    remaining: 20,
  },
});

/**
 * `trix` is merged field by field and comes last, so a `trix` inside `rest` would have no effect.
 */
const table = (trix: Partial<RoomView['trix']> = {}, rest: Partial<RoomView> = {}): RoomView =>
  ({ ...base, ...rest, trix: { ...base.trix, ...trix } }) as RoomView;

const settled = { king: 1, contract: 'king', points: [-75, 0, 0, 0] } as const;
/**
 * One settled contract is enough to make the game count as running, so no intro starts.
 */
const log = { trixLog: [settled] } as unknown as Partial<RoomView>;

const seen = (room: RoomView) =>
  renderHook((props: { room: RoomView }) => useTableIntro(props.room, 'en'), {
    initialProps: { room },
  });
/** Starts a long intro, regardless of how many were shown before. */
const begun = () =>
  void introRuns.set(base.code, { at: Date.now(), steps: introSteps('trix', 0), done: false });
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

// This intro is planned by the hook itself. The long steps expected here need fewer than three
// intros to have been counted before, which holds because this test is the first to start one.
test('the intro of a new table reveals it step by step', () => {
  const { result } = seen(table());
  const now = () => {
    const { playing, crowned, reached } = result.current;
    return [playing, reached('seven'), crowned, reached('lead')];
  };
  expect(now()).toEqual([true, false, false, false]);
  pass(2900);
  expect(now()).toEqual([true, true, false, false]);
  // The 7 turns up 0.42 × 1900 = 798 ms into its step, and the crown needs 450 + 520 ms more. It
  // has thus landed at 2900 + 1768 = 4668, one millisecond after this check.
  pass(1767);
  expect(now()).toEqual([true, true, false, false]);
  pass(1);
  expect(now()).toEqual([true, true, true, false]);
  // Reaches 4800, where `lead` starts; the last step below reaches the end at 7000.
  pass(132);
  expect(now()).toEqual([true, true, true, true]);
  pass(2200);
  expect(now()).toEqual([false, true, true, true]);
});

test.each([
  ['king', 'playing', 'follows suit'],
  ['ladder', 'ladder', 'starts with its jack'],
] as const)('the intro says how to play the first contract (%s)', (contract, phase, rule) => {
  // Asks for the caption directly, as a table in the phase `ladder` would not open with an intro.
  const caption = captionOf(table({ contract, phase }), 'en', 'lead', true);
  expect(caption?.sub).toContain(rule);
});

test('an intro runs on while the player is briefly away, and is played only once', () => {
  begun();
  const first = seen(table());
  pass(1000);
  first.unmount();
  // No timer of the hook runs while it is unmounted. The second mount works out from the start
  // time that 3000 ms have passed, which is beyond the 2900 at which `seven` starts.
  pass(2000);
  const second = seen(table());
  expect(second.result.current.reached('seven')).toBe(true);
  expect(second.result.current.playing).toBe(true);
  pass(4000);
  expect(second.result.current.playing).toBe(false);
  second.unmount();
  // The run is marked as done but stays in the map, so the same table neither resumes it nor gets
  // another.
  expect(seen(table()).result.current.playing).toBe(false);
});

test('a touch ends the intro, and a note tells what has happened in the meantime', () => {
  const { result, rerender } = seen(table());
  pass(2000);
  // The revision has to change along with the room, since for the same room code the notes ignore
  // an update whose revision they already know.
  rerender({ room: table({ phase: 'playing', contract: 'queens' }, { revision: 213 }) });
  expect(result.current.note).toBeUndefined();
  render(<>{result.current.skip}</>);
  fireEvent.press(screen.getAllByRole('button', { name: 'Skip the intro' })[0]);
  // Skipping at 2000 ms comes before the search has even begun, yet the crown counts as landed
  // once the intro is over.
  expect(result.current).toMatchObject({ playing: false, crowned: true });
  expect(noteOf(result.current)).toContain('Queens');
});

/**
 * Renders the note in a tree of its own and removes it again, which leaves the mounted hook and
 * its timers untouched.
 */
function noteOf({ note }: ReturnType<typeof useTableIntro>): string | null {
  if (!note) return null;
  render(<>{note(tableGeometry({ width: 360, height: 420, top: 80, bottom: 90 }))}</>);
  const label = labelOf(screen.root);
  screen.unmount();
  return label;
}

test('a running game has no intro, and its notes come one after the other', () => {
  const { result, rerender } = seen(table({}, log));
  expect([result.current.playing, noteOf(result.current)]).toEqual([false, null]);
  const next = { trixLog: [settled, { ...settled, contract: 'queens' }] } as unknown as RoomView;
  // The log grows from one entry to two and the king changes, so one update brings two notes: the
  // result of the last entry, then the new king.
  rerender({ room: table({ king: 2 }, { ...next, revision: 213 }) });
  expect(noteOf(result.current)).toContain('Queens');
  // A result stays 1800 ms and a change of king 1700, each followed by a pause of 50.
  pass(1850);
  expect(noteOf(result.current)).toContain('The kingdom passes to');
  pass(1750);
  expect(noteOf(result.current)).toBeNull();

  rerender({ room: table({ king: 3 }, { ...next, revision: 214 }) });
  expect(noteOf(result.current)).not.toBeNull();
  // The end of the game brings no note and also drops the one that is still showing, without
  // waiting for its time.
  rerender({ room: table({ king: 3, phase: 'finished' }, { ...next, revision: 215 }) });
  expect(noteOf(result.current)).toBeNull();
});

test('the caption says who has the 7 of hearts once it is found', () => {
  begun();
  // The player sits at seat 1, which is the king's, so the caption addresses the player instead of
  // naming someone.
  const { result } = seen(table({ selfSeat: 1 }, { selfId: playerId(1) }));
  const caption = () => {
    render(<>{result.current.hand(null)}</>);
    const { props } = screen.root;
    screen.unmount();
    return props['aria-label'] ?? props.accessibilityLabel;
  };
  pass(2900);
  expect(caption()).toBe('Who has the 7 of hearts?');
  // 0.42 × 1900 = 798 ms after the search begins, the 7 is found.
  pass(798);
  expect(caption()).toBe('You have the 7 of hearts!، Whoever has it opens the first kingdom');
});

test('the hand that the intro has brought in stays when the intro ends', () => {
  begun();
  // The effect has no dependencies and runs once per mount, so a second call would mean that the
  // hand was thrown away and built again.
  const drawn = jest.fn();
  const Hand = () => {
    useEffect(drawn, []);
    return null;
  };
  const playing: boolean[] = [];
  const Table = () => {
    const intro = useTableIntro(table(), 'en');
    playing.push(intro.playing);
    return intro.hand(<Hand />);
  };
  render(<Table />);
  for (const [ms, still] of [
    [6500, true],
    [600, false],
  ] as const) {
    pass(ms);
    expect(playing.at(-1)).toBe(still);
    expect(drawn).toHaveBeenCalledTimes(1);
  }
});
