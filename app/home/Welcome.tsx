import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Heading, Paragraph } from '@/packages/ui/kit';

import { welcomeCopy } from './copy';

export function Welcome({ lang }: { lang: Locale }) {
  const { headline, sub } = welcomeCopy[lang];
  return (
    <View style={{ gap: 8 }}>
      <Heading lang={lang}>{headline}</Heading>
      <Paragraph lang={lang}>{sub}</Paragraph>
    </View>
  );
}
