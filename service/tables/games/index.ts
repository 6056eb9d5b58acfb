import type { Games } from '../tables';
import { colorGame } from './colors';
import { sheddingGame } from './shedding';
import { tarneebGame } from './tarneeb';
import { trixGame } from './trix';
import { voteGame } from './vote';

export const games: Games = {
  who: voteGame('who'),
  two: voteGame('two'),
  tarneeb: tarneebGame,
  trix: trixGame,
  'color-cards': colorGame,
  shedding: sheddingGame,
};
