/*
 * Renders the notes, the result reel and the loading screen on their own, and compares what they
 * say or show with exact English texts. The first two share one geometry and reduced motion, and
 * are read through the label of their first accessible part. The loading screen is read by its
 * visible texts and needs a layout event first.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { TableLoading } from '@/rooms/TableLoading';
import { trixRoom } from '@/rooms/trix/test-room';
import { tableGeometry } from '@/table/geometry';

import { IntroNote } from './IntroNote';
import { ResultReel } from './ResultReel';
import { labelOf, layOut } from './test-layout';

jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => null }));

const geometry = tableGeometry({ width: 360, height: 420, top: 80, bottom: 90 });
const shown = { lang: 'en', reduced: true, geometry } as const;
/**
 * Removes the left-to-right mark and the directional isolates, which are invisible but would make
 * an exact comparison fail.
 */
const plain = (text: string) => text.replace(/[\u200E\u2066-\u2069]/g, '');
const spoken = () => plain(labelOf(screen.root));

// Seat 0 is the player's own, so its notes say "your" where those of other seats give a name. The
// contract `ladder` is spoken as Trix, and the parts of a label are joined by an Arabic comma in
// English too.
test.each([
  [{ kind: 'call', seat: 0, contract: 'queens' }, 'Your contract، Queens، −25 each'],
  [{ kind: 'call', seat: 2, contract: 'ladder' }, "Lubna's contract، Trix، −25 each"],
  [{ kind: 'kingdom', seat: 0, from: 3 }, 'The kingdom is yours'],
  [{ kind: 'hand', dealer: 1 }, 'New deal — dealer: Ziad'],
] as const)('a screen reader says the right text for the note %j', (it, text) => {
  render(<IntroNote {...shown} costOf={() => '−25 each'} it={it} room={trixRoom({})} />);
  expect(spoken()).toBe(text);
});

test('a note that is too high for the felt reaches over its upper edge, not the lower one', () => {
  const { box, center, height } = geometry;
  // The box is 60 high with its centre 20 below the top, so 40 remain below the centre. A space of
  // 80 that stands on the lower edge has its middle exactly at that centre, and reaches 20 above
  // the box.
  const low = { ...geometry, box: { ...box, height: 60 }, center: { ...center, y: box.top + 20 } };
  const it = { kind: 'hand', dealer: 1 } as const;
  render(<IntroNote {...shown} geometry={low} it={it} room={trixRoom({})} />);
  // Without an upper edge or a fixed height, the space around the note can only grow upwards.
  const { top, height: fixed, ...space } = StyleSheet.flatten(screen.root.props.style);
  expect([top, fixed]).toEqual([undefined, undefined]);
  expect(space).toMatchObject({ bottom: height - box.top - 60, minHeight: 80 });
});

test('the result of a contract uses the log only while the log still ends with it', () => {
  const points = [-75, 0, 0, 0];
  // Unmounts after each reading, so that the second result is rendered from scratch and not as an
  // update of the first.
  const told = (it: { contract: 'king' | 'queens'; points: number[] }) => {
    render(<ResultReel {...shown} it={{ kind: 'result', ...it }} room={trixRoom({})} />);
    const label = spoken();
    screen.unmount();
    return label;
  };
  // Only the log knows how many each seat took.
  expect(told({ contract: 'king', points })).toMatch(/^King of Hearts · Salma: −75 .*Hearts: 1/);
  // The contract is the same but the points are another seat's, so the log's last entry is not
  // this result. The label then gives points instead of a number of hearts.
  expect(told({ contract: 'king', points: [0, -75, 0, 0] })).toMatch(/Ziad: −75 .*Points: −75/);
});

test('if a table cannot be set up, the player can go back, or try again where that is possible', () => {
  const way = (label: string) => ({ label, onPress: () => undefined });
  const loading = (props: { failed?: string; retry?: ReturnType<typeof way> }) => (
    <TableLoading
      back={way('Back')}
      game="color-cards"
      height={700}
      lang="en"
      me={{ name: 'Salma', avatarId: 1 }}
      {...props}
    />
  );
  // Lists the buttons in the order in which they are drawn, so the checks below also fix that
  // order.
  const ways = () => screen.queryAllByText(/^(Again|Back)$/).map(({ props }) => props.children);
  render(loading({}));
  // The height must equal the one given to `TableLoading`, because `layOut` finds the screen by
  // it.
  layOut(700);
  expect(screen.getByText(/Farvisa/)).toBeTruthy();
  expect(screen.getByText('Setting up the table…')).toBeTruthy();
  // `back` is passed from the start, but is offered only once there is a failure to show.
  expect(ways()).toEqual([]);
  screen.rerender(loading({ failed: 'No table' }));
  expect(screen.getByText('No table')).toBeTruthy();
  expect(ways()).toEqual(['Back']);
  screen.rerender(loading({ failed: 'No table', retry: way('Again') }));
  expect(ways()).toEqual(['Again', 'Back']);
});
