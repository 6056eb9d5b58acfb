import type { RoomGame } from '@/contracts/table/games';
import type { AnyGame } from '@/service/tables/game';

import { memoryGame, xoGame } from './boards';
import { colorGame } from './colors';
import { dominoGame } from './domino';
import { ludoGame } from './ludo';
import { numberGame } from './number';
import { proverbGame } from './proverbs';
import { sheddingGame } from './shedding';
import { tarneebGame } from './tarneeb';
import { teamGame } from './teams';
import { trixGame } from './trix';
import { chainGame, yesnoGame } from './turns';
import { voteGame } from './vote';
import { writeGame } from './write';

export const games: Record<RoomGame, AnyGame> = {
  who: voteGame('who'),
  two: voteGame('two'),
  xo: xoGame,
  memory: memoryGame,
  proverb: proverbGame(false),
  number: numberGame,
  write: writeGame,
  ludo: ludoGame,
  domino: dominoGame,
  chain: chainGame,
  yesno: yesnoGame,
  speed: proverbGame(true),
  banned: teamGame('banned'),
  charades: teamGame('charades'),
  shedding: sheddingGame,
  tarneeb: tarneebGame,
  trix: trixGame,
  'color-cards': colorGame,
};
