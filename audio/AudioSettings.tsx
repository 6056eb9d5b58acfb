/*
 * Draws a switch and a volume slider for each kind of sound, with a line below for saving and
 * failures. `AudioSettings` keeps no values: a change hands the caller a full set of preferences
 * with one field replaced, and the new values come back as props. `AudioPreferencesPanel` connects
 * it to the audio context.
 */
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { SwitchRow } from '@/packages/ui/SwitchRow';
import { textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { savedText } from '@/words/saved-text';

import { useAudio } from './AudioProvider';
import { audioCopy } from './copy';
import type { AudioPreferences } from './preferences';
import { canPlayMusic } from './sound-player';
import { Volume } from './Volume';

/**
 * Each name is also a key: `effects` selects the switch and its label, and `effectsVolume` the
 * slider and its label. A further kind needs all of these in the preferences and the copy.
 */
const KINDS = canPlayMusic ? (['music', 'effects'] as const) : (['effects'] as const);

/**
 * `loadError` and `unavailable` disable the controls. `saving` and `error` do not, so the user can
 * go on changing values during a save or after one has failed.
 */
type AudioSettingsProps = {
  lang: Locale;
  preferences: AudioPreferences;
  onChange: (preferences: AudioPreferences) => void;
  saving: boolean;
  error?: boolean;
  loadError?: boolean;
  unavailable?: boolean;
};

export function AudioSettings({
  lang,
  preferences,
  onChange,
  saving,
  error = false,
  loadError = false,
  unavailable = false,
}: AudioSettingsProps) {
  const words = audioCopy[lang];
  const common = { lang, disabled: loadError || unavailable };
  // A failed load wins over a failed save, and either one replaces the text about saving.
  const failure = loadError ? words.loadError : error ? words.saveError : null;

  return (
    <View style={ui.stack} testID="audio-settings">
      <View>
        <Heading lang={lang} small>
          {words.title}
        </Heading>
        {canPlayMusic && <Paragraph lang={lang}>{savedText(lang, words.help)}</Paragraph>}
      </View>
      {KINDS.map((kind) => (
        <View key={kind}>
          <SwitchRow
            {...common}
            label={words[kind]}
            on={preferences[kind]}
            onChange={(on) => onChange({ ...preferences, [kind]: on })}
            testID={`audio-${kind}`}
          />
          <Volume
            {...common}
            label={words[`${kind}Volume`]}
            onChange={(volume) => onChange({ ...preferences, [`${kind}Volume`]: volume })}
            testID={`audio-${kind}-volume`}
            value={preferences[`${kind}Volume`]}
          />
        </View>
      ))}
      <LiveRegion answer={failure !== null}>
        {(saving || failure !== null) && (
          <Text style={[failure ? ui.error : ui.body, textStyle(lang)]}>
            {failure ?? words.saving}
          </Text>
        )}
      </LiveRegion>
    </View>
  );
}

/**
 * The settings for the sound of this app, as opposed to `AudioSettings`, which gets its values from
 * the caller.
 */
export function AudioPreferencesPanel({ lang }: { lang: Locale }) {
  const audio = useAudio();
  // Covers both a missing provider and settings that are still loading, so no provisional values
  // are drawn as if they were the user's.
  if (!audio?.ready) return null;
  const { preferences, change, saving, error, loadError, available } = audio;
  // The promise from `change` is dropped here; the outcome of a save arrives through `saving` and
  // `error`.
  return (
    <Panel>
      <AudioSettings
        error={error}
        lang={lang}
        loadError={loadError}
        onChange={(next) => void change(next)}
        preferences={preferences}
        saving={saving}
        unavailable={!available}
      />
      {!available && <Paragraph lang={lang}>{audioCopy[lang].unavailable}</Paragraph>}
    </Panel>
  );
}
