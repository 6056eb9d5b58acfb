/*
 * Draws a card back for each table theme from a small record of colours, a repeating weave and an
 * emblem. One function lays these out in a space of 100 by 140, and the list at the end pairs each
 * result with its file. An emblem is either a name, which goes through `engraved`, or a function
 * that receives the colours of the look and returns SVG round 0 0. A new theme therefore needs
 * only a new record, unless it wants an emblem of its own.
 */
import type { TableThemeId } from '@/contracts/table/themes';

import { engraved } from './emoji';
import { star } from './icon-shapes';
import { canvas, type Picture, webp } from './picture';
import { cog } from './stage';

/**
 * `ground` runs from its first colour at the top to the second in the middle and back again.
 * `shade` fills the rim outside that field, and `line` draws the weave, the frame and the corners.
 */
type Colours = { ground: [string, string]; shade: string; line: string };

/** Ornaments that repeat every 20 units. */
const weaves = {
  stars: '<path d="M4 4H16V16H4Z"/><path d="M10 1.5 18.5 10 10 18.5 1.5 10Z"/>',
  diamonds: '<path d="M10 0 20 10 10 20 0 10ZM10 5 15 10 10 15 5 10Z"/>',
  tents: '<path d="M0 16 10 4 20 16M0 20 10 8 20 20"/>',
  stripes: '<path d="M5 0V20M15 0V20" stroke-width="5"/>',
  scales: '<path d="M0 0A10 10 0 0 0 20 0M-10 10A10 10 0 0 0 10 10 10 10 0 0 0 30 10"/>',
  checks: '<path d="M0 5H20M0 15H20M5 0V20M15 0V20"/>',
  bricks: '<path d="M0 0H20M0 10H20M5 0V10M15 10V20"/>',
  drops:
    '<path d="M10 3C15 9 14 14 10 15 6 14 5 9 10 3ZM0-7C5-1 4 4 0 5M20-7C15-1 16 4 20 5M0 13C5 19 4 24 0 25M20 13C15 19 16 24 20 25"/>',
  rays: '<path d="M0 20 20 0M0 10 10 0M10 20 20 10"/>',
  circles: '<circle cx="10" cy="10" r="8"/><circle cx="10" cy="10" r="3.5"/>',
  sparks: '<path d="M10 4V16M4 10H16M1 1 3 3M19 1 17 3M1 19 3 17M19 19 17 17"/>',
} as const;

/**
 * Includes the colours themselves, so a whole look can be passed to an emblem function that asks
 * only for `Colours`.
 */
type Look = Colours & {
  /**
   * Tied to the keys of `weaves`, so the compiler rejects a look that names an ornament which does
   * not exist.
   */
  weave: keyof typeof weaves;
  /**
   * The picture in the middle: the name of an emoji, or a drawing of our own with its centre at 0
   * 0.
   */
  emblem: string | ((colours: Colours) => string);
};

/**
 * A square looks the same after a quarter turn, so four turns of 22.5 degrees spread 16 corners
 * evenly. They reach 12.5 * √2, about 17.7, and stay inside the disc of 26 behind the emblem.
 */
const rosette = ({ line, shade }: Colours) =>
  [0, 22.5, 45, 67.5]
    .map(
      (turn) =>
        `<path transform="rotate(${turn})" fill="none" stroke="${line}" stroke-width="1.6" d="M-12.5-12.5H12.5V12.5H-12.5Z"/>`,
    )
    .join('') +
  star(8, line) +
  `<circle r="2" fill="${shade}"/>`;

/**
 * Passes `line` for both colours of the engraving, so each suit comes out in a single colour.
 */
const suits = ({ line }: Colours) =>
  ['spade', 'heart', 'club', 'diamond']
    .map((name, index) => {
      // Positive turns run clockwise: the spade stands at the top, the heart on the right, the
      // club at the bottom and the diamond on the left.
      const turn = index * 90;
      // The shift comes after the turn and so follows the turned axes. For the heart, 9.5 up
      // becomes 9.5 to the right, and its top points outwards.
      return `<g transform="rotate(${turn}) translate(0 -9.5)">${engraved(`${name}-suit`, [line, line], { size: 15 })}</g>`;
    })
    .join('');

/**
 * Splits each of four spikes along its axis, one half in `line` and the other in the first ground
 * colour, which gives the look of a cut stone. The fainter triangles fill part of the space
 * between the spikes.
 */
