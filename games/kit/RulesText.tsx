import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { isRtl, keepRanges, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { gameStyles } from './styles';

/**
 * The rules of a game. The text is small, to leave space for the choices below it: players read the
 * rules only once.
 */
export function RulesText({ children, lang }: { children: string; lang: Locale }) {
  return (
    <Text style={[gameStyles.body, styles.rules, textStyle(lang)]}>
      {isRtl(lang) ? keepRanges(children) : children}
    </Text>
  );
}

const styles = StyleSheet.create({ rules: { fontSize: 12, lineHeight: 19 } });
