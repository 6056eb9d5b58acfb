import { settle } from '../test-service';
import { SignedInAccount } from './signed-in-account';
import type { WebAccount } from '../web-account/records';

const lina: WebAccount = { email: 'lina@example.com', name: 'Lina', avatarId: 5 };
const omar: WebAccount = { email: 'omar@example.com', name: 'Omar', avatarId: 2 };

/** Each reading waits in `readings` for its answer. */
function setUp() {
  const readings: { answer: (account: WebAccount | null) => void; fail: () => void }[] = [];
  let changeIdentity = () => {};
  const signedIn = new SignedInAccount({
    currentAccount: () =>
      new Promise((answer, reject) => readings.push({ answer, fail: () => reject(new Error()) })),
    subscribeIdentity: (listener) => {
      changeIdentity = listener;
      return () => (changeIdentity = () => {});
    },
  });
  return { signedIn, readings, changeIdentity: () => changeIdentity() };
}

test('an answer for somebody who has left is dropped', async () => {
  const { signedIn, readings, changeIdentity } = setUp();
  const disconnect = signedIn.connect();
  changeIdentity();
  readings[0]!.answer(lina);
  await settle();
  expect(signedIn.snapshot()).toEqual({ account: null, ready: false });

  readings[1]!.answer(omar);
  await settle();
  expect(signedIn.snapshot()).toEqual({ account: omar, ready: true });

  void signedIn.refresh();
  disconnect();
  readings[2]!.answer(lina);
  await settle();
  expect(signedIn.snapshot().account).toEqual(omar);
});

test('a failed reading keeps the account that was there', async () => {
  const { signedIn, readings, changeIdentity } = setUp();
  signedIn.connect();
  readings[0]!.answer(lina);
  await settle();
  void signedIn.refresh();
  readings[1]!.fail();
  await settle();
  expect(signedIn.snapshot()).toEqual({ account: lina, ready: true });

  changeIdentity();
  readings[2]!.fail();
  await settle();
  expect(signedIn.snapshot()).toEqual({ account: null, ready: true });
});
