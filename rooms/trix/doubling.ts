import { SUITS } from '@/cards/trick/cards';
import type { TrixDouble } from '@/contracts/table/trix';
import type { RoomView } from '@/contracts/table/view';

type DoublingState =
  | { kind: 'none' }
  /** This player holds cards that may be doubled now. */
  | { kind: 'decide'; cards: TrixDouble['mine'] }
  /** Others decide. */
  | { kind: 'waiting' }
  | { kind: 'shown'; doubled: TrixDouble['doubled'] };

export function doublingState({ trixDouble }: Pick<RoomView, 'trixDouble'>): DoublingState {
  if (!trixDouble) return { kind: 'none' };
  const { open, mine, doubled } = trixDouble;
  if (open) return mine.length > 0 ? { kind: 'decide', cards: mine } : { kind: 'waiting' };
  return doubled.length > 0 ? { kind: 'shown', doubled } : { kind: 'none' };
}

/** The answer as an action names it: 1 spades, 2 hearts, 4 diamonds, 8 clubs; 0 doubles nothing. */
export const doubleChoice = (cards: readonly Pick<TrixDouble['mine'][number], 'suit'>[]): number =>
  cards.reduce((mask, { suit }) => mask | (1 << SUITS.indexOf(suit)), 0);

export const togglePick = (picks: readonly string[], id: string): readonly string[] =>
  picks.includes(id) ? picks.filter((pick) => pick !== id) : [...picks, id];

/** The picks that are still possible; the same list when nothing has changed. */
export function keepPicks(picks: readonly string[], state: DoublingState): readonly string[] {
  const cards = state.kind === 'decide' ? state.cards : [];
  const kept = picks.filter((pick) => cards.some(({ id }) => id === pick));
  return kept.length === picks.length ? picks : kept;
}
