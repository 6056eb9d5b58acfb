import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { IconName } from '@/packages/ui/pictures';
import { QuietAction } from '@/packages/ui/QuietAction';
import { lineStyle } from '@/packages/ui/text';

export type ExitAction = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  icon?: IconName;
  /** Whether the action discards or closes the game for good. */
  deletes?: boolean;
  testID?: string;
};

/**
 * The buttons that leave, end or restart a game, set apart from it so that no player takes them for
 * a move.
 */
export function ExitActions({ lang, actions }: { lang: Locale; actions: readonly ExitAction[] }) {
  return (
    <View style={[styles.ways, lineStyle(lang)]}>
      {actions.map(({ label, ...way }) => (
        <View key={label} style={styles.way}>
          <QuietAction {...way} fills lang={lang}>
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
