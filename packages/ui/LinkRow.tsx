/*
 * Draws a pressable row with a picture, a title, an optional second line and an arrow. The
 * language decides the text styles and which way the arrow points, while `inCard` decides whether
 * the row brings its own card or leaves that to its surroundings. Presses and the disabled state
 * are left to `Press`.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { ArtIcon, ui } from './kit';
import { fonts, palette } from './palette';
import type { IconName } from './pictures';
import { Press } from './Press';
import { isRtl, lineStyle, textStyle } from './text';
import { Text } from './text-views';

type LinkRowProps = {
  lang: Locale;
  icon: IconName;
  title: string;
  /** What the user finds behind the link. */
  line?: string;
  /**
   * Goes to `Press` alone: the styles chosen here do not change with it.
   */
  disabled?: boolean;
  /** The row is one of several in a common card, and draws no card of its own. */
  inCard?: boolean;
  onPress: () => void;
};

/** A row that leads to another place in the app. */
export function LinkRow(props: LinkRowProps) {
  // Only an undefined `line` is left out. An empty string would still draw a second text below the
  // title.
  const { lang, icon, title, line, disabled = false, inCard = false, onPress } = props;
  return (
    <Press
      disabled={disabled}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        ui.row,
        lineStyle(lang),
        inCard ? ui.frameless : styles.card,
        pressed && styles.pressed,
      ]}
    >
      <ArtIcon name={icon} size={48} />
      <View style={styles.rest}>
        <Text style={[styles.title, textStyle(lang)]}>{title}</Text>
        {line !== undefined && <Text style={[styles.line, textStyle(lang)]}>{line}</Text>}
      </View>
      <Text aria-hidden style={styles.arrow}>
        {isRtl(lang) ? '←' : '→'}
      </Text>
    </Press>
  );
}

/**
 * `rest` takes the width that the picture and the arrow leave, so a long title wraps between them.
 */
const styles = StyleSheet.create({
  card: {
    minHeight: 72,
    padding: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  pressed: { opacity: 0.85 },
  rest: { flex: 1 },
  title: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 25, color: palette.mint },
  line: { fontFamily: fonts.text, fontSize: 12, lineHeight: 19, color: palette.lavender },
  arrow: { fontFamily: fonts.bold, fontSize: 20, color: palette.mint },
});
