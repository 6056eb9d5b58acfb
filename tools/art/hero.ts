/*
 * Puts together a rooftop evening with friends at a table and offers it as one picture, stored
 * when its `draw` is called.
 */
import { friendsAtTable } from './friends';
import * as scene from './levant';
import { canvas, type Picture, webp } from './picture';
import { ground, moveDown, sky } from './stage';

/**
 * Painted in this order: the darker town covers the foot of the paler one, and the friends come
 * last, in front of everything.
 */
const rooftop = [
  sky(640, '#1B1547', '#4A3490', '#C4688A', '#F2A05F'),
  scene.stars(70, 240),
  scene.newMoon(900, 190, 3.2),
  moveDown(-110, scene.town(590, '#5A3A80', { seed: 5, tall: 170 })),
  moveDown(-30, scene.town(600, '#2C1D5E', { seed: 8, tall: 130 })),
  ground(560, '#2A1A4A', '#120C30'),
  scene.bulbs([-20, 60], [560, 50], 40, ['#FFD27A', '#FF9E6B', '#FFD27A', '#8DF5DD']),
  scene.bulbs([540, 50], [1100, 40], 40, ['#FFD27A', '#8DF5DD', '#FFD27A', '#FF9E6B']),
  friendsAtTable([13, 10, 1, 5, 7], 540, 500, 2.5),
];

export const hero: Picture[] = [
  {
    file: 'assets/hero-gathering.webp',
    draw: () => webp(canvas([1080, 806], rooftop.join('')), 82),
  },
];
