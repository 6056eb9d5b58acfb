import { ActivityIndicator } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { oneMoment } from '@/words/try-again';

import { palette } from './palette';

type SpinnerProps = {
  lang: Locale;
  /** What the user is waiting for, if no text beside the spinner says so. */
  label?: string;
};

/** Turns while the user has to wait. */
export function Spinner({ lang, label = oneMoment[lang] }: SpinnerProps) {
  return <ActivityIndicator aria-label={label} color={palette.mint} />;
}
