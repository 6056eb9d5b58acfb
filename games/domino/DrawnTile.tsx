import { useState } from 'react';

import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';

import type { DominoTileData } from './rules/tiles';

/** Tells those who do not look which tile they have drawn. */
export function DrawnTile({ hand }: { hand: readonly DominoTileData[] }) {
  const [last, setLast] = useState({ hand, drawn: '' });
  if (last.hand.length !== hand.length) {
    const added = hand.filter(({ id }) => !last.hand.some((tile) => tile.id === id));
    const [tile] = added;
    // Seven new ones were dealt.
    setLast({ hand, drawn: added.length === 1 ? `${tile.a} / ${tile.b}` : '' });
  }
  return <VisuallyHidden>{last.drawn}</VisuallyHidden>;
}
