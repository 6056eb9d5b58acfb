import { View } from 'react-native';

import type { ColorCard } from '@/contracts/table/color-cards';
import { useReducedMotion } from '@/platform/motion';
import type { CardSize } from '@/table/geometry';
import { FAN_LIFT } from '@/table/hand/fan';
import { HAND_MARGIN, useHand } from '@/table/hand/use-hand';

import { ColorHandCard } from './ColorHandCard';
import type { ColorHandEntry } from './hand';
import { colorHandLayout, HAND_ROW } from './layout';

type ColorFanHandProps = {
  cards: readonly ColorHandEntry[];
  size: CardSize;
  /** Whether the cards react to touches when the table is not `busy`. */
  interactive: boolean;
  /**
   * Whether a move is being sent, or the player is still asked about it. When this ends, a card
   * that was not played returns to the hand.
   */
  busy: boolean;
  /** Whether it is the player's turn, or the rules let cards be played out of turn. */
  mine: boolean;
  drawnCardId: string | null;
  rtl: boolean;
  /** Names a card for a screen reader. */
  label: (card: ColorCard) => string;
  onPlay: (cardId: string) => void;
};

/** The player's own cards, by colour. One is played by a tap, or by dragging it up to the table. */
export function ColorFanHand({
  cards,
  size,
  interactive,
  busy,
  mine,
  drawnCardId,
  rtl,
  label,
  onPlay,
}: ColorFanHandProps) {
  const reduced = useReducedMotion();
  const { width, measure, play } = useHand(onPlay);

  const choosing = interactive && mine;
  const plan = colorHandLayout(cards.length, width - 2 * HAND_MARGIN, {
    card: size,
    rtl,
    raised: cards.map(({ legal }) => choosing && legal),
    groups: cards.map(({ card }) => card.color ?? 'wild'),
  });
  // Only for an interactive hand: `HeldCardFrame` already lowers the cards of any other.
  const sunk = interactive && !mine ? FAN_LIFT / 2 : 0;
  return (
    <View onLayout={measure} style={{ alignSelf: 'stretch', height: plan.height + HAND_ROW.below }}>
      {width > 0 &&
        cards.map(({ card, legal }, index) => {
          const spot = plan.spots[index];
          return (
            <ColorHandCard
              busy={busy}
              card={card}
              drawn={card.id === drawnCardId}
              interactive={interactive}
              key={card.id}
              label={label(card)}
              legal={legal}
              mine={mine}
              onPlay={play}
              reduced={reduced}
              spot={{ ...spot, left: spot.left + HAND_MARGIN, top: spot.top + sunk }}
              {...plan.size}
            />
          );
        })}
    </View>
  );
}
