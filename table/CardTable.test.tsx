/*
 * Renders the whole table and then changes its props with `rerender`, because much of what is
 * tested depends on what the table showed before: a trick that has just been won, a line that was
 * hidden, a slot that was published. Time moves through fake timers, so stays, celebrations and
 * the clock at a seat run without waiting. The small builders below supply tricks and a table with
 * a fixed theme, to which each test adds the props it is about.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { StyleSheet } from 'react-native';

import { CardTable, type CardTableProps } from './CardTable';
import { LandingContext, LandingRecord } from './landing-record';
import type { SeatModel } from './seat/seat-model';
import { TalkChannel } from './talk/channel';
import type { TalkSaid } from './talk/table-talk';
import { TableThemeOverride } from './themes/ThemeProvider';
import type { TrickCard } from './trick/trick-motion';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const places = ['bottom', 'right', 'top', 'left'] as const;
/**
 * The ids depend on the position alone, so `trick(4, 2)` after `trick(3)` is the same trick with
 * one more card. Ranks start at 2 and labels at 0: the fourth card is "card 3" with rank 5.
 * Without `won` no card has won.
 */
const trick = (count: number, won?: number): TrickCard[] =>
  places.slice(0, count).map((place, index) => ({
    id: `c${index}`,
    place,
    suit: 'clubs',
    rank: index + 2,
    won: index === won,
    label: `card ${index}`,
  }));

const table = (props: Partial<CardTableProps>) => (
  <TableThemeOverride id="derby">
    <CardTable height={520} lang="en" seats={{}} {...props} />
  </TableThemeOverride>
);

test('the sign of the trump is no higher than the felt', () => {
  const lineOf = (width: number, height: number) => {
    render(table({ width, height, watermark: { pip: '♣', red: false } }));
    const sign = screen.getByTestId('watermark', { includeHiddenElements: true });
    return StyleSheet.flatten(sign.props.style).lineHeight;
  };
  expect(lineOf(360, 520)).toBeCloseTo(201.6);
  // This table is far wider than high. In the proportion of the first case, 201.6 to 360, its sign
  // would be about 573 high, on a table of 344.
  expect(lineOf(1024, 344)).toBeLessThan(344 - 100);
});

test('a won trick is celebrated once', () => {
  render(table({ cards: trick(3) }));
  expect(screen.queryByText('What a trick!')).toBeNull();
  screen.rerender(table({ cards: trick(4, 2) }));
  expect(screen.getByText('What a trick!')).toBeTruthy();
  act(() => jest.advanceTimersByTime(3000));
  expect(screen.queryByText('What a trick!')).toBeNull();
  // The cards are equal but newly built objects, so the table must not take a new array for a new
  // win.
  screen.rerender(table({ cards: trick(4, 2) }));
  expect(screen.queryByText('What a trick!')).toBeNull();
});

test('a won trick still flies to its winner if the next one begins before', () => {
  // An id outside c0 to c3 makes this card the start of another trick. Its rank is 2, so it cannot
  // be mistaken for the 5 that is counted below.
  const next = { ...trick(1)[0], id: 'c9', label: 'next card' };
  const play = (pause: number) => {
    render(table({ cards: trick(3), trickStays: 700 }));
    screen.rerender(table({ cards: trick(4, 2), trickStays: 700 }));
    // With a stay of 700 ms, the won trick still lies on the felt after 300 ms, but has long flown
    // away after 2000 ms.
    act(() => jest.advanceTimersByTime(pause));
    screen.rerender(table({ cards: [next], trickStays: 700 }));
    expect(screen.getByLabelText('next card')).toBeTruthy();
    // Screen readers find only the new trick.
    expect(screen.queryByLabelText('card 3')).toBeNull();
    // The 5 is the rank of "card 3". The old trick is hidden from screen readers by now, so it is
    // found only with hidden elements included.
    return screen.queryAllByText('5', { includeHiddenElements: true }).length;
  };
  expect(play(300)).toBeGreaterThan(0);
  expect(play(2000)).toBe(0);
});

test('the celebration ends when a result takes the place of the trick', () => {
  render(table({ cards: trick(3) }));
  screen.rerender(table({ cards: trick(4, 2) }));
  screen.rerender(table({}));
  expect(screen.queryByText('What a trick!')).toBeNull();
  // This card has the id c0 again, like the first card of the won trick, and still must not bring
  // the celebration back.
  screen.rerender(table({ cards: trick(1) }));
  expect(screen.queryByText('What a trick!')).toBeNull();
});

test('screen readers say only the newest card, not the whole trick again', () => {
  render(table({ cards: trick(2) }));
  screen.rerender(table({ cards: trick(3) }));
  expect(screen.getAllByText(/^card/).map(({ props }) => props.children)).toEqual(['card 2']);
});

test('during an intro a won trick is not celebrated', () => {
  // An intro that draws nothing is enough, since the table checks whether the prop is given, not
  // what it returns.
  const intro = () => null;
  render(table({ cards: trick(3), intro }));
  screen.rerender(table({ cards: trick(4, 2), intro }));
  expect(screen.queryByText('What a trick!')).toBeNull();
});

