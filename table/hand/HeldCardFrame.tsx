/*
 * Ties a `CardInHand`, which owns the touches and animated values, to the view that shows them.
 * Each render hands it the latest props, and its observable state comes back as `onTop` and
 * `played`.
 */
import { type ReactNode, useContext, useEffect, useLayoutEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { useObservable } from '@/platform/observable';
import { LandingContext } from '@/table/landing-record';

import { activationProps, draggable } from './activation';
import {
  CardInHand,
  type CardLook,
  FLIGHT_MS,
  isPlayable,
  isTouchable,
  LIFTED,
  restingPlaceOf,
} from './card-in-hand';
import { HAND_TURN_ORIGIN } from './fan';
import { flying } from './flight';

type HeldCardFrameProps = {
  look: CardLook;
  label: string;
  onPlay: (cardId: string) => void;
  /** Draws the card itself. */
  children: (played: boolean) => ReactNode;
};

/** Holds one card of the hand, and plays it when it is tapped or dragged up to the table. */
export function HeldCardFrame({ look, label, onPlay, children }: HeldCardFrameProps) {
  const record = useContext(LandingContext);
  // Made once, so a drag or flight goes on through redraws; later props arrive by `setFrame`.
  const [held] = useState(() => new CardInHand({ look, record, onPlay }));
  const { onTop, played } = useObservable(held);
  // Has no dependency list on purpose: `setFrame` has to see each change of `busy`, or a card
  // whose move failed would stay on the table.
  useLayoutEffect(() => held.setFrame({ look, record, onPlay }));
  useEffect(() => () => held.close(), [held]);

  const { spot } = look;
  // Lifting straightens the card: a spot turned by 12 degrees shows 6 at half lift. `turn` then
  // adds the tilt of the slot.
  const tilt = held.lift.interpolate({ inputRange: [0, 1], outputRange: [spot.rotate, 0] });
  const rotate = Animated.add(tilt, held.turn).interpolate({
    inputRange: [-360, 360],
    outputRange: ['-360deg', '360deg'],
  });
  const lifted = held.lift.interpolate({ inputRange: [0, 1], outputRange: [1, LIFTED] });
  // `play` divides the landing scale by `LIFTED` to make up for this: 0.7 times 1.1 lands at 0.77.
  const scale = Animated.multiply(lifted, held.scale);
  return (
    <Animated.View
      {...held.touches}
      {...activationProps(held.activate, isPlayable(look), isTouchable(look))}
      accessible
      aria-label={label}
      role="button"
      style={[
        styles.card,
        draggable,
        played && !look.reduced && flying(FLIGHT_MS),
        restingPlaceOf(look),
        { zIndex: onTop ? 100 : spot.z },
        { transform: [...held.offset.getTranslateTransform(), { rotate }, { scale }] },
      ]}
    >
      {children(played)}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    // Rounded like the card, for the focus ring.
    borderRadius: 10,
    transformOrigin: `50% ${HAND_TURN_ORIGIN * 100}%`,
  },
});
