import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AvatarCarousel } from '@/account/profile/AvatarCarousel';
import {
  DEFAULT_PROFILE,
  type DeviceProfile,
  looksSame,
  PROFILE_FRAMES,
} from '@/account/profile/device-profile';
import type { DeviceProfileControls } from '@/account/profile/use-device-profile';
import { avatarIdFromIndex, avatarIndexFromId, suggestFace } from '@/contracts/avatars';
import type { Locale } from '@/contracts/locales';
import { Action, Field, Heading, Panel, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { Press } from '@/packages/ui/Press';
import { pressOnEnter } from '@/packages/ui/return-key';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { secureStore } from '@/platform/secure-store';
import { currentNotice, savedText } from '@/words/saved-text';
import { scoreCopy } from '@/words/score/score-copy';

import { profileWords } from './copy';

type ProfileEditorProps = {
  device: DeviceProfileControls;
  lang: Locale;
  signedIn: boolean;
  /** The address of the signed-in user; missing for guests, and while it is not known. */
  email?: string;
  /** Whether a reply to a gathering is not in the account yet. */
  unlinked?: boolean;
};

/** Lets the user change their name, their face and the ring around it. */
export function ProfileEditor(props: ProfileEditorProps) {
  const { device, lang, signedIn, email, unlinked } = props;
  const words = profileWords[lang];
  const { profile, ready, reload } = device;
  const [stored, setStored] = useState(profile);
  const [draft, setDraft] = useState(profile);
  const [user, setUser] = useState(email);
  const [picked, setPicked] = useState(false);
  const [lastMessage, setMessage] = useState('');
  const message = currentNotice(lang, lastMessage);
  const [saving, setSaving] = useState(false);
  const [saves, setSaves] = useState(0);
  // A profile that arrives from the account or from another screen replaces the draft. But guests
  // who sign up here keep what they have typed: only the profile's owner changes then.
  if (stored !== profile) {
    setStored(profile);
    if (!looksSame(stored, profile)) setDraft(profile);
  }
  // What one user has typed must not reach the account of the next.
  if (email !== user && (email || !signedIn)) {
    setUser(email);
    if (user) setDraft(profile);
  }

  // The profile may have been changed on another phone with the same account.
  useEffect(() => void reload(), [reload]);

  const edit = (change: Partial<DeviceProfile>) => {
    setDraft({ ...draft, ...change });
    setMessage('');
  };
  const rename = (name: string) => {
    const settled = picked || profile.name !== '';
    const avatarId = settled ? avatarIdFromIndex(draft.avatar) : suggestFace(name);
    edit({ name, avatar: avatarIndexFromId(avatarId) });
  };
  const save = async () => {
    const name = draft.name.trim();
    if (name === '') return setMessage(words.nameFirst);
    setSaving(true);
    try {
      await device.save({ ...draft, name });
      // The account keeps the name and the face, but not the ring: where the device forgets it, the
      // next visit begins with the ring of every new profile.
      const isKept = !secureStore.forgets || (signedIn && draft.ring === DEFAULT_PROFILE.ring);
      setMessage(isKept ? words.saved : scoreCopy[lang].unsaved);
      if (isKept) setSaves(saves + 1);
    } catch {
      setMessage(words.saveFailed);
    }
    setSaving(false);
  };

  const button = { disabled: !ready || saving, onPress: () => void save() };
  const accountNote = unlinked ? '' : words.accountSaved;
  const failed = message === words.nameFirst || message === words.saveFailed;
  return (
    <View style={ui.stack}>
      <AvatarCarousel
        label={words.avatar}
        name={draft.name || words.me}
        onChange={(avatar) => {
          setPicked(true);
          edit({ avatar });
        }}
        ring={draft.ring}
        rtl={isRtl(lang)}
        savedAt={saves}
        savedLabel={words.saved}
        subtitle={signedIn ? accountNote : savedText(lang, words.deviceOnly)}
        value={draft.avatar}
      />
      <Field
        {...pressOnEnter(button)}
        autoCorrect={false}
        headed
        label={words.yourName}
        lang={lang}
        maxLength={32}
        onChangeText={rename}
        value={draft.name}
      />
      <Panel>
        <Heading lang={lang} small>
          {words.frame}
        </Heading>
        <View role="radiogroup" style={[styles.frames, lineStyle(lang)]}>
          {PROFILE_FRAMES.map((ring, index) => {
            const checked = ring === draft.ring;
            return (
              <Press
                aria-checked={checked}
                aria-label={`${words.frame} ${index + 1}`}
                key={ring}
                onPress={() => edit({ ring })}
                role="radio"
                style={[styles.frame, checked && styles.checked]}
              >
                <View style={[styles.colour, { backgroundColor: ring }]} />
              </Press>
            );
          })}
        </View>
      </Panel>
      <Action {...button} lang={lang}>
        {words.save}
      </Action>
      <LiveRegion urgent>
        {message !== '' && (
          <Text style={[failed ? ui.error : ui.body, textStyle(lang)]}>{message}</Text>
        )}
      </LiveRegion>
    </View>
  );
}

const styles = StyleSheet.create({
  // The colours are smaller than the areas that can be touched.
  frames: { justifyContent: 'space-between', marginVertical: -6 },
  frame: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 2,
    borderColor: 'transparent',
  },
  checked: { borderColor: '#FFF4E0' },
  colour: { width: 32, height: 32, borderRadius: 16 },
});
