/*
 * Draws one card of the open hand at its spot in the fan and lets the player play it by touch or
 * by an accessibility action. A `DraggableCard`, created once for the life of the view, owns the
 * movement; the view passes it the current props after each drawing and follows its animated
 * values. Whether the card is held comes back through `useObservable`, which puts the card in
 * front of its neighbours.
 */
import { memo, useEffect, useLayoutEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { useObservable } from '@/platform/observable';
import { activationProps, draggable } from '@/table/hand/activation';
import { type FanSpot, HAND_TURN_ORIGIN } from '@/table/hand/fan';
import { TABLE } from '@/table/look';

import type { SheddingWords } from './copy';
import { DraggableCard } from './draggable-card';
import type { SheddingHandCardModel } from './screen-models';
import { ShedCardFace } from './ShedCardFace';
import { categoryName, faceName } from './words';

type ShedHandCardViewProps = {
  cardModel: SheddingHandCardModel;
  spot: FanSpot;
  copy: SheddingWords;
  width: number;
  height: number;
  /** Whether the device asks for reduced motion. */
  reduced: boolean;
  onPlay: (cardId: string) => void;
};

export const ShedHandCardView = memo(function ShedHandCardView({
  cardModel,
  spot,
  copy,
  width,
  height,
  reduced,
  onPlay,
}: ShedHandCardViewProps) {
  const { cardId, legal, category } = cardModel;
  const look = { cardId, legal, height, reduced, onPlay };
  // The initial `look` counts only for the first drawing. Later values reach the same object
  // through `setFrame`, so a drag survives a new drawing.
  const [card] = useState(() => new DraggableCard(look));
  const { held } = useObservable(card);
  // Without a dependency list this runs after every drawing, and before the screen is painted, so
  // a touch does not meet an outdated `legal` or `onPlay`.
  useLayoutEffect(() => card.setFrame(look));
  useEffect(() => () => card.close(), [card]);

  // As `lift` goes from 0 to 1, the card straightens and grows by a tenth: a card turned by -8
  // degrees stands at -4 degrees and 1.05 times its size halfway.
  const rotate = card.lift.interpolate({
    inputRange: [0, 1],
    outputRange: [`${spot.rotate}deg`, '0deg'],
  });
  const scale = card.lift.interpolate({ inputRange: [0, 1], outputRange: [1, 1.1] });
  const name = `${faceName(copy, cardModel)} ${categoryName(copy, category)}`;
  return (
    <Animated.View
      {...card.touches}
      {...activationProps(card.activate, legal)}
      accessible
      aria-label={`${copy.playCard}: ${name}. ${legal ? copy.legal : copy.notLegal}`}
      role="button"
      style={[
        styles.card,
        draggable,
        { left: spot.left, top: spot.top, zIndex: held ? 100 : spot.z },
        { transform: [...card.offset.getTranslateTransform(), { rotate }, { scale }] },
      ]}
      testID={`shedding-card-${cardId}`}
    >
      <ShedCardFace
        card={cardModel}
        disabled={!legal}
        h={height}
        ring={legal ? TABLE.mintDeep : undefined}
        w={width}
      />
    </Animated.View>
  );
}, sameShedCard);

/**
 * Whether a card needs no new drawing: the table changes with every move, but most cards do not.
 */
function sameShedCard(a: ShedHandCardViewProps, b: ShedHandCardViewProps): boolean {
  // Spots are compared by value, so an equal spot in a new object causes no drawing. `onPlay` is
  // left out: a change of it alone would not reach the card, so the parent has to pass a stable
  // function. A new model field that the card shows must be added here.
  const card = ['cardId', 'legal', 'kind', 'category'] as const;
  const spot = ['left', 'top', 'rotate', 'z'] as const;
  const rest = ['copy', 'width', 'height', 'reduced'] as const;
  return (
    card.every((key) => a.cardModel[key] === b.cardModel[key]) &&
    spot.every((key) => a.spot[key] === b.spot[key]) &&
    rest.every((key) => a[key] === b[key])
  );
}

const styles = StyleSheet.create({
  card: { position: 'absolute', transformOrigin: `50% ${HAND_TURN_ORIGIN * 100}%` },
});
