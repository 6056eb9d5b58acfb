import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View, type ViewStyle } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { audioCopy } from './copy';
import { THUMB, volumeAtPosition, volumeStep, volumeWithDrag } from './volume-track';

type VolumeProps = {
  lang: Locale;
  label: string;
  /** From 0 to 1. */
  value: number;
  onChange: (value: number) => void;
  testID: string;
  disabled?: boolean;
};

export function Volume({ lang, label, value, onChange, testID, disabled = false }: VolumeProps) {
  const words = audioCopy[lang];
  const percent = Math.round(value * 100);
  const step = (direction: 1 | -1) => () => onChange(volumeStep(value, direction));
  const button = (sign: string, name: string, direction: 1 | -1) => (
    <Press
      role="button"
      aria-label={`${name}: ${label}`}
      disabled={disabled}
      onPress={step(direction)}
      style={styles.button}
    >
      <Text style={styles.sign}>{sign}</Text>
    </Press>
  );

  return (
    <View needsOffscreenAlphaCompositing style={disabled && styles.disabled}>
      <View style={[styles.header, lineStyle(lang)]}>
        <Text style={[ui.body, textStyle(lang)]}>{label}</Text>
        <Text style={styles.percent}>{`${percent}%`}</Text>
      </View>
      <View style={[styles.controls, lineStyle(lang)]}>
        {button('\u2212', words.quieter, -1)}
        <Track
          accessibilityActions={[
            { name: 'increment', label: words.louder },
            { name: 'decrement', label: words.quieter },
          ]}
          disabled={disabled}
          label={label}
          onChange={onChange}
          onStep={(direction) => step(direction)()}
          rtl={isRtl(lang)}
          testID={testID}
          value={value}
        />
        {button('+', words.louder, 1)}
      </View>
    </View>
  );
}

type TrackProps = Pick<VolumeProps, 'label' | 'value' | 'onChange' | 'testID'> & {
  accessibilityActions: { name: string; label: string }[];
  disabled: boolean;
  onStep: (direction: 1 | -1) => void;
  rtl: boolean;
};

/** A finger changes the volume only once it has moved this far to the side, or with a tap. */
const SIDEWAYS = 8;
/** How far a finger may slip up or down while it taps. */
const TAP_SLIP = 16;

/** A mouse does not scroll the page by dragging, so it sets the volume at once. */
const isMouse = ({ nativeEvent }: GestureResponderEvent) =>
  'type' in nativeEvent && /^mouse/.test(String(nativeEvent.type));

function Track({ value, label, rtl, disabled, onChange, onStep, ...rest }: TrackProps) {
  const [width, setWidth] = useState(0);
  const start = useRef({ value, before: value, identifier: '', pageX: 0, pageY: 0 });
  const touchable = !disabled && width > THUMB;

  /** Whether this is the finger that touched the slider, not a second one or the hand. */
  const isFirst = ({ nativeEvent }: GestureResponderEvent) =>
    nativeEvent.identifier === start.current.identifier;
  const wayOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => ({
    dx: pageX - start.current.pageX,
    dy: pageY - start.current.pageY,
  });
  const follow = (event: GestureResponderEvent) =>
    isFirst(event) && onChange(volumeWithDrag(start.current.value, wayOf(event).dx, width, rtl));
  const followMouse = (event: GestureResponderEvent) => isMouse(event) && follow(event);
  const touch = (event: GestureResponderEvent) => {
    const { locationX, identifier, pageX, pageY } = event.nativeEvent;
    const touched = volumeAtPosition(locationX, width, rtl);
    start.current = { value: touched, before: value, identifier, pageX, pageY };
    followMouse(event);
  };
  const release = (event: GestureResponderEvent) => {
    if (Math.abs(wayOf(event).dy) <= TAP_SLIP) follow(event);
  };
  const side = rtl ? 'right' : 'left';

  return (
    // The page may take a finger from the track, in order to scroll. Once the finger has moved
    // sideways, this view takes it instead, and keeps it.
    <View
      onMoveShouldSetResponder={(event) =>
        touchable && !isMouse(event) && isFirst(event) && Math.abs(wayOf(event).dx) >= SIDEWAYS
      }
      onResponderGrant={() => true}
      onResponderMove={follow}
      // Where the script was too slow, the page has begun to scroll after all.
      onResponderTerminate={() => onChange(start.current.before)}
      onResponderTerminationRequest={() => false}
      style={styles.reach}
    >
      <View
        {...rest}
        role="slider"
        aria-disabled={disabled}
        aria-label={label}
        aria-valuemax={100}
        aria-valuemin={0}
        aria-valuenow={Math.round(value * 100)}
        onAccessibilityAction={({ nativeEvent: { actionName } }) => {
          if (!disabled) onStep(actionName === 'increment' ? 1 : -1);
        }}
        onLayout={({ nativeEvent: { layout } }) => setWidth(layout.width)}
        onResponderGrant={touch}
        onResponderMove={followMouse}
        onResponderRelease={release}
        // A third finger shows that a hand lies on the screen, which must not set the volume.
        onResponderStart={({ nativeEvent: { touches } }) => {
          if (touches.length > 2) start.current.identifier = '';
        }}
        onStartShouldSetResponder={() => touchable}
        style={styles.track}
      >
        <View style={styles.bar}>
          <View style={[styles.filled, { [side]: 0, width: `${value * 100}%` }]} />
        </View>
        <View style={[styles.thumb, { [side]: Math.max(0, width - THUMB) * value }]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  disabled: { opacity: 0.5 },
  header: { justifyContent: 'space-between', alignItems: 'center', gap: 12 },
  percent: {
    fontFamily: fonts.label,
    fontSize: 13,
    lineHeight: 23,
    color: palette.cream,
    writingDirection: 'ltr',
  },
  controls: { alignItems: 'center', gap: 4 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  sign: { fontFamily: fonts.label, fontSize: 22, lineHeight: 30, color: palette.cream },
  // In a browser, the page scrolls only with a finger that begins to move up or down.
  reach: { flex: 1, touchAction: 'pan-y' } as ViewStyle,
  track: { height: 44, justifyContent: 'center' },
  bar: {
    height: 6,
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: palette.line,
    pointerEvents: 'none',
  },
  filled: { position: 'absolute', top: 0, bottom: 0, backgroundColor: palette.mint },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    backgroundColor: palette.cream,
    pointerEvents: 'none',
  },
});
