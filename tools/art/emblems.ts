/*
 * Draws the medals of each badge family, one picture for each metal up to the best that the family
 * offers. The order of the metals sets the rank, which decides the number of stars, the glow and
 * the files that exist. A family gives the shape of the edge, the ribbon and the position, while
 * the metal gives the colours.
 */
import { palette } from '@/packages/ui/palette';

import { star } from './icon-shapes';
import { canvas, type Picture, webp } from './picture';

/** The colours of each metal, from the side in the light to the side in the shade. */
const metals = {
  bronze: ['#FFD3AC', '#C67C48', '#6E3818'],
  silver: ['#FFFFFF', '#B4BFD6', '#5C6788'],
  gold: ['#FFF3C4', '#F2B84B', '#A5631A'],
  legend: ['#E9DDFF', '#9C7BFF', '#4325A0'],
};
type Metal = keyof typeof metals;
/**
 * Relies on the order in which `metals` is written, from bronze at 0 to legend at 3.
 */
const ranks = Object.keys(metals) as Metal[];

/**
 * Return how far the edge is from the middle, as a part of the radius. `turn` is the place on the
 * edge, counted in points of the medal.
 */
const edges = {
  // Round at whole turns, with a notch halfway between them at 0.89 of the radius.
  petals: (turn: number) => 1 - 0.11 * (1 - Math.abs(Math.cos(Math.PI * turn))),
  // The opposite of the petals: sharp tips at whole turns and round hollows at 0.83.
  rays: (turn: number) => 1 - 0.17 * Math.abs(Math.sin(Math.PI * turn)),
  // Gives straight sides between corners at whole turns. With six points, the middle of a side
  // lies at cos 30°, about 0.87.
  sides: (turn: number, points: number) =>
    Math.cos(Math.PI / points) / Math.cos(((turn - Math.floor(turn)) * 2 - 1) * (Math.PI / points)),
};

type Family = {
  edge: keyof typeof edges;
  points: number;
  ribbon: string;
  /** The vertical position of the medal's middle, where the app puts the badge's icon. */
  middle: number;
  best: Metal;
};

const families: Record<string, Family> = {
  host: { edge: 'rays', points: 8, ribbon: palette.coral, middle: 44, best: 'legend' },
  attend: { edge: 'petals', points: 12, ribbon: '#1FA38C', middle: 44, best: 'gold' },
  games: { edge: 'sides', points: 6, ribbon: '#4F7BFF', middle: 45, best: 'legend' },
  online: { edge: 'petals', points: 4, ribbon: '#2E9CC9', middle: 46, best: 'gold' },
  streak: { edge: 'rays', points: 14, ribbon: '#F27A2E', middle: 45, best: 'legend' },
  social: { edge: 'petals', points: 6, ribbon: '#D9508A', middle: 45, best: 'gold' },
  season: { edge: 'sides', points: 8, ribbon: '#2F8F4F', middle: 44, best: 'silver' },
};

function outline({ edge, points }: Family, radius: number): string {
  const corners = Array.from({ length: 240 }, (_, step) => {
    const angle = (step / 240) * 2 * Math.PI;
    const far = radius * edges[edge]((step / 240) * points, points);
    // Sine for x and minus cosine for y start the edge at the top and run clockwise: step 60 of
    // 240 is on the right.
    return `${(far * Math.sin(angle)).toFixed(2)} ${(-far * Math.cos(angle)).toFixed(2)}`;
  });
  return `M${corners.join('L')}Z`;
}

function medal(family: Family, metal: Metal): string {
  const [bright, plain, dark] = metals[metal];
  const rank = ranks.indexOf(metal);
  // Spreads the stops evenly from 0 to 1, which needs at least two colours, since one alone would
  // divide 0 by 0.
  const shade = (id: string, colours: string[]) =>
    `<linearGradient id="${id}" x2="0" y2="1">${colours.map((colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`).join('')}</linearGradient>`;
  // Centres the row: legend has four stars, at -14.25, -4.75, 4.75 and 14.25.
  const stars = Array.from({ length: rank + 1 }, (_, index) =>
    star(4.4, bright, (index - rank / 2) * 9.5, 0),
  );

  // `bevel` reverses `metal`, so the ring between the two looks sunken. Only gold and legend pass
  // `rank > 1` and glow.
  return `<defs>${shade('metal', [bright, plain, dark])}${shade('bevel', [dark, plain, bright])}
      ${shade('field', ['#1D1748', '#3B3083'])}
      <radialGradient id="glow"><stop offset=".72" stop-color="${plain}" stop-opacity=".6"/><stop offset="1" stop-color="${plain}" stop-opacity="0"/></radialGradient></defs>
    ${rank > 1 ? `<circle cx="50" cy="50" r="50" fill="url(#glow)"/>` : ''}
    <path d="M27 70 20 97 30 92 37 99 44 76ZM73 70 80 97 70 92 63 99 56 76Z" fill="${family.ribbon}"/>
    <path d="M27 70 20 97 30 92 37 99 44 76ZM73 70 80 97 70 92 63 99 56 76Z" fill="#1A1030" opacity=".3"/>
    <g transform="translate(50 ${family.middle})">
      <path d="${outline(family, 42.5)}" fill="${dark}" transform="translate(0 1.2)"/>
      <path d="${outline(family, 42.5)}" fill="url(#metal)"/>
      <path d="${outline(family, 37.5)}" fill="url(#bevel)"/>
      <path d="${outline(family, 35.5)}" fill="url(#metal)"/>
      <circle r="30.6" fill="${dark}"/><circle r="29.6" fill="url(#field)"/>
      <path d="M-24-16A29 29 0 0 1 24-16" fill="none" stroke="#fff" stroke-opacity=".18" stroke-width="1.4"/>
    </g>
    <g transform="translate(50 85)">
      <path d="M-25-6Q0 1 25-6L23 6Q0 13-23 6Z" fill="${family.ribbon}"/>
      <path d="M-25-6Q0 1 25-6" fill="none" stroke="#fff" stroke-opacity=".45"/>
      <g transform="translate(0 2.6)">${stars.join('')}</g>
    </g>`;
}

/**
 * The 1 keeps the best metal itself in the slice: `season` stops at silver and gets two pictures.
 */
export const emblems: Picture[] = Object.entries(families).flatMap(([name, family]) =>
  ranks.slice(0, ranks.indexOf(family.best) + 1).map((metal) => ({
    file: `assets/emblems/em-${name}-${metal}.webp`,
    draw: () => webp(canvas([288, 288], medal(family, metal), [100, 100])),
  })),
);
