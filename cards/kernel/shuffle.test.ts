/*
 * Fixes the exact results of the seeded shuffle and checks the random numbers beneath it. One
 * request with a fixed seed and nonce serves as the base, and the tests vary it to see what
 * changes the order or is refused. Generators made from equal requests give equal outputs, so some
 * tests run two side by side and compare `nextInt` with the raw outputs.
 */
import { createPrng, SHUFFLE_ALGORITHM, shuffleDeterministically } from './shuffle';

const request = { algorithm: SHUFFLE_ALGORITHM, seedHex: '0f'.repeat(32), nonce: 'deal-1' };
const deck = Array.from({ length: 52 }, (_, card) => card);

test('a shuffle is the same on every device', () => {
  const { shuffled, audit } = shuffleDeterministically(deck, request);
  // Stored games can be replayed only as long as the shuffle gives these results.
  expect(shuffled.slice(0, 8)).toEqual([42, 45, 20, 17, 25, 34, 49, 16]);
  // The seed itself must not appear here. `toEqual` would fail on an additional field that has a
  // value.
  expect(audit).toEqual({
    algorithm: SHUFFLE_ALGORITHM,
    nonce: 'deal-1',
    seedCommitment: '962123ff6022c52e288c3edca73d245d9a74354402d519e91928e0b00d77cd8b',
  });

  expect(shuffleDeterministically(deck, request)).toEqual({ shuffled, audit });
  // Sorted back, the cards equal the deck, so none was lost or doubled. The next line shows that
  // the caller's list was not reordered.
  expect([...shuffled].sort((a, b) => a - b)).toEqual(deck);
  expect(deck[0]).toBe(0);

  const second = shuffleDeterministically(deck, { ...request, nonce: 'deal-2' });
  expect(second.shuffled).not.toEqual(shuffled);
  expect(second.audit.seedCommitment).not.toBe(audit.seedCommitment);
  // The audit depends on the seed and the nonce and not on the list, so an empty list gives the
  // same one.
  expect(shuffleDeterministically([], request)).toEqual({ shuffled: [], audit });
});

test.each([
  ['a seed in capitals', { seedHex: '0F'.repeat(32) }],
  ['a seed of 63 digits', { seedHex: '0'.repeat(63) }],
  ['no nonce', { nonce: '' }],
  ['a nonce of 129 characters', { nonce: 'n'.repeat(129) }],
  ['a blank in the nonce', { nonce: 'deal 1' }],
  ['a slash in the nonce', { nonce: 'deal/1' }],
  ['a line break behind the nonce', { nonce: 'deal-1\n' }],
  ['another algorithm', { algorithm: 'xoshiro128ss-fisher-yates-v1' }],
])('%s is refused', (_, fault) => {
  // Each row replaces one field of a valid request. The empty details make sure that the error
  // does not repeat the refused seed.
  expect(() => shuffleDeterministically(deck, { ...request, ...fault })).toThrow(
    expect.objectContaining({ code: 'invalid_seed', safeDetails: {} }),
  );
});

test('a random number lies below its bound, and each is equally likely', () => {
  const random = createPrng({ ...request, nonce: 'n'.repeat(128) });
  const counts = [0, 0, 0];
  for (let draw = 0; draw < 30_000; draw += 1) counts[random.nextInt(3)]! += 1;
  // The standard deviation of each count is about 82, so 400 leaves ample room. The seed is fixed,
  // so the result is the same on every run.
  for (const count of counts) expect(Math.abs(count - 10_000)).toBeLessThan(400);

  for (const bound of [0, -1, 2.5, 2 ** 32 + 1, NaN]) {
    expect(() => random.nextInt(bound)).toThrow(expect.objectContaining({ code: 'invalid_input' }));
  }
});

test('a bound of 1 uses up no output, and the full range gives the raw output', () => {
  const [one, other] = [createPrng(request), createPrng(request)];
  // If this call used up an output, the next line would compare the second output of one generator
  // with the first of the other.
  expect(one.nextInt(1)).toBe(0);
  expect(one.nextInt(2 ** 32)).toBe(other.nextUint32());
});

test('outputs past the last whole multiple of the bound are thrown away', () => {
  // A bound just above half the range throws away nearly every second output.
  const bound = 2 ** 31 + 1;
  // The bound fits only once into 2 ** 32, so the limit equals the bound and a kept output is
  // returned unchanged. About 100 of the 200 should be kept.
  const [drawn, raw] = [createPrng(request), createPrng(request)];
  const kept = Array.from({ length: 200 }, () => raw.nextUint32()).filter((out) => out < bound);
  expect(kept.length).toBeLessThan(140);
  expect(kept.map(() => drawn.nextInt(bound))).toEqual(kept);
});
