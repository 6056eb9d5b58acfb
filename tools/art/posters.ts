import { palette } from '@/packages/ui/palette';

import { friendsAtTable } from './friends';
import * as scene from './levant';
import { canvas, type Picture, webp } from './picture';
import { beam, faint, ground, moveDown, sky } from './stage';

const { coral, mint, gold } = palette;
const lamps = ['#FFD27A', '#FF9E6B', '#FFD27A', '#8DF5DD'];

/**
 * The background of an invitation. The app writes the name and the time on the sky, and puts the
 * code and the link at the bottom.
 */
const invitation = (horizon: number, friends: string) => [
  sky(horizon + 20, '#140F36', '#231A58', '#4A2F7A', '#B0567A', '#E8905F'),
  scene.stars(90, horizon * 0.6),
  moveDown(horizon - 690, scene.town(580, '#4A2F72', { seed: 3, tall: 150 })),
  moveDown(horizon - 620, scene.town(600, '#2A1C58', { seed: 8, tall: 110 })),
  ground(horizon, '#221648', '#120C30', '#0C0920'),
  friends,
];

/**
 * The background of results and of an evening's memories: a stage with a light at `middle`, where
 * the app shows the face of a single winner.
 */
const applause = (height: number, middle: number) => [
  ground(0, '#140F36', '#2E2068', '#1D1550', '#0C0920'),
  scene.glow(540, middle, 640, '#B06AE8', 0.5),
  faint(0.5, beam(60, 420, 300, '#FFE3B0'), beam(1020, 660, 300, '#FFE3B0')),
  faint(0.45, scene.confetti([coral, mint, gold, '#B9A4FF'], 110, height * 0.8)),
  moveDown(
    height - 670,
    faint(0.7, scene.town(690, '#0C0920', { seed: 5, tall: 130, lamp: '#5A4A8A' })),
  ),
  scene.bulbs([-20, -4], [1100, -4], 14, lamps),
];

const scenes: Record<string, [height: number, parts: string[]]> = {
  'share-invite': [1920, invitation(1260, friendsAtTable([13, 1, 5, 7], 540, 1320, 2.5))],
  'share-invite-square': [1080, invitation(780, friendsAtTable([13, 1, 5], 270, 780, 1.7))],
  'share-results-refined': [
    1920,
    [...applause(1920, 690), friendsAtTable([13, 10, 1, 5, 7], 540, 1570, 2)],
  ],
  'share-results-square': [1080, applause(1080, 410)],
};

export const posters: Picture[] = Object.entries(scenes).map(([name, [height, parts]]) => ({
  file: `packages/ui/assets/backgrounds/${name}.webp`,
  draw: () => webp(canvas([1080, height], parts.join('')), 80),
}));
