import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';

import type { AudioPhase, AudioScene, SoundName } from './policy';
import {
  AUDIO_KEY,
  type AudioPreferences,
  DEFAULT_AUDIO,
  parsePreferences,
  preferenceWriter,
} from './preferences';
import { type AudioDriver, AudioSession } from './session';
import { type AudioView, PublicAudioTracker } from './table-sounds';

export type AudioState = {
  preferences: AudioPreferences;
  /** The stored preferences have been read, or could not be. */
  ready: boolean;
  /** The device can make sounds. */
  available: boolean;
  saving: boolean;
  error: boolean;
  loadError: boolean;
  foreground: boolean;
  /** One more for each change of `foreground`. */
  foregroundEpoch: number;
  muted: boolean;
};

type AppAudioParts = {
  store: KeyValueStore;
  driver: () => AudioDriver | null;
  /** Tells at once, and at each change, whether the app is in front. */
  watchForeground: (listener: (active: boolean) => void) => () => void;
  random: () => number;
};

// Silent until the user's choice is known: it may have been silence.
const UNREAD: AudioPreferences = { ...DEFAULT_AUDIO, music: false, effects: false };

/** The sound of the whole app: one session, the user's choices, and what tables let it hear. */
export class AppAudio extends Observable<AudioState> {
  private session: AudioSession | null = null;
  private current: AudioScene = { game: null, phase: 'menu' };
  private readonly tracker = new PublicAudioTracker();
  private readonly write: (preferences: AudioPreferences) => Promise<void>;
  private saves = 0;

  constructor(private readonly parts: AppAudioParts) {
    super({
      preferences: UNREAD,
      ready: false,
      available: false,
      saving: false,
      error: false,
      loadError: false,
      foreground: false,
      foregroundEpoch: 0,
      muted: false,
    });
    this.write = preferenceWriter(parts.store);
  }

  /** Returns the function that ends it. */
  start(): () => void {
    const driver = this.parts.driver();
    const session = driver && new AudioSession(driver, Math.floor(this.parts.random() * 3));
    this.session = session;
    this.change({ available: session !== null, ready: false, loadError: false });
    session?.configure(this.snapshot().preferences);
    session?.setScene(this.current.game, this.current.phase, this.current.table);

    let started = true;
    const settle = (preferences: AudioPreferences, loadError: boolean) => {
      if (!started) return;
      this.change({ preferences, loadError, ready: true });
      session?.configure(preferences);
    };
    this.parts.store.get(AUDIO_KEY).then(
      (text) => settle(parsePreferences(text), false),
      () => settle(UNREAD, true),
    );

    const stopWatching = this.parts.watchForeground((foreground) => {
      this.change({ foreground, foregroundEpoch: this.snapshot().foregroundEpoch + 1 });
      this.tracker.reset();
      void session?.foregroundChanged(foreground);
    });

    return () => {
      started = false;
      this.saves += 1;
      this.change({ saving: false, error: false });
      stopWatching();
      session?.close();
      this.session = null;
    };
  }

  readonly arm = (): void => this.session?.arm();

  readonly emit = (sound: SoundName, key?: string): void => this.session?.emit(sound, key);

  readonly scene = (game: string | null, phase: AudioPhase, table?: string): void => {
    if (table !== this.current.table) {
      this.tracker.reset();
      this.mute(false);
    }
    this.current = { game, phase, table };
    this.session?.setScene(game, phase, table);
  };

  /** Lets the moments be heard that have passed at a table since the last view of it. */
  readonly observe = (view: AudioView): void => {
    for (const { event, key } of this.tracker.observe(view)) this.emit(event, key);
  };

  readonly resetEvents = (): void => this.tracker.reset();

  /** Takes the user's choice at once and stores it; only the newest save has a say in the state. */
  readonly choose = async (preferences: AudioPreferences): Promise<void> => {
    this.change({ preferences, saving: true, error: false });
    this.session?.configure(preferences);
    this.arm();
    this.saves += 1;
    const save = this.saves;
    const error = await this.write(preferences).then(
      () => false,
      () => true,
    );
    if (save === this.saves) this.change({ saving: false, error });
  };

  readonly toggleMute = (): void => {
    this.arm();
    const { preferences, muted } = this.snapshot();
    if (preferences.music && preferences.musicVolume > 0) {
      this.mute(!muted);
      return;
    }
    const musicVolume = preferences.musicVolume || DEFAULT_AUDIO.musicVolume;
    void this.choose({ ...preferences, music: true, musicVolume });
    this.mute(false);
  };

  private mute(muted: boolean): void {
    if (muted !== this.snapshot().muted) this.change({ muted });
    this.session?.quickMute(muted);
  }
}
