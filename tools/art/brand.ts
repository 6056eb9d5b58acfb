import sharp from 'sharp';

import { palette } from '@/packages/ui/palette';

import { changa } from './font';
import { type Picture, png } from './picture';

const folder = 'packages/ui/assets/brand';
const guests = [palette.coral, palette.mint, palette.gold, '#9C7BFF'];

/**
 * Draws the app's sign on a canvas of 512: a gathering from above, with eight people round a lit
 * table.
 */
function gathering(scale: number): string {
  const people = Array.from({ length: 8 }, (_, seat) => {
    const colour = guests[seat % guests.length];
    return `<g transform="rotate(${seat * 45} 256 256)">
      <ellipse cx="256" cy="74" rx="52" ry="30" fill="${colour}"/>
      <ellipse cx="256" cy="70" rx="52" ry="26" fill="#fff" opacity=".12"/>
      <circle cx="256" cy="96" r="25" fill="${colour}"/>
      <circle cx="256" cy="96" r="25" fill="#1A1030" opacity=".34"/>
    </g>`;
  }).join('');
  const star = (size: number) =>
    [0, 45]
      .map(
        (turn) =>
          `<rect x="${256 - size}" y="${256 - size}" width="${size * 2}" height="${size * 2}" rx="7" transform="rotate(${turn} 256 256)"/>`,
      )
      .join('');

  return `<defs>
      <radialGradient id="glow"><stop offset=".35" stop-color="#FFC867" stop-opacity=".75"/>
        <stop offset="1" stop-color="#FFC867" stop-opacity="0"/></radialGradient>
      <radialGradient id="table" cy=".42"><stop offset="0" stop-color="#FFF6DF"/>
        <stop offset=".6" stop-color="#FFD98C"/><stop offset="1" stop-color="#F0A93C"/></radialGradient>
    </defs>
    <g transform="translate(256 256) scale(${scale}) translate(-256 -256)">
      <circle cx="256" cy="256" r="226" fill="url(#glow)"/>
      ${people}
      <circle cx="256" cy="256" r="122" fill="#7A3E1D" opacity=".35"/>
      <circle cx="256" cy="252" r="120" fill="url(#table)"/>
      <g fill="#E8563F">${star(46)}</g>
      <g fill="#FFE9B8">${star(29)}</g>
      <circle cx="256" cy="256" r="15" fill="#E8563F"/>
    </g>`;
}

/**
 * The sign as a shape of one colour, since a phone shows only the outline of the icon in its status
 * bar.
 */
const silhouette = `<g fill="#fff"><circle cx="256" cy="256" r="104"/>${Array.from(
  { length: 8 },
  (_, seat) => `<circle cx="256" cy="68" r="46" transform="rotate(${seat * 45} 256 256)"/>`,
).join('')}</g>`;

/** With 256 colours, the sign looks the same, at a third of the size. */
const light = { palette: true };

const canvas = (size: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 512 512">${content}</svg>`;

const ground = `<defs><radialGradient id="night" cy=".45" r=".75">
  <stop offset="0" stop-color="#35296F"/><stop offset="1" stop-color="${palette.night}"/>
  </radialGradient></defs><rect width="512" height="512" fill="url(#night)"/>`;

export const lettering = (text: string, size: number) =>
  sharp({
    text: {
      text: `<span foreground="${palette.cream}">${text}</span>`,
      font: `Changa Bold ${size}`,
      fontfile: changa,
      rgba: true,
      dpi: 72,
    },
  })
    .png()
    .toBuffer({ resolveWithObject: true });

/** Draws the app's sign with its name beside it: on the right, or on the left for Arabic. */
async function wordmark(name: string, rtl: boolean): Promise<Buffer> {
  const letters = await lettering(name, 120);
  const sign = await png(canvas(184, gathering(1)));
  const left = rtl ? 640 - 200 - letters.info.width : 200;
  return sharp({ create: { width: 640, height: 192, channels: 4, background: '#0000' } })
    .composite([
      { input: sign, left: rtl ? 640 - 184 : 0, top: 4 },
      { input: letters.data, left, top: Math.round((192 - letters.info.height) / 2) },
    ])
    .png(light)
    .toBuffer();
}

export const brand: Picture[] = [
  { file: `${folder}/icon.png`, draw: () => png(canvas(1024, ground + gathering(0.86))) },
  // Phones cut the icon to various shapes, so everything important stays within the middle two
  // thirds.
  { file: `${folder}/icon-front.png`, draw: () => png(canvas(1024, gathering(0.62))) },
  { file: `${folder}/notice.png`, draw: () => png(canvas(96, silhouette)) },
  { file: `${folder}/splash.png`, draw: () => png(canvas(880, gathering(0.98)), light) },
  // Browsers get the drawing itself, within the page: it is much smaller than the picture.
  { file: `${folder}/splash.svg`, draw: async () => Buffer.from(canvas(220, gathering(0.98))) },
  { file: `${folder}/wordmark-ar.png`, draw: () => wordmark('نوفرة', true) },
  { file: `${folder}/wordmark-en.png`, draw: () => wordmark('Lumora', false) },
];
