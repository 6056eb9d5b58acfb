/*
 * Builds the markup of whole background scenes, 1080 units wide and 2160 high, and exports them by
 * name. Each scene is a flat list of SVG strings whose order is the painting order: backdrop and
 * sky come first, then distant hills, then the ground that covers their lower edges, then whatever
 * stands in front. Moving an entry therefore changes what hides what, even when its coordinates
 * stay the same. The helpers return plain strings, so pieces can be joined with a plus, nested in
 * a group or mirrored before they enter the list. The type check at the end demands string lists
 * but keeps the exact scene names for importers.
 */
import { emoji, silhouette } from '@/tools/art/emoji';
import * as scene from '@/tools/art/levant';
import { place } from '@/tools/art/picture';
import {
  beam,
  box,
  carpet,
  faint,
  glints,
  ground,
  leaves,
  line,
  mirrored,
  moveDown,
  peaks,
  shape,
  sky,
  tube,
  wall,
} from '@/tools/art/stage';

/** Scenes behind the card table, far from any town. */
export const landscapes = {
  camp: [
    sky(1000, '#0C0C2C', '#1C1A4A', '#4A2A5A', '#A8503A'),
    scene.stars(170, 800),
    scene.newMoon(860, 330, 4),
    moveDown(190, scene.hills(620, '#7A3C44', 4), scene.hills(710, '#4A2230', 8)),
    silhouette('camel', '#2A1220', { x: 960, y: 790, size: 170 }),
    silhouette('camel', '#2A1220', { x: 820, y: 815, size: 130 }),
    shape('M-90 970L70 470 250 560 420 500 640 970Z', '#4A1E20', '#1A0C12'),
    shape('M70 470L120 970H-60ZM250 560L330 970H190ZM420 500L560 970H460Z', '#B8402E', '#6A1A16'),
    line('M-90 970L70 470 250 560 420 500 640 970M70 470V430M420 500V460', '#F0DEB8', 7),
    ground(955, '#4A2428', '#1A0E1C', '#0C0A1E'),
    carpet(1190, ['#8A2A1E', '#241014', '#F0DEB8']),
    scene.glow(800, 1060, 460, '#FF8A3C', 0.8),
    emoji('fire', { x: 800, y: 1010, size: 190 }),
    line('M700 1096 900 1062M700 1062 900 1100', '#2A120E', 22),
  ],
  deep: [
    wall('#5AD8DC', '#1E9AB0', '#0C5A80', '#053456', '#03223C'),
    ...[200, 470, 760, 960].map((x, index) => beam(x, x - 220 + index * 60, 150, '#E8FFFF', 0.3)),
    silhouette('turtle', '#0E6A8C', { x: 250, y: 400, size: 240, turn: -14 }),
    scene.times(13, (index) =>
      silhouette('fish', '#0C5A7C', {
        x: 620 + scene.seededNumber(index) * 420,
        y: 260 + scene.seededNumber(index + 0.5) * 260,
        size: 50 + scene.seededNumber(index + 0.2) * 34,
      }),
    ),
    moveDown(330, scene.hills(600, '#0A4868', 3), scene.hills(710, '#063250', 6)),
    ground(1060, '#1A6A7A', '#0A3C58', '#03223C'),
    mirrored(
      scene.times(9, (index) =>
        line(
          `M${10 + index * 36} ${1130 + index * 12}q${-30 + index * 6}-130 ${index * 3}-230t${-14 + index * 8}-${330 - index * 28}`,
          ['#E8607A', '#F8A05A', '#2AB0A0'][index % 3],
          26 - index * 2,
        ),
      ),
    ),
    emoji('spiral-shell', { x: 300, y: 1330, size: 110 }),
    emoji('crab', { x: 760, y: 1420, size: 120 }),
  ],
  inferno: [
    sky(980, '#1A0806', '#5A160C', '#D8481A', '#FF8A2A'),
    scene.glow(560, 330, 620, '#FF7A1E', 0.8),
    peaks(950, 560, ['#3A120E', '#5A1E12'], { seed: 5, count: 4 }),
    shape('M160 960L450 350H650L960 960Z', '#3A1410', '#140606'),
    shape('M450 350H650L606 410 560 372 516 420Z', '#FFE08A', '#FF6A1E'),
    tube('M560 390C520 540 620 600 570 710S650 840 610 950', '#FF7A1E', 16),
    tube('M516 400C450 540 410 640 430 760S360 880 360 950', '#FF5A1E', 9),
    ground(940, '#FF8A2A', '#8A2208', '#0C0605'),
    scene.times(26, (index) => {
      // Scatters the rocks over the lava, which begins at 940. The index sets the height, and the
      // seeded number only the sideways position. Raising the fraction to 1.4 crowds the rocks
      // towards the horizon, as distance would: index 0 lands at 980, index 13 at about 1321 and
      // index 25 at about 1832. The divisor 26 repeats the count given to the loop, so both have
      // to change together, or the rocks stop too early or run on past the bottom edge.
      const [x, y] = [scene.seededNumber(index) * 1080, 980 + (index / 26) ** 1.4 * 900];
      // Grows with the same fraction that moves the rock down, so nearer rocks are larger: 0.6 for
      // index 0 and about 1.56 for index 25. As the outline below is 250 units wide, that means
      // roughly 150 units at the back and 390 at the front. Later rocks are also painted later, so
      // a near one covers a far one where they meet.
      const size = 0.6 + index / 26;
      // The outline is written around its own origin, from -130 to 120 across and from -34 to 56
      // down, which lets position and size be handed over separately. Coordinates of the full
      // picture inside the path would be shifted and scaled a second time.
      return place(
        x,
        y,
        size,
        shape('M-130 0l60-34 120 6 70 40-50 36-130 8Z', '#241210', '#0E0605'),
      );
    }),
  ],
  winter: [
    sky(960, '#101A40', '#2A4680', '#7A9AC8', '#C8D8F0'),
    scene.stars(130, 800, '#FFFFFF'),
    scene.newMoon(190, 300, 4),
    peaks(830, 470, ['#4A6AA0', '#DCE8F8'], { seed: 2, count: 4 }),
    moveDown(200, scene.hills(660, '#A8BEE0', 3)),
    ...[30, 140, 250, 860, 960, 1060].map((x, index) =>
      scene.fir(x, 960 + (index % 2) * 30, 520 + (index % 3) * 70, '#1A3A4A'),
    ),
    shape(box(360, 740, 400, 220), '#6A3A22', '#3A1E14'),
    scene.times(6, (index) => line(`M360 ${760 + index * 36}H760`, '#2E160E', 5)),
    shape('M300 760L560 560 820 760Z', '#F4F8FF', '#B8CCE8'),
    ...[430, 600].map(
      (x) =>
        scene.glow(x + 45, 850, 200, '#FFB35C', 0.9) +
        shape(box(x, 800, 90, 90), '#FFE9A8', '#FFB35C') +
        line(`M${x + 45} 800V890M${x} 845H${x + 90}`, '#3A1E14', 7),
    ),
    ground(950, '#C8D8F0', '#4A5A88', '#0E1428'),
    shape(
      'M500 950C620 1060 300 1120 420 1260S760 1500 300 2160H860C1000 1560 560 1330 560 1240S760 1060 620 950Z',
      '#FFE3B0',
      '#7A8AB8',
      '#1A2240',
    ),
  ],
  space: [
    wall('#0A0A2C', '#2A1A62', '#5A2A8A', '#1A1244', '#05061A'),
    scene.stars(260, 1700, '#FFFFFF'),
    scene.glow(250, 620, 520, '#C05AE0', 0.5),
    scene.glow(860, 900, 520, '#3A8AFF', 0.45),
    emoji('ringed-planet', { x: 770, y: 430, size: 430, turn: -8 }),
    `<circle cx="190" cy="330" r="62" fill="#9FB0E0"/><circle cx="206" cy="318" r="62" fill="#0A0A2C" opacity=".45"/>`,
    place(160, 760, 5, silhouette('satellite', '#C8D4F8', { size: 26 })),
    shape('M-40 1060Q540 860 1120 1060V2160H-40Z', '#7A7AB8', '#2A2A5A', '#05061A'),
    ...[
      [200, 1090, 80],
      [620, 1010, 50],
      [860, 1120, 100],
      [430, 1180, 120],
    ].map(
      ([x, y, r]) =>
        `<ellipse cx="${x}" cy="${y}" rx="${r}" ry="${r * 0.28}" fill="#3A3A74"/><path d="M${x - r} ${y}a${r} ${r * 0.28} 0 0 0 ${r * 2} 0" fill="none" stroke="#B0B0E8" stroke-width="5"/>`,
    ),
  ],
  jungle: [
    wall('#0A2A20', '#1E6A3E', '#A8D07A', '#1E5A2E', '#06140C'),
    scene.glow(620, 480, 520, '#F4FFC0', 0.8),
    `<circle cx="640" cy="440" r="110" fill="#FBFFE0"/>`,
    ...[120, 330, 800, 980].map((x, index) =>
      scene.palm(x, 980, 480 + (index % 2) * 130, '#2A6A3E'),
    ),
    moveDown(240, scene.hills(690, '#1E5430', 2)),
    ...[200, 900].map((x) => scene.palm(x, 1060, 680, '#123A20')),
    scene.times(9, (index) =>
      line(
        `M${60 + index * 125} -10q${30 - index * 8} 150 0 ${220 + scene.seededNumber(index) * 260}`,
        '#123A20',
        11,
      ),
    ),
    ground(930, '#3A7A3A', '#123A1E', '#06140C'),
    shape(
      'M520 930C600 1040 330 1120 420 1280S720 1560 260 2160H900C960 1600 560 1360 560 1260S760 1040 620 930Z',
      '#E8FFC0',
      '#3A8A7A',
      '#0E3A34',
    ),
    mirrored(leaves(1330, ['#0E3A1A', '#1A5A2A'], 1)),
    mirrored(leaves(760, ['#1A5A2A', '#2E7A34', '#0E3A1A'], 0.95)),
    mirrored(leaves(120, ['#0E3A1A', '#1A5A2A'], 0.8)),
  ],
  sunset: [
    wall('#4A2060', '#B8406A', '#FF8A5A', '#FFD08A', '#5A2A4A', '#2A1030'),
    scene.glow(540, 800, 640, '#FFE08A', 0.9),
    `<circle cx="540" cy="780" r="180" fill="#FFF0B8"/>`,
    ...[
      [250, 420, 520],
      [800, 340, 620],
      [600, 560, 420],
    ].map(([x, y, long]) =>
      line(
        `M${x - long / 2} ${y}H${x + long / 2}M${x - long / 3} ${y + 34}H${x + long / 2.4}`,
        '#FFB08A',
        20,
        'opacity=".5"',
      ),
    ),
    ground(840, '#E8784A', '#7A3458', '#2A1030'),
    glints(540, 845, '#FFF0B8', 44),
    silhouette('sailboat', '#5A2048', { x: 810, y: 800, size: 130 }),
    shape('M-20 1130Q400 1010 1100 1180V2160H-20Z', '#A8643A', '#5A2E34', '#2A1030'),
    scene.palm(150, 1120, 760, '#2A1030'),
    scene.palm(40, 1160, 560, '#2A1030'),
    scene.palm(1010, 1180, 620, '#2A1030'),
  ],
  ice: [
    wall('#081C40', '#0E4A7A', '#4AB0D0', '#1A4A7A', '#06142A'),
    scene.stars(130, 700, '#FFFFFF'),
    ...[
      ['#5AF0C8', 330],
      ['#7AC8FF', 430],
      ['#B88AFF', 520],
    ]
      .map(([colour, y]) =>
        tube(
          `M-60 ${y}C200 ${Number(y) - 220} 380 ${Number(y) + 200} 640 ${Number(y) - 60}S960 ${Number(y) - 200} 1140 ${Number(y) - 40}`,
          String(colour),
          24,
        ),
      )
      .map((ribbon) => faint(0.45, ribbon)),
    peaks(880, 380, ['#3A7AB0', '#D8F4FF'], { seed: 4, count: 5 }),
    peaks(930, 210, ['#2A5A90', '#A8DCF4'], { seed: 8, count: 7 }),
    ground(920, '#BFE8F8', '#3A7AA8', '#06142A'),
    line(
      'M540 930L480 1130 640 1290 420 1560 700 1900M480 1130 200 1260-20 1300M640 1290 900 1360 1100 1330M420 1560 140 1700',
      '#F4FDFF',
      7,
      'opacity=".5"',
    ),
    mirrored(
      scene.times(5, (index) => {
        // Places five crystals from the left edge inwards, each lower than the one before: x runs
        // 20, 82, 144, 206, 268 while the height falls 330, 278, 226, 174, 122. Each is 80 units
        // wide at its foot but only 62 from the next, so they overlap without gaps. The last one
        // ends at 308 and its mirror image begins at 772, which leaves the middle open. A count
        // above seven would make the height negative and push the shoulders beneath the foot at
        // 1180.
        const [x, high] = [20 + index * 62, 330 - index * 52];
        // Two shapes make one crystal: the full pale outline, then a darker facet over its right
        // side. The facet repeats the outline's tip, right shoulder and right foot, so a change to
        // one of those points belongs in both paths. For index 0 the tip is at 20 800, the right
        // shoulder at 54 860 and the right foot at 60 1180. The facet has to come second, or the
        // outline would hide it.
        return (
          shape(
            `M${x - 40} 1180L${x - 24} ${1180 - high} ${x} ${1130 - high} ${x + 34} ${1190 - high} ${x + 40} 1180Z`,
            '#F4FDFF',
            '#5AA8D8',
          ) +
          shape(
            `M${x} ${1130 - high}L${x + 34} ${1190 - high} ${x + 40} 1180H${x + 6}Z`,
            '#8ACCEC',
            '#2A6A9A',
          )
        );
      }),
    ),
  ],
} satisfies Record<string, string[]>;
