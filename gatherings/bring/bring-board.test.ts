/*
 * Tests the `BringBoard` of `./bring-board`, whose callers choose the id of a new item themselves.
 * Most tests hold each request in `calls` until they answer or refuse it, so the order of answers
 * is fixed; one test uses a mock that replies at once. They cover outdated lists, failed readings,
 * the pause in polling, changes that were made without a new list coming back, and errors that a
 * later list settles.
 */
import { InvitationError } from '@/account/invitation-error';
import type { BringList } from '@/contracts/bring';

import { BringBoard } from './bring-board';

/**
 * The id equals the label, so a test can claim or remove an item by its label. No item is the
 * viewer's own, which means that a claim is not proven done by these lists.
 */
const listOf = (...labels: string[]) =>
  ({
    items: labels.map((label) => ({ id: label, label, mode: 'single', mine: false })),
  }) as unknown as BringList;

/** A board whose requests are answered by the test. */
function asked() {
  const calls: {
    action: string;
    answer: (list: BringList) => void;
    refuse: (error: Error) => void;
  }[] = [];
  // The board leaves the action out when it only reads, and the default records such a request as
  // `list`.
  const bring = (_: string, action = 'list') =>
    new Promise<BringList>((answer, refuse) => calls.push({ action, answer, refuse }));
  return { calls, board: new BringBoard('ABCDEFGH', async () => ({ bring })) };
}

/**
 * Lets waiting promise callbacks run, so that a request is recorded or an answer is in the state
 * before the next line.
 */
const settle = () => new Promise(setImmediate);

test('a list requested before an action of the user does not undo that action', async () => {
  const { board, calls } = asked();
  board.follow();
  void board.read();
  await settle();
  expect(calls).toHaveLength(1);

  const claiming = board.claim('1');
  await settle();
  expect(await board.claim('2')).toBe(false);
  // Ignored, because the claim is still under way; the list of actions below has no second
  // reading.
  void board.read();
  calls[1]!.answer(listOf('new'));
  expect(await claiming).toBe(true);
  // Comes after the claim raised the count of steps, so the board drops it and keeps the newer
  // list.
  calls[0]!.answer(listOf('old'));
  await settle();
  expect(calls.map(({ action }) => action)).toEqual(['list', 'claim']);
  expect(board.snapshot()).toMatchObject({ list: listOf('new'), busy: false });
});

test('a failed reading is reported only until one has succeeded, and not once the list is hidden', async () => {
  const { board, calls } = asked();
  const stop = board.follow();
  stop();
  // Each `follow` has its own state, so this one sends a request of its own, and the failure of
  // `calls[0]` no longer concerns the board.
  board.follow();
  await settle();
  calls[0]!.refuse(new Error());
  await settle();
  expect(board.snapshot().problem).toBeNull();

  calls[1]!.answer(listOf('tea'));
  await settle();
  void board.read();
  await settle();
  calls[2]!.refuse(new Error());
  await settle();
  expect(board.snapshot()).toMatchObject({ list: listOf('tea'), problem: null });

  // Until a reading succeeds after this call, a failure is reported again, even though an older
  // list is still there.
  board.follow();
  await settle();
  calls[3]!.refuse(new Error());
  await settle();
  expect(board.snapshot()).toMatchObject({ list: listOf('tea'), problem: 'network' });

  void board.read();
  await settle();
  // The reported failure was that of a reading, so any list that is shown settles it.
  calls[4]!.answer(listOf('tea'));
  await settle();
  expect(board.snapshot().problem).toBeNull();
});

test('polling pauses after too many requests, but the user can still refresh', async () => {
  const { board, calls } = asked();
  board.follow();
  await settle();
  calls[0]!.refuse(new InvitationError('http', 429));
  await settle();
  // The 429 was noted by the board's pace, so `poll` finds that no reading is due and sends
  // nothing.
  board.poll();
  await settle();
  expect(calls).toHaveLength(1);
  // `read` does not ask the pace, so a refresh by hand goes out during the pause.
  void board.read();
  await settle();
  expect(calls).toHaveLength(2);
});

