/*
 * Builds the indoor scenes as lists of SVG strings, which are joined in order and drawn as one
 * picture each. Earlier strings lie further back: first the wall, then windows and furniture, and
 * later the ground, which covers whatever hangs below its top edge. Coordinates are scene units,
 * with 1080 as the full width used here. The helpers at the top draw pieces too detailed to write
 * inside a scene, and everything is computed once, on import.
 */
import { palette } from '@/packages/ui/palette';
import { emoji } from '@/tools/art/emoji';
import { star } from '@/tools/art/icon-shapes';
import * as scene from '@/tools/art/levant';
import { place } from '@/tools/art/picture';
import {
  arch,
  box,
  carpet,
  cog,
  curtain,
  faint,
  floor,
  ground,
  line,
  mirrored,
  moveDown,
  outlook,
  pane,
  pendant,
  shape,
  sky,
  wall,
} from '@/tools/art/stage';

const { gold } = palette;

/**
 * Each tile holds two squares around its centre, one turned by 45 degrees, which together form an
 * eight-pointed star. At size 90 the squares are 45 wide, and the turned one reaches about 32 from
 * the centre, inside the tile's 45, so no point is cut off. Two scenes can share the id `lattice`
 * because each becomes an SVG of its own.
 */
const lattice = (colour: string, size = 90) =>
  `<pattern id="lattice" width="${size}" height="${size}" patternUnits="userSpaceOnUse"><g transform="translate(${size / 2} ${size / 2})" fill="none" stroke="${colour}" stroke-width="3">
    ${[0, 45].map((turn) => `<path transform="rotate(${turn})" d="${box(-size / 4, -size / 4, size / 2, size / 2)}"/>`).join('')}</g></pattern>
  <path fill="url(#lattice)" d="${box(0, 0, 1080, 1400)}"/>`;

/**
 * Draws one bookcase 350 wide with its left edge at `x`. The library uses 0 and 730, so the second
 * ends exactly at 1080. `colours` must not be empty, because its length is the divisor that picks
 * a colour.
 */
const shelves = (x: number, colours: string[]) =>
  scene.times(9, (row) => {
    // The line on which the books stand and where the plank begins: row 2 gives 300 + 340 = 640.
    const foot = 300 + row * 170;
    const books = scene.times(15, (index) => {
      // The factor 17 is larger than the 15 books in a row, so no two books of a bookcase share a
      // seed. Adding `x` gives the second bookcase other seeds than the first.
      const chance = scene.seededNumber(row * 17 + index + x);
      // A chance of 0.5 gives a height of 115. Rows are 170 apart and a plank takes 16, so heights
      // up to 154 fit.
      const high = 92 + chance * 46;
      // Multiplying by 97 before the remainder lets books of almost equal height differ in colour:
      // with six colours, 0.50 gives 48 and colour 0, while 0.51 gives 49 and colour 1. The top is
      // `foot - high` because y grows downwards.
      return `<path fill="${colours[Math.floor(chance * 97) % colours.length]}" d="${box(x + 10 + index * 22, foot - high, 20, high)}"/>`;
    });
    return `${books}<path fill="#6A3E20" d="${box(x, foot, 350, 16)}"/>`;
  });

/**
 * The rod drops from the top edge to `y`. Two half ellipses hang from their ends like bowls, the
 * wider at `y` and the smaller 90 higher. The sweep flag 0 makes them curve down; 1 would turn
 * them into arches.
 */
const chandelier = (x: number, y: number, metal: string) =>
  line(`M${x} 0V${y}`, metal, 8) +
  [190, 110]
    .map((half, tier) =>
      line(`M${x - half} ${y - tier * 90}a${half} ${half * 0.55} 0 0 0 ${half * 2} 0`, metal, 10),
    )
    .join('') +
  [-190, -110, 0, 110, 190]
    .map((away, index) => {
      // Sets each candle on its arm. With `y` at 420 the outer two stand at 410, the next two at
      // 420 + 66 - 160 = 326, near the ends of the upper arm, and the middle one at 504, close to
      // the bottom of the lower bowl.
      const foot = y + (index === 2 ? 84 : index % 2 ? 66 : -10) - (index % 2 ? 160 : 0);
      // The glow is centred 40 above the foot, near the tip of the candle, which is 44 high. It
      // comes first so that the candle stays crisp on top of it.
      return `${scene.glow(x + away, foot - 40, 110, '#FFF0B8', 0.8)}${line(`M${x + away} ${foot}v-44`, '#FFF8E0', 12)}`;
    })
    .join('');

