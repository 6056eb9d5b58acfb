import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { signedNumber } from '@/packages/ui/numbers';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { CardFace } from '@/table/cards/CardFace';
import type { CardSize, Point, Spot } from '@/table/geometry';
import { ON_CORAL, TABLE } from '@/table/look';
import type { MotionFrame } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { CARD_COLLECT_MS, CARD_ENTER_MS, type TrickCard } from './trick-motion';

type FeltCardProps = {
  card: TrickCard;
  size: CardSize;
  spot: Spot;
  /** The ways from the spot to the seat that played the card, and to the seat that takes it. */
  from: Point;
  to: Point;
  /** Only its value when the card first appears counts. */
  enterNow: boolean;
  /** When the card flies to the winner; null if it does not. */
  collectsAt: number | null;
};

const enterRun = { duration: CARD_ENTER_MS, curve: 'easeOut' } as const;

const collectFrames = ({ x, y }: Point): MotionFrame[] => {
  const frame = (at: number, opacity: number) => ({
    at,
    opacity,
    x: x * at,
    y: y * at,
    scale: 1 - 0.52 * at,
  });
  return [frame(0, 1), frame(0.8, 1), frame(1, 0)];
};

/** A card of the trick. It flies in from its player and out to the winner, each at most once. */
export function FeltCard({ card, size, spot, from, to, enterNow, collectsAt }: FeltCardProps) {
  const [enters] = useState(enterNow);
  const entering = useRun(enters ? enterRun : null);
  const collecting = useRun(
    collectsAt === null
      ? null
      : { duration: CARD_COLLECT_MS, startsAt: collectsAt, curve: 'easeInOut' },
  );
  const { rotate } = spot;
  const start: MotionFrame = enters ? { at: 0, rotate, opacity: 0.6, ...from } : { at: 0, rotate };
  const { suit, rank, doubled, won, cost, label } = card;
  const ring = doubled ? TABLE.gold : won ? TABLE.mint : cost ? TABLE.coral : undefined;

  return (
    <Moving
      by={collecting}
      frames={collectFrames(to)}
      style={[styles.card, { left: spot.left, top: spot.top }]}
    >
      <Moving by={entering} frames={[start, { at: 1, rotate }]}>
        <View
          accessible={label !== undefined}
          aria-label={label}
          role={label === undefined ? undefined : 'img'}
        >
          <CardFace h={size.h} rank={rank} ring={ring} size="trick" suit={suit} w={size.w} />
          {!!cost && (
            <Text allowFontScaling={false} style={[styles.pill, styles.cost]}>
              {signedNumber(cost)}
            </Text>
          )}
          {doubled && (
            <Text allowFontScaling={false} style={[styles.pill, styles.doubled]}>
              {doubled}
            </Text>
          )}
        </View>
      </Moving>
    </Moving>
  );
}

const styles = StyleSheet.create({
  card: { position: 'absolute', pointerEvents: 'none' },
  pill: {
    position: 'absolute',
    right: -7,
    paddingHorizontal: 5,
    borderRadius: 9,
    overflow: 'hidden',
    fontFamily: fonts.bold,
    fontSize: 11,
    lineHeight: 18,
  },
  cost: { bottom: 3, backgroundColor: TABLE.coral, ...ON_CORAL },
  doubled: { top: -5, backgroundColor: TABLE.gold, color: TABLE.navy },
});
