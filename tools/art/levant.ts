/*
 * Returns strings of SVG for the layers of an evening scene, from sky and hills to trees, lamps
 * and people. A caller joins them, and later strings cover earlier ones. Variety comes from
 * `seededNumber` and not from a random source, so the same arguments give the same drawing, and
 * `times` repeats a shape by its index. Gradients are defined beside the shapes that use them, so
 * within one picture an id may be repeated just where its definition is the same.
 */
import { crescent, lantern } from './icon-shapes';
import { place } from './picture';

// Parts of evening scenes in the Levant, made for pictures of 1080 by 720.

export const width = 1080;
const height = 720;

/**
 * Returns a number from 0 to 1 that looks random but is always the same for a seed, so that a
 * picture does not change each time it is drawn.
 */
export const seededNumber = (seed: number) => {
  const value = Math.sin(seed * 127.1 + 11.7) * 43758.5453;
  // Taking away the floor keeps negative values in range too: -3.2 becomes 0.8, as its floor is
  // -4.
  return value - Math.floor(value);
};

export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

export function sky(...colours: string[]): string {
  // Spreads the colours evenly, so four stand at 0, 1/3, 2/3 and 1. At least two are needed, as
  // one alone would divide 0 by 0.
  const stops = colours.map(
    (colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`,
  );
  return `<linearGradient id="sky" x2="0" y2="1">${stops.join('')}</linearGradient>
    <rect width="${width}" height="${height}" fill="url(#sky)"/>`;
}

export function glow(x: number, y: number, radius: number, colour: string, strength = 0.5): string {
  // The gradient depends on the colour alone, as radius and strength are set on the circle. Glows
  // of one colour therefore repeat an identical definition and can share the id. The colour has to
  // begin with #, which is cut off here.
  const id = `glow${colour.slice(1)}`;
  return `<radialGradient id="${id}"><stop stop-color="${colour}"/><stop offset=".4" stop-color="${colour}" stop-opacity=".35"/>
    <stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>
    <circle cx="${x}" cy="${y}" r="${radius}" fill="url(#${id})" opacity="${strength}"/>`;
}

/**
 * Each star uses three seeds of its own: the first 1 to 3, the second 4 to 6. One number sets both
 * radius and opacity, so larger stars are also brighter.
 */
export const stars = (count = 70, deep = 380, colour = '#FFF4E0') =>
  `<g fill="${colour}">${times(count, (index) => {
    const [x, y, size] = [1, 2, 3].map((part) => seededNumber(index * 3 + part));
    return `<circle cx="${(x * width).toFixed()}" cy="${(y * deep).toFixed()}" r="${(0.8 + size * 1.8).toFixed(1)}" opacity="${(0.25 + size * 0.6).toFixed(2)}"/>`;
  })}</g>`;

export const newMoon = (x: number, y: number, scale = 5) =>
  glow(x, y, scale * 44, '#FFE3A3', 0.4) + place(x, y, scale, crescent('#FFE3A3'), -18);

/** Flat roofs with water tanks and dishes, a tiled one here and there, and lamps behind windows. */
export function town(
  base: number,
  colour: string,
  { seed = 1, tall = 150, lamp = '#FFC867' } = {},
) {
  let houses = '';
  let x = -20;
  // A house is at least 64 wide, so a row has at most 18. Whole seeds start 40 numbers apart, and
  // towns with different ones therefore share no houses.
  for (let index = seed * 40; x < width; index += 1) {
    const wide = 64 + seededNumber(index) * 74;
    // The roof lies between 35 and 100 percent of `tall` above the base: with 590 and 170, between
    // 530.5 and 420.
    const top = base - tall * (0.35 + seededNumber(index + 0.5) * 0.65);
    const middle = x + wide / 2;
    // The wall is 1 wider than the step to the next house, so that no gap shows between them.
    houses += `<path d="M${x} ${height}V${top}H${x + wide + 1}V${height}Z"/>`;
    const roof = index % 5;
    if (roof === 0)
      houses += `<path d="M${x - 7} ${top + 2}L${middle} ${top - 36} ${x + wide + 7} ${top + 2}Z"/>`;
    if (roof === 2)
      houses += `<path d="M${middle - 18} ${top - 34}A21 21 0 0 0 ${middle + 14} ${top - 8}ZM${middle - 6} ${top - 14}h5v16h-5Z"/>`;
    if (roof === 3) houses += `<rect x="${x + 12}" y="${top - 20}" width="26" height="22" rx="4"/>`;
    // The place of a window is its seed, and roughly 38 in 100 are lit, as the number has to
    // exceed 0.62. The 22 kept free at the right leaves room for a window 12 wide.
    for (let floor = top + 26; floor < base - 8; floor += 46)
      for (let left = x + 15; left < x + wide - 22; left += 30)
        if (seededNumber(left + floor) > 0.62)
          houses += `<path fill="${lamp}" opacity="${(0.45 + seededNumber(left) * 0.5).toFixed(2)}" d="M${left} ${floor + 22}V${floor + 6}A6 6.5 0 0 1 ${left + 12} ${floor + 6}V${floor + 22}Z"/>`;
    x += wide;
  }
  return `<g fill="${colour}">${houses}</g>`;
}

export function hills(base: number, colour: string, seed = 1): string {
  // S mirrors the control point before it, which makes the joints smooth. The curves end at 30,
  // 300 and so on to 1110, past the right edge. Neighbouring seeds share numbers: 1 uses 1 to 5,
  // and 2 uses 2 to 6.
  const tops = Array.from(
    { length: 5 },
    (_, index) =>
      `S${index * 270 - 70} ${base - seededNumber(seed + index) * 90} ${index * 270 + 30} ${base - 20}`,
  );
  return `<path fill="${colour}" d="M-240 ${base}${tops.join('')}V${height}H-240Z"/>`;
}

/** A string of lamps that hangs between two points. */
export function bulbs(
  from: [number, number],
  to: [number, number],
  sag: number,
  colours: string[],
) {
  // A distance of 580 gives 9 parts and so 8 lamps, as none hangs at the ends.
  const count = Math.round((to[0] - from[0]) / 62);
  const at = (part: number) => [
    from[0] + (to[0] - from[0]) * part,
    from[1] + (to[1] - from[1]) * part + sag * 4 * part * (1 - part),
  ];
  // A quadratic curve comes half way to its control point, so twice the sag here puts the cord on
  // the same curve as the lamps from `at`. Between heights of 60 and 50 with a sag of 40, the
  // control point is at 135 and the cord's middle at 95.
  const middle = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2 + sag * 2];
  return `<path d="M${from}Q${middle} ${to}" fill="none" stroke="#0C0920" stroke-width="3" opacity=".7"/>${times(
    count - 1,
    (index) => {
      const [x, y] = at((index + 1) / count);
      const colour = colours[index % colours.length];
      return `${glow(x, y + 12, 44, colour, 0.55)}<circle cx="${x.toFixed(1)}" cy="${(y + 12).toFixed(1)}" r="8" fill="${colour}"/>
        <circle cx="${x.toFixed(1)}" cy="${(y + 10).toFixed(1)}" r="3.5" fill="#fff" opacity=".7"/>`;
    },
  )}`;
}

export const hangingLantern = (x: number, y: number, scale: number) =>
  `<path d="M${x} 0V${y - 15 * scale}" stroke="#D9A24A" stroke-width="2.5" opacity=".7"/>
  ${glow(x, y, scale * 34, '#FFB04A', 0.6)}${place(x, y, scale, lantern)}`;

/** Frames the scene with a pointed arch, whose wall has a faint pattern of stars. */
export function archway(wall: string, edge: string, inset = 70): string {
  const right = width - inset;
  // Left open at the bottom, so that the coloured edge has no line there. The wall adds the
  // closing Z, and evenodd then cuts the opening out of it.
  const opening = `M${inset} ${height}V330C${inset} 150 ${width / 2 - 120} 70 ${width / 2} 24 ${width / 2 + 120} 70 ${right} 150 ${right} 330V${height}`;
  const khatam = [0, 45]
    .map((turn) => `<rect x="-15" y="-15" width="30" height="30" transform="rotate(${turn})"/>`)
    .join('');
  return `<pattern id="stars8" width="72" height="72" patternUnits="userSpaceOnUse"><g transform="translate(36 36)" fill="none" stroke="${edge}" stroke-width="2" opacity=".35">${khatam}</g></pattern>
    ${[wall, 'url(#stars8)'].map((fill) => `<path fill="${fill}" fill-rule="evenodd" d="M0 0H${width}V${height}H0Z${opening}Z"/>`).join('')}
    <path d="${opening}" fill="none" stroke="${edge}" stroke-width="7" opacity=".8"/>`;
}

const blossom = `${times(5, (index) => `<ellipse cy="-8" rx="5.5" ry="8.5" transform="rotate(${index * 72})" fill="#FFFDF6"/>`)}<circle r="3.5" fill="#FFD66B"/>`;

/** A twig of jasmine that begins at `x` and `y`. */
export const jasmine = (x: number, y: number, scale: number, turn: number) =>
  place(
    x,
    y,
    scale,
    `<path d="M0 0C60 20 130 10 210 60" fill="none" stroke="#1F5A45" stroke-width="5"/>
    ${times(9, (index) => {
      const along = index * 25;
      const side = index % 2 ? 1 : -1;
      return `<path transform="translate(${along} ${8 + along * 0.16}) rotate(${side * 55})" d="M0 0C10-14 32-14 42 0 32 12 10 12 0 0Z" fill="${index % 3 ? '#2F7A5A' : '#3F9A6E'}"/>`;
    })}
    ${times(7, (index) => place(18 + index * 31, 8 + index * 7 + (index % 2 ? 24 : -18), 0.75 + seededNumber(index) * 0.5, blossom, index * 40))}`,
    turn,
  );

export const cypress = (x: number, base: number, tall: number, colour: string) =>
  `<path fill="${colour}" d="M${x} ${base - tall}C${x + tall * 0.16} ${base - tall * 0.5} ${x + tall * 0.13} ${base} ${x} ${base}S${x - tall * 0.16} ${base - tall * 0.5} ${x} ${base - tall}Z"/>`;

export const fir = (x: number, base: number, tall: number, colour: string) =>
  [0, 1, 2]
    .map((tier) => {
      // Tiers begin 24 percent of the height apart but are 46 percent high, so each covers the
      // foot of the one above.
      const top = base - tall + tier * tall * 0.24;
      const half = tall * (0.17 + tier * 0.08);
      return `<path fill="${colour}" d="M${x} ${top}L${x + half} ${top + tall * 0.46}H${x - half}Z"/>`;
    })
    .join('');

export const palm = (x: number, base: number, tall: number, colour: string) =>
  `<path d="M${x} ${base}Q${x + 14} ${base - tall / 2} ${x} ${base - tall}" stroke="${colour}" stroke-width="${tall / 17}" fill="none"/>
  ${times(
    8,
    (index) =>
      `<path fill="${colour}" transform="translate(${x} ${base - tall}) rotate(${index * 32 - 202}) scale(${tall / 260})" d="M0 0C40-34 90-30 124 16 84-8 44-6 0 8Z"/>`,
  )}`;

export const confetti = (colours: string[], count = 90, deep = 420) =>
  times(count, (index) => {
    const [x, y, turn] = [5, 6, 7].map((part) => seededNumber(index * 3 + part));
    return `<rect x="-6" y="-3" width="13" height="6" rx="2" fill="${colours[index % colours.length]}" opacity=".8"
      transform="translate(${(x * width).toFixed()} ${(y * deep).toFixed()}) rotate(${(turn * 360).toFixed()})"/>`;
  });

/** A firework rocket that has just burst. */
export const firework = (x: number, y: number, radius: number, colour: string) =>
  glow(x, y, radius * 1.3, colour, 0.45) +
  times(
    18,
    (ray) =>
      `<g transform="translate(${x} ${y}) rotate(${ray * 20})"><path d="M0 ${-radius * 0.3}V${-radius * (ray % 2 ? 0.8 : 0.95)}" stroke="${colour}" stroke-width="4" stroke-linecap="round" opacity=".85"/>
      <circle cy="${-radius * (ray % 2 ? 0.92 : 1.08)}" r="4" fill="#FFF4E0"/></g>`,
  );

/** The outlines of three heads: with short hair, with a headscarf and with curls. */
const heads = [
  '<circle cy="-5" r="5.6"/>',
  '<path d="M0-12C7-12 7.5-5 7 0L9 5H-9L-7 0C-7.5-5-7-12 0-12Z"/>',
  '<circle cy="-5" r="5.4"/><circle cx="-4" cy="-8" r="3.6"/><circle cx="4" cy="-8" r="3.6"/><circle cy="-10" r="3.6"/>',
];

/** Friends who sit close together, as silhouettes. */
export const company = (x: number, base: number, scale: number, colours: string[]) =>
  colours
    .map((colour, index) => {
      // Three colours give -1, 0 and 1. At 17 apart and 21 wide, these friends overlap, and the
      // outer ones are 6 percent smaller.
      const beside = index - (colours.length - 1) / 2;
      const size = scale * (1 - Math.abs(beside) * 0.06);
      // Lifted so that the ends of the shoulders, at 13, land on the base; the body runs on for 27
      // more units below it.
      return `<g transform="translate(${x + beside * scale * 17} ${base - size * 13}) scale(${size})" fill="${colour}">
        ${heads[index % heads.length]}<path d="M-2.5-3H2.5V2C7 3 10.5 6 10.5 13V40H-10.5V13C-10.5 6-7 3-2.5 2Z"/></g>`;
    })
    .join('');
