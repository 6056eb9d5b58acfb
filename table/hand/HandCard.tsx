/*
 * Draws one card of the hand: `HeldCardFrame` moves it and takes the touches, and calls back with
 * whether it has been played to get its face. `memo` skips a redraw whenever `sameHandCard` finds
 * the props alike.
 */
import { memo } from 'react';

import { CardFace } from '@/table/cards/CardFace';
import { cardName } from '@/table/cards/names';
import { TABLE } from '@/table/look';

import { type HandCardLook, sameHandCard } from './held-card';
import { HeldCardFrame } from './HeldCardFrame';

type HandCardProps = HandCardLook & { onPlay: (cardId: string) => void };

export const HandCard = memo(function HandCard({ onPlay, ...look }: HandCardProps) {
  const { card, w, h, strip, lang, interactive } = look;
  return (
    <HeldCardFrame label={cardName(lang, card.suit, card.rank)} look={look} onPlay={onPlay}>
      {(played) => {
        // A played card loses its ring at once, even while `interactive` is still true.
        const choosing = interactive && !played;
        return (
          <CardFace
            dim={choosing && !card.legal}
            h={h}
            index={strip}
            rank={card.rank}
            ring={choosing && card.legal ? TABLE.mint : undefined}
            suit={card.suit}
            w={w}
          />
        );
      }}
    </HeldCardFrame>
  );
}, sameHandCard);
