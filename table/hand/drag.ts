/** How far the finger has gone from where it touched the card. */
export type Drag = { dx: number; dy: number };

/** How far up a card can be pushed before it follows the finger. */
const DRAG_START = 8;
/** How far a finger may slip to the side or down while it taps. */
const TAP_SLIP = 16;
const FLICK = -0.9;

/**
 * Whether the finger has moved far enough, and steeply enough upwards, for the card to follow it.
 */
export function dragClaims({ dx, dy }: Drag): boolean {
  return dy <= -DRAG_START && -dy >= 0.8 * Math.abs(dx);
}

/** Whether a touch that did not drag the card was a tap. */
export function isTap({ dx, dy }: Drag): boolean {
  return Math.abs(dx) <= TAP_SLIP && dy >= -DRAG_START && dy <= TAP_SLIP;
}

/** How far up a card must be dragged to be played. A quick flick needs only half of it. */
export function dragLine(cardHeight: number): number {
  return Math.max(56, Math.round(0.75 * cardHeight));
}

type Release = Drag & {
  /** Points per millisecond, negative upwards. */
  vy: number;
  legal: boolean;
  active: boolean;
  line: number;
};

/** Decides what happens to a dragged card when the finger lets go of it. */
export function dragDecision({ dx, dy, vy, legal, active, line }: Release) {
  if (!active || Math.abs(dx) > 1.5 * Math.abs(dy)) return 'back';
  const thrown = dy <= -line || (vy <= FLICK && dy <= -line / 2);
  if (!thrown) return 'back';
  return legal ? 'play' : 'refuse';
}