/** The long seat that runs along the wall of a guest room, with a woven border. */
const mattress = (top: number) =>
  shape(box(0, top, 1080, 110), '#2A9480', '#1B6E5E') +
  shape(box(0, top + 110, 1080, 120), '#8A2F3A', '#4E1B28') +
  line(`M0 ${top + 110}H1080M0 ${top + 222}H1080`, '#E8C48A', 6) +
  scene.times(18, (index) => {
    // Steps of 60 with half a step as the margin let 18 diamonds fill the width of 1080 evenly.
    const x = index * 60 + 30;
    // A diamond reaches 22 to each side, so the one at 150 runs from 128 to 172 and leaves a gap
    // before the next. Its middle at `top + 166` lies halfway between the two border lines at 110
    // and 222.
    return line(
      `M${x} ${top + 136} ${x + 22} ${top + 166} ${x} ${top + 196} ${x - 22} ${top + 166}Z`,
      '#E8C48A',
      5,
    );
  });

/** Scenes behind the card table, inside buildings or a train. */
export const indoors = {
  classic: [
    wall('#2C2F74', '#20225A', '#12143C'),
    faint(0.1, lattice('#8FA0FF')),
    outlook(
      arch(540, 150, 660, 980),
      '#D9A644',
      14,
      sky(950, '#141A4A', '#3C3A8C', '#C4688A', '#F2A05F'),
      scene.stars(60, 500),
      scene.newMoon(700, 370, 4),
      moveDown(170, scene.town(600, '#3A2A70', { seed: 3, tall: 220 })),
      moveDown(260, scene.town(690, '#181848', { seed: 8 })),
    ),
    mirrored(scene.hangingLantern(105, 420, 5)),
    ground(980, '#1E2052', '#0F1233'),
    ...[-70, 150, 370, 590, 810, 1030].map((x, index) =>
      shape(pane(x, 900, 200, 170, 40), ['#C8503F', '#D9A644'][index % 2]!, '#7A2F2A'),
    ),
    mattress(1010),
    carpet(1280, ['#8A2F3A', '#1F4A6A', '#E8C48A']),
  ],
  gold: [
    wall('#1E180C', '#14100A', '#050403'),
    scene.glow(540, 420, 620, '#FFC940', 0.45),
    scene.times(25, (ray) => {
      // The angle from straight up, in radians. Ray 12 points straight up, and neighbours are 180
      // / 25 = 7.2 degrees apart, so 12 steps to a side reach 86.4 degrees and stay just above the
      // horizon.
      const turn = ((ray - 12) * Math.PI) / 25;
      // Sine gives the sideways part and cosine the height, subtracted because y grows downwards.
      // Ray 12 ends at 540 0, and ray 13 at about 653 7. All start at 540 900, where the ground
      // begins, and even rays are thicker than odd ones.
      return line(
        `M540 900L${540 + Math.sin(turn) * 900} ${900 - Math.cos(turn) * 900}`,
        '#C9962E',
        ray % 2 ? 3 : 8,
        'opacity=".7"',
      );
    }),
    ...[180, 330, 480].map((radius) =>
      line(`M${540 - radius} 900a${radius} ${radius} 0 0 1 ${radius * 2} 0`, '#FFD86A', 7),
    ),
    mirrored(
      shape(box(0, 0, 170, 1000), '#0A0806', '#1A140A') +
        scene.times(5, (index) => line(`M${24 + index * 31} 0V1000`, '#C9962E', 5)) +
        shape(box(0, 860, 200, 50), '#E8B848', '#7A5410'),
    ),
    ground(900, '#2A200E', '#050403'),
    floor(900, '#C9962E', { rows: 16, rest: 'opacity=".16"' }),
  ],
  salon: [
    wall('#3A1C2C', '#2A1422', '#120C18'),
    scene.times(14, (index) => (index % 2 ? '' : shape(box(0, index * 76, 1080, 76), '#7A4A44'))),
    ...[190, 540, 890].map((x) =>
      outlook(
        arch(x, 330, 290, 1000),
        '#E8C078',
        12,
        wall('#0E3A44', '#1E6A6A', '#0A2A34'),
        scene.stars(60, 700),
        scene.cypress(x, 1000, 420, '#0A2E34'),
      ),
    ),
    ...[365, 715].map((x) => scene.hangingLantern(x, 330, 5.4)),
    ground(1000, '#4A2432', '#120C18'),
    floor(1000, '#E8D0B0', { rows: 16, rest: 'opacity=".22"' }),
    shape('M380 1130H700L650 1230H430Z', '#E8DCC8', '#8A7A74'),
    shape('M400 1130Q540 1090 680 1130 540 1160 400 1130Z', '#3FB0B0'),
    line('M540 1120V960M540 960Q470 940 460 1110M540 960Q610 940 620 1110', '#BFF0F0', 7),
    mirrored(scene.jasmine(-20, 150, 2, 20)),
  ],
  library: [
    wall('#3A2214', '#24140C', '#140C08'),
    shelves(0, ['#7A2A22', '#2E5A3A', '#B8913E', '#3A3A5A', '#8A5A34', '#5A1E2A']),
    shelves(730, ['#7A2A22', '#2E5A3A', '#B8913E', '#3A3A5A', '#8A5A34', '#5A1E2A']),
    outlook(
      arch(540, 200, 330, 960),
      '#B8913E',
      14,
      wall('#16204A', '#3A4A7A', '#8A7A7A'),
      scene.stars(60, 700),
      scene.newMoon(580, 430, 4),
      moveDown(240, scene.town(680, '#1A1C3A', { seed: 4 })),
    ),
    line('M540 200V960M375 560H705M375 760H705', '#8A6A2E', 8),
    line(
      'M250 200 130 1180M330 200 220 1180M238 320H322M224 440H310M210 560H297M194 690H284M180 820H270M162 950H254',
      '#A8743A',
      14,
    ),
    ground(1150, '#4A2A18', '#140C08'),
    floor(1150, '#5A341E', { rest: 'opacity=".5"' }),
    carpet(1290, ['#28502F', '#5A1E1A', '#D8B050']),
    scene.glow(540, 1020, 420, '#FFD98A', 0.8),
    shape(box(380, 1120, 320, 30), '#6A3E20'),
    line('M540 1120V1010', '#D8B050', 12),
    shape('M440 1016C450 950 630 950 640 1016Z', '#3FA06A', '#14583A'),
  ],
  train: [
    wall('#6A2E1C', '#4A1E12', '#24100A', '#120806'),
    scene.times(10, (index) => line(`M${index * 120} 0V1100`, '#3A160C', 5)),
    ...[60, 570].map((x) =>
      outlook(
        pane(x, 300, 450, 560, 60),
        '#D8A850',
        16,
        wall('#141C44', '#3A4A8A', '#8A7AA0'),
        scene.stars(80, 640),
        x < 100 ? scene.newMoon(320, 460, 3.6) : '',
        moveDown(80, scene.hills(620, '#2A3468', x), scene.hills(700, '#141A3E', x + 3)),
      ),
    ),
    mirrored(
      `<g transform="translate(0 270)">${curtain(200, 640, ['#7A1E28', '#B84048'], '#F0C060')}</g>`,
    ),
    line('M0 200H1080M0 236H1080', '#D8A850', 10),
    pendant(540, 190, '#8A5A20', '#FFE3A3'),
    mirrored(
      shape(pane(-40, 940, 440, 420, 70), '#9A2E38', '#4A1018') +
        scene.times(3, (index) => line(`M${90 + index * 95} 980V1300`, '#5A141E', 7)),
    ),
    shape(box(400, 1020, 280, 26), '#A8643A'),
    emoji('teapot', {
      x: 540,
      y: 965,
      size: 120,
      colours: { '#f8312f': gold, '#ca0b4a': '#C9822F' },
    }),
    ground(1360, '#4A1E12', '#120806'),
    carpet(1400, ['#5A1A24', '#2A0E14', '#D8A850']),
  ],
  steam: [
    wall('#3A2416', '#6A4022', '#3A2214', '#100A06'),
    scene.glow(540, 560, 560, '#FFB35C', 0.7),
    cog(130, 380, 220, '#5A3620', '#3A2416'),
    cog(980, 330, 170, '#6A4226', '#3A2416'),
    cog(930, 830, 250, '#4E2E1A', '#3A2416'),
    cog(150, 850, 190, '#6A4226', '#3A2416'),
    `<circle cx="540" cy="560" r="280" fill="#FBF0D0"/><circle cx="540" cy="560" r="290" fill="none" stroke="#C87A3E" stroke-width="44"/><circle cx="540" cy="560" r="290" fill="none" stroke="#F0C060" stroke-width="8"/>`,
    scene.times(
      12,
      (hour) =>
        `<path transform="rotate(${hour * 30} 540 560)" d="${box(532, 320, 16, hour % 3 ? 34 : 62)}" fill="#3A2416"/>`,
    ),
    line('M540 560 430 480M540 560 660 400', '#3A2416', 20),
    ...[30, 1050].map(
      (x) => line(`M${x} -20V1140`, '#8A4E26', 44) + line(`M${x - 8} -20V1140`, '#E89A5A', 8),
    ),
    line('M0 1060H1080', '#B0622E', 54) + line('M0 1048H1080', '#F0B070', 9),
    ...[200, 540, 880].map(
      (x) =>
        `<circle cx="${x}" cy="1060" r="62" fill="#FBF0D0" stroke="#C87A3E" stroke-width="16"/>${line(`M${x} 1066l${(x % 7) * 8 - 20}-34`, '#B8261A', 8)}`,
    ),
    ground(1150, '#4A2C18', '#100A06'),
    floor(1150, '#6A4022', { rows: 12, rest: 'opacity=".4"' }),
  ],
  emerald: [
    wall('#0E4A30', '#0A3824', '#03140C'),
    faint(0.25, lattice('#E8C86A', 120)),
    outlook(
      arch(540, 230, 520, 980),
      '#E8C05A',
      20,
      sky(980, '#06281C', '#1E8A5A', '#E8D08A'),
      scene.stars(70, 640),
      ...[340, 440, 640, 740].map((x, index) =>
        scene.cypress(x, 1000, 420 - (index % 3) * 70, '#0A3A28'),
      ),
    ),
    mirrored(curtain(330, 1080, ['#0A5A38', '#2A9A66'], '#FFD86A')),
    shape(
      'M-20-20H1100V130Q1010 250 920 130 825 250 730 130 635 250 540 130 445 250 350 130 255 250 160 130 70 250-20 130Z',
      '#1A7A4E',
      '#08482C',
    ),
    line(
      'M-20 134Q70 254 160 134 255 254 350 134 445 254 540 134 635 254 730 134 825 254 920 134 1010 254 1100 134',
      '#FFD86A',
      12,
    ),
    chandelier(540, 420, '#FFD86A'),
    ground(980, '#0E4A30', '#03140C'),
    floor(980, '#E8D8A0', { rows: 16, rest: 'opacity=".2"' }),
  ],
  silver: [
    wall('#2A3248', '#1A2032', '#06080E'),
    ...[170, 540, 910].map((x, index) =>
      outlook(
        arch(x, index === 1 ? 190 : 320, 300, 1000),
        '#DCE4F0',
        12,
        wall('#E8F0FA', '#8A98B4', '#3A4660'),
        faint(
          0.5,
          shape(
            `M${x - 200} 900L${x + 90} 200H${x + 150}L${x - 100} 1000ZM${x - 60} 1000L${x + 190} 400V520L${x} 1000Z`,
            '#FFFFFF',
          ),
        ),
      ),
    ),
    ...[355, 725].map(
      (x) =>
        scene.glow(x, 470, 240, '#F4FAFF', 0.8) +
        place(x, 470, 1, star(46, '#FFFFFF') + line('M0-470V-40', '#C8D0DE', 4)),
    ),
    ground(1000, '#4A566E', '#06080E'),
    floor(1000, '#E6F0FF', { rows: 16, rest: 'opacity=".18"' }),
  ],
} satisfies Record<string, string[]>;
