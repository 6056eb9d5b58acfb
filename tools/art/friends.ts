/*
 * Draws a group of guests behind a laid table as one piece of SVG. The strings are joined from
 * back to front: a glow, the guests, the table with its thickness below it, then tea, cards, fruit
 * and teapot on top. Positions are derived from `x`, `y` and `size`, so the group grows as a whole
 * round the middle of the table's far edge.
 */
import { people } from './avatars';
import { emoji } from './emoji';
import { card, suit, teaGlass } from './icon-shapes';
import { glow } from './levant';
import { bust } from './people';
import { place } from './picture';
import { shape } from './stage';

/** Draws the people with these avatar ids at a laid table, whose far edge is at `y`. */
export function friendsAtTable(ids: number[], x: number, y: number, size: number): string {
  const seat = (index: number) => x + (index - (ids.length - 1) / 2) * 82 * size;
  // The outer people come first, as those nearer to the middle are drawn over them.
  const order = ids
    .map((_, index) => index)
    .sort((one, other) => Math.abs(seat(other) - x) - Math.abs(seat(one) - x));
  const guests = order.map((index) => {
    // Guests lean more and sit lower the further out they are: five at size 2.5 put the outermost
    // 410 from the middle, which gives a tilt of 4.1 degrees and 20.5 lower. Ids count from 1, the
    // list from 0.
    const lean = ((seat(index) - x) / size) * 0.025;
    const back = Math.abs(seat(index) - x) * 0.05;
    return `<g transform="translate(${seat(index)} ${y + back}) rotate(${lean}) scale(${size}) translate(-50 -92)">${bust(people[ids[index] - 1])}</g>`;
  });
  const half = ids.length * 46 * size;
  const top = `M${x - half} ${y + 50 * size}A${half} ${50 * size} 0 0 1 ${x + half} ${y + 50 * size}A${half} ${50 * size} 0 0 1 ${x - half} ${y + 50 * size}Z`;
  const hand = (['heart', 'spade', 'diamond'] as const).map((name, index) =>
    card(suit(name), { turn: index * 16 - 16, x: index * 11 - 11, y: Math.abs(index - 1) * 2 }),
  );
  return `${glow(x, y - 40 * size, 190 * size, '#FFB85C', 0.3)}${guests.join('')}
    <g transform="translate(0 ${9 * size})">${shape(top, '#5A2A1C')}</g>${shape(top, '#E8A860', '#A8623A')}
    ${glow(x, y + 40 * size, 110 * size, '#FFE9B8', 0.6)}
    ${ids.map((_, index) => (seat(index) === x ? '' : place(seat(index), y + 20 * size, size * 0.8, teaGlass))).join('')}
    ${place(x, y + 60 * size, size * 1.1, hand.join(''))}
    ${[-1, 1].map((side) => emoji(side > 0 ? 'grapes' : 'watermelon', { x: x + side * half * 0.46, y: y + 52 * size, size: 30 * size })).join('')}
    ${emoji('teapot', { x, y: y + 8 * size, size: 44 * size, colours: { '#f8312f': '#F2B84B', '#ca0b4a': '#C9822F' } })}`;
}
