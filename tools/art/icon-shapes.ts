/*
 * Builds small drawings as strings of SVG, some as ready constants and others as functions that
 * take colours, numbers or a place. Larger signs are put together from smaller ones, such as a fan
 * from cards, by nesting groups whose transforms add up. The constants are made while the module
 * loads, so the arrow functions they call have to stand above them, and an emoji name that the set
 * lacks stops the import.
 */
import { palette } from '@/packages/ui/palette';

import { emoji } from './emoji';

// Shapes for icons and scenes, drawn round the middle (0 0) of a box of 32.

const { coral, mint, gold, cream } = palette;
const ink = '#2A2260';

/**
 * Both replacements are passed for each suit, as one that finds nothing changes nothing. The keys
 * have to match the emoji set's lower-case spelling exactly.
 */
export const suit = (name: 'heart' | 'spade' | 'diamond' | 'club', size = 14) =>
  emoji(`${name}-suit`, { size, colours: { '#212121': '#211A4C', '#f8312f': '#E8392C' } });

/**
 * The path is a star with a radius of 1, so `size` is the distance from its middle to its top
 * point.
 */
export const star = (size: number, colour: string = gold, x = 0, y = 0) =>
  `<path transform="translate(${x} ${y}) scale(${size})" fill="${colour}"
    d="M0-1 .25-.33.95-.31.39.13.59.81 0 .4-.59.81-.39.13-.95-.31-.25-.33Z"/>`;

/** A playing card, 18 by 25, with something on its middle. */
export function card(content: string, { turn = 0, x = 0, y = 0, colour = '#FFFBF2' } = {}): string {
  // The dark rectangle is 0.4 larger on each side and shows as a thin outline, which keeps
  // overlapping cards apart. The content sits inside the group, so it turns with the card.
  return `<g transform="translate(${x} ${y}) rotate(${turn})">
    <rect x="-9.4" y="-12.9" width="18.8" height="25.8" rx="3.4" fill="${ink}" opacity=".35"/>
    <rect x="-9" y="-12.5" width="18" height="25" rx="3" fill="${colour}"/>${content}</g>`;
}

/** Cards held in a hand, spread round a point below them. */
export function fan(cards: { content: string; colour?: string }[], spread: number): string {
  // Centres the hand on an upright line: three cards with a spread of 24 stand at -24, 0 and 24
  // degrees, four with 19 at -28.5, -9.5, 9.5 and 28.5.
  const first = (-spread * (cards.length - 1)) / 2;
  return cards
    .map(({ content, colour }, index) => {
      const turn = first + index * spread;
      // Transforms work from right to left: the card is lifted by 17, turned about the origin
      // below it, shrunk, and moved down by 14. Without the lift it would turn on its own middle
      // and the cards would not spread. A missing colour arrives as undefined, so `card` uses its
      // default.
      return `<g transform="translate(0 14) scale(.9) rotate(${turn}) translate(0 -17)">${card(content, { colour })}</g>`;
    })
    .join('');
}

export function person(colour: string, { x = 0, y = 0, scale = 1 } = {}): string {
  return `<g transform="translate(${x} ${y}) scale(${scale})" fill="${colour}">
    <circle cy="-6" r="6"/><path d="M-10.5 13C-10.5 5-6 2 0 2S10.5 5 10.5 13Z"/></g>`;
}

export function bubble(colour: string, content = '', { x = 0, y = 0, flip = 1 } = {}): string {
  // The flip mirrors just the outline, whose tail is at the lower left, so the content stays
  // readable. The body runs from -9 to 7, hence the content's middle at -1.
  return `<g transform="translate(${x} ${y})"><path transform="scale(${flip} 1)" fill="${colour}"
    d="M-8-9H8A5 5 0 0 1 13-4V2A5 5 0 0 1 8 7H-2L-8 13V7A5 5 0 0 1-13 2V-4A5 5 0 0 1-8-9Z"/>
    <g transform="translate(0 -1)">${content}</g></g>`;
}

const stroke = (d: string, colour: string, width: number) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

