import { seededNumber, times } from './levant';
import { type Picture, place } from './picture';
import { faint } from './stage';
import {
  around,
  bent,
  blend,
  boards,
  brushed,
  clouds,
  drawSurface,
  pebbles,
  spots,
  type Surface,
  unit,
  weave,
} from './surface';

const at = (x: number, y: number, art: string, turn = 0) => place(x, y, 1, art, turn);

/** The star of two squares that tiles, rugs and inlaid wood share. */
const khatam = (size: number, fill: string) =>
  [0, 45]
    .map(
      (turn) =>
        `<rect x="${-size}" y="${-size}" width="${size * 2}" height="${size * 2}" fill="${fill}" transform="rotate(${turn})"/>`,
    )
    .join('');

const diamond = (width: number, height: number, fill: string) =>
  `<path fill="${fill}" d="M0 ${-height}L${width} 0 0 ${height} ${-width} 0Z"/>`;

/** Diagonal stripes, `count` of them to a tile. */
const leaning = (count: number, colour: string, share = 0.5) => {
  const step = unit / count;
  return `<g fill="${colour}">${times(count * 2, (index) => {
    const x = (index - count) * step;
    return `<path d="M${x} ${unit}L${x + unit} 0H${x + unit + step * share}L${x + step * share} ${unit}Z"/>`;
  })}</g>`;
};

/** A tulip between its leaves, as silk weavers draw it. */
const tulip = (colour: string, inner: string) =>
  `<path fill="${inner}" d="M0-27C10-17 11-2 0 11-11-2-10-17 0-27Z"/>${[1, -1]
    .map(
      (side) =>
        `<path fill="${colour}" transform="scale(${side} 1)" d="M1 12C17 7 21-8 17-21 9-15 3-4 1 12ZM0 14C9 14 18 20 21 33 10 32 2 26 0 14Z"/>`,
    )
    .join('')}`;

const scroll = (colour: string, width: number) =>
  `<path fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" d="M0 32C0 16 12 8 20 12 27 16 25 27 17 26 12 25 12 19 16 18M0 32C0 48 12 56 20 52 27 48 25 37 17 38 12 39 12 45 16 46M32 0C48 0 56 12 52 20M32 64C48 64 56 52 52 44"/>`;

const nap = blend([spots(128), 0.5], [spots(64, 64, 4), 0.3], [clouds(4), 0.2]);
const pile = blend([spots(128), 0.35], [clouds(3), 0.65]);
const grit = blend([spots(128), 0.55], [clouds(6), 0.45]);
const hide = blend([bent(pebbles(22, 1.6), 0.05), 0.6], [clouds(5), 0.4]);
const knots = blend([weave(64), 0.7], [spots(64), 0.3]);

