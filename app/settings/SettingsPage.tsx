/*
 * Stacks the profile editor, links, language choice, account rows, notes and sound settings of one
 * tab. The e-mail address from `useWebAccount` feeds `useUnlinkedReply`, whose answer goes both to
 * the profile editor and to a note further down. A language choice goes straight to
 * `language.setLanguage`, while the callbacks from the props open other screens.
 */
import { View } from 'react-native';

import { AccountPanel } from '@/account/cookie-service/AccountPanel';
import { accountMode } from '@/account/cookie-service/mobile-account';
import type { DeviceProfileControls } from '@/account/profile/use-device-profile';
import { useWebAccount } from '@/account/screens/use-web-account';
import { WebAccountRow } from '@/account/screens/WebAccountRow';
import type { DeviceLanguage } from '@/app/language/use-device-language';
import { AudioPreferencesPanel } from '@/audio/AudioSettings';
import { languageNames } from '@/contracts/language-names';
import { LOCALES } from '@/contracts/locales';
import { historyCopy } from '@/games/history/copy';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { Choices } from '@/packages/ui/Choices';
import { Note, Panel, ui } from '@/packages/ui/kit';
import { LinkRow } from '@/packages/ui/LinkRow';
import { secureStore } from '@/platform/secure-store';

import { profileWords } from './copy';
import { LegalLinks } from './LegalLinks';
import { ProfileEditor } from './ProfileEditor';
import { useUnlinkedReply } from './use-unlinked-reply';

/**
 * The callbacks take no arguments: the page reports that a row was pressed, and the caller decides
 * where that leads.
 */
type SettingsPageProps = {
  device: DeviceProfileControls;
  language: DeviceLanguage;
  onLanguageSettings: () => void;
  onHistory: () => void;
  onGatherings: () => void;
  onSignIn: () => void;
};

/** The settings in the last tab: the user's profile and account, the language and the sound. */
export function SettingsPage(props: SettingsPageProps) {
  const { device, language, onLanguageSettings, onHistory, onGatherings, onSignIn } = props;
  const { lang } = language;
  const words = profileWords[lang];
  const { account, isGuest } = useWebAccount();
  // Without an account the address is undefined, and the hook looks nothing up and returns false.
  // Its answer is tied to the address, so after a change of account the previous user's result
  // does not show.
  const unlinked = useUnlinkedReply(account?.email);
  // The note on local storage needs both a guest and a store that does not forget, because its
  // text would be wrong where nothing is kept. The panel for `accountMode` is independent of the
  // web account row, so both can appear together.
  return (
    <View style={ui.stack}>
      <ProfileEditor
        device={device}
        email={account?.email}
        lang={lang}
        signedIn={!isGuest}
        unlinked={unlinked}
      />
      <LinkRow icon="ui-trophy" lang={lang} onPress={onHistory} title={historyCopy[lang].title} />
      <Panel>
        <LinkRow
          icon="ui-language"
          inCard
          lang={lang}
          onPress={onLanguageSettings}
          title={words.language}
        />
        <Choices
          label={words.language}
          lang={lang}
          name={(locale) => languageNames[locale]}
          onChange={(locale) => void language.setLanguage(locale)}
          options={LOCALES}
          value={lang}
        />
        <LinkRow
          icon="ui-calendar"
          inCard
          lang={lang}
          onPress={onGatherings}
          title={words.myGatherings}
        />
      </Panel>
      {accountMode && <AccountPanel lang={lang} />}
      <WebAccountRow lang={lang} onSignIn={onSignIn} />
      {isGuest && !secureStore.forgets && <Note lang={lang}>{words.storedHere}</Note>}
      {unlinked && <Note lang={lang}>{guestRecoveryCopy[lang].authenticated}</Note>}
      <LegalLinks lang={lang} />
      <AudioPreferencesPanel lang={lang} />
    </View>
  );
}