export const tick = stroke('M-5 0-1.5 4 5-4', '#fff', 3);
export const cross = (colour = '#fff', width = 3) => stroke('M-4-4 4 4M4-4-4 4', colour, width);
export const dots = (colour: string) =>
  [-5, 0, 5].map((x) => `<circle cx="${x}" r="1.7" fill="${colour}"/>`).join('');

export function domino(upper: number, lower: number, { turn = 0, x = 0, y = 0 } = {}): string {
  const corners = [
    [-3, -3],
    [3, 3],
    [3, -3],
    [-3, 3],
  ];
  // An even count uses corners alone, an odd one adds the middle: 5 takes four corners and the
  // middle. The order of the corners matters, as the first two lie opposite each other and make 2
  // and 3 run diagonally. This gives room for counts from 0 to 5.
  const pips = (count: number, middle: number) =>
    [...corners.slice(0, count - (count % 2)), ...(count % 2 ? [[0, 0]] : [])]
      .map(([across, down]) => `<circle cx="${across}" cy="${down + middle}" r="1.5"/>`)
      .join('');
  return `<g transform="translate(${x} ${y}) rotate(${turn})">
    <rect x="-6.5" y="-13" width="13" height="26" rx="3" fill="#FFFBF2"/>
    <path d="M-4 0H4" stroke="${gold}" stroke-width="1.2"/>
    <g fill="${ink}">${pips(upper, -6.6)}${pips(lower, 6.6)}</g></g>`;
}

/**
 * One quarter is drawn at the upper left and turned by 90 degrees each time, so coral, mint, blue
 * and gold follow clockwise and their triangles meet in the middle.
 */
export const ludoBoard = `<rect x="-15" y="-15" width="30" height="30" rx="4" fill="#FFFBF2"/>
  ${[coral, mint, '#4F7BFF', gold]
    .map(
      (colour, index) => `<g transform="rotate(${index * 90})">
        <rect x="-13.5" y="-13.5" width="11" height="11" rx="2.5" fill="${colour}"/>
        <circle cx="-8" cy="-8" r="3.2" fill="#FFFBF2"/><path d="M-3.4-3.4H3.4L0 0Z" fill="${colour}"/>
        <rect x="-1.3" y="-12.5" width="2.6" height="8" rx="1" fill="${colour}"/></g>`,
    )
    .join('')}`;

/**
 * The third number is 1 for a ring and 0 for a cross. The crosses fill one diagonal, a finished
 * row. Scaled by .72, their stroke of 3.6 comes to about 2.6, close to the ring's 2.4.
 */
export const xoBoard = `${stroke('M-5-14V14M5-14V14M-14-5H14M-14 5H14', '#BDB5DA', 2)}
  ${[
    [-10, -10, 0],
    [0, 0, 0],
    [10, -10, 1],
    [-10, 10, 1],
    [10, 10, 0],
  ]
    .map(([x, y, round]) =>
      round
        ? `<circle cx="${x}" cy="${y}" r="3" fill="none" stroke="${mint}" stroke-width="2.4"/>`
        : `<g transform="translate(${x} ${y}) scale(.72)">${cross(coral, 3.6)}</g>`,
    )
    .join('')}`;

/** Three links of a chain, hooked into each other. */
export const chain = [coral, gold, mint]
  .map((colour, index) => {
    // The links are 14 long but 9.5 apart, so neighbours overlap by 4.5.
    const middle = (index - 1) * 9.5;
    // Each link is turned about the origin and not its own middle, which tilts the row as one.
    return `<rect x="${middle - 7}" y="-4.6" width="14" height="9.2" rx="4.6" fill="none"
      stroke="${colour}" stroke-width="3.4" transform="rotate(-35)"/>`;
  })
  .join('');

