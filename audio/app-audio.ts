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
  /** Whether the stored preferences have been read, or reading them has failed. */
  ready: boolean;
  /** Whether the device can play sounds. */
  available: boolean;
  saving: boolean;
  error: boolean;
  loadError: boolean;
  foreground: boolean;
  /** Increases by one each time the device reports whether the app is in the foreground. */
  foregroundEpoch: number;
  muted: boolean;
};

type AppAudioParts = {
  store: KeyValueStore;
  driver: () => AudioDriver | null;
  /** Calls `listener` at once, and whenever the app comes to the foreground or leaves it. */
  watchForeground: (listener: (active: boolean) => void) => () => void;
  random: () => number;
};

// Keeps the app silent until the user's preferences are known, as they may have turned the sound
// off.
const UNREAD: AudioPreferences = { ...DEFAULT_AUDIO, music: false, effects: false };

/**
 * The sound of the whole app: its audio session, the user's preferences, and the sounds of the
 * tables.
 */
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

  /** Starts the sound and returns a function that ends it. */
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
      // The session ends its own mute with the new scene. Ended here, the music would start for a
      // moment as the player leaves.
      this.change({ muted: false });
    }
    this.current = { game, phase, table };
    this.session?.setScene(game, phase, table);
  };

  /** Stops the music while a table cannot be shown. Unlike a new scene, this does not end a mute. */
  readonly pause = (): void => this.scene(this.current.game, 'lobby', this.current.table);

  /** Plays the sounds for what has happened at the table since the previous view. */
  readonly observe = (view: AudioView): void => {
    for (const { event, key } of this.tracker.observe(view)) this.emit(event, key);
  };

  readonly resetEvents = (): void => this.tracker.reset();

  /**
   * Applies the user's preferences at once and stores them. If several saves overlap, `saving` and
   * `error` tell about the newest one.
   */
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
    this.change({ muted });
    this.session?.quickMute(muted);
  }
}
