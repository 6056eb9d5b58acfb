/*
 * Renders the score sheets, the controls around them and the end of a game, and checks them mostly
 * through test IDs and the labels that screen readers get. Seats index the names throughout, and
 * the player on the phone is usually seat 1, so "Us" stands for seats 1 and 3. Components that
 * depend on props are rendered again with new ones in the same test, which also shows what
 * survives an update. Motion is mocked for the whole file, and the last group runs on fake timers.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import type { TarneebLogEntry } from '@/contracts/table/tarneeb';
import type { TrixLogEntry } from '@/contracts/table/trix';
import { contractNames } from '@/words/trick-words';

import { ContractChooser } from './ContractChooser';
import { GameOver } from './GameOver';
import { KingdomStrip } from './KingdomStrip';
import { RecordToggle } from './RecordToggle';
import { TableResults } from './TableResults';
import { TarneebSheet } from './TarneebSheet';
import { TrixSheet } from './TrixSheet';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use an outer variable only if the
 * name begins with `mock`.
 */
let mockReduced = false;
jest.mock('@/platform/motion', () => ({
  nativeDriver: false,
  // Reads the variable at each call, so a test can change the setting and see it at the next
  // render.
  useReducedMotion: () => mockReduced,
}));

const names = ['Ali Hassan', 'Rana', 'Sami', 'Huda'];
const words = { us: 'Us', them: 'Them', kingdomOf: "{name}'s kingdom" };
/**
 * Reads the prop afresh at each call, so it can be used again after a press or a new render.
 */
const label = (testID: string) => screen.getByTestId(testID).props['aria-label'];

/** Removes the invisible marks that set the direction of a text. */
const plain = (text: string) => text.replace(/[\u200E\u2066-\u2069]/g, '');

describe('the trix sheet', () => {
  // Two kingdoms, one with two contracts and one with a single contract. The last entry has no
  // `doubled` list, which counts as not doubled.
  const log: TrixLogEntry[] = [
    { king: 2, contract: 'king', points: [0, -150, 0, 0], doubled: [] },
    {
      king: 2,
      contract: 'queens',
      points: [-25, 0, -75, 0],
      doubled: [{ seat: 0, card: { id: 'trix-s12', suit: 'spades', rank: 12 } }],
    },
    { king: 3, contract: 'ladder', points: [200, 150, 100, 50] },
  ];
  // The scores differ from the sums of the log, which are [175, 0, 25, 50], so the total row shows
  // which of the two it uses.
  const sheet = { log, names, words, selfSeat: 1, lang: 'en', scores: [1, 2, 3, 4] } as const;

  test('shows pairs with what each player brought, and players on request', () => {
    render(<TrixSheet {...sheet} paired />);
    expect(screen.getAllByTestId(/^sheet-head-/).map(({ props }) => props.testID)).toEqual([
      'sheet-head-us',
      'sheet-head-them',
    ]);
    // The columns come first and the shares after them. The shares use full names, while the
    // columns of single players use short ones.
    expect(plain(label('record-contract-1'))).toBe(
      'Queens (doubled): Us 0، Them \u2212100. ' +
        'Us: Rana 0، Huda 0. Them: Ali Hassan \u221225، Sami \u221275',
    );
    // The kingdom adds up to [-25, -150, -75, 0] by seat: -150 + 0 for us and -25 - 75 for them.
    expect(plain(label('record-subtotal-0'))).toMatch(
      /^Kingdom total: Us \u2212150، Them \u2212100/,
    );
    // The second kingdom's first contract.
    expect(screen.getByTestId('record-contract-5')).toBeTruthy();
    // From the given scores: 2 + 4 for us and 1 + 3 for them. The log would have given +50 and
    // +200.
    expect(plain(label('record-total'))).toMatch(/^Total: Us \+6، Them \+4/);

    fireEvent.press(screen.getByTestId('sheet-view-players'));
    // The player's own seat 1, the partner in seat 3, then seats 2 and 0.
    expect(screen.getAllByTestId(/^sheet-head-/).map(({ props }) => props.testID)).toEqual(
      [1, 3, 2, 0].map((seat) => `sheet-head-seat-${seat}`),
    );
    // Matched to its end, so no shares may follow in this view.
    expect(plain(label('record-total'))).toBe('Total: Rana +2، Huda +4، Sami +3، Ali +1');
  });

  test('without pairs has a column for each seat and nothing to choose', () => {
    render(<TrixSheet {...sheet} paired={false} />);
    expect(screen.queryByRole('tab')).toBeNull();
    // Without partners the own seat comes first and the others keep their order: 1, 0, 2, 3.
    expect(plain(label('record-total'))).toBe('Total: Rana +2، Ali +1، Sami +3، Huda +4');
    // An empty log hides the switch even in a game with pairs.
    screen.rerender(<TrixSheet {...sheet} log={[]} paired />);
    expect(screen.queryByRole('tab')).toBeNull();
    expect(screen.getByText(/No contract played yet/)).toBeTruthy();
  });
});