test('a change is shown even if the list cannot be read afterwards', async () => {
  const { board, calls } = asked();
  board.follow();
  await settle();
  calls[0]!.answer(listOf('Bread', 'Nuts'));
  await settle();
  // Marked as `made` by its last argument: the service did the change but could not return the
  // list.
  const unread = new InvitationError('network', 0, '', true);
  // Runs one action whose request ends in that error, checks that it counts as done, and returns
  // label and `mine` of each item that is then shown.
  const makes = async (step: Promise<boolean>) => {
    await settle();
    calls.at(-1)!.refuse(unread);
    await settle();
    // After a `made` error the board is finished without another request. Should it read the list
    // all the same, this refuses that request, so that the step can end and the shown list can
    // only come from the board's own change.
    if (board.snapshot().busy) calls.at(-1)!.refuse(new InvitationError('network'));
    expect(await step).toBe(true);
    expect(board.snapshot()).toMatchObject({ problem: null, busy: false });
    return board.snapshot().list!.items.map(({ label, mine }) => [label, mine]);
  };
  // The spaces are there on purpose: the board trims the label when it adds the item itself, so `
  // Tea ` is shown as `Tea`.
  const tea = { label: ' Tea ', mode: 'single', icon: 'coffee' } as const;
  expect(await makes(board.add(tea, 'tea'))).toEqual([
    ['Bread', false],
    ['Nuts', false],
    ['Tea', false],
  ]);
  expect(await makes(board.claim('Nuts'))).toContainEqual(['Nuts', true]);
  expect(await makes(board.unclaim('Nuts'))).toContainEqual(['Nuts', false]);
  // The list had grown to Bread, Nuts and Tea, so two are left.
  expect(await makes(board.remove('Bread'))).toHaveLength(2);
});

test('the error for an action whose answer was lost goes once the list shows the result', async () => {
  let reading = async (): Promise<BringList> => Promise.reject(new InvitationError('network'));
  const bring = jest.fn(async () => reading());
  const board = new BringBoard('ABCDEFGH', async () => ({ bring }));
  const tea = { label: 'Tea ', mode: 'single', icon: 'coffee' } as const;
  board.follow();
  expect(await board.add(tea, 'Tea')).toBe(false);
  // The id travels twice, inside the input and as the last argument.
  expect(bring).toHaveBeenCalledWith('ABCDEFGH', 'add', { ...tea, id: 'Tea' }, 'Tea');
  expect(board.snapshot().problem).toBe('network');
  // The listed text is `Tea` and the sent one was `Tea ` with a space, yet the add must count as
  // done.
  reading = async () => listOf('Tea');
  await board.read();
  expect(board.snapshot().problem).toBeNull();

  // The service has the item from the first try, but not its new text.
  bring.mockRejectedValueOnce(new InvitationError('network'));
  // Only the add itself is refused. The list read right after it has this id with the text `Tea`,
  // so the new text is not proven to have arrived and the error stays.
  expect(await board.add({ ...tea, label: 'Green tea' }, 'Tea')).toBe(false);
  expect(board.snapshot().problem).toBe('network');

  // Nobody can try again to bring what the host has removed meanwhile.
  bring.mockRejectedValueOnce(new InvitationError('network'));
  // The list that follows still has the item with `mine` false, so the claim remains unanswered.
  expect(await board.claim('Tea')).toBe(false);
  expect(board.snapshot().problem).toBe('network');
  // With the item gone, the claim can no longer be done, and the board drops the error instead of
  // keeping it for good.
  reading = async () => listOf();
  await board.read();
  expect(board.snapshot().problem).toBeNull();
});

// Each row pairs a refusal with its problem. A 429 alone means `limit`, but with the code
// `rate_limited` it means `dayLimit`, since the board looks at that code first.
test.each([
  [new InvitationError('http', 409, 'taken'), 'conflict'],
  [new InvitationError('http', 404, 'not_found'), 'removed'],
  [new InvitationError('http', 403, 'closed'), 'closed'],
  [new InvitationError('http', 403, 'forbidden'), 'forbidden'],
  [new InvitationError('http', 429), 'limit'],
  [new InvitationError('http', 429, 'rate_limited'), 'dayLimit'],
  [new InvitationError('http', 400, 'limit'), 'limit'],
  [new InvitationError('storage'), 'network'],
  [new Error(), 'network'],
])('a refused action shows the reason and reads the list again', async (error, problem) => {
  const { board, calls } = asked();
  // It has to be a claim: `not_found` becomes `removed` for this action only.
  const claiming = board.claim('tea');
  await settle();
  calls[0]!.refuse(error);
  await settle();
  // A lost connection is reported at once, other problems only after the list has been read.
  const atOnce = problem === 'network' ? problem : null;
  expect(board.snapshot()).toMatchObject({ problem: atOnce, busy: true });
  calls[1]!.answer(listOf('tea'));
  expect(await claiming).toBe(false);
  // The list has `tea` but not as the viewer's own, so even after a lost connection it does not
  // prove the claim, and the problem stays.
  expect(board.snapshot()).toMatchObject({ problem, busy: false, list: listOf('tea') });
});
