import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';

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

function Track({ value, label, rtl, disabled, onChange, onStep, ...rest }: TrackProps) {
  const [width, setWidth] = useState(0);
  const drag = useRef({ value, pageX: 0 });
  const touchable = width > THUMB;

  const grab = ({ nativeEvent: { locationX, pageX } }: GestureResponderEvent) => {
    const start = touchable ? volumeAtPosition(locationX, width, rtl) : value;
    drag.current = { value: start, pageX };
    if (touchable) onChange(start);
  };
  const move = ({ nativeEvent: { pageX } }: GestureResponderEvent) => {
    const { value: start, pageX: from } = drag.current;
    if (touchable) onChange(volumeWithDrag(start, pageX - from, width, rtl));
  };
  const side = rtl ? 'right' : 'left';

  return (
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
      onResponderGrant={grab}
      onResponderMove={move}
      onStartShouldSetResponder={() => !disabled}
      style={styles.track}
    >
      <View style={styles.bar}>
        <View style={[styles.filled, { [side]: 0, width: `${value * 100}%` }]} />
      </View>
      <View style={[styles.thumb, { [side]: Math.max(0, width - THUMB) * value }]} />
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
  track: { flex: 1, height: 44, justifyContent: 'center' },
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