/** Tea as it is drunk in the Levant: in a small waisted glass, with a leaf of mint. */
export const teaGlass = `<ellipse cy="13" rx="12" ry="2.8" fill="#FFFBF2"/>
  <path d="M-8-12C-7-5-5.5-3-5.5 1-5.5 6-8 8-6 12H6C8 8 5.5 6 5.5 1 5.5-3 7-5 8-12Z" fill="#fff" opacity=".55"/>
  <path d="M-7-8C-6-4-4.4-3-4.4 1-4.4 6-6.6 8-5 11H5C6.6 8 4.4 6 4.4 1 4.4-3 6-4 7-8Z" fill="#C2491D"/>
  <path d="M2-9C2-15 8-16 11-15 11-11 7-8 2-9Z" fill="${mint}"/>
  <path d="M-5.6-7C-5-4-3.2-2-3.2 1" stroke="#fff" opacity=".6" fill="none" stroke-linecap="round"/>`;

export const waterBottle = `<rect x="-3" y="-16" width="6" height="5" rx="1.4" fill="#2F6FE0"/>
  <path d="M-3-11H3C3-8 7-7 7-3V12A4 4 0 0 1 3 16H-3A4 4 0 0 1-7 12V-3C-7-7-3-8-3-11Z" fill="#8FDCFF"/>
  <path d="M-7 0H7V8H-7Z" fill="#2F6FE0"/><path d="M0 1C3 4 2 7 0 7S-3 4 0 1Z" fill="#fff"/>
  <path d="M-4.3-4V-2M-4.3 10V12" stroke="#fff" stroke-width="1.6" stroke-linecap="round"/>`;

export const tissueBox = `<path d="M-7-2C-9-9-3-8-3-14 2-11 3-15 6-13 5-9 8-7 7-2Z" fill="#fff"/>
  <path d="M-2-2C-3-7 1-7 1-11" stroke="#BDB5DA" fill="none" stroke-linecap="round"/>
  <rect x="-14" y="-3" width="28" height="15" rx="3" fill="${mint}"/>
  <ellipse cy="-2.4" rx="8.6" ry="1.8" fill="#11695C"/>
  <path d="M-14 4H14V7H-14Z" fill="#fff" opacity=".4"/>`;

/** Friends at a low table, with the tea between them. */
export const gathering = `${person(mint, { x: -9.5, y: 0, scale: 0.95 })}${person(coral, { x: 9.5, y: 0, scale: 0.95 })}
  <ellipse cy="11.5" rx="16" ry="5" fill="#FFE3A3"/><path d="M-16 11.5A16 5 0 0 0 16 11.5V13.5A16 5 0 0 1-16 13.5Z" fill="#C9822F"/>
  ${emoji('teapot', { size: 18, y: 4, colours: { '#f8312f': gold, '#ca0b4a': '#C9822F' } })}`;

/** A lantern of Ramadan nights, with coloured panes. */
export const lantern = `<path d="M0-16V-13" stroke="${gold}" stroke-width="2"/>
  <circle cy="-14.5" r="2" fill="none" stroke="${gold}" stroke-width="1.4"/>
  <path d="M-6-6C-5-11-2-12 0-13 2-12 5-11 6-6Z" fill="${gold}"/><rect x="-8.5" y="-6.6" width="17" height="2.6" rx="1.2" fill="#FFD98C"/>
  <path d="M-7.5-4H7.5L6 9H-6Z" fill="${coral}"/><path d="M-3-4H3L2.4 9H-2.4Z" fill="#FFE9B8"/>
  <path d="M-6.8 2H6.8" stroke="${gold}" stroke-width="1.3"/>
  <rect x="-8" y="8.6" width="16" height="2.6" rx="1.2" fill="#FFD98C"/><path d="M-6 11H6L4 14H-4Z" fill="${gold}"/>`;

/**
 * The outer arc has a radius of 14, and the inner one runs back between the same ends. These are
 * about 23.8 apart, so SVG enlarges the 11.5 to about 11.9, a half circle.
 */
export const crescent = (colour: string = gold) =>
  `<path d="M4-14A14 14 0 1 0 13 8 11.5 11.5 0 1 1 4-14Z" fill="${colour}"/>`;

