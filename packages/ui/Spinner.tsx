import { ActivityIndicator } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { oneMoment } from '@/words/try-again';

import { palette } from './palette';

type SpinnerProps = {
  lang: Locale;
  /** What is being waited for, where no text beside it says so. */
  label?: string;
};

/** Turns while something is on its way. */
export function Spinner({ lang, label = oneMoment[lang] }: SpinnerProps) {
  return <ActivityIndicator aria-label={label} color={palette.mint} />;
}
