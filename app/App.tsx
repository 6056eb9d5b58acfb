/*
 * Builds the root of the app and tracks its start. `Lumora` reports through `onBoot` when the
 * session and the account are there, `BootScreen` receives that record and calls `onReady`, and
 * the deferred `settled` then activates the audio. `Lumora` mounts only once the fonts are loaded,
 * whereas `BootScreen` is present from the first render and hides the splash at its first layout.
 */
import { StatusBar } from 'expo-status-bar';
import { useCallback, useDeferredValue, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { AudioProvider } from '@/audio/AudioProvider';
import type { Locale } from '@/contracts/locales';
import { useAppFonts } from '@/platform/fonts';
import { hideSplash } from '@/platform/splash-screen';
import { touchWatch } from '@/platform/touches';
import { TableThemeProvider } from '@/table/themes/ThemeProvider';

import { BootScreen } from './boot/BootScreen';
import { Lumora, type OnBoot } from './Lumora';

type BootRecord = { session: boolean; account: boolean; lang: Locale | null };

export function App() {
  const fonts = useAppFonts();
  const [boot, setBoot] = useState<BootRecord>({ session: false, account: false, lang: null });
  const [ready, setReady] = useState(false);
  // Follows `ready` with a delay, so that the first press is answered before sounds and further
  // screens are loaded.
  const settled = useDeferredValue(ready);
  const onReady = useCallback(() => setReady(true), []);
  const onBoot = useCallback<OnBoot>((kind, lang) => {
    // Builds on the latest record, so the two reports may come in either order. A session report
    // without a language keeps the one already known.
    setBoot((record) =>
      kind === 'session'
        ? { ...record, session: true, lang: lang ?? record.lang }
        : { ...record, account: true },
    );
  }, []);

  return (
    <SafeAreaProvider {...touchWatch}>
      <StatusBar style="light" />
      {fonts && (
        <AudioProvider active={settled}>
          <TableThemeProvider>
            <Lumora onBoot={onBoot} settled={settled} />
          </TableThemeProvider>
        </AudioProvider>
      )}
      <BootScreen fonts={fonts} {...boot} onFirstLayout={hideSplash} onReady={onReady} />
    </SafeAreaProvider>
  );
}
