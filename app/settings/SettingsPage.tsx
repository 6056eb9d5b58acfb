import { View } from 'react-native';

import type { DeviceProfileControls } from '@/account/profile/use-device-profile';
import { AudioPreferencesPanel } from '@/audio/AudioSettings';
import { Action, ui } from '@/packages/ui/kit';

import { languageCopy } from '../language/copy';
import type { DeviceLanguage } from '../language/use-device-language';

type SettingsPageProps = {
  device: DeviceProfileControls;
  language: DeviceLanguage;
  onLanguageSettings: () => void;
  onHistory: () => void;
  onGatherings: () => void;
  onSignIn: () => void;
};

export function SettingsPage({ language: { lang }, onLanguageSettings }: SettingsPageProps) {
  return (
    <View style={ui.stack}>
      <Action icon="ui-language" lang={lang} onPress={onLanguageSettings} secondary>
        {languageCopy[lang].title}
      </Action>
      <AudioPreferencesPanel lang={lang} />
    </View>
  );
}
