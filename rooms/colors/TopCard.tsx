import { useContext, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { ColorCard } from '@/contracts/table/color-cards';
import { stagePlaces } from '@/rooms/intro/stage-places';
import type { TableGeometry, TableSide } from '@/table/geometry';
import { LandingContext } from '@/table/landing-record';
import { type MotionFrame, STILL } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';
import { useStaysStill } from '@/table/motion/use-stays-still';

import { ColorCardView } from './ColorCardView';
import type { ColorFeltPlan } from './layout';

const flight = { duration: 280, curve: 'easeOut' } as const;

type TopCardProps = {
  geometry: TableGeometry;
  spots: ColorFeltPlan;
  card: ColorCard;
  /** The side of the table from which the card flies in; null if it does not. */
  from: TableSide | null;
  reduced: boolean;
};

/** The top card of the discard pile, which can fly in from the seat that played it. */
export function TopCard({ geometry, spots, card, from, reduced }: TopCardProps) {
  const record = useContext(LandingContext);
  // A card from the player's own hand has already flown here, so it must not fly in a second time.
  const [origin] = useState(() => (record?.hasLanded(card.id) ? null : from));
  const { discard } = spots;
  const { w, h } = spots.card;
  const still = useStaysStill(reduced);
  const flies = origin !== null && !still;
  const run = useRun(flies ? flight : null);

  const frames = (): readonly MotionFrame[] => {
    if (!flies) return STILL;
    const face = stagePlaces(geometry).face(origin);
    const start = { x: face.x, y: origin === 'bottom' ? geometry.height : face.y };
    const x = start.x - (discard.left + w / 2);
    const y = start.y - (discard.top + h / 2);
    return [{ at: 0, x, y, rotate: -14, scale: 0.55 }, { at: 1 }];
  };
  return (
    <Moving by={run} frames={frames()} style={[styles.card, discard]}>
      <ColorCardView card={card} h={h} w={w} />
    </Moving>
  );
}

const styles = StyleSheet.create({ card: { position: 'absolute', pointerEvents: 'none' } });
