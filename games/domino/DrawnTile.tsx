import { useState } from 'react';

import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';

import type { DominoTileData } from './rules/tiles';

/** Tells screen readers which tile the player has drawn. */
export function DrawnTile({ hand }: { hand: readonly DominoTileData[] }) {
  const [last, setLast] = useState({ hand, drawn: '' });
  if (last.hand.length !== hand.length) {
    const added = hand.filter(({ id }) => !last.hand.some((tile) => tile.id === id));
    const [tile] = added;
    // Players draw one tile at a time. Several new tiles at once are a new deal, which is not
    // announced.
    setLast({ hand, drawn: added.length === 1 ? `${tile.a} / ${tile.b}` : '' });
  }
  return <VisuallyHidden>{last.drawn}</VisuallyHidden>;
}