test('a tarneeb sheet that starts partway through the game shows the score before it', () => {
  // The score before this hand is `scores` less `delta`: 12 - 5 = 7 for pair 0 and -3 + 13 = 10
  // for pair 1.
  const hand = (entry: Partial<TarneebLogEntry>): TarneebLogEntry => ({
    hand: 4,
    dealer: 0,
    kind: 'missed',
    bidder: 1,
    bid: 13,
    trump: 'hearts',
    taken: [5, 8],
    delta: [5, -13],
    scores: [12, -3],
    ...entry,
  });
  // Nobody scores, so the running scores stay at [12, -3] and the total after it is unchanged.
  const passed = hand({ hand: 5, kind: 'allPass', bidder: null, bid: null, delta: [0, 0] });
  const sheet = { names, words, selfSeat: 1, lang: 'en' } as const;
  render(<TarneebSheet {...sheet} log={[hand({}), passed]} />);
  // Seat 1 belongs to pair 1, so its 10 is "us" and the 7 of pair 0 is "them".
  expect(plain(label('record-carried'))).toContain('before it: us +10 · them +7');
  expect(plain(label('record-hand-4'))).toBe('Hand 4. Rana Kabout missed. Us \u221213، Them +5');
  expect(plain(label('record-hand-5'))).toBe('Hand 5. Everyone passed. Us 0، Them 0');
  expect(plain(label('record-total'))).toBe('Total: Us \u22123، Them +12');

  // Here the scores equal the points of the hand. Nothing was scored before it, so the line is
  // left out although the hand is number 4.
  screen.rerender(<TarneebSheet {...sheet} log={[hand({ scores: [5, -13] })]} />);
  expect(screen.queryByTestId('record-carried')).toBeNull();
});

test('the button for the score sheet says whether it opens or closes it', () => {
  const onToggle = jest.fn();
  render(<RecordToggle lang="en" onToggle={onToggle} open={false} />);
  fireEvent.press(screen.getByRole('button', { name: 'Open the score sheet', expanded: false }));
  expect(onToggle).toHaveBeenCalledTimes(1);
  // The button takes its state from `open`, so the test passes the new value itself.
  screen.rerender(<RecordToggle lang="en" onToggle={onToggle} open />);
  expect(
    screen.getByRole('button', { name: 'Close the score sheet', expanded: true }),
  ).toBeTruthy();
});

test("the stories begin with the player's own one", () => {
  const lines = [0, 1, 2, 3].map((seat) => ({
    seat,
    kind: 'some' as const,
    fact: `Tricks: ${seat}`,
    text: `Story ${seat}`,
  }));
  render(<TableResults faces={[]} lang="en" lines={lines} names={names} selfSeat={2} />);
  const rows = screen.getAllByTestId(/^table-result-seat-/);
  // From seat 2 the order runs round the table: 2, 3, 0, 1.
  expect(rows.map(({ props }) => props['aria-label'])).toEqual([
    'Sami · Story 2 · Tricks: 2',
    'Huda · Story 3 · Tricks: 3',
    'Ali Hassan · Story 0 · Tricks: 0',
    'Rana · Story 1 · Tricks: 1',
  ]);
});

