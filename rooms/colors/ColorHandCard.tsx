import { memo, useContext, useEffect, useLayoutEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import type { ColorCard } from '@/contracts/table/color-cards';
import { useObservable } from '@/platform/observable';
import type { CardSize } from '@/table/geometry';
import { activation, draggable } from '@/table/hand/activation';
import { CardInHand, isPlayable, LIFTED, restOf } from '@/table/hand/card-in-hand';
import { type FanSpot, HAND_TURN_ORIGIN } from '@/table/hand/fan';
import { LandingContext } from '@/table/landing-record';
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
  /** Has just come from the pile. */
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
  const record = useContext(LandingContext);
  const [held] = useState(() => new CardInHand({ look, record, onPlay }));
  const { onTop, played } = useObservable(held);
  useLayoutEffect(() => held.show({ look, record, onPlay }));
  useEffect(() => () => held.close(), [held]);

  const tilt = held.lift.interpolate({ inputRange: [0, 1], outputRange: [spot.rotate, 0] });
  const rotate = Animated.add(tilt, held.turn).interpolate({
    inputRange: [-360, 360],
    outputRange: ['-360deg', '360deg'],
  });
  const lifted = held.lift.interpolate({ inputRange: [0, 1], outputRange: [1, LIFTED] });
  const scale = Animated.multiply(lifted, held.scale);
  const choosing = interactive && mine;

  return (
    <Animated.View
      {...held.touches}
      {...activation(held.activate)}
      accessible
      aria-disabled={!isPlayable(look)}
      aria-label={label}
      role="button"
      style={[
        styles.card,
        draggable,
        restOf(look),
        { zIndex: onTop ? 100 : spot.z },
        { transform: [...held.offset.getTranslateTransform(), { rotate }, { scale }] },
      ]}
    >
      <Moving by={useRun(reduced ? null : entrance)} frames={reduced ? STILL : rising(h)}>
        <ColorCardView
          card={card}
          dim={choosing && !legal && !played}
          glow={!played && ((choosing && legal) || drawn)}
          h={h}
          w={w}
        />
      </Moving>
    </Animated.View>
  );
}, sameColorCard);

/** The table changes with every move, and most cards of the hand do not. */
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

const styles = StyleSheet.create({
  card: { position: 'absolute', transformOrigin: `50% ${HAND_TURN_ORIGIN * 100}%` },
});
