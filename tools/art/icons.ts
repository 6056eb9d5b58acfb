/*
 * Makes one square icon for each entry of a table. An entry names a ground and then the drawings
 * that lie on it, and `icon` wraps them in a tile with a gradient, a bright rim and light on each
 * thing. The drawings are built while the module loads, so an unknown emoji name fails the import,
 * but a tile is put together only when its picture's `draw` is called. Drawings are centred on 0
 * 0, which `icon` moves to the middle of the tile.
 */
import { palette } from '@/packages/ui/palette';

import { emoji } from './emoji';
import * as shape from './icon-shapes';
import { portrait } from './people';
import { canvas, type Picture, place, webp } from './picture';

/**
 * The icon shapes take the same colours from the palette, so an emoji recoloured with these
 * matches the shapes beside it.
 */
const { coral, mint, gold } = palette;

/**
 * Each pair holds the upper and then the lower colour of a tile's gradient. The order counts, as
 * `icon` reads them by position.
 */
const grounds = {
  night: ['#4C4198', '#2A2260'],
  plum: ['#8A3F86', '#4A1F5C'],
  wine: ['#B23C4A', '#6B1F3B'],
  sea: ['#1E877C', '#0F4A4A'],
  sky: ['#3F66C9', '#233A85'],
  amber: ['#C9822F', '#7C431C'],
};
/**
 * Taken from the keys above, so a new ground needs just an entry there, and a misspelt one in the
 * table of looks fails the type check.
 */
type Ground = keyof typeof grounds;

/** The face on the cards of the memory games, where players look for pairs. */
const friend = `<svg x="-7" y="-8.5" width="14" height="17" viewBox="10 0 80 97">${portrait({
  ground: gold,
  skin: '#EFBF99',
  cloth: '#1F6E6A',
  hair: ['quiff', '#3E2723'],
})}</svg>`;

/** Colours that turn the emoji set's mixed salad into tabbouleh. */
const chopped = { '#f92f60': '#2F7A1B', '#ca0b4a': '#5FB52A', '#f9c23c': '#FFF4E0' };

/**
 * The key becomes the file name, so renaming one renames a stored icon. Things are drawn in the
 * order given, later ones on top: the crown of game-trix follows its heart, and the middle person
 * of ui-people comes last to stand in front. Each string after the ground is lit on its own, so
 * parts that should look like one object belong in one string. In game-memory-solo the index
 * places four small cards: 0 is at the upper left and 3 at the lower right. These two hold the
 * friend and keep the card's default colour, while the stars get blue.
 */
