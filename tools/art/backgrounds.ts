/*
 * Composes wide pictures as SVG text and lists them as WebP files still to be drawn. Each entry of
 * the scene table is a list of SVG fragments, made by shared scene helpers or by the small drawers
 * here, and joined in order, so a later fragment covers an earlier one. The fragments are built
 * once, when the module loads, while the conversion to a picture waits until a caller runs `draw`.
 * Coordinates assume a space of 1080 by 720 in which y grows downwards.
 */
import { palette } from '@/packages/ui/palette';

import { emoji } from './emoji';
import { card, star, suit } from './icon-shapes';
import * as scene from './levant';
import { canvas, type Picture, place, webp } from './picture';

/**
 * Taken from the palette rather than written out, so a change there also recolours the balloons,
 * the fireworks and the pieces on the skewers.
 */
const { coral, mint, gold } = palette;
/**
 * Shared by the bulbs of `nuvra`, `bbq` and `cards`. The other scenes with bulbs pass a list of
 * their own, so a change here leaves them alone.
 */
const lamps = ['#FFD27A', '#FF9E6B', '#FFD27A', '#8DF5DD'];

/**
 * The shape is drawn round 0 0, with the body from about -48 to 46 and the string hanging down to
 * 170, so `x` and `y` name a point inside the body, not its top. The string comes first so that
 * the body and the knot cover its upper end.
 */
const balloon = (x: number, y: number, scale: number, colour: string) =>
  place(
    x,
    y,
    scale,
    `<path d="M0 46C-14 90 12 120-4 170" fill="none" stroke="#FFF4E0" opacity=".5" stroke-width="2"/>
    <path d="M0 46C-34 30-40-8-36-18-30-58 30-58 36-18 40-8 34 30 0 46Z" fill="${colour}"/><path d="M-6 52 0 44 6 52Z" fill="${colour}"/>
    <ellipse cx="-14" cy="-22" rx="7" ry="12" fill="#fff" opacity=".35" transform="rotate(20 -14 -22)"/>`,
  );

/**
 * Hangs 16 pennants along one arc across the whole width, with a gap of 16 between neighbours,
 * since each is 56 wide and the step is 72.
 */
const bunting = (colours: string[]) =>
  Array.from({ length: 16 }, (_, index) => {
    // The row overshoots both sides, so no gap shows there: the first pennant starts at -10, and
    // the last at 15 * 72 - 10 = 1070 and runs on to 1126.
    const x = index * 72 - 10;
    // Dividing by 15, the last index, brings both ends to the same height of 24. In between the
    // row sags: index 7 hangs at about 84.
    const y = 24 + 60 * Math.sin((index / 15) * Math.PI);
    // The colours repeat in turn, so with four of them index 5 takes the second. An empty list
    // would put the word undefined into `fill`.
    return `<path d="M${x} ${y}H${x + 56}L${x + 28} ${y + 52}Z" fill="${colours[index % colours.length]}" opacity=".9"/>`;
  }).join('');

/** The long charcoal grill of a family picnic, with its skewers across the embers. */
const mangal = `<linearGradient id="embers" x2="0" y2="1"><stop stop-color="#FFD27A"/><stop offset="1" stop-color="#E8452E"/></linearGradient>
  <path d="M330 540 300 700M750 540 780 700" stroke="#120A20" stroke-width="16" stroke-linecap="round"/>
  <path d="M330 410H750L810 510H270Z" fill="url(#embers)"/><path d="M270 510H810L790 580H290Z" fill="#1D1130"/>
  <path d="M270 510H810" stroke="#FFB067" stroke-width="5"/>
  ${Array.from({ length: 8 }, (_, index) => {
    const lean = (index - 3.5) * 5.5;
    const pieces = [0, 1, 2, 3].map((piece) => {
      const colour = ['#7A3319', coral, '#7A3319', '#3F9A6E'][(piece + index) % 4];
      return `<rect x="-13" y="${piece * 25 - 50}" width="26" height="21" rx="8" fill="${colour}"/>`;
    });
    return `<g transform="translate(${540 + (index - 3.5) * 62} 462) rotate(${-lean * 1.2})"><path d="M0-78V74" stroke="#F4E6D0" stroke-width="5" stroke-linecap="round"/>${pieces.join('')}</g>`;
  }).join('')}
  <g fill="none" stroke="#FFE9D0" stroke-width="12" stroke-linecap="round" opacity=".14">
    <path d="M430 360C390 310 470 280 430 220S450 140 420 100"/><path d="M560 350C520 290 610 260 570 190S590 110 560 70"/><path d="M680 360C650 310 720 280 680 220"/></g>`;

/**
 * `lean` moves the top of the pole sideways, and the glow and the lamps have to move with it. The
 * two calls mirror each other about the middle at 540: 150 + 30 puts one head at 180, and 930 - 30
 * puts the other at 900. Lamps 0 to 2 form the upper row and 3 to 5 the lower one; lamp 5 stands
 * at 30, 14.
 */
