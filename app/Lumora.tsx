import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useDeviceProfile } from '@/account/profile/use-device-profile';
import type { Locale } from '@/contracts/locales';
import { BrandWordmark } from '@/packages/ui/BrandWordmark';
import { ui } from '@/packages/ui/kit';
import { gradients, palette } from '@/packages/ui/palette';
import { lineStyle, textStyle } from '@/packages/ui/text';

import { ScreenErrorBoundary } from './errors/ScreenErrorBoundary';
import { Welcome } from './home/Welcome';
import { LanguageSwitch } from './language/LanguageSwitch';
import { useDeviceLanguage } from './language/use-device-language';
import { screenMountKey } from './screens';

export type OnBoot = (kind: 'session' | 'account', lang?: Locale) => void;

/** The root of every screen. */
export function Lumora({ onBoot }: { onBoot: OnBoot }) {
  const language = useDeviceLanguage();
  const { ready: profileReady, accountReady } = useDeviceProfile(null);
  const [boundaryResets, setBoundaryResets] = useState(0);
  const { lang, ready, error } = language;

  const sessionReady = ready && profileReady;
  useEffect(() => {
    if (sessionReady) onBoot('session', lang);
    // The overlay keeps the language at start: a later change is no second start.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [sessionReady]);
  useEffect(() => {
    if (accountReady) onBoot('account');
  }, [accountReady, onBoot]);

  if (!ready) {
    return (
      <SafeAreaView style={styles.waiting}>
        <ActivityIndicator color={palette.mint} />
      </SafeAreaView>
    );
  }

  return (
    <LinearGradient colors={gradients.background} style={styles.window}>
      <SafeAreaView style={styles.frame}>
        <View style={[styles.header, lineStyle(lang)]}>
          <BrandWordmark lang={lang} size={40} />
          <LanguageSwitch language={language} />
        </View>
        <ScrollView contentContainerStyle={styles.content}>
          <ScreenErrorBoundary
            key={`${screenMountKey('home', true)}:${boundaryResets}`}
            lang={lang}
            onExit={() => setBoundaryResets(boundaryResets + 1)}
          >
            <Welcome lang={lang} />
          </ScreenErrorBoundary>
          {error !== '' && (
            <Text role="alert" style={[ui.error, textStyle(lang)]}>
              {error}
            </Text>
          )}
        </ScrollView>
      </SafeAreaView>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  window: { flex: 1, direction: 'ltr' },
  frame: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center' },
  header: {
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 22,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(255, 244, 224, 0.14)',
  },
  content: { padding: 20, paddingBottom: 30, gap: 16 },
});