const facets = ({ line, ground }: Colours) =>
  [0, 90, 180, 270]
    .map(
      (turn) =>
        `<g transform="rotate(${turn})"><path fill="${line}" d="M0-18 4.5-4.5 0 0Z"/><path fill="${ground[0]}" d="M0-18-4.5-4.5 0 0Z"/><path fill="${line}" opacity=".7" d="M0 0 10-10 4-11Z"/></g>`,
    )
    .join('');

/**
 * Half a disc above three bars that get shorter downwards: the bar at 5 runs from -12 to 12, the
 * one at 9 from -8 to 8, and the one at 13 from -4 to 4.
 */
const sun = ({ line }: Colours) =>
  `<path fill="${line}" d="M-15 2A15 15 0 0 1 15 2Z"/>${[5, 9, 13].map((y) => `<path d="M${y - 17} ${y}H${17 - y}" stroke="${line}" stroke-width="2"/>`).join('')}`;

/**
 * The type demands an entry for every theme id, so a theme added to the contract does not compile
 * until it has a look here. `shade` need not be dark: `winter`, `candy` and `ice` have a pale rim.
 */
const looks: Record<TableThemeId, Look> = {
  classic: {
    ground: ['#2A3A8C', '#171C4E'],
    shade: '#0F1233',
    line: '#64EDCD',
    weave: 'stars',
    emblem: suits,
  },
  roof: {
    ground: ['#8A3A5C', '#4A1630'],
    shade: '#2E0C1E',
    line: '#FFC878',
    weave: 'diamonds',
    emblem: 'light-bulb',
  },
  camp: {
    ground: ['#B83A28', '#6A1A12'],
    shade: '#24140A',
    line: '#F3E2C0',
    weave: 'tents',
    emblem: 'camel',
  },
  derby: {
    ground: ['#2E9A3E', '#0E4418'],
    shade: '#08180E',
    line: '#FFFFFF',
    weave: 'stripes',
    emblem: 'soccer-ball',
  },
  neon: {
    ground: ['#2A1248', '#100C20'],
    shade: '#07060F',
    line: '#FF5AE0',
    weave: 'rays',
    emblem: 'high-voltage',
  },
  deep: {
    ground: ['#2A9AA0', '#0B4A6A'],
    shade: '#03223C',
    line: '#BFF4FF',
    weave: 'scales',
    emblem: 'tropical-fish',
  },
  inferno: {
    ground: ['#7A2410', '#240C08'],
    shade: '#0C0605',
    line: '#FF8A3C',
    weave: 'drops',
    emblem: 'fire',
  },
  gold: {
    ground: ['#2A2418', '#0C0A06'],
    shade: '#050403',
    line: '#FFD060',
    weave: 'rays',
    emblem: 'crown',
  },
  beirut: {
    ground: ['#B02838', '#5A1018'],
    shade: '#1E0810',
    line: '#FFD8C8',
    weave: 'bricks',
    emblem: 'evergreen-tree',
  },
  seaside: {
    ground: ['#2E6AA8', '#12305A'],
    shade: '#0A1A38',
    line: '#FFE3B0',
    weave: 'scales',
    emblem: 'anchor',
  },
  winter: {
    ground: ['#A82A34', '#5A1420'],
    shade: '#F2ECE0',
    line: '#FFF8EC',
    weave: 'checks',
    emblem: 'snowflake',
  },
  salon: {
    ground: ['#14686A', '#0A3238'],
    shade: '#3A1420',
    line: '#F0CE90',
    weave: 'stars',
    emblem: rosette,
  },
  library: {
    ground: ['#2E5E38', '#14301A'],
    shade: '#3A1E10',
    line: '#E8C87A',
    weave: 'diamonds',
    emblem: 'open-book',
  },
  space: {
    ground: ['#3A2A8A', '#140C3A'],
    shade: '#05061A',
    line: '#A8E8FF',
    weave: 'sparks',
    emblem: 'ringed-planet',
  },
  retro: {
    ground: ['#5A1A7A', '#1A0830'],
    shade: '#0A0618',
    line: '#FF6AD8',
    weave: 'checks',
    emblem: sun,
  },
  candy: {
    ground: ['#FF8AC0', '#C84A94'],
    shade: '#FFF0F8',
    line: '#FFFFFF',
    weave: 'circles',
    emblem: 'lollipop',
  },
  jungle: {
    ground: ['#2E7A34', '#0E3A1A'],
    shade: '#06140C',
    line: '#E0F08A',
    weave: 'drops',
    emblem: 'parrot',
  },
  train: {
    ground: ['#8A2A34', '#3A0E16'],
    shade: '#1E0E08',
    line: '#F0C878',
    weave: 'checks',
    emblem: 'locomotive',
  },
  sunset: {
    ground: ['#FF8A5A', '#8A2E5A'],
    shade: '#3A1438',
    line: '#FFE8B0',
    weave: 'scales',
    emblem: 'palm-tree',
  },
  ice: {
    ground: ['#6AC0E8', '#1E5A90'],
    shade: '#E8F8FF',
    line: '#F4FDFF',
    weave: 'rays',
    emblem: facets,
  },
  steam: {
    ground: ['#8A5430', '#3A2212'],
    shade: '#1A0E06',
    line: '#F4B068',
    weave: 'circles',
    // Wrapped in a function because `cog` takes a position, a size and separate colours instead of
    // a whole look.
    emblem: ({ line, shade }) => cog(0, 0, 16, line, shade),
  },
  carnival: {
    ground: ['#D83A3A', '#8A1420'],
    shade: '#2A1048',
    line: '#FFE07A',
    weave: 'stripes',
    emblem: 'circus-tent',
  },
  emerald: {
    ground: ['#128A56', '#04402A'],
    shade: '#021A10',
    line: '#FFE08A',
    weave: 'diamonds',
    emblem: 'gem-stone',
  },
  silver: {
    ground: ['#8A96AE', '#3A4458'],
    shade: '#0C101A',
    line: '#F4F8FF',
    weave: 'diamonds',
    emblem: facets,
  },
};

