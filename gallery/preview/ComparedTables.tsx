/*
 * Lays the table of a set over the classic one and shows it through a window whose left edge is
 * the divider. A see-through scroll view on top takes the drags; its position is written to
 * `offset`, from which the edge, the line and the fading labels are derived. Taps, arrow keys and
 * screen reader actions go through `moveTo` instead. `split` supplies the value that is read out
 * and the starting point for each step.
 */
import { Animated, StyleSheet, View } from 'react-native';

import type { TableThemeId } from '@/contracts/table/themes';
import { SplitArrows } from '@/gallery/glyphs';
import { shopWords } from '@/gallery/shop-copy';
import { shownPercent, stepSplit, toggleSplit } from '@/gallery/split';
import { storeWords } from '@/gallery/store-copy';
import { labelStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { Press } from '@/packages/ui/Press';
import { isRtl } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { nativeDriver } from '@/platform/motion';
import { isolate } from '@/progression/isolate';
import { TABLE } from '@/table/look';
import { DEFAULT_THEME } from '@/table/themes/themes';

import { SetLook, type SetLookProps } from './SetLook';
import type { Divided } from './use-split';

/**
 * The bar of the stage covers the space down to 52, so the line begins right below it.
 */
const LINE_TOP = 52;
const KNOB = 46;

/**
 * `look` must include `top` and `demo`, which are optional for a single table: both tables need
 * the same values. It has no `id`, since each table is given its own.
 */
type ComparedTablesProps = {
  id: TableThemeId;
  look: Required<Omit<SetLookProps, 'id'>>;
  divided: Divided;
};

/** Shows the classic table on the left of the divider and the table of another set on the right. */
export function ComparedTables({ id, look, divided }: ComparedTablesProps) {
  const { lang, width, height, top } = look;
  const { split, offset, moveTo, follow, surface } = divided;
  const words = storeWords[lang];
  const percent = shownPercent(split);
  const step = (more: boolean) => moveTo(stepSplit(split, more));
  // An input range must not run backwards. The fade of the divider uses 0, 6, `reach - 6` and
  // `reach`, which would be out of order below a width of 12; at the minimum of 24 they are 0, 6,
  // 18 and 24.
  const reach = Math.max(24, width);
  // Clamping keeps positions and opacities in range if the surface is scrolled past its ends.
  const over = (inputRange: number[], outputRange: number[]) =>
    offset.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  // Scrolling forwards moves the divider to the left. At a width of 360, an offset of 90 puts it
  // at 270, and an offset of 360 at 0, where the other set fills the stage.
  const edge = over([0, reach], [reach, 0]);
  // Left and up act like the `increment` action, right and down like `decrement`.
  const keys = {
    onKeyDown({ nativeEvent: { key } }: { nativeEvent: { key: string } }) {
      if (key === 'ArrowLeft' || key === 'ArrowUp') step(true);
      if (key === 'ArrowRight' || key === 'ArrowDown') step(false);
    },
  };
  // The children are stacked in this order, with the scroll surface last so that it gets the
  // touches. The window moves by `edge` and its content by `-edge`: the table stays still while
  // the window cuts it off. The surface is twice as wide as the stage, which leaves exactly one
  // width to scroll. At a width of 360, the left label fades while the divider goes from 72 to 0,
  // and the right one while it goes from 288 to 360.
  return (
    <View
      {...keys}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      accessible
      aria-label={words.compare}
      aria-valuemax={100}
      aria-valuemin={0}
      aria-valuenow={percent}
      aria-valuetext={words.compareValue.replace('{n}', isolate(percent, isRtl(lang)))}
      onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment')}
      role="slider"
      style={styles.slider}
      tabIndex={0}
      testID="compare-stage"
    >
      <SetLook {...look} id={DEFAULT_THEME} />
      <Animated.View
        style={[styles.window, { width, height, transform: [{ translateX: edge }] }]}
        testID="preview-after"
      >
        <Animated.View style={{ transform: [{ translateX: Animated.multiply(edge, -1) }] }}>
          <SetLook {...look} id={id} />
        </Animated.View>
      </Animated.View>

      <Animated.View
        style={[
          styles.divider,
          {
            opacity: over([0, 6, reach - 6, reach], [0, 1, 1, 0]),
            transform: [{ translateX: edge }],
          },
        ]}
        testID="preview-handle"
      >
        <View style={styles.line} />
        <View style={[styles.knob, { top: Math.round(0.42 * (height - top)) - KNOB / 2 }]}>
          <SplitArrows color={TABLE.navy} />
        </View>
      </Animated.View>
      <Side
        name={shopWords[lang].before}
        opacity={over([0.8 * reach, reach], [1, 0])}
        side="left"
      />
      <Side name={shopWords[lang].after} opacity={over([0, 0.2 * reach], [0, 1])} side="right" />

      <View aria-hidden style={StyleSheet.absoluteFill}>
        <Animated.ScrollView
          {...surface}
          bounces={false}
          decelerationRate="fast"
          horizontal
          onScroll={Animated.event([{ nativeEvent: { contentOffset: { x: offset } } }], {
            useNativeDriver: nativeDriver,
            listener: follow,
          })}
          overScrollMode="never"
          scrollEventThrottle={16}
          showsHorizontalScrollIndicator={false}
          testID="compare-scroll"
        >
          <Press
            onPress={() => moveTo(toggleSplit(split))}
            style={{ width: 2 * width, height }}
            tabIndex={-1}
            testID="compare-toggle"
          />
        </Animated.ScrollView>
      </View>
    </View>
  );
}

type SideProps = {
  name: string;
  side: 'left' | 'right';
  opacity: Animated.AnimatedInterpolation<number>;
};

/**
 * `side` is a physical side in every language, because the tables do not swap places. Offscreen
 * compositing fades the label as a whole, so that its background does not show through the text.
 */
function Side({ name, side, opacity }: SideProps) {
  return (
    <Animated.View needsOffscreenAlphaCompositing style={[styles.side, { [side]: 10, opacity }]}>
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={labelStyle(11)}>
        {name}
      </Text>
    </Animated.View>
  );
}

/**
 * The line is 2 wide and starts at -1, so its middle lies on the edge. The knob starts at 1 - 23 =
 * -22 and is 46 wide, which centres it on the same point.
 */
const styles = StyleSheet.create({
  // In a wide window, the tables have rounded corners, which would cut off those of a focus ring.
  slider: { ...StyleSheet.absoluteFill, borderRadius: 22 },
  window: { position: 'absolute', top: 0, left: 0, overflow: 'hidden' },
  divider: { position: 'absolute', top: LINE_TOP, bottom: 0, left: -1, width: 2 },
  line: { flex: 1, backgroundColor: `${TABLE.cream}E6` },
  knob: {
    position: 'absolute',
    left: 1 - KNOB / 2,
    width: KNOB,
    height: KNOB,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: TABLE.mint,
    borderRadius: KNOB / 2,
    backgroundColor: TABLE.cream,
    boxShadow: `0 0 14px ${TABLE.mint}`,
  },
  side: {
    position: 'absolute',
    top: 64,
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderRadius: 11,
    backgroundColor: '#0A0C28CC',
  },
});
