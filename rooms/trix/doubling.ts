import { SUITS } from '@/cards/trick/cards';
import type { TrixDouble } from '@/contracts/table/trix';
import type { RoomView } from '@/contracts/table/view';

type DoublingState =
  | { kind: 'none' }
  /** The player holds cards that they may double now. */
  | { kind: 'decide'; cards: TrixDouble['mine'] }
  /** Other players are deciding whether to double. */
  | { kind: 'waiting' }
  | { kind: 'shown'; doubled: TrixDouble['doubled'] };

export function doublingState({ trixDouble }: Pick<RoomView, 'trixDouble'>): DoublingState {
  if (!trixDouble) return { kind: 'none' };
  const { open, mine, doubled } = trixDouble;
  if (open) return mine.length > 0 ? { kind: 'decide', cards: mine } : { kind: 'waiting' };
  return doubled.length > 0 ? { kind: 'shown', doubled } : { kind: 'none' };
}

/**
 * Returns the choice that an action sends, with one bit for each suit to double: 1 spades, 2
 * hearts, 4 diamonds, 8 clubs. With 0, no card is doubled.
 */
export const doubleChoice = (cards: readonly Pick<TrixDouble['mine'][number], 'suit'>[]): number =>
  cards.reduce((mask, { suit }) => mask | (1 << SUITS.indexOf(suit)), 0);

export const togglePick = (picks: readonly string[], id: string): readonly string[] =>
  picks.includes(id) ? picks.filter((pick) => pick !== id) : [...picks, id];

/** Returns the picks that are still possible; the same array if nothing has changed. */
export function keepPicks(picks: readonly string[], state: DoublingState): readonly string[] {
  const cards = state.kind === 'decide' ? state.cards : [];
  const kept = picks.filter((pick) => cards.some(({ id }) => id === pick));
  return kept.length === picks.length ? picks : kept;
}
