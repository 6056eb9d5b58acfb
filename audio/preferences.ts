import { z } from 'zod';

import { clamp } from '@/packages/ui/layout';
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

export type AudioPreferences = {
  music: boolean;
  /** Effect sounds and the vibrations that go with them. */
  effects: boolean;
  /** Both volumes go from 0 to 1. */
  musicVolume: number;
  effectsVolume: number;
};

export const DEFAULT_AUDIO: AudioPreferences = {
  music: true,
  effects: true,
  musicVolume: 0.5,
  effectsVolume: 0.55,
};

export const AUDIO_KEY = 'audio.v1';

const volume = z.number().transform((value) => clamp(value, 0, 1));

// A damaged field only loses its own value, not the whole record.
const stored = z.object({
  version: z.literal(1),
  music: z.boolean().catch(DEFAULT_AUDIO.music),
  effects: z.boolean().catch(DEFAULT_AUDIO.effects),
  musicVolume: volume.catch(DEFAULT_AUDIO.musicVolume),
  effectsVolume: volume.catch(DEFAULT_AUDIO.effectsVolume),
});

export function parsePreferences(text: string | null): AudioPreferences {
  try {
    const { version: _, ...preferences } = stored.parse(JSON.parse(text ?? 'null'));
    return preferences;
  } catch {
    return { ...DEFAULT_AUDIO };
  }
}

export function preferenceWriter(store: KeyValueStore) {
  return async (preferences: AudioPreferences): Promise<void> => {
    await store.set(AUDIO_KEY, JSON.stringify({ version: 1, ...preferences }));
  };
}

/**
 * Runs the calls in their order: moving a slider stores many values, and the last one must remain.
 */
export function audioDeviceStore(device: KeyValueStore): KeyValueStore {
  const chain = new OperationChain();
  return {
    get: (key) => chain.run(() => device.get(`lumora.audio.${key}`)),
    set: (key, text) => chain.run(() => device.set(`lumora.audio.${key}`, text)),
  };
}
