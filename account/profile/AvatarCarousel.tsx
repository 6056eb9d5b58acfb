import { LinearGradient } from 'expo-linear-gradient';
import { memo, useCallback, useDeferredValue, useEffect, useRef, useState } from 'react';
import { Animated, Image, PixelRatio, StyleSheet, View } from 'react-native';

import { ALL_FACES, AVATAR_COUNT } from '@/contracts/avatars';
import { gameStyles } from '@/games/kit/styles';
import { Avatar } from '@/packages/ui/Avatar';
import { hues, palette } from '@/packages/ui/palette';
import { avatars, icons } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';
import { useStableCallback } from '@/packages/ui/use-stable-callback';
import { nativeDriver, useReducedMotion } from '@/platform/motion';
import { SnapPlaces, useSnapList } from '@/platform/snap-list';

const CELL = PixelRatio.roundToNearestPixel(136);
const FACE = 118;
/**
 * How many faces to each side of the chosen one are drawn first: about as many as a wide window
 * shows.
 */
const FACES_DRAWN_FIRST = 3;

type AvatarCarouselProps = {
  /** The index of the chosen avatar. */
  value: number;
  /** The colour round the chosen face, as "#RRGGBB". */
  ring: string;
  rtl: boolean;
  label: string;
  name: string;
  subtitle: string;
  savedLabel: string;
  /** How often the profile was saved: each increase starts a short celebration. */
  savedAt: number;
  onChange: (value: number) => void;
};

/** Lets the player choose a face; the one in the middle is chosen. */
export function AvatarCarousel(props: AvatarCarouselProps) {
  const { value, ring, rtl, label, name, subtitle, savedLabel, savedAt } = props;
  const still = useReducedMotion();
  const [celebration, celebrating] = useCelebration(savedAt);
  const direction = { flexDirection: rtl ? ('row-reverse' as const) : ('row' as const) };
  return (
    <View style={styles.card}>
      <Image blurRadius={22} source={avatars[value]} style={styles.ground} />
      <LinearGradient
        colors={[`${hues.midnight}B3`, `${hues.midnight}E6`]}
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient
        colors={[`${ring}33`, `${ring}0F`, `${ring}00`]}
        style={StyleSheet.absoluteFill}
      />
      <Strip {...props} celebration={celebration} still={still} />
      <View style={styles.slot}>
        <Animated.View
          style={[
            styles.line,
            direction,
            { opacity: celebration.interpolate({ inputRange: [0, 1], outputRange: [1, 0] }) },
          ]}
        >
          <Text style={[gameStyles.small, styles.label]}>{label}</Text>
          <Text style={[gameStyles.small, styles.count]}>{`${value + 1} / ${AVATAR_COUNT}`}</Text>
        </Animated.View>
        <Animated.View
          aria-hidden={!celebrating}
          style={[
            styles.line,
            styles.badge,
            direction,
            {
              opacity: celebration,
              transform: [
                {
                  translateY: celebration.interpolate({
                    inputRange: [0, 1],
                    outputRange: [still ? 0 : 10, 0],
                  }),
                },
              ],
            },
          ]}
        >
          <Image source={icons['ui-confetti']} style={styles.confetti} />
          <Text style={[gameStyles.small, { color: palette.mint }]}>{savedLabel}</Text>
        </Animated.View>
      </View>
      <Text numberOfLines={1} role="heading" style={[gameStyles.title, styles.centred]}>
        {name}
      </Text>
      {subtitle !== '' && <Text style={[gameStyles.small, styles.centred]}>{subtitle}</Text>}
    </View>
  );
}

/**
 * Returns a value that goes from 0 to 1 and back after each save, and whether this animation is
 * running.
 */
function useCelebration(savedAt: number): [Animated.Value, boolean] {
  const [celebrated, setCelebrated] = useState(0);
  const [celebration] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (savedAt === 0) return;
    celebration.setValue(0);
    const run = Animated.sequence([
      Animated.spring(celebration, {
        toValue: 1,
        speed: 18,
        bounciness: 11,
        useNativeDriver: nativeDriver,
      }),
      Animated.delay(1200),
      Animated.timing(celebration, { toValue: 0, duration: 300, useNativeDriver: nativeDriver }),
    ]);
    run.start(({ finished }) => finished && setCelebrated(savedAt));
    return () => run.stop();
  }, [celebration, savedAt]);
  return [celebration, savedAt !== celebrated];
}

type StripProps = AvatarCarouselProps & { celebration: Animated.Value; still: boolean };

