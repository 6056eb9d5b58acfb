import { bytesToHex, randomBytes } from '@noble/hashes/utils.js';

/**
 * Browsers only offer `crypto.randomUUID` on secure pages, and a service at home may use plain
 * HTTP.
 */
export function randomUuid(): string {
  const bytes = randomBytes(16);
  bytes[6] = (bytes[6] & 0x0f) | 0x40;
  bytes[8] = (bytes[8] & 0x3f) | 0x80;
  return bytesToHex(bytes).replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
