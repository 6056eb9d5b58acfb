import { type Drag, dragDecision, dragLine } from '@/table/hand/drag';

export { isTap as shedTap } from '@/table/hand/drag';

type Release = Drag & { vy: number; legal: boolean; active: boolean; cardHeight: number };

/** Decides whether a released card is played, refused or goes back to the hand. */
export const shedRelease = ({ cardHeight, ...release }: Release) =>
  dragDecision({ ...release, line: dragLine(cardHeight) });
