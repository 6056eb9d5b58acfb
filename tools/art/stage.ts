/*
 * Provides the building blocks of the scenes as functions that turn numbers and colours into SVG
 * markup or path data. Small ones feed larger ones: box and pane give outlines, shape and line
 * paint them, and wall, sky, ground and tube are built on those. Nothing is stored between calls,
 * so what lies on top depends only on the order in which a caller joins the strings. Irregular
 * scenery takes its variation from seeded numbers, and a different seed gives a different skyline.
 */
import { bulbs, glow, seededNumber, times, width } from './levant';

// Parts of the scenes behind the card table, which are as high as a phone: 1080 by 2160.

export const height = 2160;
export const lamps = ['#FFD27A', '#FFB35C', '#FFD27A', '#FFE3A3'];

/**
 * Builds an id from what it describes, dropping signs such as # that would break a url reference:
 * down with #FFE08A and #FF6A1E becomes downFFE08AFF6A1E.
 */
const name = (kind: string, ...parts: unknown[]) => kind + parts.join('').replace(/\W/g, '');

/** Draws a shape in one colour, or in several that change from its top to its bottom. */
export function shape(d: string, ...colours: string[]): string {
  // A single colour has to leave here, since the stop offsets below divide by the number of
  // colours minus one. Three colours get the offsets 0, 0.5 and 1.
  if (colours.length === 1) return `<path d="${d}" fill="${colours[0]}"/>`;
  // The id depends on the colours and their order alone, so shapes that repeat an id also repeat
  // the same stops. The gradient still fits each shape, because SVG measures it against the box of
  // the shape it fills.
  const id = name('down', ...colours);
  const stops = colours.map(
    (colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`,
  );
  return `<linearGradient id="${id}" x2="0" y2="1">${stops.join('')}</linearGradient><path d="${d}" fill="url(#${id})"/>`;
}

export const box = (x: number, y: number, wide: number, high: number) =>
  `M${x} ${y}h${wide}v${high}h${-wide}Z`;

export const wall = (...colours: string[]) => shape(box(0, 0, width, height), ...colours);
export const sky = (horizon: number, ...colours: string[]) =>
  shape(box(0, 0, width, horizon), ...colours);
export const ground = (top: number, ...colours: string[]) =>
  shape(box(0, top, width, height - top), ...colours);

export const moveDown = (by: number, ...art: string[]) =>
  `<g transform="translate(0 ${by})">${art.join('')}</g>`;

/**
 * Sends x to 1080 minus x and paints the copy second, so it wins where both halves meet in the
 * middle.
 */
export const mirrored = (art: string) =>
  `${art}<g transform="translate(${width} 0) scale(-1 1)">${art}</g>`;

/**
 * The opacity applies to the group as a whole, so overlapping parts inside do not show through
 * each other.
 */
export const faint = (opacity: number, ...art: string[]) =>
  `<g opacity="${opacity}">${art.join('')}</g>`;

/**
 * The rest goes in as raw attributes and must not repeat one already written here. Round caps add
 * half the thickness at each end.
 */
export const line = (d: string, colour: string, thick: number, rest = '') =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${thick}" stroke-linecap="round" ${rest}/>`;

/** A neon tube, or anything else that shines along its line. */
export const tube = (d: string, colour: string, thick = 8) =>
  line(d, colour, thick * 4, 'opacity=".14"') +
  line(d, colour, thick * 2.2, 'opacity=".3"') +
  line(d, colour, thick) +
  line(d, '#FFFFFF', thick * 0.35, 'opacity=".8"');

/** An opening with a round top, as old houses have them. */
export const arch = (middle: number, top: number, wide: number, base: number) => {
  // Half the width is also the radius of the round top, so the base has to lie at least that far
  // beneath the top.
  const half = wide / 2;
  return `M${middle - half} ${base}V${top + half}a${half} ${half} 0 0 1 ${wide} 0V${base}Z`;
};

/**
 * The radius may be at most half the shorter side, or the straight pieces turn negative. A pane of
 * 130 by 330 with radius 30 keeps straight pieces of 70 and 270.
 */
export const pane = (x: number, y: number, wide: number, high: number, round: number) =>
  `M${x + round} ${y}h${wide - round * 2}a${round} ${round} 0 0 1 ${round} ${round}v${high - round * 2}a${round} ${round} 0 0 1 ${-round} ${round}h${round * 2 - wide}a${round} ${round} 0 0 1 ${-round} ${-round}v${round * 2 - high}a${round} ${round} 0 0 1 ${round} ${-round}Z`;

/** Draws scenery inside an opening, such as a window or a door, and a frame around it. */
export function outlook(opening: string, frame: string, thick: number, ...scenery: string[]) {
  // The frame is drawn after the clipped group and outside it, so its full thickness shows, half
  // of it beyond the opening.
  const id = name('cut', opening);
  return `<clipPath id="${id}"><path d="${opening}"/></clipPath><g clip-path="url(#${id})">${scenery.join('')}</g>
    <path d="${opening}" fill="none" stroke="${frame}" stroke-width="${thick}"/>`;
}

/** Draws a floor in perspective: of boards if it has one row, of tiles if it has more. */
export function floor(top: number, colour: string, { rows = 1, across = 56, rest = '' } = {}) {
  // The lines converge at a point this far above the floor's top edge, in the middle of the
  // picture.
  const eye = 260;
  const nearest = eye / (height - top + eye);
  // Row 0 gives the top and the last row exactly the picture's height, with rows growing towards
  // the viewer. For a top of 1280 and 12 rows, row 6 already ends the far half at about 1443, only
  // 163 of 880 units down.
  const edge = (row: number) => top - eye + eye / (1 - (row / rows) * (1 - nearest));
  const tiles = times(rows, (row) => {
    const [far, near] = [edge(row), edge(row + 1)];
    const at = (column: number, y: number) =>
      `${(width / 2 + (column * across * (y - top + eye)) / eye).toFixed()} ${y.toFixed()}`;
    return times(14, (index) => {
      // Paints every second column and shifts odd rows by one, which makes the chequered pattern.
      // Columns reach 13 widths to the right, so with the default 56 they end 728 units from the
      // middle, past the edge at 540.
      const column = (index - 7) * 2 + (row % 2);
      return `M${at(column, far)}L${at(column + 1, far)} ${at(column + 1, near)} ${at(column, near)}Z`;
    });
  });
  return `<path d="${tiles}" fill="${colour}" ${rest}/>`;
}

/** Draws a carpet in perspective, as seen from its near end. */
export const carpet = (top: number, [field, border, thread]: [string, string, string]) => {
  // The inset shrinks the cloth unevenly, less at the far edge and more at the near corners, so
  // the borders look foreshortened too.
  const cloth = (inset: number) =>
    `M${230 + inset} ${top + inset * 0.5}H${850 - inset}L${1130 - inset * 1.6} ${top + 620 - inset}H${inset * 1.6 - 50}Z`;
  return `${shape(cloth(0), border)}${shape(cloth(36), field)}${line(cloth(20), thread, 5, 'stroke-dasharray="2 22"')}${line(cloth(60), thread, 4)}
    <g transform="translate(540 ${top + 290}) scale(1.9 1)" fill="none" stroke="${thread}" stroke-width="5"><path d="M0-130 130 0 0 130-130 0ZM0-80 80 0 0 80-80 0Z"/></g>`;
};

/** A light on the water, broken up by the waves. */
export const glints = (x: number, top: number, colour: string, count = 30) =>
  `<g stroke="${colour}" stroke-linecap="round">${times(count, (index) => {
    const part = index / count;
    const half = 14 + seededNumber(index) * 60 * (0.4 + part);
    const middle = x + (seededNumber(index + 0.3) - 0.5) * 240 * part;
    return `<path d="M${(middle - half).toFixed()} ${(top + 12 + part * part * 760).toFixed()}h${(half * 2).toFixed()}" stroke-width="${(3 + part * 7).toFixed(1)}" opacity="${(0.75 - part * 0.6).toFixed(2)}"/>`;
  })}</g>`;

/** Mountains that are lit from one side. */
export const peaks = (
  base: number,
  tall: number,
  [dark, light]: [string, string],
  { seed = 1, count = 6 } = {},
) =>
  times(count + 1, (index) => {
    // Shifts each summit within its slot. Neighbours are at most 1.7 slots apart while their two
    // halves span 2.3, so the range has no gaps; the one extra mountain makes sure it reaches the
    // right edge.
    const middle = (index + seededNumber(seed + index) * 0.7 - 0.2) * (width / count);
    const high = tall * (0.55 + seededNumber(seed + index + 0.5) * 0.45);
    const half = (width / count) * 1.15;
    // A jagged line from summit to foot; the light side is filled from it to the right foot, over
    // the dark triangle.
    const ridge = `${middle} ${base - high}L${middle - half * 0.12} ${base - high * 0.62} ${middle + half * 0.14} ${base - high * 0.34} ${middle - half * 0.05} ${base}`;
    return `<path fill="${dark}" d="M${middle - half} ${base}L${middle} ${base - high} ${middle + half} ${base}Z"/><path fill="${light}" d="M${ridge}H${middle + half}Z"/>`;
  });

/** Tall buildings of a city, with light in some of their windows. */
export const towers = (
  base: number,
  colour: string,
  { seed = 1, tall = 420, lamps = ['#FFD98C'], count = 9 } = {},
) =>
  times(count, (index) => {
    const wide = (width / count) * (0.8 + seededNumber(seed + index) * 0.35);
    const left = (index * width) / count - 10;
    const top = base - tall * (0.35 + seededNumber(seed * 3 + index) * 0.65);
    // Only whole windows are counted. A tower 300 high and 96 wide gets 9 rows and 3 columns.
    const rows = Math.floor((base - top - 20) / 30);
    const columns = Math.floor((wide - 16) / 22);
    const windows = times(rows * columns, (cell) => {
      // Leaves windows under 0.68 dark, roughly two in three, and uses the same number for the
      // brightness of the others, from about 0.54 to 0.8.
      const chance = seededNumber(seed + index * 50 + cell);
      if (chance < 0.68) return '';
      const lamp = lamps[cell % lamps.length];
      return `<path fill="${lamp}" opacity="${(chance * 0.8).toFixed(2)}" d="${box(Math.round(left + 12 + (cell % columns) * 22), Math.round(top + 18 + Math.floor(cell / columns) * 30), 11, 15)}"/>`;
    });
    return `<path fill="${colour}" d="${box(Math.round(left), Math.round(top), Math.round(wide), Math.round(base - top))}"/>${windows}`;
  });

/** A broad beam of light that falls from above. */
export const beam = (x: number, foot: number, spread: number, colour: string, opacity = 0.2) => {
  // The id holds only the colour, which works because the opacity is set on the path and not in
  // the gradient.
  const id = name('beam', colour);
  return `<linearGradient id="${id}" x2="0" y2="1"><stop stop-color="${colour}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></linearGradient>
    <path opacity="${opacity}" fill="url(#${id})" d="M${x - 26} -20H${x + 26}L${foot + spread} 1500H${foot - spread}Z"/>`;
};

/** A curtain that is tied back at the left. */
export const curtain = (wide: number, long: number, [dark, light]: [string, string], tie: string) =>
  `<path fill="${dark}" d="M0 0H${wide}C${wide} ${long * 0.4} ${wide * 0.7} ${long * 0.6} ${wide * 0.3} ${long * 0.7}L${wide * 0.42} ${long}H0Z"/>
  ${times(5, (fold) => {
    const x = (wide * (fold + 0.6)) / 5.2;
    return line(
      `M${x} 0C${x} ${long * 0.4} ${x * 0.66} ${long * 0.58} ${x * 0.3} ${long * 0.7}L${x * 0.42} ${long}`,
      light,
      wide / 16,
      'opacity=".5"',
    );
  })}${line(`M-10 ${long * 0.66}Q${wide * 0.2} ${long * 0.73} ${wide * 0.34} ${long * 0.685}`, tie, 16)}`;

/**
 * Declaring the circle 48 long with dashes of 2 and 2 gives twelve teeth at any radius. The second
 * ring overlaps their inner ends, so they stay attached.
 */
export const cog = (x: number, y: number, radius: number, colour: string, hole: string) =>
  `<g transform="translate(${x} ${y})"><circle r="${radius}" fill="none" stroke="${colour}" stroke-width="${radius * 0.22}" pathLength="48" stroke-dasharray="2 2"/>
  <circle r="${radius * 0.72}" fill="none" stroke="${colour}" stroke-width="${radius * 0.36}"/>
  <path d="M${-radius * 0.6} 0H${radius * 0.6}M0 ${-radius * 0.6}V${radius * 0.6}" stroke="${colour}" stroke-width="${radius * 0.13}"/>
  <circle r="${radius * 0.2}" fill="${colour}"/><circle r="${radius * 0.08}" fill="${hole}"/></g>`;

/** A lamp that hangs from the ceiling on a wire. */
export const pendant = (x: number, y: number, shade: string, light: string) =>
  `${line(`M${x} 0V${y}`, shade, 4)}${glow(x, y + 50, 260, light, 0.6)}
  <ellipse cx="${x}" cy="${y + 44}" rx="34" ry="16" fill="${light}"/><path fill="${shade}" d="M${x - 14} ${y - 12}H${x + 14}C${x + 20} ${y + 14} ${x + 62} ${y + 18} ${x + 66} ${y + 46}H${x - 66}C${x - 62} ${y + 18} ${x - 20} ${y + 14} ${x - 14} ${y - 12}Z"/>`;

/** Big leaves that lean into the picture from the left. */
export const leaves = (y: number, colours: string[], size = 1) =>
  times(colours.length * 3, (index) => {
    const colour = colours[Math.floor(index / 3)];
    // Fans the leaves over 150 degrees however many there are: two colours make six leaves, 25
    // degrees apart before the random tilt.
    const turn = -70 + index * (150 / (colours.length * 3)) + seededNumber(index) * 20;
    return `<g transform="translate(-30 ${y + seededNumber(index + 4) * 160}) rotate(${turn.toFixed()}) scale(${size})">
      <path fill="${colour}" d="M0 0C80-90 250-90 370 0 250 66 80 60 0 0Z"/><path d="M0 0Q180-20 350-2" stroke="#fff" stroke-opacity=".12" stroke-width="5" fill="none"/></g>`;
  });

/** Two strings of lamps that cross over the table. */
export const strings = (colours: string[], y = 190) =>
  bulbs([-30, y + 40], [1110, y - 60], 110, colours) +
  bulbs([-30, y - 90], [1110, y + 90], 90, colours);
