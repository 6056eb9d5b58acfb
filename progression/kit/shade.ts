const hex = /^#[0-9a-f]{6}$/i;

const channels = (colour: string) =>
  [1, 3, 5].map((start) => parseInt(colour.slice(start, start + 2), 16));

/**
 * Mixes a colour with another one. Colours other than six-digit hex values are returned unchanged.
 */
export function shade(colour: string, toward: string, amount: number): string {
  if (!hex.test(colour) || !hex.test(toward)) return colour;
  const target = channels(toward);
  const mixed = channels(colour).map((channel, index) =>
    Math.round(channel + (target[index] - channel) * amount),
  );
  return `#${mixed.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}
