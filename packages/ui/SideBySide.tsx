import { Children, type PropsWithChildren } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { lineStyle } from './text';
import { useWideWindow } from './use-wide-window';

type SideBySideProps = PropsWithChildren<{ lang: Locale; gap?: number }>;

/**
 * Shares a line of a wide window between its children, so that the button at the end of the page is
 * in sight. On a phone, they stand below each other.
 */
export function SideBySide({ lang, gap = 16, children }: SideBySideProps) {
  const wide = useWideWindow();
  const parts = Children.map(
    children,
    (child) => child && <View style={[{ gap }, wide && { flex: 1 }]}>{child}</View>,
  );
  return parts?.length ? <View style={[{ gap }, wide && lineStyle(lang)]}>{parts}</View> : null;
}
