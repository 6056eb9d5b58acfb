/*
 * Compares the app's stored track lengths with `beats * 60 / tempo`, rounded to milliseconds:
 * 77.419 for "table-1".
 */
import { TRACK_SECONDS } from '@/audio/policy';

import { PIECES } from './music';

test('the app knows how long each piece lasts', () => {
  const seconds = Object.entries(PIECES).map(([name, { beats, tempo }]) => [
    name,
    Number(((beats * 60) / tempo).toFixed(3)),
  ]);
  expect(Object.fromEntries(seconds)).toEqual(TRACK_SECONDS);
});
