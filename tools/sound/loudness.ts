import { RATE, type Wave } from './synth';

/**
 * Returns how loud a sound seems to people, in decibels: they hardly hear the lowest tones, and
 * hear higher ones better.
 */
export function loudness(channels: readonly Wave[]): number {
  let sum = 0;
  for (const wave of channels) {
    let low = 0;
    let air = 0;
    for (const sample of wave) {
      low += (sample - low) * ((2 * Math.PI * 60) / RATE);
      const body = sample - low;
      air += (body - air) * ((2 * Math.PI * 1500) / RATE);
      sum += (body + (body - air) * 0.58) ** 2 / wave.length;
    }
  }
  return 10 * Math.log10(sum / channels.length);
}

export const peak = (channels: readonly Wave[]): number =>
  channels.reduce(
    (most, wave) => wave.reduce((high, sample) => Math.max(high, Math.abs(sample)), most),
    0,
  );

/** Brings a sound to a loudness. Peaks that would become too high are rounded, not cut off. */
export function levelled(channels: readonly Wave[], decibels: number): Wave[] {
  const gain = 10 ** ((decibels - loudness(channels)) / 20);
  const bend = (sample: number) => {
    const over = Math.abs(sample) - 0.7;
    return over <= 0 ? sample : Math.sign(sample) * (0.7 + 0.25 * Math.tanh(over / 0.25));
  };
  return channels.map((wave) => wave.map((sample) => bend(sample * gain)));
}