const looks: Record<string, [Ground, ...string[]]> = {
  'game-shedding': [
    'sky',
    shape.fan(
      (['diamond', 'club', 'heart'] as const).map((name) => ({ content: shape.suit(name) })),
      24,
    ),
  ],
  'game-color-cards': [
    'night',
    shape.fan(
      [coral, gold, '#4F7BFF', '#1FB88C'].map((colour) => ({
        colour,
        content: '<ellipse rx="5" ry="8.4" fill="#FFFBF2" transform="rotate(24)"/>',
      })),
      19,
    ),
  ],
  'game-tarneeb': ['wine', place(0, 0, 1.2, shape.card(shape.suit('spade', 18), { turn: -8 }))],
  'game-trix': [
    'sea',
    emoji('heart-suit', { size: 30, y: 5, colours: { '#f8312f': coral } }),
    emoji('crown', { size: 21, y: -10 }),
  ],
  'game-who': [
    'night',
    shape.person(mint, { x: -10, y: 3, scale: 0.8 }),
    shape.person('#9C7BFF', { x: 10, y: 3, scale: 0.8 }),
    shape.person(coral, { y: 2, scale: 1.05 }),
    emoji('white-question-mark', { size: 13, y: 8.5, colours: { '#9b9b9b': '#FFF4E0' } }),
  ],
  'game-proverb': ['sea', emoji('scroll', { size: 34 })],
  'game-two': [
    'wine',
    emoji('hot-beverage', { size: 20, x: -8, y: -7 }),
    place(9, 7, 0.62, shape.teaGlass),
    `<path d="M-12 15 12-15" stroke="${gold}" stroke-width="2.4" stroke-linecap="round"/>`,
  ],
  'game-number': [
    'night',
    emoji('keycap-7', { size: 24, x: -4, y: 3, turn: -10 }),
    emoji('white-question-mark', {
      size: 19,
      x: 9.5,
      y: -7,
      turn: 12,
      colours: { '#9b9b9b': gold },
    }),
  ],
  'game-write': [
    'sky',
    shape.bubble('#FFFBF2', shape.dots('#4C4198')),
    emoji('pencil', { size: 20, x: 8, y: 8 }),
  ],
  'game-banned': [
    'night',
    shape.bubble('#FFFBF2', shape.dots('#4C4198'), { x: -2, y: -2 }),
    emoji('prohibited', { size: 19, x: 8, y: 8 }),
  ],
  'game-charades': ['plum', emoji('performing-arts', { size: 34 })],
  'game-chain': ['night', shape.chain],
  'game-yesno': [
    'night',
    shape.bubble('#1FB88C', shape.tick, { x: -4, y: -6 }),
    shape.bubble(coral, shape.cross(), { x: 4, y: 7, flip: -1 }),
  ],
  'game-ludo': ['sky', shape.ludoBoard],
  'game-domino': [
    'plum',
    shape.domino(5, 2, { turn: -16, x: -7 }),
    shape.domino(3, 4, { turn: 14, x: 7.5, y: 1 }),
  ],
  'game-xo': ['night', shape.xoBoard],
  'game-memory': [
    'night',
    shape.card(friend, { turn: -12, x: -6 }),
    shape.card(friend, { turn: 12, x: 6.5, y: 1 }),
  ],
  'game-challenge': [
    'night',
    emoji('scroll', { size: 16, y: -9 }),
    emoji('crossed-swords', {
      size: 33,
      y: 1,
      colours: { '#635994': gold, '#321b41': coral, '#533566': gold },
    }),
  ],
  'game-daily': [
    'sky',
    emoji('tear-off-calendar', { colours: { '#0084ce': coral } }),
    emoji('sun', { size: 19, x: 8, y: 8 }),
  ],
  'game-speed': [
    'night',
    emoji('stopwatch', { size: 33, x: -3 }),
    emoji('high-voltage', { size: 23, x: 9, y: 6, colours: { '#ff822d': gold } }),
  ],
  'game-memory-solo': [
    'plum',
    ...[friend, shape.star(4.5), shape.star(4.5), friend].map((content, index) =>
      place(
        index % 2 ? 7.5 : -7.5,
        index < 2 ? -9 : 9,
        0.68,
        shape.card(content, { colour: content === friend ? undefined : '#4F7BFF' }),
      ),
    ),
  ],

  'bring-pizza': ['wine', emoji('pizza')],
  'bring-water': ['night', shape.waterBottle],
  'bring-tea': ['sea', shape.teaGlass],
  'bring-fruit': ['sea', emoji('watermelon')],
  'bring-rice': ['night', emoji('cooked-rice')],
  'bring-meat': ['sea', emoji('cut-of-meat')],
  'bring-chicken': ['night', emoji('poultry-leg')],
  'bring-fish': ['night', emoji('fish')],
  'bring-ice': ['night', emoji('ice')],
  'bring-salad': ['night', emoji('green-salad')],
  'bring-snacks': ['sky', emoji('popcorn')],
  'bring-sweets': ['sea', emoji('candy')],
  'bring-plates': ['sky', emoji('fork-and-knife-with-plate', { size: 36 })],
  'bring-cups': ['sky', emoji('cup-with-straw')],
  'bring-tissues': ['night', shape.tissueBox],
  'bring-charcoal': ['wine', shape.charcoal],
  'bring-flowers': ['night', emoji('bouquet')],
  'bring-gift': ['sea', emoji('wrapped-gift')],
  'bring-bread': ['sea', emoji('flatbread')],
  'bring-cake': ['plum', emoji('shortcake')],
  'bring-coffee': ['amber', emoji('hot-beverage')],
  'bring-juice': ['sea', emoji('tropical-drink')],
  'bring-nuts': ['sea', emoji('peanuts')],
  'bring-other': ['sky', emoji('package')],
  'bring-tabbouleh': [
    'wine',
    emoji('green-salad', { colours: chopped }),
    emoji('lemon', { size: 13, x: 9, y: -8 }),
  ],

  'tpl-bbq': ['night', shape.grill],
  'tpl-birthday': ['plum', emoji('birthday-cake')],
  'tpl-eid': [
    'sea',
    `<g transform="translate(-1 -1) scale(.95)">${shape.crescent()}</g>`,
    emoji('candy', { size: 17, x: 6, y: 3 }),
  ],
  'tpl-engagement': ['wine', emoji('ring', { colours: { '#b4acbc': gold } })],
  'tpl-ramadan': ['night', shape.lantern],
  'tpl-nuvra': ['plum', shape.gathering],
  'tpl-cards': ['sea', shape.twoCards],
  'tpl-match': ['sea', emoji('soccer-ball')],
  'tpl-newyear': ['night', shape.fireworks],

  'ui-bag': ['night', shape.shoppingBag],
  'ui-banned': ['night', emoji('prohibited')],
  'ui-calendar': ['night', emoji('calendar', { colours: { '#0084ce': coral } })],
  'ui-cards': ['night', shape.twoCards],
  'ui-chat': ['night', shape.bubble('#FFFBF2', shape.dots(coral))],
  'ui-confetti': ['night', emoji('party-popper')],
  'ui-dice': ['night', emoji('game-die')],
  'ui-film': [
    'night',
    emoji('clapper-board', {
      colours: { '#6b438b': coral, '#a4aeeb': '#FFF4E0', '#635994': '#C63D36' },
    }),
  ],
  'ui-gift': ['night', emoji('wrapped-gift')],
  'ui-language': ['night', emoji('globe-with-meridians')],
  'ui-link': ['night', shape.link],
  'ui-lock': ['night', emoji('locked')],
  'ui-people': [
    'night',
    shape.person(mint, { x: -9, y: 2, scale: 0.85 }),
    shape.person(coral, { x: 9, y: 2, scale: 0.85 }),
    shape.person(gold, { y: 3, scale: 1.05 }),
  ],
  'ui-pin': ['night', shape.mapPin],
  'ui-share': ['night', shape.sharing],
  'ui-sparkle': ['night', emoji('sparkles')],
  'ui-timer': ['night', emoji('stopwatch')],
  'ui-trophy': ['night', emoji('trophy')],
  'ui-vote': [
    'night',
    emoji('ballot-box-with-ballot', {
      colours: { '#636363': mint, '#9b9b9b': '#8DF5DD', '#d3d3d3': '#FFF4E0' },
    }),
  ],
};

