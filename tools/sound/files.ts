import { createOggEncoder } from 'wasm-media-encoders';

import { RATE, type Wave } from './synth';

/**
 * Returns a short sound as an uncompressed file of 16 bits, which plays without being decoded
 * first.
 */
export function wav(wave: Wave, rate = RATE): Buffer {
  const file = Buffer.alloc(44 + wave.length * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(rate * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(wave.length * 2, 40);
  wave.forEach((sample, index) => file.writeInt16LE(Math.round(sample * 32_767), 44 + index * 2));
  return file;
}

/**
 * Returns music as a compressed file. This format stores the exact length, so that the music
 * repeats without a gap.
 */
export async function ogg([left, right]: readonly Wave[]): Promise<Buffer> {
  const encoder = await createOggEncoder();
  encoder.configure({ channels: 2, sampleRate: RATE, vbrQuality: 2 });
  const parts: Buffer[] = [];
  const step = RATE * 5;
  for (let at = 0; at < left!.length; at += step) {
    const end = at + step;
    parts.push(Buffer.from(encoder.encode([left!.subarray(at, end), right!.subarray(at, end)])));
  }
  parts.push(Buffer.from(encoder.finalize()));
  return Buffer.concat(parts);
}
