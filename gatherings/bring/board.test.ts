/*
 * Tests the `BringBoard` of `./board` with a client that the test controls. In most tests each
 * request is recorded and stays pending until the test answers or refuses it, so late, lost and
 * refused answers can be put in an exact order. Between the steps `settle` lets the board send its
 * next request or take in an answer before anything is checked.
 */
import { InvitationError } from '@/account/gatherings/invitation-error';
import type { BringList } from '@/contracts/bring';

import { BringBoard } from './board';

/**
 * The items have labels but no ids, so the board finds no item by id in such a list, and a claim
 * never looks done in it.
 */
const listOf = (...labels: string[]) =>
  ({ items: labels.map((label) => ({ label })) }) as unknown as BringList;

/** Answers wait until a test gives them. */
function asked() {
  // In the order of sending: `calls[0]` is the board's first request.
  const calls: {
    action: string;
    answer: (list: BringList) => void;
    refuse: (error: Error) => void;
  }[] = [];
  const bring = (_: string, action = 'list') =>
    new Promise<BringList>((answer, refuse) => calls.push({ action, answer, refuse }));
  return { calls, board: new BringBoard('ABCDEFGH', async () => ({ bring })) };
}

/**
 * `setImmediate` fires after the promise callbacks that are waiting, including those they add. The
 * board awaits its client before it calls `bring`, so a request is not in `calls` without this
 * pause.
 */
const settle = () => new Promise(setImmediate);

test('a list asked for before a step of the user does not undo it', async () => {
  const { board, calls } = asked();
  board.follow();
  // Sends nothing, because the reading begun by `follow` is still under way.
  void board.read();
  await settle();
  expect(calls).toHaveLength(1);

  const claiming = board.claim('1');
  await settle();
  expect(await board.claim('2')).toBe(false);
  void board.read();
  calls[1]!.answer(listOf('new'));
  expect(await claiming).toBe(true);
  // This reading began when the board had counted 0 steps, and the claim made it 1, so the late
  // list is dropped.
  calls[0]!.answer(listOf('old'));
  await settle();
  expect(calls.map(({ action }) => action)).toEqual(['list', 'claim']);
  expect(board.snapshot()).toMatchObject({ list: listOf('new'), busy: false });
});

test('only the first reading says that it failed; an ended one says nothing', async () => {
  const { board, calls } = asked();
  const stop = board.follow();
  stop();
  // Following again starts with fresh flags, so a second request goes out while `calls[0]`, which
  // belongs to the ended period, is still pending.
  board.follow();
  await settle();
  calls[0]!.refuse(new Error());
  await settle();
  expect(board.snapshot().problem).toBeNull();

  calls[1]!.answer(listOf('tea'));
  await settle();
  void board.read();
  await settle();
  // A reading has succeeded since the last `follow`, so this failure stays silent and the list
  // remains.
  calls[2]!.refuse(new Error());
  await settle();
  expect(board.snapshot()).toMatchObject({ list: listOf('tea'), problem: null });

  // Resets what is known, so the next failure counts as a first one again, though the old list is
  // still shown.
  board.follow();
  await settle();
  calls[3]!.refuse(new Error());
  await settle();
  expect(board.snapshot()).toMatchObject({ list: listOf('tea'), problem: 'network' });

  void board.read();
  await settle();
  calls[4]!.answer(listOf('tea'));
  await settle();
  expect(board.snapshot().problem).toBeNull();
});

test('an item that is on the list now is not called missing because the list was not read', async () => {
  const { board, calls } = asked();
  const adding = board.add({ label: 'Tea', mode: 'single', icon: 'coffee' });
  await settle();
  // The last argument marks the error as `made`: the change was done, only the new list is
  // lacking. The board then reads the list, and that request is `calls[1]`.
  calls[0]!.refuse(new InvitationError('network', 0, '', true));
  await settle();
  calls[1]!.refuse(new InvitationError('network'));
  expect(await adding).toBe(true);
  expect(board.snapshot()).toMatchObject({ problem: null, busy: false });
});

test('a step whose answer was lost is done once, and not called a failure', async () => {
  const names: (string | undefined)[] = [];
  // `bring` calls whatever this variable holds at that moment, so the test can switch from failing
  // to answering.
  let reading = async (): Promise<BringList> => Promise.reject(new InvitationError('network'));
  const bring = async (_: string, action = 'list', input?: { id?: string }) => {
    if (action === 'add') names.push(input?.id);
    return reading();
  };
  const board = new BringBoard('ABCDEFGH', async () => ({ bring }));
  const tea = { label: 'Tea', mode: 'single', icon: 'coffee' } as const;
  board.follow();
  expect(await board.add(tea)).toBe(false);
  // A copy on purpose: the board knows a repeated input by its JSON text, not by its identity, and
  // reuses the id of the unanswered try.
  expect(await board.add({ ...tea })).toBe(false);
  expect(board.snapshot().problem).toBe('network');
  expect(names).toEqual([names[0], names[0]]);
  expect(names[0]).toBeDefined();

  // The list now holds the id of the lost add, which clears the problem and marks that add as
  // arrived.
  reading = async () => ({ items: [{ id: names[0] }] }) as BringList;
  await board.read();
  expect(board.snapshot().problem).toBeNull();
  // Whoever sees their form still filled in taps once more.
  expect(await board.add(tea)).toBe(true);
  // Still two, because the third add was answered from the list without a request. That also used
  // up the arrived step, so the next equal input gets a new id.
  expect(names).toHaveLength(2);
  await board.add(tea);
  expect(names[2]).not.toBe(names[0]);
});

// Each row pairs a refusal with the problem it must lead to. The code counts before the status: a
// 403 with `closed` gives `closed`, and a 403 with `forbidden` falls through to the check of the
// status.
test.each([
  [new InvitationError('http', 409, 'taken'), 'conflict'],
  [new InvitationError('http', 403, 'closed'), 'closed'],
  [new InvitationError('http', 403, 'forbidden'), 'forbidden'],
  [new InvitationError('http', 429), 'limit'],
  [new InvitationError('http', 400, 'limit'), 'limit'],
  [new InvitationError('storage'), 'network'],
  [new Error(), 'network'],
])('a refused step tells why and reads the list again', async (error, problem) => {
  const { board, calls } = asked();
  const claiming = board.claim('1');
  await settle();
  calls[0]!.refuse(error);
  await settle();
  // A lost line is said at once; the rest when the list around it stands.
  const atOnce = problem === 'network' ? problem : null;
  // Still busy, because the list that is read after the refusal has not come yet.
  expect(board.snapshot()).toMatchObject({ problem: atOnce, busy: true });
  calls[1]!.answer(listOf('tea'));
  expect(await claiming).toBe(false);
  expect(board.snapshot()).toMatchObject({ problem, busy: false, list: listOf('tea') });
});
