/*
 * Holds one operation open by hand to check that the next waits until it has ended, even though it
 * fails.
 */
import { OperationChain } from './operation-chain';

test('operations run in the order of the calls, and a failure only reaches its own caller', async () => {
  const chain = new OperationChain();
  const log: string[] = [];
  let finishFirst = () => {};

  const first = chain.run(async () => {
    log.push('first starts');
    await new Promise<void>((resolve) => (finishFirst = resolve));
    log.push('first ends');
    throw new Error('first fails');
  });
  const second = chain.run(() => log.push('second'));
  // Even the first operation starts in a microtask; before that, `finishFirst` does nothing and
  // `first` would never end.
  await Promise.resolve();
  expect(log).toEqual(['first starts']);

  finishFirst();
  await expect(first).rejects.toThrow('first fails');
  await second;
  expect(log).toEqual(['first starts', 'first ends', 'second']);
});
