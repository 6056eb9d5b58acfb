/*
 * Composes square covers from the same kind of layered SVG scenes as the wide backgrounds. Each
 * scene is a list of fragments, laid out in a space 1080 wide and 720 high and painted in order.
 * When a cover is drawn, its fragments are joined and moved left, so that only the middle square
 * remains. The drawers for houses, dancers and tiles choose their steps so that a row fits into
 * that square.
 */
import { emoji } from './emoji';
import * as scene from './levant';
import { canvas, type Picture, place, webp } from './picture';

/** A row of northern European houses with pointed gables. */
const gables = (left: number, base: number, colours: string[]) =>
  colours
    .map((colour, index) => {
      // The step equals the width of a house, so the walls touch. Four houses from 560 end at 896,
      // just inside the visible part.
      const x = left + index * 84;
      // Three heights take turns. With a base of 600 the walls start at 410, 376 and 342, and the
      // fourth house is back at 410.
      const top = base - 190 - (index % 3) * 34;
      // One floor of each house is dim, where the sum of floor and index divides by 3: the top
      // floor of the first house, the lowest of the second and the middle one of the third.
      const windows = [0, 1, 2].flatMap((floor) =>
        [18, 50].map(
          (across) =>
            `<rect x="${x + across}" y="${top + 20 + floor * 52}" width="16" height="28" rx="2" fill="#FFD98C" opacity="${(floor + index) % 3 ? 0.75 : 0.2}"/>`,
        ),
      );
      // The walls run down to 720 whatever `base` is, so `base` only sets how high a house reaches
      // and no gap can open below it.
      return `<path fill="${colour}" d="M${x} 720V${top}L${x + 42} ${top - 62} ${x + 84} ${top}V720Z"/>${windows.join('')}`;
    })
    .join('');

/** Friends in a row who dance hand in hand. */
const dancers = (colours: string[]) =>
  colours
    .map((colour, index) => {
      // Every second dancer wears a skirt, beginning with the second.
      const skirt = index % 2;
      // The skirt is a filled shape and switches off the thick outline of the group, which would
      // swell it. The trousers need that outline, since it gives the legs their width.
      const legs = skirt
        ? `<path stroke="none" d="M-14-10H14L40 112Q0 128-40 112Z"/>`
        : '<path d="M-7 10-10 64-8 124M7 10 34 52 24 94"/>';
      // The hands are 56 to each side and the dancers 116 apart, which leaves 4 between two hands.
      // The round ends of the arms add 7 each and close that gap, so a wider step would part the
      // dancers.
      return `<g transform="translate(${250 + index * 116} 470)" fill="${colour}" stroke="${colour}" stroke-width="19" stroke-linecap="round" stroke-linejoin="round">
        <path d="M0-50V4" stroke-width="36"/>${legs}<path d="M-8-56-56-16M8-56 56-16" stroke-width="14" fill="none"/>
        <circle cy="-104" r="25" stroke="none"/></g>`;
    })
    .join('');

/** Floor tiles as in an old house, in several pairs of colours. */
const tiles = (colours: [ground: string, flower: string][]) =>
  Array.from({ length: 16 }, (_, index) => {
    // With five pairs, a step to the right or down moves the choice by 3, so tiles side by side or
    // above each other never match. The first row takes pairs 0, 3, 1 and 4, and the second starts
    // at 3. With three pairs, a whole row would be alike.
    const [ground, flower] = colours[(index * 3 + Math.floor(index / 4)) % colours.length];
    const petals = [0, 90, 180, 270].map(
      (turn) => `<path transform="rotate(${turn})" d="M0 0C-34-26-26-62 0-80 26-62 34-26 0 0Z"/>`,
    );
    // Each tile holds only a quarter of the corner ornament, and the four tiles that meet at a
    // point complete it.
    const corners = [0, 90, 180, 270].map(
      (turn) => `<path transform="rotate(${turn})" d="M-88-88H-42L-48-48-88-42Z"/>`,
    );
    // Tiles of 176 at a step of 180 leave joints of 4, where the background shows. The grid covers
    // 182 to 898 across and 2 to 718 down, which fills the visible square.
    return `<g transform="translate(${270 + (index % 4) * 180} ${90 + Math.floor(index / 4) * 180})">
      <rect x="-88" y="-88" width="176" height="176" rx="6" fill="${ground}"/>
      <g fill="${flower}">${petals.join('')}</g><g fill="${flower}" opacity=".5">${corners.join('')}</g>
      <circle r="15" fill="${ground}"/></g>`;
  }).join('');

/** A guest house of the marshes, built of bundled reeds. */
const reedHouse = `<path fill="#C98A4E" d="M540 474V350C540 230 860 230 860 350V474Z"/>
  <path fill="#5A3328" d="M650 474V400C650 340 750 340 750 400V474Z"/>
  ${[0, 40, 80].map((inset) => `<path d="M${540 + inset} 474V${350 - inset * 0.1}C${540 + inset} ${230 + inset * 0.5} ${860 - inset} ${230 + inset * 0.5} ${860 - inset} ${350 - inset * 0.1}V474" fill="none" stroke="${inset ? '#8A5438' : '#F2C27A'}" stroke-width="${inset ? 7 : 16}"/>`).join('')}`;

/**
 * Colours for the airplane in `away`. Two of the values, `#3355B8` and `#8FA8F2`, also occur in
 * the sky of that scene, so change them together.
 */
