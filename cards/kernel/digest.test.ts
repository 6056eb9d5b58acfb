/*
 * Holds the hand-written encoder and hashes against independent results: bytes written out by
 * hand, the SHA-256 of Node, and a plain FNV-1a on big integers.
 */
import { createHash } from 'node:crypto';

import { forSeeds } from '@/tools/jest/seeds';

import { bytesToHex, canonicalChecksum, DIGEST_DOMAINS, sha256Hex, utf8Bytes } from './digest';
import { canonicalStringify } from './json';

/**
 * Given to `toThrow`, this matcher is applied to the thrown error itself, so the code is what
 * counts and not the message.
 */
const invalidInput = expect.objectContaining({ code: 'invalid_input' });

test('utf8Bytes writes every length of character', () => {
  const bytes = bytesToHex(utf8Bytes('Aé\u20ac\u{1f600}\0'));
  expect(bytes).toBe('41' + 'c3a9' + 'e282ac' + 'f09f9880' + '00');
  expect(utf8Bytes('')).toHaveLength(0);
});

// In order: a high surrogate at the end of the text, one before a letter, a low one alone, and a
// high one before a valid pair.
test.each(['a\ud83d', '\ud83dA', '\ude00', '\ud83d\ud83d\ude00'])(
  'utf8Bytes refuses the unpaired surrogate in %j',
  (text) => expect(() => utf8Bytes(text)).toThrow(invalidInput),
);

test('sha256Hex is the digest of the UTF-8 text, NUL included', () => {
  const text = 'round\0{"name":"ليلى 😀"}';
  expect(sha256Hex(text)).toBe(createHash('sha256').update(text, 'utf8').digest('hex'));
});

test('a checksum is the FNV-1a hash of the canonical text in 16 digits', () => {
  const reference = (text: string) => {
    let hash = 0xcbf29ce484222325n;
    for (const byte of Buffer.from(text)) {
      // FNV-1a mixes in the byte before it multiplies. `asUintN` then cuts the product to 64 bits,
      // the overflow that digest.ts gets from its two 32-bit halves.
      hash = BigInt.asUintN(64, (hash ^ BigInt(byte)) * 0x100000001b3n);
    }
    return hash.toString(16).padStart(16, '0');
  };
  const found = new Set<string>();
  forSeeds(300, (random) => {
    const value = { b: random(), a: ['é', Math.floor(random() * 100)] };
    const checksum = canonicalChecksum(value);
    expect(checksum).toBe(reference(canonicalStringify(value)));
    found.add(checksum[0]!);
  });
  // Among 300 checksums, some start with a zero, which must not be dropped.
  expect(found).toContain('0');
});

test('no two kinds of digest share their domain', () => {
  const domains = Object.values(DIGEST_DOMAINS);
  expect(new Set(domains).size).toBe(domains.length);
});
