/*
 * Checks the pure rules of a drag at their exact limits, and where a played card comes to stand,
 * without drawing anything.
 */
import { dragClaims, dragDecision, dragLine, isTap } from './drag';
import { heldAfterRelease, landingOffset } from './landing';

test('a card follows the finger once it goes up', () => {
  expect(dragClaims({ dx: 5, dy: -8 })).toBe(true);
  // Too flat: 0.8 times 11 is 8.8, more than the 8 points upwards.
  expect(dragClaims({ dx: 11, dy: -8 })).toBe(false);
  expect(dragClaims({ dx: 0, dy: -7 })).toBe(false);
  // 0.75 times 82 is 61.5, rounded to 62; for 70 the result of 53 is raised to the minimum of 56.
  expect([dragLine(82), dragLine(70)]).toEqual([62, 56]);
});

test('a finger that taps a card may slip, but hardly upwards', () => {
  const slips = [
    { dx: 16, dy: 0 },
    { dx: -16, dy: 16 },
    { dx: 0, dy: -8 },
    { dx: 17, dy: 0 },
    { dx: 0, dy: 17 },
    { dx: 0, dy: -9 },
  ];
  expect(slips.map(isTap)).toEqual([true, true, true, false, false, false]);
});

// With the line at 62, a flick needs 31 points. The sideways drag goes back because 100 is more
// than 1.5 times 60.
test.each([
  ['goes back on another player’s turn', { active: false, dy: -200 }, 'back'],
  ['goes back after a sideways drag', { dx: 100, dy: -60 }, 'back'],
  ['is played beyond the line', { dy: -62 }, 'play'],
  ['is refused beyond the line if the rules forbid it', { dy: -62, legal: false }, 'refuse'],
  ['is played after a flick', { dy: -31, vy: -0.9 }, 'play'],
  ['goes back after a flick that is too short', { dy: -30, vy: -2 }, 'back'],
  ['goes back after a slow drag that is too short', { dy: -61, vy: -0.5 }, 'back'],
])('a dragged card that is let go %s', (_, release, decision) => {
  const still = { dx: 0, vy: 0, legal: true, active: true, line: 62 };
  expect(dragDecision({ ...still, ...release })).toBe(decision);
});

test('a played card waits in sight above the hand', () => {
  const held = (dragged: boolean, dy: number) =>
    heldAfterRelease({ dx: -0.3, dy, dragged, cardHeight: 82 });
  // `Math.round(-0.3)` alone would give -0, which `toEqual` tells apart from 0. The height is 1.5
  // times 82, and a card dragged less far is raised to it.
  expect(held(false, 0)).toEqual({ x: 0, y: -123 });
  expect(held(true, -200)).toEqual({ x: 0, y: -200 });
  expect(held(true, -40)).toEqual({ x: 0, y: -123 });
});

test('a card lands exactly on its slot, however small and tilted that is', () => {
  const card = { w: 70, h: 98 };
  const rest = { left: 20, top: 600 };
  expect(landingOffset({ card, rest, slot: { ...rest, ...card, rotate: 0 } })).toEqual({
    x: 0,
    y: 0,
    scale: 1,
  });

  const slot = { left: 153, top: 275, w: 55, h: 77, rotate: 30 };
  const { x, y, scale } = landingOffset({ card, rest, slot });
  // Moves the card as the hand does: it turns about a point under its lower edge.
  const angle = (slot.rotate * Math.PI) / 180;
  // The turning point lies 1.3 card heights below the top edge, so the middle, at 0.5, is 0.8
  // above it. Scaling shrinks that distance but leaves the point itself in place.
  const reach = 0.8 * card.h * scale;
  const middle = {
    x: rest.left + card.w / 2 + x + reach * Math.sin(angle),
    y: rest.top + 1.3 * card.h + y - reach * Math.cos(angle),
  };
  expect(Math.abs(middle.x - (slot.left + slot.w / 2))).toBeLessThan(1);
  expect(Math.abs(middle.y - (slot.top + slot.h / 2))).toBeLessThan(1);
});