test('the king can call only contracts that are left, but sees all five', () => {
  const onCall = jest.fn();
  const costs = { king: '-75', queens: '-25', diamonds: '-10', tricks: '-15', ladder: '+200' };
  const chooser = (busy: boolean) => (
    <ContractChooser
      busy={busy}
      costs={costs}
      onCall={onCall}
      lang="en"
      rtl={false}
      title="Call"
      doneWord="played"
      callable={['ladder']}
      names={contractNames.en}
    />
  );
  render(chooser(false));
  // All five contracts are there, but only `ladder` is callable.
  expect(screen.getAllByRole('button', { disabled: true })).toHaveLength(4);
  // A contract that is gone shows the done word in place of its cost, and pressing it must not
  // reach `onCall`.
  fireEvent.press(screen.getByRole('button', { name: 'Queens — played' }));
  fireEvent.press(screen.getByRole('button', { name: 'Trix — +200' }));
  expect(onCall.mock.calls).toEqual([['ladder']]);

  screen.rerender(chooser(true));
  fireEvent.press(screen.getByTestId('call-ladder'));
  // Still the one call from before, so the press while busy added none.
  expect(onCall).toHaveBeenCalledTimes(1);
});

test('the kingdom strip says which contracts are played and which is being played', () => {
  render(
    <KingdomStrip
      left="15"
      leftLabel="15 contracts left"
      names={contractNames.en}
      owner="Rana"
      ownerLabel="Rana's kingdom"
      progress={{
        king: 'done',
        queens: 'current',
        diamonds: 'open',
        tricks: 'open',
        ladder: 'open',
      }}
      rtl={false}
      words={{ done: 'played', now: 'now' }}
    />,
  );
  const chips = within(screen.getByTestId('kingdom-chips')).getAllByRole('img');
  // An open contract has its name alone, without a word for its state.
  expect(chips.map(({ props }) => props['aria-label'])).toEqual([
    'King of Hearts · played',
    'Queens · now',
    'Diamonds',
    'Tricks',
    'Trix',
  ]);
  expect(screen.getByTestId('kingdom-queens-current')).toBeTruthy();
});

describe('the end of a game', () => {
  // The score counts up over time, so the tests move the clock themselves.
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const card = {
    lang: 'en',
    kicker: 'Final score',
    headline: 'Rana wins',
    testID: 'over',
    verdict: { text: 'You lost', tone: 'lost' },
    winners: [],
    highlights: [],
  } satisfies ComponentProps<typeof GameOver>;
  const place = { seat: 2, name: 'Sami', place: 1, mine: false, score: -70 };

  test('counts the scores up, but tells screen readers the final ones at once', () => {
    render(<GameOver {...card} places={[place]} />);
    // The label holds the final score from the start, with a direction mark and a true minus sign.
    // Only the text inside it changes.
    const score = () => screen.getByLabelText('\u200E\u221270').props.children;
    expect(score()).toBe('\u200E0');
    act(() => jest.advanceTimersByTime(40));
    expect(score()).toBe('\u200E\u221210');
    // 440 ms after the start the count has reached its end.
    act(() => jest.advanceTimersByTime(400));
    expect(score()).toBe('\u200E\u221270');
  });

  test('does not count again when movement is reduced and allowed again', () => {
    const page = () => <GameOver {...card} places={[place]} />;
    render(page());
    act(() => jest.advanceTimersByTime(400));
    // A count that started again would show a value partway after 40 ms, as the test above does
    // with -10. The loop ends on `false`, which leaves the mock as the next test expects it.
    for (const reduced of [true, false]) {
      mockReduced = reduced;
      screen.rerender(page());
      act(() => jest.advanceTimersByTime(40));
      expect(screen.getByLabelText('\u200E\u221270')).toHaveTextContent('\u200E\u221270');
    }
  });

  test('shows pairs rather than places, and only buttons that lead somewhere', () => {
    const onPress = jest.fn();
    const pair = { label: 'Us', mine: true, score: 31, players: [] };
    // Both lists are given, and the pairs win. The empty highlights and the missing "again" button
    // must leave nothing behind.
    render(
      <GameOver {...card} back={{ label: 'Back', onPress }} pairs={[pair]} places={[place]} />,
    );
    expect(screen.getByTestId('game-over-pair-us')).toBeTruthy();
    expect(screen.queryByTestId('game-over-place-2')).toBeNull();
    expect(screen.queryByTestId('game-over-highlights')).toBeNull();
    expect(screen.queryByTestId('game-over-again')).toBeNull();
    fireEvent.press(screen.getByTestId('game-over-back'));
    expect(onPress).toHaveBeenCalledTimes(1);
  });
});
