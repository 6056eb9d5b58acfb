/*
 * Checks which readings of the account `SignedInAccount` may show and which it must drop. Each
 * `connect`, `refresh` and change of identity starts one reading, and `readings` keeps them in
 * that order, so a test can answer an old one late. `flushPromises` has to follow each answer,
 * because the state changes only after several promises.
 */
import { flushPromises } from '@/account/test-service';
import type { WebAccount } from '@/account/web-account/records';

import { SignedInAccount } from './signed-in-account';

const lina: WebAccount = { email: 'lina@example.com', name: 'Lina', avatarId: 5 };
const omar: WebAccount = { email: 'omar@example.com', name: 'Omar', avatarId: 2 };

/** Each request for the account waits in `readings` until the test answers it. */
function setUp(kept: WebAccount | null = null) {
  const readings: { answer: (account: WebAccount | null) => void; fail: () => void }[] = [];
  let changeIdentity = () => {};
  const signedIn = new SignedInAccount({
    currentAccount: () =>
      new Promise((answer, reject) => readings.push({ answer, fail: () => reject(new Error()) })),
    keptAccount: async () => kept,
    subscribeIdentity: (listener) => {
      changeIdentity = listener;
      return () => (changeIdentity = () => {});
    },
  });
  return { signedIn, readings, changeIdentity: () => changeIdentity() };
}

test('an answer is dropped if the user has changed or the screen has closed meanwhile', async () => {
  const { signedIn, readings, changeIdentity } = setUp();
  const disconnect = signedIn.connect();
  changeIdentity();
  readings[0]!.answer(lina);
  await flushPromises();
  expect(signedIn.snapshot()).toMatchObject({ account: null, ready: false });

  readings[1]!.answer(omar);
  await flushPromises();
  expect(signedIn.snapshot()).toMatchObject({ account: omar, ready: true });

  void signedIn.refresh();
  // Raises the count of readings from 3 to 4, so the third, still open, is dropped when it is
  // answered.
  disconnect();
  readings[2]!.answer(lina);
  await flushPromises();
  expect(signedIn.snapshot().account).toEqual(omar);
});

test('a failed reading keeps the account that was shown, unless the user has changed', async () => {
  const { signedIn, readings, changeIdentity } = setUp();
  signedIn.connect();
  readings[0]!.answer(lina);
  await flushPromises();
  void signedIn.refresh();
  readings[1]!.fail();
  await flushPromises();
  expect(signedIn.snapshot()).toEqual({ account: lina, ready: true, unread: true });

  // Clears Lina from the state before the reading fails. With nothing kept on the device either,
  // no account is left to fall back on.
  changeIdentity();
  readings[2]!.fail();
  await flushPromises();
  expect(signedIn.snapshot()).toEqual({ account: null, ready: true, unread: true });
});

test('without a connection, the account that the device remembers is shown', async () => {
  const { signedIn, readings } = setUp(lina);
  signedIn.connect();
  readings[0]!.fail();
  await flushPromises();
  expect(signedIn.snapshot()).toEqual({ account: lina, ready: true, unread: true });

  void signedIn.refresh();
  // Null is a successful answer here, meaning that nobody is signed in, so it overrides the
  // account that the device remembers.
  readings[1]!.answer(null);
  await flushPromises();
  expect(signedIn.snapshot()).toEqual({ account: null, ready: true, unread: false });
});