const felts: Record<string, Surface> = {
  felt: { colours: ['#0F5A36', '#2FA568', '#7BE0A8'], shape: nap, relief: 0.7 },
  plumrug: {
    colours: ['#3A1028', '#8A3A5C'],
    shape: knots,
    pattern: around(
      at(
        64,
        64,
        khatam(27, '#C98A4A') +
          khatam(22, '#5A1C3A') +
          khatam(13, '#E8C48A') +
          diamond(8, 8, '#1E6E6A'),
      ) +
        at(0, 0, diamond(30, 30, '#B8605A') + diamond(22, 22, '#3A1028') + khatam(8, '#E8C48A')) +
        [at(64, 0, diamond(9, 9, '#3FA89A')), at(0, 64, diamond(9, 9, '#3FA89A'))].join(''),
    ),
  },
  redwool: {
    colours: ['#5A120C', '#B83A28'],
    shape: knots,
    pattern: `<path fill="#1A0E0C" d="M0 8H128V40H0ZM0 86H128V92H0ZM0 104H128V110H0Z"/><path fill="#F0DEB8" d="M0 5H128V8H0ZM0 40H128V43H0ZM0 96H128V100H0Z"/>
      ${times(8, (index) => at(index * 16 + 8, 24, diamond(7, 12, '#F0DEB8') + diamond(3.5, 6, '#B83A28')))}
      ${times(8, (index) => `<path fill="#E8923C" d="M${index * 16} 76L${index * 16 + 8} 62 ${index * 16 + 16} 76Z"/>`)}`,
  },
  grass: {
    colours: ['#0E4A18', '#2E8E3A', '#8ADF72'],
    shape: blend([spots(128, 28), 0.65], [spots(64, 16, 5), 0.35]),
    relief: 1.2,
    pattern: '<path fill="#B8FF9A" opacity=".16" d="M0 0H128V64H0Z"/>',
    raised: 0,
  },
  carbon: {
    colours: ['#08070F', '#2A2740', '#6A6688'],
    shape: (x, y) => {
      const [column, row] = [Math.floor(x * 32), Math.floor(y * 32)];
      const across = (column + row) % 4 < 2;
      return 0.15 + 0.7 * Math.sin(Math.PI * (((across ? y : x) * 32) % 1)) * (across ? 1 : 0.5);
    },
  },
  sand: {
    colours: ['#2A7A80', '#8ACCC0', '#F0F4D8'],
    shape: blend([bent((_, y) => Math.sin(y * Math.PI * 16) * 0.5 + 0.5, 0.16), 0.5], [grit, 0.5]),
    relief: 1.3,
  },
  obsidian: {
    colours: ['#0A0504', '#2C1C1A', '#6A4A44'],
    shape: blend([bent(pebbles(5, 1.4), 0.12), 0.6], [clouds(4), 0.3]),
    relief: 5,
  },
  velvet: { colours: ['#0E0C10', '#3E3A44', '#8A8494'], shape: pile, relief: 0.5 },
  crimson: {
    colours: ['#5A0C18', '#B02C3C', '#E06A6A'],
    shape: blend([weave(64), 0.5], [clouds(3), 0.5]),
    relief: 0.8,
    pattern: faint(
      0.3,
      around(at(32, 34, tulip('#F08A7A', '#7A1424')) + at(96, 98, tulip('#F08A7A', '#7A1424'))),
    ),
    raised: 0.4,
  },
  sailcloth: {
    colours: ['#14305A', '#4A7AB0', '#B8D4EC'],
    shape: blend([weave(48), 0.75], [spots(4, 64), 0.25]),
    pattern: '<path fill="#F4EEDC" opacity=".75" d="M0 30H128V33H0ZM0 37H128V38H0Z"/>',
  },
  plaid: {
    colours: ['#123A30', '#3E7A64'],
    shape: knots,
    pattern: `<g fill="#C8323A" opacity=".6"><path d="M0 16H128V48H0ZM16 0H48V128H16Z"/></g>
      <g fill="#0A1E1C" opacity=".55"><path d="M0 80H128V104H0ZM80 0H104V128H80Z"/></g>
      <g fill="#F6E6C0" opacity=".85"><path d="M0 31H128V33H0ZM31 0H33V128H31ZM0 91H128V93H0ZM91 0H93V128H91Z"/></g>`,
    raised: 0,
  },
  brocade: {
    colours: ['#5A1426', '#9A2E40', '#C85A60'],
    shape: blend([weave(64), 0.6], [spots(4, 128), 0.4]),
    pattern: around(
      at(32, 30, tulip('#E8C078', '#F2A58A')) +
        at(96, 94, tulip('#E8C078', '#F2A58A')) +
        at(96, 30, khatam(7, '#3FA8A0')) +
        at(32, 94, khatam(7, '#3FA8A0')),
    ),
  },
  leather: { colours: ['#10301A', '#2E6A3E', '#6AA872'], shape: hide, relief: 1.6 },
  nebula: {
    colours: ['#0A0824', '#2A1C6A', '#7A4AC0', '#E89AE0'],
    shape: bent(clouds(2), 0.5),
    relief: 0,
    pattern: times(46, (index) => {
      const [x, y, size] = [0, 0.3, 0.6].map((part) => seededNumber(index + part));
      return `<circle cx="${4 + x * 120}" cy="${4 + y * 120}" r="${0.4 + size * 0.8}" fill="#F4F0FF"/>`;
    }),
    raised: 0,
  },
  grid: {
    colours: ['#12062A', '#2E1250'],
    shape: clouds(3),
    relief: 0,
    pattern: `<g fill="none" stroke="#FF4FD8">${[6, 3, 1].map((width, index) => `<path stroke-width="${width}" opacity="${[0.16, 0.3, 1][index]}" d="M0 16H128M0 48H128M0 80H128M0 112H128M16 0V128M48 0V128M80 0V128M112 0V128"/>`).join('')}</g>
      <g fill="#7CF8FF">${times(16, (index) => `<circle cx="${16 + (index % 4) * 32}" cy="${16 + Math.floor(index / 4) * 32}" r="2"/>`)}</g>`,
  },
  frosting: {
    colours: ['#F07CB0', '#FFA8D0', '#FFD8EA'],
    shape: bent((x, y) => Math.sin((x + y) * Math.PI * 8) * 0.5 + 0.5, 0.2),
    relief: 1.4,
    pattern: around(
      times(22, (index) =>
        at(
          (index * 47) % 128,
          (index * 29 + index * index * 7) % 128,
          `<rect x="-4" y="-1.3" width="8" height="2.6" rx="1.3" fill="${['#FFFFFF', '#7CF2D0', '#FFE46A', '#8A6AFF'][index % 4]}"/>`,
          index * 67,
        ),
      ),
    ),
  },
  moss: {
    colours: ['#0E300C', '#3A7A24', '#A8D85A'],
    shape: blend([pebbles(28, 1.2), 0.45], [clouds(5), 0.55]),
    relief: 1.6,
  },
  plush: {
    colours: ['#4A0E18', '#9A2E3A', '#D86A6A'],
    shape: pile,
    relief: 0.6,
    pattern: faint(
      0.6,
      around(
        times(8, (index) =>
          at(16 + (index % 4) * 32, index < 4 ? 32 : 96, diamond(6, 6, '#F0C070')),
        ) + times(8, (index) => at((index % 4) * 32, index < 4 ? 0 : 64, diamond(3, 3, '#F0C070'))),
      ),
    ),
  },
  beachsand: {
    colours: ['#9A5A2E', '#E0A468', '#FFE4B0'],
    shape: blend(
      [grit, 0.65],
      [bent((x, y) => Math.sin((y + x) * Math.PI * 6) * 0.5 + 0.5, 0.3), 0.35],
    ),
    relief: 1.2,
  },
  icefloe: {
    colours: ['#D4F0FA', '#84C4E2', '#56A4CE', '#4A98C4'],
    shape: blend([bent(pebbles(4, 5), 0.06), 0.8], [clouds(6), 0.2]),
    relief: 0.8,
  },
  oldleather: {
    colours: ['#2A160A', '#7A5232', '#C0946A'],
    shape: hide,
    relief: 1.8,
    pattern:
      '<path d="M0 10H128M0 118H128M10 0V128M118 0V128" stroke="#E8B878" stroke-width="1.6" stroke-dasharray="5 3" opacity=".7"/><path d="M0 0H128M0 0V128" stroke="#140A04" stroke-width="3"/>',
  },
  greenvelvet: {
    colours: ['#04301C', '#14724A', '#5AC890'],
    shape: pile,
    relief: 0.6,
    pattern: faint(
      0.5,
      around(
        at(64, 64, khatam(9, '#E8C86A')) +
          at(0, 0, khatam(9, '#E8C86A')) +
          '<path d="M0 64L64 0 128 64 64 128Z" fill="none" stroke="#E8C86A" stroke-width="1.5"/>',
      ),
    ),
  },
  graphite: { colours: ['#20242E', '#5A6274', '#A8B2C6'], shape: brushed(), relief: 0.6 },
};

