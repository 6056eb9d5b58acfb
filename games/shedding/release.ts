import { type Drag, DRAG_START, dragDecision, dragLine } from '@/table/hand/drag';

type Release = Drag & { vy: number; legal: boolean; active: boolean; cardHeight: number };

/** What becomes of a dragged card that is let go. */
export const shedRelease = ({ cardHeight, ...release }: Release) =>
  dragDecision({ ...release, line: dragLine(cardHeight) });

/** Whether a finger that never dragged the card has tapped it. */
export const shedTap = ({ dx, dy }: Drag): boolean =>
  Math.max(Math.abs(dx), Math.abs(dy)) <= DRAG_START;
