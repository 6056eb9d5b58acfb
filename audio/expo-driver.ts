import { haptics } from '@/platform/haptics';

import { AudioLease, Playback } from './playback';
import { SOUND_NAMES, type SoundName, type Track } from './policy';
import { loadInAdvance, loadSound, soundPlayer } from './sound-player';

type ExpoAudio = typeof import('expo-audio');

const music: Record<Track, number> = {
  'table-1': require('@/assets/audio/music/table-1.ogg'),
  'table-2': require('@/assets/audio/music/table-2.ogg'),
  'table-3': require('@/assets/audio/music/table-3.ogg'),
};

const effects: Record<SoundName, number> = {
  tap: require('@/assets/audio/sfx/tap.wav'),
  join: require('@/assets/audio/sfx/join.wav'),
  ready: require('@/assets/audio/sfx/ready.wav'),
  deal: require('@/assets/audio/sfx/deal.wav'),
  play: require('@/assets/audio/sfx/play.wav'),
  trick: require('@/assets/audio/sfx/trick.wav'),
  contract: require('@/assets/audio/sfx/contract.wav'),
  double: require('@/assets/audio/sfx/double.wav'),
  tick: require('@/assets/audio/sfx/tick.wav'),
  win: require('@/assets/audio/sfx/win.wav'),
  lose: require('@/assets/audio/sfx/lose.wav'),
  error: require('@/assets/audio/sfx/error.wav'),
};

const files = { ...music, ...effects };

const lease = new AudioLease();

/** Returns the driver that plays sounds on this device, or null if the device cannot play any. */
export function expoDriver(): Playback | null {
  try {
    // Loading the library throws on a device without its native module.
    const audio = require('expo-audio') as ExpoAudio;
    const preload = preloader(audio);
    loadInAdvance(SOUND_NAMES, preload);
    return new Playback(
      {
        prepare: preload,
        player(name, isMusic) {
          // If the effect could not be loaded before, it is loaded now for the next time.
          if (!isMusic) void preload(name);
          return soundPlayer(audio, files[name], isMusic);
        },
        async active(flag) {
          if (flag) {
            await audio.setAudioModeAsync({
              interruptionMode: 'duckOthers',
              playsInSilentMode: false,
              allowsRecording: false,
              shouldPlayInBackground: false,
              shouldRouteThroughEarpiece: false,
            });
          }
          await audio.setIsAudioActiveAsync(flag);
        },
        haptic: (kind) => haptics[kind](),
      },
      lease,
    );
  } catch {
    return null;
  }
}

/**
 * Returns a function that loads a sound, unless that is under way already. It ends without an error
 * also if that fails: the next call tries again.
 */
function preloader(audio: ExpoAudio) {
  const loads = new Map<Track | SoundName, Promise<void>>();
  return (name: Track | SoundName): Promise<void> => {
    const load =
      loads.get(name) ??
      loadSound(audio, files[name], name in music)
        .catch(() => undefined)
        .finally(() => loads.delete(name));
    loads.set(name, load);
    return load;
  };
}