/**
 * Builds from the back to the front: rim, field, weave, frame, corners, and then the medallion
 * with the emblem on top.
 */
function cardBack(look: Look): string {
  const { ground, shade, line, weave, emblem } = look;
  // A named emblem gets the first ground colour, which stands out from the second one used for the
  // disc behind it.
  const art =
    typeof emblem === 'string' ? engraved(emblem, [ground[0], line], { size: 34 }) : emblem(look);
  // The centres of four small diamonds, each 15 in from its two edges: 100 - 15 = 85 and 140 - 15
  // = 125.
  const corners = [
    [15, 15],
    [85, 15],
    [15, 125],
    [85, 125],
  ].map(
    ([x, y]) =>
      `<path d="M${x - 5} ${y}L${x} ${y - 5} ${x + 5} ${y} ${x} ${y + 5}Z" fill="${line}"/>`,
  );
  // The pattern starts at the middle of the card, so the weave lies evenly on both sides, and the
  // scale of .7 makes a tile of 20 repeat every 14 units. The ids `field` and `weave` have to
  // match the `url(#…)` references below them.
  return `<linearGradient id="field" x2="0" y2="1"><stop stop-color="${ground[0]}"/><stop offset=".5" stop-color="${ground[1]}"/><stop offset="1" stop-color="${ground[0]}"/></linearGradient>
    <pattern id="weave" width="20" height="20" patternUnits="userSpaceOnUse" patternTransform="translate(50 70) scale(.7)"><g fill="none" stroke="${line}" stroke-width="1.6">${weaves[weave]}</g></pattern>
    <rect width="100" height="140" fill="${shade}"/><rect x="6" y="6" width="88" height="128" rx="7" fill="url(#field)"/>
    <rect x="10" y="10" width="80" height="120" rx="4" fill="url(#weave)" opacity=".38"/>
    <rect x="9" y="9" width="82" height="122" rx="5" fill="none" stroke="${line}" stroke-width="1.6"/>${corners.join('')}
    <g transform="translate(50 70)"><path d="M0-40 33 0 0 40-33 0Z" fill="${ground[1]}" stroke="${line}" stroke-width="1.4"/>
    <circle r="26" fill="${ground[1]}" stroke="${line}" stroke-width="2"/>${art}</g>`;
}

export const backs: Picture[] = Object.entries(looks).map(([set, look]) => ({
  file: `assets/themes/back-${set}.webp`,
  // The picture has three pixels for each unit of the drawing, so a line of 1.6 is nearly 5 pixels
  // wide.
  draw: () => webp(canvas([300, 420], cardBack(look), [100, 140])),
}));
