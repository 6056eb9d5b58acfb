import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { Text } from '@/packages/ui/ink';
import { isRtl, keepRanges, textStyle } from '@/packages/ui/text';

/** How a game goes: read once, so it leaves the room to what is chosen below it. */
export function Rules({ children, lang }: { children: string; lang: Locale }) {
  return (
    <Text style={[gameStyles.body, styles.rules, textStyle(lang)]}>
      {isRtl(lang) ? keepRanges(children) : children}
    </Text>
  );
}

const styles = StyleSheet.create({ rules: { fontSize: 12, lineHeight: 19 } });
