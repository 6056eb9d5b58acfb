/*
 * Checks how sounds are played on a phone that has the native effects module: effects go to that
 * module, and music goes to an audio player unless a call is going on.
 */
import { loadSound, soundPlayer } from './sound-player';

/** The sounds that play, by their voice. */
const mockPlaying = new Map<number, unknown>();
let mockIsCalling = false;

// Jest runs this factory before the variables above have their values, so they may only be read
// inside the functions.
jest.mock('react-native', () => {
  const loaded = new Set<string>();
  const effects = {
    load: (file: string) => loaded.add(file),
    play: (voice: number, file: string, volume: number) =>
      loaded.has(file) && mockPlaying.set(voice, [file, volume]),
    stop: (voice: number) => mockPlaying.delete(voice),
    isCalling: () => mockIsCalling,
  };
  return { TurboModuleRegistry: { get: () => effects } };
});
jest.mock('expo-asset', () => ({
  Asset: {
    fromModule: (file: number) => ({ downloadAsync: async () => ({ localUri: `${file}.wav` }) }),
  },
}));

test('a phone plays effects without media players, which would lower the music of other apps', async () => {
  // An empty object: if an effect touched the audio library, the call would throw.
  const audio = {} as never;
  expect(() => soundPlayer(audio, 1, false)).toThrow('not_ready');
  await loadSound(audio, 1, false);
  const [first, second] = [soundPlayer(audio, 1, false), soundPlayer(audio, 1, false)];
  first.play();
  // The volume is handed over by play(), so it must be set before.
  second.volume = 0.5;
  second.play();
  first.pause();
  expect([...mockPlaying.values()]).toEqual([['1.wav', 0.5]]);
});

test('no music starts during a phone call', () => {
  const createAudioPlayer = jest.fn(() => ({}));
  const audio = { createAudioPlayer } as never;
  mockIsCalling = true;
  expect(() => soundPlayer(audio, 2, true)).toThrow('calling');
  expect(createAudioPlayer).not.toHaveBeenCalled();
  mockIsCalling = false;
  soundPlayer(audio, 2, true);
  expect(createAudioPlayer).toHaveBeenCalledTimes(1);
});
