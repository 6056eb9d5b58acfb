import type { TawlaState } from '@/games/tawla/rules/state';

type ShownDie = { seat: number; value: number; used: boolean };

/** Returns the dice to draw: four for a double in a turn, with the played ones first. */
export function shownDice({ phase, opening, dice, remaining, turn }: TawlaState): ShownDie[] {
  if (phase === 'opening') {
    return (opening ?? []).map((value, seat) => ({ seat, value, used: false }));
  }
  const [first, second] = dice;
  if (first !== second) {
    return dice.map((value) => ({ seat: turn, value, used: !remaining.includes(value) }));
  }
  return dice
    .flatMap((value) => [value, value])
    .map((value, index) => ({ seat: turn, value, used: index < 4 - remaining.length }));
}