test('the hand knows where its card lands while the table is on the screen', () => {
  const record = new LandingRecord();
  const inScreen = (props: Partial<CardTableProps>) => (
    <LandingContext value={record}>{table(props)}</LandingContext>
  );
  // Without a `width` and without a layout event, the table reckons with its fallback width of
  // 340, on which this size depends.
  render(inScreen({}));
  expect(record.slot).toMatchObject({ w: 54, h: 76, rotate: 3 });
  screen.rerender(inScreen({ narrowSides: true }));
  expect(record.slot).toBeNull();
  const own = { left: 1, top: 2, w: 3, h: 4, rotate: 5 };
  // `narrowSides` is gone again in this render, so there is a usual slot too, and the one from
  // `landingSlot` must win over it.
  screen.rerender(inScreen({ landingSlot: () => own }));
  expect(record.slot).toBe(own);
  screen.unmount();
  // Otherwise the hand would go on aiming at a table that has left the screen.
  expect(record.slot).toBeNull();
});

test('a computer player’s line shows at its seat, until it is hidden for good', () => {
  const channel = new TalkChannel();
  // The text doubles as the id, so a different text counts as a new line.
  const line = (text: string) => ({ text, id: text }) as TalkSaid;
  // `bubble` reads this variable when it is called, so a test step can change the answer by
  // setting it and rendering again.
  let hidden = false;
  const talk = {
    channel,
    bubble: ({ text, id }: TalkSaid) => ({ place: 'top' as const, text, id, hidden }),
  };
  render(table({ talk }));
  act(() => channel.say(line('Mine!')));
  expect(screen.getByText(/Mine!/)).toBeTruthy();

  hidden = true;
  screen.rerender(table({ talk }));
  // One render with `hidden` must be enough to drop the line, although `bubble` would now allow it
  // again.
  hidden = false;
  screen.rerender(table({ talk }));
  expect(screen.queryByText(/Mine!/)).toBeNull();
  act(() => channel.say(line('Again!')));
  expect(screen.getByText(/Again!/)).toBeTruthy();
  act(() => jest.advanceTimersByTime(4000));
  expect(screen.queryByText(/Again!/)).toBeNull();
});

const seat: SeatModel = { name: 'Salma', tone: 'them' };
const shown = { includeHiddenElements: true };

test('a seat shows a result instead of a cost, the computer mark instead of a level, and a crown instead of a badge', () => {
  // Builds the seat anew from `seat`, so nothing from an earlier call carries over.
  const show = (more: Partial<SeatModel>) =>
    screen.rerender(table({ seats: { top: { ...seat, ...more } } }));
  render(table({}));

  // A result of 0 does not displace the cost. The cost is written with a real minus sign between
  // two direction marks, which keep the sign before the number in Arabic text as well.
  show({ result: 0, cost: -15 });
  expect(screen.getByText('\u2066\u221215\u2069', shown)).toBeTruthy();
  show({ result: 5, cost: -15 });
  expect(screen.getByText('+5', shown)).toBeTruthy();
  expect(screen.queryByText('\u2066\u221215\u2069', shown)).toBeNull();

  show({ level: { value: 12, label: 'Level 12' }, bot: 'Computer player' });
  expect(screen.queryByText('12', shown)).toBeNull();
  expect(screen.getByLabelText('Computer player')).toBeTruthy();
  // The level is no longer drawn, but the label of the seat still tells it to screen readers.
  expect(screen.getByLabelText('Salma · Level 12')).toBeTruthy();

  show({ crown: 'Kingdom', badge: { text: 'Host', tone: 'mint' } });
  expect(screen.queryByText('Host', shown)).toBeNull();
});

test('the clock at a seat counts down, and only a new number or colour is drawn', () => {
  // The turn has 15,000 - 5000 = 10,000 ms left at the moment of `receivedAt`, which ties the
  // server's time to the fake clock.
  const clock = {
    deadline: 15_000,
    serverNow: 5000,
    total: 20_000,
    receivedAt: Date.now(),
    label: (seconds: number) => `${seconds} seconds left`,
  };
  const drawn = jest.fn();
  render(
    <Profiler id="table" onRender={drawn}>
      {table({ seats: { bottom: { ...seat, active: true, clock } } })}
    </Profiler>,
  );
  expect(screen.getByLabelText('10 seconds left')).toBeTruthy();
  // Forgets the draws of the first render, so that just those caused by the clock are counted.
  drawn.mockClear();
  // Each of the 28 steps has its own `act`, so that draws are not merged. The time left falls from
  // 10 to 3 seconds and so passes 4, a fifth of the 20 in `total`.
  for (let time = 0; time < 7000; time += 250) act(() => jest.advanceTimersByTime(250));
  expect(screen.getByLabelText('3 seconds left')).toBeTruthy();
  // Once for each second, and once for the colour of the last fifth of the turn.
  expect(drawn.mock.calls.length).toBeLessThanOrEqual(8);
});
