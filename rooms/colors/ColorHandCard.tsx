/*
 * Draws one card of the player's hand inside the frame that handles holding and playing it. The
 * card rises into place when it is mounted, and is then dimmed or lit depending on whether it can
 * be played now. It is memoised with a comparison of its own, so a move elsewhere on the table
 * does not render the whole hand again.
 */
import { memo } from 'react';

import type { ColorCard } from '@/contracts/table/color-cards';
import type { CardSize } from '@/table/geometry';
import type { FanSpot } from '@/table/hand/fan';
import { sameFields, sameSpot } from '@/table/hand/held-card';
import { HeldCardFrame } from '@/table/hand/HeldCardFrame';
import { type MotionFrame, STILL } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';
import { useStaysStill } from '@/table/motion/use-stays-still';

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

/**
 * Lists the plain values that change the look; the card, the spot and `onPlay` are not among them.
 * A new prop must be added here, or a change of it alone will not show. `onPlay` is compared
 * nowhere, so a card may keep an earlier one, which must go on working.
 */
const sameRest = sameFields<ColorHandCardProps>(
  'legal',
  'w',
  'h',
  'interactive',
  'busy',
  'mine',
  'drawn',
  'reduced',
  'label',
);

/**
 * Whether a card looks the same as before and need not be rendered again: most moves change the
 * table, but hardly any card of the hand.
 */
const sameColorCard = (a: ColorHandCardProps, b: ColorHandCardProps): boolean =>
  a.card.id === b.card.id && sameSpot(a.spot, b.spot) && sameRest(a, b);

const entrance = { duration: 220, curve: 'easeOut' } as const;
/**
 * The card starts 0.6 of its height too low: 60 for a height of 100.
 */
const rising = (h: number): MotionFrame[] => [{ at: 0, y: 0.6 * h }, { at: 1 }];

export const ColorHandCard = memo(function ColorHandCard({ onPlay, ...props }: ColorHandCardProps) {
  const { card, legal, spot, w, h, interactive, busy, mine, drawn, reduced, label } = props;
  const look = { card: { id: card.id, legal }, spot, w, h, interactive, busy, reduced };
  const still = useStaysStill(reduced);
  // Without a run there is no entrance; the frames below are chosen by the same `still`, so the
  // two must change together.
  const arrival = useRun(still ? null : entrance);
  // Cards are dimmed only while the player can choose. The drawn card glows even if it is not
  // legal, so it may be dim and glow at once.
  const choosing = interactive && mine;
  return (
    <HeldCardFrame label={label} look={look} onPlay={onPlay}>
      {(played) => (
        <Moving by={arrival} frames={still ? STILL : rising(h)}>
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
