/*
 * Draws the headline and the line below it in the given language, both taken from the app's shared
 * `copy`.
 */
import { View } from 'react-native';

import { copy } from '@/app/copy/copy';
import type { Locale } from '@/contracts/locales';
import { Heading, Paragraph } from '@/packages/ui/kit';

export function Welcome({ lang }: { lang: Locale }) {
  const { headline, sub } = copy[lang];
  return (
    <View style={{ gap: 8 }}>
      <Heading lang={lang}>{headline}</Heading>
      <Paragraph lang={lang}>{sub}</Paragraph>
    </View>
  );
}
