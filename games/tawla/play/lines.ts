import type { Locale } from '@/contracts/locales';
import { tawlaCopy } from '@/games/tawla/copy';
import type { TawlaSnapshot } from '@/games/tawla/record';
import { opponent, TAWLA_BAR, TAWLA_OFF } from '@/games/tawla/rules/board';
import { tawlaRollName } from '@/games/tawla/rules/roll-name';
import type { TawlaStep } from '@/games/tawla/rules/state';
import { leftToRight } from '@/packages/ui/numbers';
import { fill } from '@/packages/ui/text';

/** What a move did to the opponent. */
export type MoveEffect = 'hit' | 'pin';

/** What the status line depends on besides the saved match. */
export type StatusContext = {
  computerPlays: boolean;
  effect: MoveEffect | null;
  /** Whether the player has no step left in this turn. */
  done: boolean;
  picked: boolean;
};

/**
 * Whether texts call the player of a seat "you". They do so only for the person who plays against
 * the computer; two people are called by their names.
 */
export const isYou = ({ opponent: other }: TawlaSnapshot, seat: number) =>
  other === 'computer' && seat === 0;

/** Returns the line that says what is going on, or what the player should do. */
export function statusLine(saved: TawlaSnapshot, context: StatusContext, lang: Locale): string {
  const { game } = saved;
  const words = tawlaCopy[lang];
  if (context.computerPlays) return words.computerPlays;
  switch (game.phase) {
    case 'opening': {
      const [a, b] = game.opening ?? [];
      return a !== undefined && a === b ? fill(words.tie, { a, b }) : words.openingNote;
    }
    case 'move':
      if (context.effect) return words[context.effect];
      if (game.passed) return words.pass;
      if (context.done) return words.pressDone;
      if (context.picked) return words.pickTarget;
      return game.bar[game.turn] > 0 ? words.fromBar : words.choose;
    case 'roll':
      return [...starterLine(saved, lang), turnLine(saved, lang)].join(' · ');
    case 'over':
      return '';
  }
}

function turnLine(saved: TawlaSnapshot, lang: Locale): string {
  const { turn } = saved.game;
  const words = tawlaCopy[lang];
  return isYou(saved, turn) ? words.yourTurn : fill(words.turn, { name: saved.roster[turn].name });
}

/** Tells before the first turn of a match who won the opening roll. */
function starterLine(saved: TawlaSnapshot, lang: Locale): string[] {
  const { turn, opening, gameNo, log } = saved.game;
  if (gameNo !== 1 || log.length > 0 || !opening) return [];
  const words = tawlaCopy[lang];
  const dice = { a: opening[turn], b: opening[opponent(turn)] };
  return [
    isYou(saved, turn)
      ? fill(words.youStart, dice)
      : fill(words.starts, { name: saved.roster[turn].name, ...dice }),
  ];
}

export function scoringLine(saved: TawlaSnapshot, seat: number, count: number, lang: Locale) {
  const words = tawlaCopy[lang];
  const points = words.points(count);
  return isYou(saved, seat)
    ? fill(words.youScored, { points })
    : fill(words.gameWon, { name: saved.roster[seat].name, points });
}

/**
 * Describes the last turn: who rolled what, and the moves. Empty before the first turn and after a
 * game has ended.
 */
export function lastTurnLine({ game, roster }: TawlaSnapshot, lang: Locale): string {
  const last = game.log.at(-1);
  if (!last || game.phase === 'over') return '';
  const { seat, dice, steps } = last;
  const words = tawlaCopy[lang];
  const roll = tawlaRollName(dice[0], dice[1]);
  const moves = steps.map((step) => stepText(step, words)).join('  ');
  return [
    fill(words.lastTurn, { name: roster[seat].name, roll }),
    // Moves are written from left to right in every language.
    moves ? leftToRight(moves) : words.noMove,
  ].join(' · ');
}

function stepText({ from, to, hit, pin }: TawlaStep, words: { bar: string; off: string }): string {
  const source = from === TAWLA_BAR ? words.bar : from;
  const landing = to === TAWLA_OFF ? words.off : to;
  return `${source}/${landing}${hit ? '*' : pin ? '•' : ''}`;
}
