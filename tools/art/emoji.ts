import { icons } from '@iconify-json/fluent-emoji-flat';

/** Returns the red, green and blue of "#rrggbb" or "#rgb". */
export const channels = (colour: string) => {
  const full = colour.length === 4 ? colour.replace(/\w/g, '$&$&') : colour;
  return [1, 3, 5].map((start) => Number.parseInt(full.slice(start, start + 2), 16));
};

type Place = {
  size?: number;
  x?: number;
  y?: number;
  turn?: number;
  /** Colours to replace, written as in the emoji set: `{ '#f8312f': '#ff5a4e' }`. */
  colours?: Record<string, string>;
};

/**
 * One picture of the emoji set, 32 by 32 unless told otherwise, with its middle at `x` and `y`.
 * The set is Fluent Emoji by Microsoft, under the MIT licence (see public/emoji-licence.txt).
 */
export function emoji(
  name: string,
  { size = 32, x = 0, y = 0, turn = 0, colours = {} }: Place = {},
) {
  const drawn = icons.icons[name]?.body;
  if (!drawn) throw new Error(`The emoji set has no "${name}".`);
  const art = Object.entries(colours).reduce(
    (body, [from, to]) => body.replaceAll(from, to),
    drawn,
  );
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size / 32}) translate(-16 -16)">${art}</g>`;
}

/** Draws a picture of the emoji set in shades between two colours, like an engraving in metal. */
export function engraved(name: string, [dark, light]: [string, string], where: Place) {
  const [low, high] = [dark, light].map(channels);
  return emoji(name, where).replace(/fill="(#\w+)"/g, (_, fill: string) => {
    const [red, green, blue] = channels(fill);
    const part = (red * 0.3 + green * 0.59 + blue * 0.11) / 255;
    const mixed = low.map((value, index) => Math.round(value + (high[index] - value) * part));
    return `fill="rgb(${mixed})"`;
  });
}

/** Draws the outline of a picture of the emoji set, filled with one colour. */
export const silhouette = (name: string, colour: string, where: Place) =>
  engraved(name, [colour, colour], where);
