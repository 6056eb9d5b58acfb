import { memo, useContext, useEffect, useLayoutEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { useObservable } from '@/platform/observable';

import { CardFace } from '../cards/CardFace';
import { cardName } from '../cards/names';
import { LandingContext } from '../landing-record';
import { TABLE } from '../look';
import { activation, draggable } from './activation';
import { CardInHand, isPlayable, LIFTED, restOf } from './card-in-hand';
import { HAND_TURN_ORIGIN } from './fan';
import { type HandCardLook, sameHandCard } from './held-card';

type HandCardProps = HandCardLook & { onPlay: (cardId: string) => void };

export const HandCard = memo(function HandCard({ onPlay, ...look }: HandCardProps) {
  const { card, spot, w, h, strip, lang, interactive } = look;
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
  const choosing = interactive && !played;

  return (
    <Animated.View
      {...held.touches}
      {...activation(held.activate)}
      accessible
      aria-disabled={!isPlayable(look)}
      aria-label={cardName(lang, card.suit, card.rank)}
      role="button"
      style={[
        styles.card,
        draggable,
        restOf(look),
        { zIndex: onTop ? 100 : spot.z },
        { transform: [...held.offset.getTranslateTransform(), { rotate }, { scale }] },
      ]}
    >
      <CardFace
        dim={choosing && !card.legal}
        h={h}
        index={strip}
        rank={card.rank}
        ring={choosing && card.legal ? TABLE.mint : undefined}
        suit={card.suit}
        w={w}
      />
    </Animated.View>
  );
}, sameHandCard);

const styles = StyleSheet.create({
  card: { position: 'absolute', transformOrigin: `50% ${HAND_TURN_ORIGIN * 100}%` },
});
