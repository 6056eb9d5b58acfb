import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';

import { CardCoreError } from './error';
import { canonicalStringify } from './json';

const { imul } = Math;

export { bytesToHex, sha256 as sha256Bytes };

/**
 * Prefixes that say what a digest is for. Each stands before the data, with a NUL between them, so
 * that a digest of one kind cannot pass for another. Changing a prefix changes every shuffle,
 * commitment or checksum made with it.
 */
export const DIGEST_DOMAINS = {
  generator: 'lumora/cards/generator/v1',
  commitment: 'lumora/cards/seed-commitment/v1',
  colorRound: 'lumora/cards/color-round/v1',
  colorMatch: 'lumora/cards/color-match/v1',
};

/** Returns the UTF-8 bytes of a text. Fails on an unpaired surrogate, which has none. */
export function utf8Bytes(text: string): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(text.length * 3);
  let length = 0;
  for (let index = 0; index < text.length; index += 1) {
    let point = text.charCodeAt(index);
    if (point >= 0xd800 && point <= 0xdfff) {
      const second = text.charCodeAt(index + 1);
      if (point > 0xdbff || !(second >= 0xdc00 && second <= 0xdfff)) {
        throw new CardCoreError('invalid_input');
      }
      point = 0x10000 + (point - 0xd800) * 1024 + (second - 0xdc00);
      index += 1;
    }
    if (point <= 0x7f) bytes[length++] = point;
    else {
      if (point <= 0x7ff) bytes[length++] = 0xc0 | (point >> 6);
      else {
        if (point <= 0xffff) bytes[length++] = 0xe0 | (point >> 12);
        else {
          bytes[length++] = 0xf0 | (point >> 18);
          bytes[length++] = 0x80 | ((point >> 12) & 0x3f);
        }
        bytes[length++] = 0x80 | ((point >> 6) & 0x3f);
      }
      bytes[length++] = 0x80 | (point & 0x3f);
    }
  }
  return bytes.slice(0, length);
}

export function sha256Hex(text: string): string {
  return bytesToHex(sha256(utf8Bytes(text)));
}

/** The 64-bit FNV-1a hash of a value's canonical text, as 16 hexadecimal digits. */
export function canonicalChecksum(value: unknown): string {
  const bytes = utf8Bytes(canonicalStringify(value));
  let high = 0xcbf29ce4;
  let low = 0x84222325;
  for (let index = 0; index < bytes.length; index += 1) {
    low ^= bytes[index]!;
    // Multiplies the 64-bit hash by the prime 2^40 + 435, in parts small enough for exact whole
    // numbers.
    const bottom = (low & 0xffff) * 435;
    const middle = (low >>> 16) * 435 + (bottom >>> 16);
    high = (imul(high, 435) + (low << 8) + (middle >>> 16)) | 0;
    low = (middle << 16) | (bottom & 0xffff);
  }
  return [high, low].map((half) => (half >>> 0).toString(16).padStart(8, '0')).join('');
}
