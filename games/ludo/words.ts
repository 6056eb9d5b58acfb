/*
 * Builds the short texts that tell players how far a pawn has to go and what happened in the last
 * turn. Both functions choose a template from the copy by the state of the pawn or the count, then
 * fill in numbers and names.
 */
import { fillPlain, isolate } from '@/packages/ui/text';
import { countForm } from '@/words/plurals';

import type { LudoWords } from './copy';
import type { LudoLastTurn } from './record';
import { HOME, YARD } from './rules';

/** Returns a text with the number of a pawn and how far it has to go. */
export function ludoPawnLabel(copy: LudoWords, pawn: number, progress: number): string {
  const number = pawn + 1;
  if (progress === YARD) return `${copy.pawn} ${number} · ${copy.yard}`;
  const left = HOME - progress;
  if (left <= 0) return `${copy.pawn} ${number} · ${copy.home}`;
  // The plural form of the count picks the key of the template, so the copy needs one "left" text
  // for each form.
  return fillPlain(copy[`left${countForm(left)}`], { pawn: number, n: left });
}

export function ludoLastLine(
  copy: LudoWords,
  { player, die, pawn, from, victim, sent }: LudoLastTurn,
  players: readonly string[],
): string {
  const nameOf = (seat: number) => isolate(players[seat] ?? '');
  const parts = [fillPlain(copy.lastRoll, { name: nameOf(player), die })];
  if (pawn === null || from === null) {
    parts.push(copy.lastNone);
  } else {
    const { lastOut, lastArrived, lastMoved } = copy;
    // Leaving the yard is tested first, as the die is not added then. Otherwise 50 with a 6 gives
    // 56 and counts as arrived.
    const moved = from === YARD ? lastOut : from + die === HOME ? lastArrived : lastMoved;
    parts.push(fillPlain(moved, { pawn: pawn + 1 }));
  }
  if (victim !== null) {
    const form = sent === 1 ? copy.sentOne : sent === 2 ? copy.sentTwo : copy.sentFew;
    parts.push(fillPlain(form, { name: nameOf(victim), n: sent }));
  }
  return parts.join(' · ');
}
