import { View } from 'react-native';

import { useStableCallback } from '@/packages/ui/use-stable-callback';
import { useReducedMotion } from '@/platform/motion';
import { fan, fanHeight } from '@/table/hand/fan';

import type { SheddingWords } from './copy';
import type { SheddingHandCardModel } from './screen-models';
import { ShedHandCardView } from './ShedHandCardView';

type ShedFanHandProps = {
  hand: readonly SheddingHandCardModel[];
  copy: SheddingWords;
  width: number;
  rtl: boolean;
  onPlay: (cardId: string) => void;
  /** The width of a card. */
  cardSize?: number;
};

/** The player's own cards. The player taps a card or drags it up to play it. */
export function ShedFanHand({ hand, copy, width, rtl, onPlay, cardSize = 64 }: ShedFanHandProps) {
  const reduced = useReducedMotion();
  const height = Math.round((cardSize * 90) / 64);

  // If this function changed, all cards would be drawn again.
  const play = useStableCallback(onPlay);

  const spots = fan(hand.length, width, {
    card: cardSize,
    rtl,
    raised: hand.map(({ legal }) => legal),
    groups: hand.map(({ category }) => category),
  });
  return (
    <View style={{ width, height: fanHeight(height) }} testID="shedding-hand">
      {hand.map((card, index) => (
        <ShedHandCardView
          key={card.cardId}
          cardModel={card}
          copy={copy}
          height={height}
          onPlay={play}
          reduced={reduced}
          spot={spots[index]}
          width={cardSize}
        />
      ))}
    </View>
  );
}
