/*
 * Composes ready-made scenes as ordered lists of SVG strings, where a later string is painted over
 * an earlier one. Most of the work is done by shared drawing helpers; two small local ones add the
 * parasols of the seaside and the lollipops of the candy scene. The parasol gets its stripes from
 * three ever narrower canopies in alternating colours, so the widest must be painted first.
 * Reflections and floor patterns follow the ground they lie on, since the ground would otherwise
 * cover them. The retro sun is cut into bands by a clip path with a fixed id, which has to stay
 * unique within the finished picture.
 */
import { palette } from '@/packages/ui/palette';
import { emoji, silhouette } from '@/tools/art/emoji';
import * as scene from '@/tools/art/levant';
import {
  beam,
  box,
  faint,
  floor,
  glints,
  ground,
  lamps,
  line,
  mirrored,
  moveDown,
  pane,
  peaks,
  shape,
  sky,
  strings,
  towers,
  tube,
  wall,
} from '@/tools/art/stage';

/**
 * These three accents come from the app's own palette, so a change there also recolours the
 * carnival's fireworks, strings of lamps and pools of light, and the gold among the derby's
 * confetti. The other colours of these scenes are written out in place or taken from the shared
 * lamp list, and do not follow the palette.
 */
const { coral, mint, gold } = palette;

/** A café's parasol, with the table that stands under it. */
const parasol = (x: number, y: number, colours: string[]) =>
  line(`M${x} ${y - 150}V${y + 330}`, '#F4E6D4', 12) +
  [230, 150, 60]
    .map((half, index) =>
      shape(
        `M${x - half} ${y}Q${x - half * 0.8} ${y - 150} ${x} ${y - 160} ${x + half * 0.8} ${y - 150} ${x + half} ${y}Z`,
        colours[index % 2],
      ),
    )
    .join('') +
  shape(pane(x - 120, y + 190, 240, 24, 12), '#F4E6D4', '#B08A6A');

/**
 * Here base is the foot of the stick and size the radius of the sweet, whose centre sits three
 * radii above the foot. With base 950 and size 110 the centre is at 620 and the top at 510. The
 * stick runs up to the centre, so the disc must follow it to hide its end. The swirl is three half
 * turns that widen from 0.3 to about 0.68 of the radius; SVG enlarges the last one's 0.66 just
 * enough to span its ends. Size has to be positive, because the path already writes minus signs
 * before some values.
 */
const lollipop = (x: number, base: number, size: number, colour: string) =>
  line(`M${x} ${base}V${base - size * 3}`, '#FFF0FA', size / 6) +
  `<circle cx="${x}" cy="${base - size * 3}" r="${size}" fill="${colour}"/>` +
  line(
    `M${x} ${base - size * 3}m0-${size * 0.2}a${size * 0.3} ${size * 0.3} 0 0 1 0 ${size * 0.6}a${size * 0.5} ${size * 0.5} 0 0 1 0-${size}a${size * 0.66} ${size * 0.66} 0 0 1 0 ${size * 1.36}`,
    '#FFFFFF',
    size / 8,
    'opacity=".7"',
  );

