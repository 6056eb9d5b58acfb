/*
 * Paints a night scene as SVG, then lays two words, rendered apart, over it and encodes the whole
 * as JPEG. The scene's parts are built on import and painted in list order, so the friends come
 * last, over the ground.
 */
import sharp from 'sharp';

import { lettering } from './brand';
import { friendsAtTable } from './friends';
import * as scene from './levant';
import { canvas, type Picture } from './picture';
import { ground, moveDown, sky } from './stage';

const rooftop = [
  sky(560, '#140F36', '#2A1D62', '#5A3480', '#C4688A'),
  scene.stars(50, 320),
  moveDown(-170, scene.town(580, '#4A2F72', { seed: 3, tall: 130 })),
  moveDown(-100, scene.town(600, '#2A1C58', { seed: 8, tall: 100 })),
  ground(470, '#221648', '#0C0920'),
  scene.bulbs([-20, -6], [1100, -6], 16, ['#FFD27A', '#FF9E6B', '#FFD27A', '#8DF5DD']),
  friendsAtTable([13, 10, 1, 5, 7], 540, 440, 1.45),
];

/**
 * Draws the picture that chats show beside a link. Some cut it to a square, so what matters is in
 * the middle.
 */
async function drawLink(): Promise<Buffer> {
  const width = 1200;
  const [arabic, latin] = await Promise.all([lettering('نوفرة', 120), lettering('Lumora', 64)]);
  // Works in output pixels, not scene units: a word 300 wide starts at (1200 - 300) / 2 = 450.
  const inMiddle = ({ data, info }: typeof arabic, top: number) => ({
    input: data,
    left: Math.round((width - info.width) / 2),
    top,
  });
  // 1200 / 1080 and 630 / 567 both equal 10 / 9, so the scene fills the picture undistorted.
  return sharp(Buffer.from(canvas([width, 630], rooftop.join(''), [1080, 567])))
    .composite([inMiddle(arabic, 62), inMiddle(latin, 208)])
    .jpeg({ quality: 84, mozjpeg: true })
    .toBuffer();
}

export const link: Picture[] = [{ file: 'public/link.jpg', draw: drawLink }];