export const grill = `<path d="M-7 4-10 15M7 4 10 15" stroke="#BDB5DA" stroke-width="2" stroke-linecap="round"/>
  <path d="M-13-3H13C13 4 8 7 0 7S-13 4-13-3Z" fill="${coral}"/><rect x="-14.5" y="-5" width="29" height="3" rx="1.5" fill="#FFFBF2"/>
  ${[-7, 0, 7]
    .map(
      (x, index) => `<path d="M${x}-15V-5" stroke="#E8DFC8" stroke-width="1.2"/>
        <rect x="${x - 2.4}" y="-13" width="4.8" height="3.6" rx="1.5" fill="${index === 1 ? mint : '#A3481F'}"/>
        <rect x="${x - 2.4}" y="-9" width="4.8" height="3.6" rx="1.5" fill="${index === 1 ? '#A3481F' : gold}"/>`,
    )
    .join('')}`;

export const shoppingBag = `<path d="M-5-5V-9A5 5 0 0 1 5-9V-5" fill="none" stroke="${cream}" stroke-width="2.4" stroke-linecap="round"/>
  <path d="M-11-6H11L13 11A3 3 0 0 1 10 14H-10A3 3 0 0 1-13 11Z" fill="${mint}"/>${star(5.4, '#FFFBF2', 0, 4)}`;

export const mapPin = `<ellipse cy="14" rx="7" ry="2" fill="#100C2B" opacity=".4"/>
  <path d="M0 14C-7 5-10 1-10-4A10 10 0 0 1 10-4C10 1 7 5 0 14Z" fill="${coral}"/><circle cy="-4" r="4" fill="#FFFBF2"/>`;

export const sharing = `${stroke('M-8 0 7-9M-8 0 7 9', '#FFFBF2', 2.6)}
  <circle cx="-8" r="5" fill="${mint}"/><circle cx="8" cy="-9.5" r="5" fill="${gold}"/><circle cx="8" cy="9.5" r="5" fill="${coral}"/>`;

export const link = `<g transform="rotate(-45)" fill="none" stroke-width="4">
  <rect x="-15" y="-5.5" width="17" height="11" rx="5.5" stroke="#FFFBF2"/>
  <rect x="-2" y="-5.5" width="17" height="11" rx="5.5" stroke="${mint}"/></g>`;

/**
 * The eight rays run from 3.6 to 8.6 out from the middle. The scale applies to the stroke too, so
 * smaller bursts have thinner rays.
 */
const burst = (colour: string, size: number, x: number, y: number) =>
  `<g transform="translate(${x} ${y}) scale(${size})" stroke="${colour}" stroke-width="2.1" stroke-linecap="round">
    ${Array.from({ length: 8 }, (_, ray) => `<path d="M0-3.6V-8.6" transform="rotate(${ray * 45})"/>`).join('')}
    <circle r="1" fill="${colour}"/></g>`;

export const fireworks =
  burst(gold, 1.15, -4, -4) + burst(coral, 0.78, 10, 6) + burst(mint, 0.55, 10, -11);

/** Lumps of coal that have begun to glow. */
export const charcoal = `<path d="M-6 2C-10-5-4-8-5-15 2-12 3-8 5-10 10-5 10 0 7 4Z" fill="#FF9A3D"/>
  <path d="M-3 3C-5-2-1-4-1-8 4-5 5-1 3 4Z" fill="#FFE08A"/>
  <path d="M-15 13-13 5-7 2-1 6 0 13Z" fill="#3B3550"/><path d="M0 13 1 5 8 1 14 5 15 13Z" fill="#2B263F"/>
  <path d="M-8 14-6 7 1 4 7 8 9 14Z" fill="#4E4768"/><path d="M-6 7 1 4 2 9-3 11Z" fill="#6C6488"/>
  <path d="M-13 12.5-9 8M10 12 7 8" stroke="${coral}" stroke-width="1.4" stroke-linecap="round"/>`;

/** Two playing cards, the sign for card games in general. */
export const twoCards = `${card(suit('heart'), { turn: -13, x: -5, y: 0 })}
  ${card(suit('spade'), { turn: 12, x: 5.5, y: 1 })}`;