const pale = {
  '#cdc4d6': '#FFFFFF',
  '#0084ce': '#B9CBFF',
  '#00a6ed': '#3355B8',
  '#9b9b9b': '#8FA8F2',
};

/**
 * The app shows these as squares with a title at the bottom. What matters has to lie between 180
 * and 900 across, and above the title.
 */
const scenes: Record<string, string[]> = {
  'who-among-us': [
    scene.sky('#7A1F3A', '#D9483F', '#8A2036'),
    '<path d="M500-20H580L790 720H290Z" fill="#FFE3A3" opacity=".3"/>',
    scene.glow(540, 380, 300, '#FFD98C', 0.7),
    scene.company(540, 560, 8.6, ['#5A1830', '#6E1E36', '#5A1830', '#6E1E36', '#5A1830']),
    scene.company(540, 650, 11, ['#3A1028', '#4A142E', '#FFD98C', '#4A142E', '#3A1028']),
    emoji('white-question-mark', { size: 92, x: 540, y: 602, colours: { '#9b9b9b': '#A82A38' } }),
  ],
  away: [
    scene.sky('#14225C', '#3355B8', '#8FA8F2'),
    scene.stars(90, 420),
    scene.newMoon(760, 170, 4.6),
    '<path d="M200 470C330 250 480 190 640 290" fill="none" stroke="#fff" stroke-width="7" stroke-dasharray="3 22" stroke-linecap="round" opacity=".8"/>',
    emoji('airplane', { size: 130, x: 690, y: 330, turn: 72, colours: pale }),
    scene.town(590, '#24409A', { seed: 5, tall: 140 }),
    scene.town(670, '#152866', { seed: 3, tall: 120 }),
  ],
  secondgen: [
    scene.sky('#2A1560', '#6A45BF', '#D79AE0'),
    scene.stars(60, 260),
    scene.newMoon(540, 150, 4),
    scene.town(610, '#6A2F72', { seed: 5, tall: 190 }),
    gables(560, 600, ['#5A34AE', '#472691', '#6B42C2', '#3B1F7E']),
    scene.bulbs([180, 250], [900, 220], 70, ['#FFD27A', '#8DF5DD', '#FF9E8F']),
  ],
  mixed: [
    '<rect width="1080" height="720" fill="#0E4F49"/>',
    tiles([
      ['#1F8F7C', '#D8FFF2'],
      ['#F2E3C4', '#D9583F'],
      ['#14635C', '#F2B84B'],
      ['#F2E3C4', '#1F6E8F'],
      ['#2AA88E', '#0F4F4C'],
    ]),
  ],
  ramadan: [
    scene.sky('#3A1F4F', '#B5662E', '#F2B84B', '#F2B84B'),
    scene.stars(50, 220),
    scene.newMoon(640, 210, 8),
    scene.town(560, '#7A3F3A', { seed: 5, tall: 150 }),
    scene.town(660, '#3F2038', { seed: 2, tall: 130 }),
    scene.hangingLantern(330, 260, 8),
  ],
  wedding: [
    scene.sky('#5A1436', '#C2374A', '#F28A6B'),
    scene.glow(540, 400, 420, '#FFD98C', 0.55),
    scene.bulbs([150, 70], [930, 70], 60, ['#FFE3A3']),
    scene.jasmine(170, 120, 1.2, 20),
    `<g transform="translate(1080 0) scale(-1 1)">${scene.jasmine(170, 120, 1.2, 20)}</g>`,
    '<path d="M0 590Q540 572 1080 590V720H0Z" fill="#2E0A24"/>',
    dancers(['#3F0F2C', '#FFF4E0', '#3F0F2C', '#6B1838', '#3F0F2C', '#FFD98C']),
  ],
  iraqi: [
    scene.sky('#154A6B', '#3F93A8', '#F2C27A', '#F2A05F'),
    place(420, 330, 90, '<circle r="1" fill="#FFE9B8"/>'),
    scene.glow(420, 330, 260, '#FFE3A3', 0.6),
    reedHouse,
    '<path d="M0 470H1080V720H0Z" fill="#1D6478"/>',
    '<path d="M330 500H510M360 530H480M390 560H450M640 510H780M600 620H860M230 640H420" stroke="#FFE3A3" stroke-width="7" stroke-linecap="round" opacity=".55"/>',
    scene.palm(250, 500, 250, '#123F3F'),
    scene.palm(325, 490, 180, '#1A5250'),
    scene.palm(850, 500, 210, '#123F3F'),
    '<path d="M420 590C470 640 610 640 680 575 640 610 480 610 420 590Z" fill="#3A2430"/><path d="M550 612V500" stroke="#3A2430" stroke-width="7"/><path d="M558 505C620 530 630 570 622 596H558Z" fill="#FFF4E0"/>',
  ],
};

export const covers: Picture[] = Object.entries(scenes).map(([id, parts]) => ({
  file: `packages/ui/assets/covers/cover-${id}.webp`,
  // Moving everything left by 180 brings 180 to 0 and 900 to 720, the width of the square.
  // Whatever lies outside that range is cut off.
  draw: () =>
    webp(
      canvas([640, 640], `<g transform="translate(-180)">${parts.join('')}</g>`, [720, 720]),
      82,
    ),
}));