const rims: Record<string, Surface> = {
  walnut: { colours: ['#24100A', '#7A4626', '#C08A58'], shape: boards(4, 1), relief: 0.8 },
  tqwood: { colours: ['#0A4440', '#2A9A8C', '#9AE8D8'], shape: boards(5, 2), relief: 1 },
  ledboard: {
    colours: ['#050608', '#14181E'],
    shape: () => 0.5,
    pattern: times(256, (index) => {
      const [column, row] = [index % 16, Math.floor(index / 16)];
      const lit = (column + row) % 8 < 4;
      return `<circle cx="${column * 8 + 4}" cy="${row * 8 + 4}" r="2.7" fill="${lit ? '#FFC940' : '#2A3038'}"/>`;
    }),
  },
  lacquer: {
    colours: ['#1A0C18', '#4A2A44', '#C8A0C0'],
    shape: bent((x, y) => (Math.sin((x + y) * Math.PI * 4) * 0.5 + 0.5) ** 3, 0.2),
    relief: 0,
  },
  pearl: {
    colours: ['#9AC8D8', '#F4FBFF', '#F8D8E8', '#FFFFFF'],
    shape: bent(clouds(3), 0.5),
    relief: 0.6,
  },
  basalt: {
    colours: ['#FF7A2A', '#3A2622', '#4A3632', '#7A625A'],
    shape: blend([pebbles(9, 3), 0.7], [clouds(8), 0.3]),
    relief: 1.4,
  },
  goldrim: { colours: ['#8A6014', '#E8B848', '#FFF4C8'], shape: brushed(2), relief: 0.6 },
  teak: { colours: ['#4A2410', '#A86A34', '#E8B478'], shape: boards(8, 3), relief: 1 },
  pine: { colours: ['#8A5020', '#D89A58', '#FFDCA0'], shape: boards(4, 4), relief: 0.8 },
  inlay: {
    colours: ['#2A140A', '#6A3E22'],
    shape: boards(2, 5),
    pattern: around(
      times(
        16,
        (index) =>
          at(
            (index % 4) * 32 + 16,
            Math.floor(index / 4) * 32 + 16,
            khatam(9.5, '#F4EAD4') + khatam(5.5, '#2A8A86') + khatam(2.5, '#F4EAD4'),
          ) + at((index % 4) * 32, Math.floor(index / 4) * 32, diamond(7, 7, '#D8A85A')),
      ),
    ),
  },
  brass: { colours: ['#7A5A1A', '#D8B050', '#FFF0B8'], shape: brushed(3), relief: 0.8 },
  hull: {
    colours: ['#28303E', '#6A768A', '#A8B4C8'],
    shape: brushed(4),
    pattern: `<path d="M0 0H128M0 64H128M0 0V64M64 64V128" stroke="#0C1018" stroke-width="3"/>${around(times(8, (index) => `<circle cx="${8 + (index % 4) * 37}" cy="${index < 4 ? 8 : 72}" r="2" fill="#C8D4E8"/>`))}
      <path d="M20 30H44V34H20ZM84 94H108V98H84Z" fill="#7CF2FF"/>`,
  },
  arcade: {
    colours: ['#140A28', '#2E1A50'],
    shape: clouds(4),
    pattern:
      leaning(4, '#FF4FD8', 0.2) +
      `<g transform="translate(12 0)">${around(leaning(4, '#3FF0FF', 0.12))}</g>`,
  },
  candycane: { colours: ['#FFE4EE', '#FFFFFF'], shape: clouds(3), pattern: leaning(8, '#F0487A') },
  bamboo: {
    colours: ['#5A4A14', '#C0A848', '#F4E49A'],
    shape: blend([(_, y) => Math.sin(Math.PI * ((y * 8) % 1)), 0.8], [spots(4, 64), 0.2]),
    relief: 1.2,
    pattern: times(16, (index) => {
      const x = 4 + ((index * 40 + (index % 3) * 11) % 120);
      return `<path d="M${x} ${(index % 8) * 16}v16" stroke="#4A3A0E" stroke-width="2"/>`;
    }),
  },
  mahogany: { colours: ['#2E0C06', '#8A3A22', '#D07A52'], shape: boards(3, 6), relief: 0.7 },
  driftwood: { colours: ['#4A3E36', '#9A8C80', '#E4DACE'], shape: boards(6, 7), relief: 1.4 },
  frost: {
    colours: ['#FFFFFF', '#B8E0F4', '#6AA8D0'],
    shape: blend([bent(pebbles(12, 2), 0.1), 0.6], [grit, 0.4]),
    relief: 1,
  },
  copper: {
    colours: ['#6A3414', '#D08048', '#FFD0A0'],
    shape: blend([brushed(5), 0.6], [clouds(4), 0.4]),
    pattern: `<path d="M0 0H128M0 64H128" stroke="#3A1A0A" stroke-width="2.5"/>${around(times(16, (index) => `<circle cx="${8 + (index % 8) * 16}" cy="${index < 8 ? 8 : 72}" r="3" fill="#F4B880"/>`))}`,
  },
  bigtop: {
    colours: ['#FFF0D0', '#FFFBF0'],
    shape: clouds(3),
    pattern: `<path fill="#D8323A" d="M0 0H16V128H0ZM32 0H48V128H32ZM64 0H80V128H64ZM96 0H112V128H96Z"/>${times(32, (index) => `<circle cx="${(index % 8) * 16 + 8}" cy="${Math.floor(index / 8) * 32 + 16}" r="3" fill="#FFD84A"/>`)}`,
  },
  filigree: {
    colours: ['#0A4A30', '#0E6A44'],
    shape: clouds(4),
    pattern: around(
      times(4, (index) => at((index % 2) * 64, Math.floor(index / 2) * 64, scroll('#FFE08A', 3))),
    ),
  },
  silverrim: { colours: ['#6A7488', '#C8D0DE', '#FFFFFF'], shape: brushed(6), relief: 0.6 },
};

export const textures: Picture[] = Object.entries({ ...felts, ...rims }).map(([name, surface]) => ({
  file: `assets/themes/tx-${name}.webp`,
  draw: () => drawSurface(surface),
}));
