import { Image } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { isRtl } from './text';

type BrandWordmarkProps = {
  lang: Locale;
  /** The height of the wordmark; the width follows from the picture. */
  size?: number;
  onLoad?: () => void;
  onError?: () => void;
};

export function BrandWordmark({ lang, size = 32, onLoad, onError }: BrandWordmarkProps) {
  const rtl = isRtl(lang);
  return (
    <Image
      accessibilityIgnoresInvertColors
      accessible
      aria-label={rtl ? 'نوفرة' : 'Lumora'}
      onError={onError}
      onLoad={onLoad}
      resizeMode="contain"
      role="img"
      source={
        rtl ? require('./assets/brand/wordmark-ar.png') : require('./assets/brand/wordmark-en.png')
      }
      // Makes way for what stands beside it in a very narrow window.
      style={{ width: (size * 640) / 192, height: size, flexShrink: 1 }}
    />
  );
}
