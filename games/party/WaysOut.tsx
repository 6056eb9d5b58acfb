import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { QuietAction } from '@/packages/ui/QuietAction';
import { lineStyle } from '@/packages/ui/text';

export type WayOut = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  icon?: string;
  /** The game is lost. */
  deletes?: boolean;
  testID?: string;
};

/** How a game is left or given up: apart from it, so that nobody takes these for a move. */
export function WaysOut({ lang, ways }: { lang: Locale; ways: readonly WayOut[] }) {
  return (
    <View style={[styles.ways, lineStyle(lang)]}>
      {ways.map(({ label, ...way }) => (
        <View key={label} style={styles.way}>
          <QuietAction {...way} lang={lang}>
            {label}
          </QuietAction>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  ways: { justifyContent: 'center', gap: 10, marginTop: 22 },
  way: { flexShrink: 1, minWidth: '42%' },
});
