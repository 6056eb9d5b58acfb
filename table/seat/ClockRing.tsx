import { memo, useSyncExternalStore } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';
import type { MotionFrame } from '@/table/motion/frames';
import { Moving, type RunProgress, useRun } from '@/table/motion/Moving';

import { clockLeft, type SeatClock } from './clock';

/** How far the ring stands outside the face. */
const MARGIN = 7;
const TICK_MS = 250;
/** The ring moves so slowly that more frames would not look smoother. */
const STEP_MS = 100;

type ClockRingProps = { clock: SeatClock; face: number; corner: 'left' | 'right' };

const colorOf = (fraction: number): string =>
  fraction > 0.5 ? TABLE.mint : fraction > 0.2 ? TABLE.gold : TABLE.coral;

function everyTick(look: () => void) {
  const timer = setInterval(look, TICK_MS);
  return () => clearInterval(timer);
}

/** Reads a value that changes as time goes by. Only a different value draws the component again. */
const useWithTime = <Value extends string | number>(read: () => Value): Value =>
  useSyncExternalStore(everyTick, read);

/**
 * Shows the time that a player has left: the seconds, and a ring around the face that grows
 * shorter.
 */
export function ClockRing({ clock, face, corner }: ClockRingProps) {
  const { deadline, serverNow, total, receivedAt } = clock;
  const color = useWithTime(() => colorOf(clockLeft(clock, receivedAt, Date.now()).fraction));
  const startsAt = receivedAt + deadline - serverNow - total;
  const progress = useRun({ startsAt, duration: total, stepMs: STEP_MS });

  const size = face + 2 * MARGIN;
  return (
    <View style={[styles.ring, { width: size, height: size }]} testID="clock-ring">
      <Arc color={color} progress={progress} size={size} />
      <View style={[styles.badge, { [corner]: -6, borderColor: color }]}>
        <Seconds clock={clock} late={color === TABLE.coral} />
      </View>
    </View>
  );
}

/** A component of its own, so that nothing but the number is drawn again each second. */
function Seconds({ clock, late }: { clock: SeatClock; late: boolean }) {
  const seconds = useWithTime(() => clockLeft(clock, clock.receivedAt, Date.now()).seconds);
  return (
    <Text
      aria-label={clock.label(seconds)}
      maxFontSizeMultiplier={FIXED_TEXT_SCALE}
      role="timer"
      style={[styles.seconds, late && styles.late]}
    >
      {seconds}
    </Text>
  );
}

// Only a rotation is smooth on every phone. So the ring consists of two halves, each seen through a
// window on its own side. A half that rotates out of its window makes the ring shorter.
const firstHalf: MotionFrame[] = [{ at: 0 }, { at: 0.5 }, { at: 1, rotate: -180 }];
const secondHalf: MotionFrame[] = [{ at: 0 }, { at: 0.5, rotate: -180 }, { at: 1, rotate: -180 }];
const end: MotionFrame[] = [{ at: 0, rotate: 360 }, { at: 1 }];

type ArcProps = { size: number; color: string; progress: RunProgress };

const Arc = memo(function Arc({ size, color, progress }: ArcProps) {
  const middle = size / 2;
  const radius = middle - 3;
  const whole: ViewStyle = { position: 'absolute', top: 0, width: size, height: size };
  const half = (sweep: 0 | 1) => (
    <Svg height={size} width={size}>
      <Path
        d={`M${middle} ${middle - radius}A${radius} ${radius} 0 0 ${sweep} ${middle} ${middle + radius}`}
        fill="none"
        stroke={color}
        strokeWidth="5"
      />
    </Svg>
  );

  return (
    <View aria-hidden style={whole}>
      <Svg height={size} width={size}>
        <Circle
          cx={middle}
          cy={middle}
          fill="none"
          r={radius}
          stroke={hues.abyss}
          strokeWidth="7"
        />
        <Circle
          cx={middle}
          cy={middle}
          fill="none"
          r={radius}
          stroke={color}
          strokeOpacity="0.22"
          strokeWidth="5"
        />
      </Svg>
      <View style={[styles.window, { left: middle, width: middle, height: size }]}>
        <Moving by={progress} frames={firstHalf} style={[whole, { left: -middle }]}>
          {half(1)}
        </Moving>
      </View>
      <View style={[styles.window, { left: 0, width: middle, height: size }]}>
        <Moving by={progress} frames={secondHalf} style={[whole, { left: 0 }]}>
          {half(0)}
        </Moving>
      </View>
      <Moving by={progress} frames={end} style={whole}>
        <View style={[styles.dot, { left: middle - 4 }]} />
      </Moving>
    </View>
  );
});

const styles = StyleSheet.create({
  ring: { position: 'absolute', top: -MARGIN, left: -MARGIN, pointerEvents: 'none' },
  window: { position: 'absolute', top: 0, overflow: 'hidden' },
  dot: {
    position: 'absolute',
    top: -1,
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: TABLE.cream,
  },
  badge: {
    position: 'absolute',
    top: -6,
    minWidth: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderWidth: 2,
    borderRadius: 13,
    backgroundColor: TABLE.navy,
  },
  seconds: { fontFamily: fonts.bold, fontSize: 13.5, lineHeight: 20, color: TABLE.cream },
  late: { color: TABLE.coralSoft },
});