const floodlight = (x: number, lean: number) =>
  `<path d="M${x} 430 ${x + lean} 130" stroke="#0D2A2A" stroke-width="10"/>${scene.glow(x + lean, 110, 260, '#E8FFF4', 0.6)}
  ${place(x + lean, 110, 1, [0, 1, 2, 3, 4, 5].map((lamp) => `<circle cx="${((lamp % 3) - 1) * 30}" cy="${lamp < 3 ? -14 : 14}" r="11" fill="#F4FFF8"/>`).join(''))}`;

/**
 * The order within a list matters. In `match` the dark stand follows the floodlights and hides the
 * feet of their poles. In `engagement` the short arc repeats part of the first ring over the
 * second at their upper crossing, which makes the two look linked. In `cards` the fan turns round
 * 540 760, below the bottom edge, by -25.5, -8.5, 8.5 and 25.5 degrees, with each card 420 from
 * that point. The `replace` in `match` only puts an opening group before the confetti, and the
 * `</g>` added after it closes that group.
 */
const scenes: Record<string, string[]> = {
  nuvra: [
    scene.sky('#1B1547', '#43308C', '#B85C7C', '#F2A05F', '#F2A05F'),
    scene.stars(60, 240),
    scene.newMoon(850, 215, 4),
    scene.town(500, '#4A2F7A', { seed: 3, tall: 130 }),
    scene.town(590, '#2C1D5E', { seed: 8, tall: 110 }),
    scene.glow(560, 600, 330, '#FFB04A', 0.75),
    scene.company(560, 690, 6, ['#1A1140', '#24174F', '#1A1140', '#24174F', '#1A1140']),
    '<path fill="#120C30" d="M0 660H1080V720H0Z"/>',
    scene.bulbs([-20, 70], [560, 60], 60, lamps),
    scene.bulbs([540, 60], [1100, 40], 70, lamps),
    scene.jasmine(-10, 250, 1.3, 16),
  ],
  bbq: [
    scene.sky('#2A1A4F', '#8A3450', '#E8743F'),
    scene.stars(40, 180),
    scene.hills(470, '#5A2347', 4),
    ...[90, 160, 880, 960, 1010].map((x, index) =>
      scene.cypress(x, 520, 170 + (index % 3) * 40, '#3A1A3E'),
    ),
    scene.hills(560, '#2A1333', 9),
    scene.bulbs([-20, 60], [1100, 60], 90, lamps),
    scene.glow(540, 330, 300, '#FF9A3D', 0.7),
    mangal,
  ],
  birthday: [
    scene.sky('#2B1650', '#7A2B74', '#A23C70'),
    scene.confetti([coral, mint, gold, '#9DB9FF']),
    balloon(170, 210, 1.7, coral),
    balloon(290, 140, 1.4, gold),
    balloon(840, 150, 1.5, mint),
    balloon(950, 240, 1.8, '#7C8CFF'),
    scene.glow(540, 300, 280, '#FFC867', 0.5),
    bunting([coral, gold, mint, '#9DB9FF']),
    '<path d="M0 590Q540 500 1080 590V720H0Z" fill="#3A1A5C"/><path d="M0 590Q540 500 1080 590" fill="none" stroke="#F7C9DA" stroke-width="10" stroke-dasharray="2 18" stroke-linecap="round"/>',
    '<ellipse cx="540" cy="574" rx="190" ry="26" fill="#FFF4E0"/>',
    emoji('birthday-cake', { size: 300, x: 540, y: 432 }),
  ],
  engagement: [
    scene.sky('#3A1A4A', '#8E3A5E', '#B8606E'),
    scene.glow(540, 320, 330, '#FFD9A8', 0.6),
    `<g fill="none" stroke-width="20"><circle cx="480" cy="340" r="92" stroke="#F7C765"/><circle cx="600" cy="340" r="92" stroke="#FFE3A3"/>
      <path d="M518 256A92 92 0 0 1 571 320" stroke="#F7C765"/></g>`,
    emoji('gem-stone', { size: 74, x: 600, y: 228 }),
    scene.jasmine(-20, 40, 1.8, 14),
    `<g transform="translate(${scene.width} 0) scale(-1 1)">${scene.jasmine(-20, 40, 1.8, 14)}</g>`,
    scene.bulbs([-20, 20], [1100, 20], 60, ['#FFE3A3']),
  ],
  newyear: [
    scene.sky('#0E1236', '#23307A', '#5A4BA8'),
    scene.stars(80),
    scene.firework(300, 190, 130, gold),
    scene.firework(740, 150, 105, coral),
    scene.firework(520, 300, 75, mint),
    scene.firework(930, 290, 80, '#B48CFF'),
    scene.town(540, '#1C1B52', { seed: 5, tall: 150 }),
    scene.town(630, '#0F0E33', { seed: 2, tall: 110 }),
  ],
  ramadan: [
    scene.sky('#0E2147', '#1D4A78', '#3F8FA0'),
    scene.stars(80),
    scene.newMoon(560, 210, 6.5),
    scene.town(560, '#123258', { seed: 5, tall: 160 }),
    scene.archway('#0D1A3F', '#E0AC55', 60),
    scene.hangingLantern(250, 270, 6),
    scene.hangingLantern(840, 230, 5),
  ],
  eid: [
    scene.sky('#0F3F4A', '#1F7F74', '#F2C46B'),
    scene.stars(40, 200),
    scene.newMoon(700, 225, 5),
    scene.town(500, '#17605E', { seed: 5, tall: 160, lamp: '#FFE3A3' }),
    scene.town(610, '#0D3B42', { seed: 7, tall: 120, lamp: '#FFE3A3' }),
    scene.bulbs([-20, 50], [1100, 50], 80, ['#FFE08A', '#FF8A7E', '#8DF5DD']),
    ...[120, 330, 940].map((x, index) => scene.hangingLantern(x, 190 + index * 40, 3.4)),
  ],
  christmas: [
    scene.sky('#101A45', '#274A86', '#6F8FBF'),
    scene.stars(110, 560, '#FFFFFF'),
    scene.glow(700, 200, 190, '#FFE9A8', 0.8),
    place(700, 200, 44, star(1, '#FFF1BF')),
    scene.hills(480, '#3A5C95', 3),
    scene.town(500, '#24396F', { seed: 4, tall: 110 }),
    scene.hills(590, '#8FA8D4', 6),
    ...[110, 230, 900, 1010].map((x, index) =>
      scene.fir(x, 600 + (index % 2) * 40, 290, '#174A4A'),
    ),
    scene.bulbs([-20, 40], [1100, 40], 60, [coral, gold, mint]),
  ],
  cards: [
    scene.sky('#23184F', '#4A2A86', '#2A1A5C'),
    scene.glow(540, 300, 460, '#9C6BFF', 0.5),
    scene.bulbs([-20, 30], [1100, 30], 60, lamps),
    ...(['spade', 'heart', 'club', 'diamond', 'heart', 'spade'] as const).map(
      (name, index) =>
        `<g opacity=".16">${place(90 + index * 180, 120 + (index % 2) * 380, 7, suit(name))}</g>`,
    ),
    ...(['club', 'diamond', 'spade', 'heart'] as const).map(
      (name, index) =>
        `<g transform="translate(540 760) rotate(${index * 17 - 25.5}) translate(0 -420)">${place(0, 0, 11, card(suit(name)))}</g>`,
    ),
  ],
  match: [
    scene.sky('#0C1F3F', '#14506A', '#2F9C7A'),
    floodlight(150, 30),
    floodlight(930, -30),
    '<path d="M0 380Q540 300 1080 380V470H0Z" fill="#0E2F3F"/>',
    scene
      .confetti(['#FFF4E0', coral, gold], 120, 60)
      .replace(/^/, '<g transform="translate(0 372)" opacity=".55">') + '</g>',
    '<path d="M0 440H1080V720H0Z" fill="#1F7F4F"/><path d="M0 440H1080V500H0ZM0 570H1080V650H0Z" fill="#26905A"/>',
    '<ellipse cx="540" cy="600" rx="330" ry="80" fill="none" stroke="#E8FFF0" stroke-width="6" opacity=".6"/>',
    '<ellipse cx="540" cy="590" rx="110" ry="18" fill="#0C3A2A" opacity=".5"/>',
    emoji('soccer-ball', {
      size: 210,
      x: 540,
      y: 490,
      colours: { '#3f5fff': '#1B2350', '#1c5cd7': '#8FA0B8' },
    }),
  ],
};

