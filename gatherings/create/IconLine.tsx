/*
 * Lays out a line with a picture at its start and any children beside it. The children's box has
 * `flex: 1`, so it takes the width that the 32-point picture leaves.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { ArtIcon, ui } from '@/packages/ui/kit';
import type { IconName } from '@/packages/ui/pictures';
import { lineStyle } from '@/packages/ui/text';

type IconLineProps = PropsWithChildren<{ lang: Locale; icon: IconName }>;

export function IconLine({ lang, icon, children }: IconLineProps) {
  return (
    <View style={[ui.row, lineStyle(lang)]}>
      <ArtIcon name={icon} size={32} />
      <View style={{ flex: 1 }}>{children}</View>
    </View>
  );
}
