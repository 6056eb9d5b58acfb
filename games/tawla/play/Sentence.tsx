import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

type SentenceProps = {
  lang: Locale;
  size?: 'title' | 'body' | 'small';
  testID?: string;
  children: string;
};

/**
 * A centred sentence, written in the direction of its language even when it begins with a name in
 * another script.
 */
export function Sentence({ lang, size = 'body', testID, children }: SentenceProps) {
  return (
    <Text
      {...(size === 'small' && nameLineFit)}
      numberOfLines={size === 'small' ? 2 : undefined}
      role={size === 'title' ? 'heading' : undefined}
      style={[gameStyles[size], textStyle(lang), styles.centred]}
      testID={testID}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({ centred: { textAlign: 'center' } });
