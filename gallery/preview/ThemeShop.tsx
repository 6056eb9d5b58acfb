import { useState } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { ThemeShelf } from '@/gallery/shelves/ThemeShelf';

import { ThemePreview } from './ThemePreview';

/**
 * The table sets with their previews, for a screen from which no table can be opened. No screen
 * uses it.
 */
export function ThemeShop({ lang }: { lang: Locale }) {
  const [open, setOpen] = useState<TableThemeId | null>(null);
  return (
    <View testID="theme-shop">
      <ThemeShelf lang={lang} onOpen={setOpen} />
      {open && (
        <ThemePreview id={open} lang={lang} onClose={() => setOpen(null)} onSwitch={setOpen} />
      )}
    </View>
  );
}