/** Lights each thing from above, with a bright edge at its top and a soft shadow under it. */
const light = `<filter id="lit" x="-20%" y="-20%" width="140%" height="150%">
  <feOffset in="SourceAlpha" dy="1" result="lower"/>
  <feComposite in="SourceAlpha" in2="lower" operator="out" result="edge"/>
  <feFlood flood-color="#fff" flood-opacity=".5"/><feComposite in2="edge" operator="in" result="shine"/>
  <feOffset in="SourceAlpha" dy="-1.2" result="upper"/>
  <feComposite in="SourceAlpha" in2="upper" operator="out" result="foot"/>
  <feFlood flood-color="#1A1030" flood-opacity=".28"/><feComposite in2="foot" operator="in" result="shade"/>
  <feGaussianBlur in="SourceAlpha" stdDeviation="1.1"/><feOffset dy="1.6" result="soft"/>
  <feFlood flood-color="#0C0920" flood-opacity=".5"/><feComposite in2="soft" operator="in" result="shadow"/>
  <feMerge><feMergeNode in="shadow"/><feMergeNode in="SourceGraphic"/><feMergeNode in="shade"/><feMergeNode in="shine"/></feMerge>
</filter>`;

/**
 * The filter is set on each thing and not on the group round them, so where two overlap, the upper
 * one casts its shadow on the lower and keeps its own bright edge. The ids lit, ground and rim are
 * the same in each icon. This works because each icon goes into a canvas of its own; two tiles in
 * one SVG would clash.
 */
function icon([ground, ...things]: [Ground, ...string[]]): string {
  const [top, bottom] = grounds[ground];
  // The rim is inset by half its stroke of 1, so it stays within the tile, and its radius shrinks
  // by the same half: 12.3 - .5 = 11.8. Its white fades from .34 at the top to .05 at half height
  // and stays there. The things move to 22 22, the middle of 44, where a drawing of 32 leaves a
  // margin of 6 on each side.
  return `<defs>${light}
      <linearGradient id="ground" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>
      <linearGradient id="rim" x2="0" y2="1"><stop stop-color="#fff" stop-opacity=".34"/><stop offset=".5" stop-color="#fff" stop-opacity=".05"/></linearGradient>
    </defs>
    <rect width="44" height="44" rx="12.3" fill="url(#ground)"/>
    <rect x=".5" y=".5" width="43" height="43" rx="11.8" fill="none" stroke="url(#rim)"/>
    <g transform="translate(22 22)">${things.map((thing) => `<g filter="url(#lit)">${thing}</g>`).join('')}</g>`;
}

/**
 * The pictures keep the order of the table, and each holds on to its own look until it is drawn.
 */
export const icons: Picture[] = Object.entries(looks).map(([key, look]) => ({
  file: `packages/ui/assets/icons/${key}.webp`,
  // The 44 is the size of the tile in `icon`. It has to change together with the rectangles there
  // and the 22 that centres the things.
  draw: () => webp(canvas([192, 192], icon(look), [44, 44])),
}));
