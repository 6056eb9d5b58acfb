import { icons } from '@iconify-json/fluent-emoji-flat';

type Place = {
  size?: number;
  x?: number;
  y?: number;
  turn?: number;
  /** Colours to replace, as they stand in the set: `{ '#f8312f': '#ff5a4e' }`. */
  colours?: Record<string, string>;
};

/**
 * One picture of the emoji set, 32 by 32 unless told otherwise, with its middle at `x` and `y`.
 * The set is Fluent Emoji by Microsoft, under the MIT licence (see emoji-licence.txt).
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