/** The town at night on both sides of a page. It fades out towards the page in the middle. */
const town = `<linearGradient id="fade"><stop stop-color="#fff"/><stop offset=".1" stop-color="#bbb"/><stop offset=".25"/>
  <stop offset=".75"/><stop offset=".9" stop-color="#bbb"/><stop offset="1" stop-color="#fff"/></linearGradient>
  <mask id="sides"><path fill="url(#fade)" d="M0 0H1080V720H0Z"/></mask>
  <g mask="url(#sides)">${scene.stars(110, 460)}${scene.town(600, '#2A2063', { seed: 3, tall: 170, lamp: '#8A6238' })}
  ${scene.town(690, '#1D1650', { seed: 8, tall: 150, lamp: '#D99A4E' })}</g>`;

/**
 * The key of a scene becomes part of its file name, so `bbq` is written to `bg-bbq.webp`, and
 * renaming a key changes the path of the picture.
 */
export const backgrounds: Picture[] = [
  ...Object.entries(scenes).map(([template, parts]) => ({
    file: `packages/ui/assets/backgrounds/bg-${template}.webp`,
    draw: () => webp(canvas([1080, 720], parts.join('')), 80),
  })),
  {
    file: 'packages/ui/assets/backgrounds/town.webp',
    // The drawing keeps its units of 1080 by 720, while the picture is 1620 by 1080, one and a
    // half times as large in the same proportion. In the mask of `town`, white shows and black
    // hides, and a stop without a colour is black, so nothing is painted between a quarter and
    // three quarters of the width.
    draw: () => webp(canvas([1620, 1080], town, [1080, 720]), 60),
  },
];
