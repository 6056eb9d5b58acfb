import { memoryWidth } from './memory-size';

test.each([
  ['a phone held upright', 390, 844, 400],
  ['a low phone', 360, 640, 284],
  ['a tablet held upright', 820, 1180, 400],
  ['a laptop', 1280, 720, 296],
  ['a low laptop', 1366, 640, 245],
  ['a large screen', 1920, 1080, 400],
  // The cards stay large enough to tap, so the page scrolls.
  ['a phone on its side', 780, 340, 200],
])('on %s, 20 cards are in sight with both scores', (_, width, height, cards) => {
  expect(memoryWidth({ width, height }, 20)).toBe(cards);
});