/** Outdoor scenes behind the card table, most of them in a town or at its edge. */
export const outings = {
  roof: [
    wall('#1C1444', '#4A2A6E', '#A24A6E', '#E8885A', '#5A2A4A', '#1C1234'),
    scene.stars(80, 520),
    scene.newMoon(850, 380, 4.4),
    moveDown(120, scene.town(560, '#5A2F68', { seed: 5, tall: 190 })),
    moveDown(230, scene.town(600, '#33205A', { seed: 9, tall: 180 })),
    strings(lamps),
    ...[170, 900].map((x) => silhouette('satellite-antenna', '#1E1440', { x, y: 790, size: 200 })),
    ground(880, '#3A2048', '#1A1030'),
    shape(box(0, 880, 1080, 26), '#8A4A5A'),
    floor(1010, '#4A2A52', { rows: 14 }),
    ...[90, 990].map((x) => emoji('potted-plant', { x, y: 920, size: 230 })),
  ],
  derby: [
    wall('#081A1C', '#12343A', '#0E3A2A', '#07140C'),
    mirrored(
      line('M150 860V300', '#0A1618', 22) +
        beam(150, 620, 330, '#E8FFF0', 0.28) +
        scene.glow(150, 280, 330, '#E8FFF0', 0.7) +
        shape(pane(50, 200, 200, 130, 16), '#12242A') +
        scene.times(
          12,
          (lamp) =>
            `<circle cx="${78 + (lamp % 4) * 48}" cy="${228 + Math.floor(lamp / 4) * 37}" r="15" fill="#F4FFF8"/>`,
        ),
    ),
    shape('M0 560Q540 700 1080 560V900H0Z', '#16302E', '#0C201E'),
    moveDown(610, faint(0.6, scene.confetti(['#FFF4E0', gold, '#7CF26A', '#2E5A4A'], 420, 270))),
    shape('M0 600Q540 740 1080 600V540Q540 690 0 540Z', '#0A1416'),
    ground(880, '#2E9A48', '#0E4A20'),
    floor(880, '#3FB45A', { across: 84, rest: 'opacity=".5"' }),
    `<g fill="none" stroke="#F0FFF0" stroke-width="9" opacity=".6"><ellipse cx="540" cy="1180" rx="380" ry="130"/><path d="M0 1180H1080M0 884H1080"/></g>`,
    line('M390 884V770H690V884', '#F4FFF8', 10),
  ],
  neon: [
    sky(920, '#120A2C', '#3A1560', '#A8288A', '#FF5AA8'),
    towers(900, '#1E1040', { seed: 4, tall: 700, lamps: ['#FF6AD8', '#5AF0FF', '#FFD98C'] }),
    shape('M0 0H230L330 910H0Z', '#0E0824', '#24124A'),
    shape('M1080 0H850L750 910H1080Z', '#0E0824', '#24124A'),
    scene.glow(120, 420, 420, '#FF3FD8', 0.5),
    scene.glow(960, 420, 420, '#3FF0FF', 0.45),
    tube(pane(40, 190, 130, 330, 30), '#FF3FD8', 12),
    tube(
      'M105 325C54 285 62 228 88 230 100 232 105 242 105 250 105 242 110 232 122 230 148 228 156 285 105 325Z',
      '#FF5AE0',
      8,
    ),
    tube('M72 385H132V425Q102 480 72 425ZM132 395Q160 400 132 428', '#FFC940', 9),
    tube(pane(900, 250, 130, 280, 30), '#3FF0FF', 12),
    tube('M965 300 995 350 965 400 935 350ZM935 440H995M935 480H995', '#FF5AE0', 10),
    tube('M40 640H240L215 710H40Z', '#3FF0FF', 9),
    tube('M850 640 930 700 1010 640M850 690 930 750 1010 690', '#7CF26A', 10),
    ground(900, '#4A1A6A', '#160A2A', '#07060F'),
    ...['#FF3FD8', '#3FF0FF', '#FF8AE8', '#FFC940', '#3FF0FF'].map((colour, index) =>
      glints([110, 960, 540, 230, 790][index], 900, colour, 34),
    ),
  ],
  beirut: [
    sky(860, '#160C24', '#4A1838', '#A8303E', '#E87A5A'),
    moveDown(-40, scene.hills(640, '#4A1A34', 5)),
    scene.times(190, (index) => {
      // Takes three seeded numbers for one light: its place across, its height on the hill and its
      // brightness. The offsets 0, 0.4 and 0.7 give each of them a seed of its own, so the lights
      // do not line up along a diagonal. Whole-number offsets would not do, since light 5 plus 1
      // is the seed that light 6 already uses for its place across.
      const [x, y, lit] = [0, 0.4, 0.7].map((part) => scene.seededNumber(index + part));
      // For numbers from 0 to 1 the lights fall across the full width, between 560 and 760 in
      // height, with an opacity from 0.4 to 1, so even the dimmest stays visible. For example,
      // 0.5, 0.25 and 0.5 give a light at 540 610 with opacity 0.70. The index modulo 4 matches
      // the four entries of the lamp list; a shorter list would put an undefined fill into the
      // markup. The towers come after these lights and hide those behind them.
      return `<circle cx="${(x * 1080).toFixed()}" cy="${(560 + y * 200).toFixed()}" r="3.4" fill="${lamps[index % 4]}" opacity="${(0.4 + lit * 0.6).toFixed(2)}"/>`;
    }),
    towers(850, '#24101E', { seed: 7, tall: 420, lamps: ['#FFD98C', '#FF8A7A'], count: 12 }),
    ground(840, '#7A2436', '#2A1020', '#140A14'),
    glints(420, 840, '#FFB08A', 40),
    silhouette('sailboat', '#2A1020', { x: 700, y: 850, size: 110 }),
    ...[80, 900, 1010].map((x, index) => scene.palm(x, 1140, 560 - index * 60, '#1A0A14')),
    strings(['#FF6A5A', '#FFD27A', '#FF8A7A']),
    ground(1280, '#3A1A2A', '#140A14'),
    floor(1280, '#4A2434', { rows: 12, rest: 'opacity=".6"' }),
    line('M0 1120H1080M0 1150H1080', '#0E060C', 14),
    scene.times(19, (index) => line(`M${index * 60} 1130V1290`, '#0E060C', 10)),
  ],
  seaside: [
    wall('#16285A', '#3A5A9A', '#E8A87A', '#12305A', '#0A1630'),
    scene.stars(40, 400),
    scene.glow(540, 800, 520, '#FFD09A', 0.8),
    ground(810, '#3A6A9A', '#12305A', '#0A1630'),
    glints(540, 815, '#FFE0B0', 40),
    ...[
      [230, 790, 130],
      [760, 800, 100],
      [400, 830, 70],
    ].map(([x, y, size]) => silhouette('sailboat', '#14244A', { x, y, size })),
    shape('M905 850L925 470H985L1005 850Z', '#F4E6D4', '#8A6A6A'),
    shape('M911 740L917 630H993L999 740ZM921 540L925 470H985L989 540Z', '#C8443A'),
    scene.glow(955, 435, 230, '#FFE9A8', 0.9),
    shape(box(925, 410, 60, 60), '#FFF1BF'),
    shape('M915 410L955 360 995 410Z', '#8A2A2A'),
    shape('M820 860Q960 800 1100 860V900H820Z', '#14244A'),
    scene.bulbs([-30, 170], [1110, 170], 130, lamps),
    ground(1260, '#7A4E2C', '#1A1A30'),
    floor(1260, '#8A5A34', { rest: 'opacity=".6"' }),
    parasol(150, 1010, ['#F4E6D4', '#C8443A']),
    parasol(900, 1050, ['#F4E6D4', '#2E6A9A']),
  ],
  carnival: [
    wall('#1A1040', '#4A2080', '#A83A8A', '#2A1250', '#140A20'),
    scene.stars(60, 500),
    scene.firework(880, 330, 130, gold),
    scene.firework(640, 230, 80, mint),
    scene.glow(300, 560, 460, '#FF6A9A', 0.5),
    emoji('ferris-wheel', { x: 310, y: 620, size: 640 }),
    ...[
      [810, 960, 340],
      [190, 1010, 300],
    ].map(
      ([x, base, half]) =>
        shape(
          `M${x - half} ${base}V${base - 170}L${x} ${base - 400} ${x + half} ${base - 170}V${base}Z`,
          '#F8E8C8',
          '#C8A08A',
        ) +
        [-0.66, 0, 0.66]
          .map((part) =>
            shape(
              `M${x} ${base - 400}L${x + half * (part - 0.17)} ${base - 170}V${base}H${x + half * (part + 0.17)}V${base - 170}Z`,
              '#E8403A',
              '#8A1A24',
            ),
          )
          .join(''),
    ),
    strings([coral, gold, mint, '#B48CFF'], 170),
    ground(960, '#5A2A7A', '#2A1246', '#140A20'),
    ...[260, 820, 480, 700].map(
      (x, index) =>
        `<g transform="translate(${x} ${1120 + index * 190}) scale(1 .34)">${scene.glow(0, 0, 330, [gold, coral, mint, gold][index], 0.5)}</g>`,
    ),
  ],
  retro: [
    wall('#14062E', '#4A1470', '#D83A9A', '#14062A', '#0A0618'),
    scene.stars(120, 500, '#FFE6FA'),
    scene.glow(540, 640, 560, '#FF5AA8', 0.7),
    `<clipPath id="slits"><path d="${box(0, 0, 1080, 600)}${scene.times(7, (slit) => box(0, 612 + slit * 36, 1080, 30 - slit * 4))}"/></clipPath>
    <g clip-path="url(#slits)">${shape('M250 600A290 290 0 0 1 830 600A290 290 0 0 1 250 600Z', '#FFE46A', '#FF8A5A', '#FF3FB0')}</g>`,
    peaks(850, 230, ['#2A0E50', '#4A1A7A'], { seed: 3, count: 7 }),
    mirrored(scene.palm(90, 870, 470, '#14062A')),
    ground(850, '#3A1068', '#0A0618'),
    floor(850, 'none', {
      rows: 12,
      across: 90,
      rest: 'stroke="#FF4FD8" stroke-width="4" opacity=".8"',
    }),
    tube('M0 850H1080', '#5AF0FF', 6),
  ],
  candy: [
    wall('#5A2A9A', '#C860B8', '#FFB0C8', '#FFD8C0', '#8A3A8A', '#2A0E3A'),
    scene.stars(50, 420, '#FFFFFF'),
    ...[
      [190, 360, 300],
      [840, 280, 360],
      [560, 540, 260],
    ].map(([x, y, size]) => faint(0.75, silhouette('cloud', '#FFE0F0', { x, y, size }))),
    moveDown(220, scene.hills(640, '#E878B8', 3)),
    lollipop(130, 950, 110, '#FF5A8A'),
    lollipop(320, 920, 70, '#5AD8C0'),
    lollipop(960, 960, 120, '#8A6AFF'),
    lollipop(770, 920, 66, '#FFC94A'),
    moveDown(290, scene.hills(650, '#B84A9A', 7)),
    ground(960, '#B84A9A', '#5A1E6A', '#2A0E3A'),
    moveDown(
      980,
      faint(0.8, scene.confetti(['#FFFFFF', '#7CF2D0', '#FFE46A', '#FF9AC8'], 130, 700)),
    ),
  ],
} satisfies Record<string, string[]>;
