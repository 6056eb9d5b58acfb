import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { type CardSize, type TableGeometry, type TableSide, trickSpot } from '@/table/geometry';
import { LandingContext } from '@/table/landing-record';

import { FeltCard } from './FeltCard';
import { seatFlightOffset, type TrickCard } from './trick-motion';
import { seatFace } from './trick-size';
import type { TakenTrick } from './use-trick';

type TrickCardsProps = {
  cards: readonly TrickCard[];
  trick: { enteringId: string | null; taken: TakenTrick | null };
  geometry: TableGeometry;
  size: CardSize;
  narrowSides: boolean;
  reduced: boolean;
  scope: string;
};

const HERE = { x: 0, y: 0 };

/** The cards on the felt, which fly in from their players and out to the winner. */
export function TrickCards({
  cards,
  trick,
  geometry,
  size,
  narrowSides,
  reduced,
  scope,
}: TrickCardsProps) {
  const record = useContext(LandingContext);
  const { enteringId, taken } = trick;
  const winner = taken?.cards.find(({ won }) => won)?.place;
  const isTaken = ({ id }: TrickCard) => taken?.cards.some((card) => card.id === id) === true;
  // Without their labels, or screen readers would still find them beside the next trick.
  const leaving =
    taken && !cards.some(isTaken) && !reduced
      ? taken.cards.map((card) => ({ ...card, label: undefined }))
      : [];

  const drawn = [...leaving, ...cards].map((card) => {
    const spot = trickSpot(card.place, geometry, size);
    const wayTo = (place: TableSide) =>
      seatFlightOffset(geometry.seats[place], spot, size, seatFace(place, geometry, narrowSides).y);
    // The player's own card has flown here already, from the hand.
    const landed = card.place === 'bottom' && record?.hasLanded(card.id) === true;
    return (
      <FeltCard
        card={card}
        collectsAt={taken && isTaken(card) && !reduced ? taken.startsAt : null}
        enterNow={enteringId === card.id && !landed && !reduced}
        from={wayTo(card.place)}
        key={`${scope}:${card.id}`}
        size={size}
        spot={spot}
        to={winner ? wayTo(winner) : HERE}
      />
    );
  });
  return (
    <View style={styles.felt}>
      {drawn}
      {/* Names only the latest card: Android would read the whole trick again with each one. */}
      <VisuallyHidden>{cards.at(-1)?.label ?? ''}</VisuallyHidden>
    </View>
  );
}

const styles = StyleSheet.create({
  felt: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
