/*
 * Tests ResultsBoard against a page made of mocks, and the cutting of the memory for its picture.
 * The helper startBoard follows the order of the real page, setPage before show; after that the
 * tests call read and approve themselves and look at the snapshot and the recorded calls.
 */
import { InvitationError } from '@/account/invitation-error';
import type { NightView } from '@/contracts/night';

import { memoryShareData } from './memory';
import { ResultsBoard } from './results-board';

const face = { name: 'Lina', avatarId: 7 };
const memory = {
  name: 'Cards at ours',
  startsAt: '2027-03-12T17:00:00.000Z',
  timezone: 'Asia/Amman',
  faces: [face],
  star: { ...face, wins: 3 },
  topGame: 'trix',
  games: 4,
};
const view: NightView = { rows: [], standings: [], pending: [], ended: false, memory };

function startBoard(ended: boolean) {
  // Typed as unknown so that a test can also answer with something that is not a NightView.
  const fetchNight = jest.fn<Promise<unknown>, []>(async () => view);
  const approveResult = jest.fn(async () => undefined);
  const onMemory = jest.fn();
  const board = new ResultsBoard();
  board.setPage({ ended, fetchNight, approveResult, onMemory });
  board.show();
  return { board, fetchNight, approveResult, onMemory };
}

test('the memory is reported once the service or the page knows that the evening is over', async () => {
  const { board, fetchNight, onMemory } = startBoard(false);
  await board.read();
  expect(onMemory).toHaveBeenLastCalledWith(null);
  // The page still says that the evening goes on, so the answer alone decides here; the late board
  // below has it the other way round.
  fetchNight.mockResolvedValueOnce({ ...view, ended: true });
  await board.read();
  expect(onMemory).toHaveBeenLastCalledWith(memory);
  const late = startBoard(true);
  await late.board.read();
  expect(late.onMemory).toHaveBeenLastCalledWith(memory);
});

test('an unreadable answer changes nothing, but a refusal clears the board and ends the reading', async () => {
  const { board, fetchNight, onMemory } = startBoard(true);
  await board.read();
  // Without its memory the answer does not pass as a view, and the board keeps the one it has, as
  // it does after the status 500.
  const { memory: _missing, ...unfit } = view;
  fetchNight.mockResolvedValueOnce(unfit);
  await board.read();
  fetchNight.mockRejectedValueOnce(new InvitationError('http', 500));
  await board.read();
  expect(board.snapshot().view).toEqual(view);

  fetchNight.mockRejectedValueOnce(new InvitationError('http', 403));
  await board.read();
  expect(board.snapshot().view).toBeNull();
  expect(onMemory).toHaveBeenLastCalledWith(null);
  await board.read();
  // Five reads but four requests: the good answer, the unfit one, the 500 and the 403. The last
  // read asks nothing.
  expect(fetchNight).toHaveBeenCalledTimes(4);
});

test('results are approved one at a time, and a failed approval is told until the next tap', async () => {
  const { board, fetchNight, approveResult } = startBoard(false);
  // The second call finds the first under way and is dropped, not queued, so only one approval is
  // sent and one read follows.
  await Promise.all([board.approve('one'), board.approve('two')]);
  expect(approveResult.mock.calls).toEqual([['one']]);
  expect(fetchNight).toHaveBeenCalledTimes(1);
  approveResult.mockRejectedValueOnce(new InvitationError('network'));
  await board.approve('two');
  const refused = { id: 'two', problem: 'network' };
  expect(board.snapshot()).toMatchObject({ approving: false, refused });
  // The approval may have arrived although its answer was lost.
  expect(fetchNight).toHaveBeenCalledTimes(2);
  await board.approve('two');
  expect(board.snapshot()).toMatchObject({ approving: false, refused: null });
});

test('the memory is cut to what its picture has room for, and refused without a name or a date', () => {
  const long = { ...face, name: ` ${'x'.repeat(30)}` };
  // The leading space shows that the name is trimmed before it is cut: in the other order, only 59
  // letters would be left of the 60.
  const crowd = { ...memory, name: ` ${'n'.repeat(70)}`, faces: Array(15).fill(long), games: 1001 };
  const data = memoryShareData({ ...crowd, star: { ...long, wins: 120, faces: [long, face] } });
  expect(data).toMatchObject({ name: 'n'.repeat(60), games: 999, star: { wins: 99 } });
  expect(data.star!.faces!.map(({ name }) => name)).toEqual(['x'.repeat(24), 'Lina']);
  expect(data.faces).toHaveLength(12);
  expect(data.faces[0]!.name).toBe('x'.repeat(24));
  for (const change of [{ name: ' ' }, { startsAt: 'late' }]) {
    expect(() => memoryShareData({ ...memory, ...change })).toThrow('invalid_memory');
  }
});
