import { concatBytes, hexToBytes } from '@noble/hashes/utils.js';

import { bytesToHex, DIGEST_DOMAINS, sha256Bytes, utf8Bytes } from './digest';
import { CardCoreError } from './error';
import { isHex64 } from './identifiers';

export const SHUFFLE_ALGORITHM = 'xoshiro128ss-fisher-yates-v2';

export interface ShuffleRequest {
  algorithm: string;
  /** 32 secret bytes as 64 lower-case hexadecimal digits. */
  seedHex: string;
  /** The name of this shuffle. The same seed gives another order for every nonce. */
  nonce: string;
}

export interface SeededPrng {
  algorithm: string;
  nextUint32(): number;
  nextInt(bound: number): number;
}

/** What may be published about a shuffle while its seed is still secret. */
export interface ShuffleAudit {
  algorithm: string;
  nonce: string;
  seedCommitment: string;
}

function seedDigest(domain: string, { seedHex, nonce }: ShuffleRequest): Uint8Array {
  return sha256Bytes(concatBytes(utf8Bytes(`${domain}\0${nonce}\0`), hexToBytes(seedHex)));
}

const rotateLeft = (word: number, bits: number) => (word << bits) | (word >>> (32 - bits));

/** The generator xoshiro128**, started from a digest of the seed and the nonce. */
export function createPrng(request: ShuffleRequest): SeededPrng {
  if (
    request.algorithm !== SHUFFLE_ALGORITHM ||
    !isHex64(request.seedHex) ||
    !/^[A-Za-z0-9._:-]{1,128}$/.test(request.nonce)
  ) {
    throw new CardCoreError('invalid_seed');
  }
  const digest = seedDigest(DIGEST_DOMAINS.generator, request);
  const words = new DataView(digest.buffer, digest.byteOffset);
  let s0 = words.getInt32(0);
  let s1 = words.getInt32(4);
  let s2 = words.getInt32(8);
  let s3 = words.getInt32(12);
  // A generator that starts with four zeros would only ever give zeros.
  if ((s0 | s1 | s2 | s3) === 0) s0 = 0x9e3779b9;

  function nextUint32(): number {
    const output = Math.imul(rotateLeft(Math.imul(s1, 5), 7), 9) >>> 0;
    const shifted = s1 << 9;
    s2 ^= s0;
    s3 ^= s1;
    s1 ^= s2;
    s0 ^= s3;
    s2 ^= shifted;
    s3 = rotateLeft(s3, 11);
    return output;
  }

  function nextInt(bound: number): number {
    if (!Number.isInteger(bound) || bound < 1 || bound > 2 ** 32) {
      throw new CardCoreError('invalid_input');
    }
    if (bound === 1) return 0;
    // Skips the outputs from the largest multiple of `bound` upwards, which would make low numbers
    // more likely.
    const limit = Math.floor(2 ** 32 / bound) * bound;
    let output = nextUint32();
    while (output >= limit) output = nextUint32();
    return output % bound;
  }

  return { algorithm: SHUFFLE_ALGORITHM, nextUint32, nextInt };
}

/** A shuffled copy: the same list, seed and nonce give the same order on every device. */
export function shuffleDeterministically<Item>(
  list: readonly Item[],
  request: ShuffleRequest,
): { shuffled: Item[]; audit: ShuffleAudit } {
  const random = createPrng(request);
  const shuffled = [...list];
  for (let index = shuffled.length - 1; index > 0; index -= 1) {
    const other = random.nextInt(index + 1);
    [shuffled[index], shuffled[other]] = [shuffled[other]!, shuffled[index]!];
  }
  const seedCommitment = bytesToHex(seedDigest(DIGEST_DOMAINS.commitment, request));
  return {
    shuffled,
    audit: { algorithm: SHUFFLE_ALGORITHM, nonce: request.nonce, seedCommitment },
  };
}
