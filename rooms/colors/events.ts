/*
 * Turns the raw events of a view into what the table tells, shows and plays. `eventLines`
 * describes one event in words to be filled in. For effects and sounds, `newEvents` first picks
 * the events after a screen's mark, and `colorMoments` then splits each into moments with stable
 * keys. `markOf` gives the mark to keep once all events of a view are dealt with.
 */
import type {
  ColorCard,
  CardColor,
  ColorCardsView,
  ColorEvent,
} from '@/contracts/table/color-cards';

export type ColorEventLine =
  | { kind: 'played'; seat: number; card: ColorCard; color: CardColor; jumpIn: boolean }
  | { kind: 'declared' | 'rotated' | 'clear' | 'passed'; seat: number }
  | { kind: 'swap'; seat: number; with: number }
  | { kind: 'caught'; seat: number; target: number }
  | { kind: 'guilty'; seat: number; offender: number }
  | { kind: 'drew'; seat: number; count: number };

/**
 * Leaves out draws that brought no card, as happens when the pile is empty.
 */
const drawn = ({ draws }: ColorEvent) => draws.filter(({ count }) => count > 0);

/** Returns what one event did, in the order in which the table tells it. */
export function eventLines(event: ColorEvent): ColorEventLine[] {
  const { kind, seat, card, color, declared, jumpIn, swap, rotated, draws } = event;
  // The first draw tells who paid the penalty. In a catch or a proven bluff that is another player
  // than `seat`, who made the call. Without a draw there is nobody to name, and the event gives no
  // line.
  const punished = draws.at(0)?.seat;
  if (kind === 'catch') {
    return punished === undefined ? [] : [{ kind: 'caught', seat, target: punished }];
  }
  if (kind === 'challenge') {
    // This returns before the draws are added, so the line `clear` stands alone even when the
    // challenger drew six cards.
    if (event.challengeResult !== 'guilty') return [{ kind: 'clear', seat }];
    return punished === undefined ? [] : [{ kind: 'guilty', seat, offender: punished }];
  }
  const lines: ColorEventLine[] = [];
  if (kind === 'play' && card) {
    lines.push({ kind: 'played', seat, card, color, jumpIn });
    if (declared) lines.push({ kind: 'declared', seat });
    // The swap brings its own `seat` and `with`, which become those of the line.
    if (swap) lines.push({ kind: 'swap', ...swap });
    if (rotated) lines.push({ kind: 'rotated', seat });
  }
  if (kind === 'declare') lines.push({ kind: 'declared', seat });
  if (kind === 'pass') lines.push({ kind: 'passed', seat });
  // The seat comes from the draw and not from the event, as the two can differ.
  return [...lines, ...drawn(event).map((draw) => ({ kind: 'drew' as const, ...draw }))];
}

/**
 * The newest event that the screen has dealt with. `revision` is -1 if it has dealt with none of
 * the round.
 */
export type ColorEventMark = { roundKey: string; revision: number };
type ColorEventBatch = { key: string; events: ColorEvent[] };

export const roundKeyOf = ({ matchNumber, roundNumber }: ColorCardsView): string =>
  `${matchNumber}:${roundNumber}`;

/**
 * The extra -1 is the result for a round without events, where `Math.max` would otherwise give
 * -Infinity.
 */
const lastRevision = ({ events }: ColorCardsView): number =>
  Math.max(-1, ...events.map(({ revision }) => revision));

/** Returns the mark of a screen that has dealt with all events of the view. */
export const markOf = (view: ColorCardsView): ColorEventMark => ({
  roundKey: roundKeyOf(view),
  revision: lastRevision(view),
});

export function newEvents(view: ColorCardsView, mark: ColorEventMark | null): ColorEventBatch {
  const key = roundKeyOf(view);
  // Revisions can be compared within one round only. With no mark, or one from another round, the
  // limit is -1 and all events from revision 0 on are new.
  const since = mark?.roundKey === key ? mark.revision : -1;
  return { key, events: view.events.filter(({ revision }) => revision > since) };
}

/**
 * Something that is heard or seen at the table. Its key never changes, so that it is not played
 * twice.
 */
export type ColorMoment = { key: string; seat: number } & (
  | { kind: 'play'; card: ColorCard; color: CardColor; jumpIn: boolean }
  | { kind: 'wild'; color: CardColor; four: boolean }
  | { kind: 'one' | 'reverse' }
  | { kind: 'skip' | 'caught'; target: number }
  | { kind: 'stack'; total: number }
  | { kind: 'challenge'; guilty: boolean }
  | { kind: 'draw'; count: number }
);

/**
 * The condition applies `Omit` to each member of the union in turn. Used on the whole union,
 * `Omit` would keep just the fields that all members share and lose `target`, `total` and the
 * like.
 */
type Unkeyed<Moment> = Moment extends ColorMoment ? Omit<Moment, 'key'> : never;

/**
 * Expects the batch in the order of play, because its last event is the one matched with the
 * view's current direction and pending draw. A key such as `2:3:41:skip:1` depends on the event
 * alone, so the same event gives the same key in a later view.
 */
export function colorMoments(view: ColorCardsView, { key, events }: ColorEventBatch) {
  return events.flatMap((event): ColorMoment[] => {
    const moments = momentsOf(view, event, event === events.at(-1));
    return moments.map((moment) => ({
      ...moment,
      key: `${key}:${event.revision}:${moment.kind}:${moment.seat}`,
    }));
  });
}

function momentsOf(
  { playerCount, round }: ColorCardsView,
  event: ColorEvent,
  last: boolean,
): Unkeyed<ColorMoment>[] {
  const { kind, seat, card, color, jumpIn, draws } = event;
  const moments: Unkeyed<ColorMoment>[] = [];
  if (kind === 'play' && card) {
    moments.push({ kind: 'play', seat, card, color, jumpIn });
    const four = card.kind === 'wild-draw-four';
    // A wild card has no colour of its own, so the moment carries the colour stored in the event.
    if (card.color === null) moments.push({ kind: 'wild', seat, color, four });
    if (event.declared) moments.push({ kind: 'one', seat });
    // Between two players a reverse gives the turn back to the one who played it, so it is told as
    // a skip.
    const reverses = card.kind === 'reverse';
    if (reverses && playerCount > 2) moments.push({ kind: 'reverse', seat });
    if (card.kind === 'skip' || (reverses && playerCount === 2)) {
      // The view has only the current direction, so older moves are taken to have gone forwards.
      const step = last ? round.direction : 1;
      // Adding `playerCount` keeps the sum from going below zero, since `%` keeps the sign in
      // JavaScript: seat 0 with step -1 among four gives 3 % 4 = 3, not -1.
      moments.push({ kind: 'skip', seat, target: (seat + step + playerCount) % playerCount });
    }
    // The pending draw is the total at this moment, so it can be matched with the newest event
    // only. A total of 0 means that nothing is stacked.
    if (last && (four || card.kind === 'draw-two') && round.pendingDraw > 0) {
      moments.push({ kind: 'stack', seat, total: round.pendingDraw });
    }
  }
  if (kind === 'declare') moments.push({ kind: 'one', seat });
  if (kind === 'catch' && draws.length > 0) {
    moments.push({ kind: 'caught', seat, target: draws[0].seat });
  }
  if (kind === 'challenge') {
    moments.push({ kind: 'challenge', seat, guilty: event.challengeResult === 'guilty' });
  }
  // Unlike the lines of text, moments show the drawn cards after a catch or a challenge too.
  return [...moments, ...drawn(event).map((draw) => ({ kind: 'draw' as const, ...draw }))];
}
