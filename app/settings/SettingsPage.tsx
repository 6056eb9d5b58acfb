import { View } from 'react-native';

import { AccountPanel } from '@/account/cookie-service/AccountPanel';
import { accountMode } from '@/account/cookie-service/mobile-account';
import type { DeviceProfileControls } from '@/account/profile/use-device-profile';
import { WebAccountRow } from '@/account/screens/WebAccountRow';
import { AudioPreferencesPanel } from '@/audio/AudioSettings';
import { historyCopy } from '@/games/history/copy';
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

export function SettingsPage({
  language: { lang },
  onLanguageSettings,
  onHistory,
  onSignIn,
}: SettingsPageProps) {
  return (
    <View style={ui.stack}>
      <Action icon="ui-language" lang={lang} onPress={onLanguageSettings} secondary>
        {languageCopy[lang].title}
      </Action>
      <Action icon="ui-trophy" lang={lang} onPress={onHistory} secondary>
        {historyCopy[lang].title}
      </Action>
      {accountMode && <AccountPanel lang={lang} />}
      <WebAccountRow lang={lang} onSignIn={onSignIn} />
      <AudioPreferencesPanel lang={lang} />
    </View>
  );
}
