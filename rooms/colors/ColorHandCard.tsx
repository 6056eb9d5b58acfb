import { memo } from 'react';

import type { ColorCard } from '@/contracts/table/color-cards';
import type { CardSize } from '@/table/geometry';
import type { FanSpot } from '@/table/hand/fan';
import { HeldCardFrame } from '@/table/hand/HeldCardFrame';
import { type Frame, STILL } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { ColorCardView } from './ColorCardView';

type ColorHandCardProps = CardSize & {
  card: ColorCard;
  legal: boolean;
  spot: FanSpot;
  interactive: boolean;
  busy: boolean;
  mine: boolean;
  /** Whether this is the card that the player drew last in the present turn. */
  drawn: boolean;
  reduced: boolean;
  label: string;
  onPlay: (cardId: string) => void;
};

const entrance = { duration: 220, curve: 'easeOut' } as const;
const rising = (h: number): Frame[] => [{ at: 0, y: 0.6 * h }, { at: 1 }];

export const ColorHandCard = memo(function ColorHandCard({ onPlay, ...props }: ColorHandCardProps) {
  const { card, legal, spot, w, h, interactive, busy, mine, drawn, reduced, label } = props;
  const look = { card: { id: card.id, legal }, spot, w, h, interactive, busy, reduced };
  const arrival = useRun(reduced ? null : entrance);
  const choosing = interactive && mine;
  return (
    <HeldCardFrame label={label} look={look} onPlay={onPlay}>
      {(played) => (
        <Moving by={arrival} frames={reduced ? STILL : rising(h)}>
          <ColorCardView
            card={card}
            dim={choosing && !legal && !played}
            glow={!played && ((choosing && legal) || drawn)}
            h={h}
            w={w}
          />
        </Moving>
      )}
    </HeldCardFrame>
  );
}, sameColorCard);

/**
 * Whether a card looks the same as before and need not be rendered again: most moves change the
 * table, but hardly any card of the hand.
 */
function sameColorCard(a: ColorHandCardProps, b: ColorHandCardProps): boolean {
  const spot = ['left', 'top', 'rotate', 'z'] as const;
  const rest = [
    ...(['legal', 'w', 'h', 'interactive', 'busy', 'mine', 'drawn'] as const),
    ...(['reduced', 'label'] as const),
  ];
  return (
    a.card.id === b.card.id &&
    spot.every((key) => a.spot[key] === b.spot[key]) &&
    rest.every((key) => a[key] === b[key])
  );
}
