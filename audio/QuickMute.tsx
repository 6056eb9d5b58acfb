/*
 * Draws the speaker button for the music at a table, with waves while it can be heard and a cross
 * while it cannot. The state comes from the audio context, and a press goes to `toggleMute`, which
 * decides between muting and turning the music on.
 */
import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import type { Locale } from '@/contracts/locales';
import { palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';

import { useAudio } from './AudioProvider';
import { audioCopy } from './copy';
import { canPlayMusic } from './sound-player';

/**
 * Each path begins with an absolute move, so the speaker can be joined with either the waves or
 * the cross in one `d` attribute.
 */
const SPEAKER = 'M4 9.5v5h3.5L12 18.5v-13L7.5 9.5Z';
const WAVES = 'M15 9.2a4 4 0 0 1 0 5.6M17.6 6.6a7.6 7.6 0 0 1 0 10.8';
const CROSS = 'M15.5 9.5l5 5M20.5 9.5l-5 5';

/**
 * Mutes the music of this table until the player presses the button again or leaves the table.
 * Music that is off in the settings is turned on there instead.
 */
export function QuickMute({ lang, compact = false }: { lang: Locale; compact?: boolean }) {
  const audio = useAudio();
  if (!canPlayMusic || !audio?.ready || !audio.available || audio.loadError) return null;
  const { music, musicVolume } = audio.preferences;
  // Music that is on at volume 0 counts as muted too, so the button then offers to unmute.
  const muted = audio.muted || !music || musicVolume === 0;
  const { mute, unmute } = audioCopy[lang];

  return (
    <Press
      role="button"
      aria-label={muted ? unmute : mute}
      aria-selected={!muted}
      hitSlop={compact ? { left: 8, right: 8 } : undefined}
      onPress={audio.toggleMute}
      style={[styles.button, compact && styles.compact]}
      testID="table-audio-mute"
    >
      <Svg fill="none" height={24} viewBox="0 0 24 24" width={24}>
        <Path
          d={`${SPEAKER}${muted ? CROSS : WAVES}`}
          stroke={muted ? palette.lavender : palette.mint}
          strokeLinecap="round"
          strokeLinejoin="round"
          strokeWidth={1.8}
        />
      </Svg>
    </Press>
  );
}

/**
 * The compact button is 28 wide, and its `hitSlop` adds 8 on each side, which gives the same 44 to
 * touch as the full one.
 */
const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  compact: { width: 28 },
});
