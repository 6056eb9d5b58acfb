import { type Drag, DRAG_START, dragDecision, dragLine } from '@/table/hand/drag';

type Release = Drag & { vy: number; legal: boolean; active: boolean; cardHeight: number };

/** Decides whether a released card is played, refused or goes back to the hand. */
export const shedRelease = ({ cardHeight, ...release }: Release) =>
  dragDecision({ ...release, line: dragLine(cardHeight) });

/** Whether a touch that did not drag the card was a tap. */
export const shedTap = ({ dx, dy }: Drag): boolean =>
  Math.max(Math.abs(dx), Math.abs(dy)) <= DRAG_START;