function Strip({ value, ring, label, onChange, celebration, still }: StripProps) {
  const [offset] = useState(() => new Animated.Value(value * CELL));
  const [width, setWidth] = useState(0);
  const placed = width > 0;
  // Drawing all faces at once would delay the response to a touch, so those further away are drawn
  // later.
  const whole = useDeferredValue(placed, false);
  const strip = useRef<{ scrollTo: (to: { x: number; animated: boolean }) => void }>(null);
  const dragged = useRef(false);
  /**
   * The position to which the strip was last moved, or where it came to rest; null until it is
   * first placed.
   */
  const place = useRef<number | null>(null);

  const moveTo = useCallback(
    (index: number, animated: boolean) => {
      place.current = index;
      strip.current?.scrollTo({ x: index * CELL, animated: animated && !still });
      if (!animated || still) offset.setValue(index * CELL);
    },
    [offset, still],
  );
  useEffect(() => {
    if (!placed || dragged.current || place.current === value) return;
    moveTo(value, place.current !== null);
  }, [moveTo, placed, value]);

  const pick = useStableCallback((index: number) => {
    moveTo(index, true);
    if (index !== value) onChange(index);
  });
  const snap = useSnapList(CELL, (x) => {
    dragged.current = false;
    const index = Math.round(x / CELL);
    place.current = index;
    if (index !== value && index in ALL_FACES) onChange(index);
  });

  return (
    <Animated.ScrollView
      {...snap.list}
      contentContainerStyle={{ paddingHorizontal: Math.max(0, (width - CELL) / 2) }}
      horizontal
      // Android scrolls before it has made room at the end of the row, so it must do so again.
      onContentSizeChange={() => {
        if (place.current !== null && !dragged.current) moveTo(place.current, false);
      }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onScroll={Animated.event([{ nativeEvent: { contentOffset: { x: offset } } }], {
        useNativeDriver: nativeDriver,
        listener: snap.onScroll,
      })}
      onScrollBeginDrag={() => {
        dragged.current = true;
      }}
      ref={strip as never}
      role="radiogroup"
      scrollEventThrottle={16}
    >
      <SnapPlaces cell={CELL} count={ALL_FACES.length} />
      {ALL_FACES.map((_, index) =>
        whole || (placed && Math.abs(index - value) <= FACES_DRAWN_FIRST) ? (
          <Face
            celebration={celebration}
            index={index}
            key={index}
            label={label}
            offset={offset}
            onPick={pick}
            ring={index === value ? ring : null}
            still={still}
          />
        ) : (
          <View key={index} style={styles.cell} />
        ),
      )}
    </Animated.ScrollView>
  );
}

type FaceProps = {
  index: number;
  label: string;
  /** The colour round the chosen face, null for the others. */
  ring: string | null;
  /** How far the strip has been scrolled. */
  offset: Animated.Value;
  celebration: Animated.Value;
  still: boolean;
  onPick: (index: number) => void;
};

/** A face, which is larger the nearer it is to the middle. */
const Face = memo(function Face(props: FaceProps) {
  const { index, label, ring, offset, celebration, still, onPick } = props;
  const chosen = ring !== null;
  const near = (outputRange: number[]) =>
    offset.interpolate({
      inputRange: [(index - 1) * CELL, index * CELL, (index + 1) * CELL],
      outputRange,
      extrapolate: 'clamp',
    });
  const grown = celebration.interpolate({
    inputRange: [0, 1],
    outputRange: [1, chosen && !still ? 1.09 : 1],
  });
  return (
    <Press
      aria-checked={chosen}
      aria-label={`${label} ${index + 1}`}
      onPress={() => onPick(index)}
      role="radio"
      style={styles.cell}
    >
      <Animated.View
        style={{
          opacity: near([0.45, 1, 0.45]),
          transform: [{ scale: Animated.multiply(near([0.6, 1, 0.6]), grown) }],
        }}
      >
        <Avatar
          index={index}
          size={FACE}
          style={[styles.face, chosen && { borderWidth: 4, borderColor: ring }]}
        />
      </Animated.View>
    </Press>
  );
});

const styles = StyleSheet.create({
  card: {
    gap: 2,
    // The cells above leave some space around the faces.
    paddingTop: 18 - (CELL - FACE) / 2,
    paddingBottom: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: palette.line,
    overflow: 'hidden',
  },
  // Larger than the card, so that the pale edges of the blurred picture lie outside it.
  ground: { position: 'absolute', width: '100%', height: '100%', transform: [{ scale: 1.25 }] },
  cell: {
    width: CELL,
    height: CELL,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CELL / 2,
  },
  face: { borderWidth: 2, borderColor: `${hues.ivory}33` },
  slot: { minHeight: 34, justifyContent: 'center' },
  line: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  badge: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  // Leaves space for the count beside it, also with large letters.
  label: { flexShrink: 1 },
  count: {
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 12,
    backgroundColor: '#FFFFFF1F',
    color: palette.cream,
    writingDirection: 'ltr',
  },
  confetti: { width: 26, height: 26 },
  centred: { textAlign: 'center', paddingHorizontal: 16 },
});
