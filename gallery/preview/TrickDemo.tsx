/*
 * Runs a short scene over the drawn table: a card flies from the hand to the middle, and the
 * winning effects start when it lands. Two clocks run independently: the flight sets `landed`,
 * while a timer that starts on mounting reports the end of the scene. With reduced motion the
 * timer still runs, so `onDone` is called either way.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TableThemeId } from '@/contracts/table/themes';
import { CardFace } from '@/table/cards/CardFace';
import { TABLE } from '@/table/look';
import type { MotionFrame } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';
import { ThemeAmbience } from '@/table/themes/ThemeAmbience';
import { TABLE_THEMES } from '@/table/themes/themes';
import { TrickWinFx } from '@/table/win/TrickWinFx';

import type { SetLookGeometry } from './set-look-layout';

/**
 * Counted from mounting, not from the landing: after a flight of 420 ms, about 3780 ms remain for
 * the effects.
 */
const DEMO_MS = 4200;
const flight = { duration: 420, curve: 'easeOut' } as const;

type TrickDemoProps = {
  id: TableThemeId;
  g: SetLookGeometry;
  /**
   * Whether the user prefers reduced motion: then the card lies on the table at once, without
   * effects.
   */
  reduced: boolean;
  onDone: () => void;
};

/** Plays the king from the player's hand. It wins the trick, with the effects of the set. */
export function TrickDemo({ id, g, reduced, onDone }: TrickDemoProps) {
  const { win, trail } = TABLE_THEMES[id];
  const { center, trick, hand, you } = g;
  const [landed, setLanded] = useState(false);
  const progress = useRun(flight, () => setLanded(true));

  // The timer calls the latest `onDone` without depending on it. As a dependency, a new callback
  // from the parent would restart the 4200 ms.
  const done = useEffectEvent(onDone);
  useEffect(() => {
    const timer = setTimeout(() => done(), DEMO_MS);
    return () => clearTimeout(timer);
  }, []);

  // Positions are top left corners. With the centre at (180, 192) and a trick card of 45 × 63, the
  // card ends at x = 157.5 and y = 186.96.
  const end = { x: center.x - trick.w / 2, y: center.y - 0.08 * trick.h, rotate: 3 };
  // With reduced motion both frames are the same, so the running progress moves nothing.
  const start = reduced ? end : { x: center.x - hand.w / 2, y: hand.y, rotate: 0 };
  const frames: MotionFrame[] = [
    { at: 0, ...start },
    { at: 1, ...end },
  ];
  return (
    <View style={styles.layer} testID="trick-demo">
      {!reduced && <ThemeAmbience height={g.height} id={id} />}
      <Moving by={progress} frames={frames} style={styles.card}>
        <CardFace h={trick.h} rank={13} ring={TABLE.mint} size="trick" suit="hearts" w={trick.w} />
      </Moving>
      {landed && !reduced && (
        <TrickWinFx effect={win} seed={id.length * 7919 + 4} trail={trail} x={you.x} y={you.y} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  card: { position: 'absolute', top: 0, left: 0 },
});
