import {
  type AudioPhase,
  type AudioScene,
  CARD_TABLES,
  type HapticKind,
  MUSIC_FADE,
  MusicDirector,
  SfxKit,
  type SoundName,
  type Track,
  TRACK_SECONDS,
} from './policy';
import { type AudioPreferences, DEFAULT_AUDIO } from './preferences';

/** Plays the sounds. Each call may fail. */
export type AudioDriver = {
  prepare?(track: Track): void;
  /** Plays this track as the music. If it is already playing, only changes its volume. */
  music(track: Track, volume: number): Promise<void>;
  stopMusic(fade?: boolean): void;
  effect(sound: SoundName, volume: number): void;
  haptic(kind: HapticKind): void;
  active(flag: boolean): Promise<void>;
  dispose(): void;
};

const REMEMBERED_KEYS = 512;

/** Decides whether music plays, which piece it is, and whether an effect may be heard. */
export class AudioSession {
  private preferences = { ...DEFAULT_AUDIO };
  private scene: AudioScene = { game: null, phase: 'menu' };
  private activeReady = false;
  private activation = 0;
  private armed = false;
  private muted = false;
  private track: Track | null = null;
  private rotation: ReturnType<typeof setTimeout> | undefined;
  private readonly seen = new Set<string>();
  private disposed = false;

  constructor(
    private readonly driver: AudioDriver,
    private turn = 0,
  ) {}

  get playing(): Track | null {
    return this.track;
  }

  configure(preferences: AudioPreferences): void {
    this.preferences = { ...preferences };
    this.sync();
  }

  setScene(game: string | null, phase: AudioPhase, table?: string): void {
    if (game !== this.scene.game || table !== this.scene.table) this.muted = false;
    this.scene = { game, phase, table };
    this.prepare();
    this.sync();
  }

  quickMute(flag: boolean): void {
    this.muted = flag;
    this.sync();
    if (flag) this.prepare();
  }

  /**
   * Called when the user touches the app, which stays silent until then, also after each return
   * from the background.
   */
  arm(): void {
    this.armed = true;
    this.sync();
  }

  async foregroundChanged(flag: boolean): Promise<void> {
    if (this.disposed) return;
    this.activeReady = false;
    const activation = ++this.activation;
    if (!flag) {
      this.armed = false;
      this.silence();
    }
    const switched = await attempt(() => this.driver.active(flag));
    if (!switched || activation !== this.activation) return;
    this.activeReady = flag;
    if (flag) this.prepare();
    this.sync();
  }

  /** Plays an effect. An effect with a key is only played the first time. */
  emit(sound: SoundName, key?: string): void {
    const { effects, effectsVolume } = this.preferences;
    if (this.disposed || !this.activeReady || !this.armed || !effects) return;
    if (key) {
      if (this.seen.has(key)) return;
      this.seen.add(key);
      const [oldest] = this.seen;
      if (this.seen.size > REMEMBERED_KEYS) this.seen.delete(oldest);
    }
    const { haptic } = SfxKit.sfxFor(sound);
    void attempt(() => this.driver.effect(sound, effectsVolume));
    if (haptic !== null) void attempt(() => this.driver.haptic(haptic));
  }

  close(): void {
    if (this.disposed) return;
    this.disposed = true;
    this.activeReady = false;
    this.activation += 1;
    clearTimeout(this.rotation);
    this.track = null;
    void attempt(() => this.driver.stopMusic(false));
    void attempt(() => this.driver.dispose());
  }

  /** Whether the user has left the music on in the settings. */
  private get hasMusic(): boolean {
    const { music, musicVolume } = this.preferences;
    return music && musicVolume > 0;
  }

  private wanted(): boolean {
    return (
      this.activeReady &&
      this.armed &&
      this.hasMusic &&
      !this.muted &&
      MusicDirector.plays(this.scene.game, this.scene.phase)
    );
  }

  /** Loads the music of a card table early, because on a slow connection that takes a while. */
  private prepare(): void {
    const { game } = this.scene;
    if (!this.hasMusic || game === null || !CARD_TABLES.includes(game)) return;
    const next = this.track ?? MusicDirector.trackAt(this.turn);
    void attempt(() => this.driver.prepare?.(next));
  }

  private sync(): void {
    if (this.disposed) return;
    if (!this.wanted()) this.silence();
    else void this.play(this.track ?? this.nextTrack());
  }

  private async play(track: Track): Promise<void> {
    const started = await attempt(() => this.driver.music(track, this.preferences.musicVolume));
    // The user may have turned the music off while the piece was loading.
    if (started && !this.wanted()) this.stopMusic();
  }

  private nextTrack(): Track {
    const track = MusicDirector.trackAt(this.turn);
    this.turn += 1;
    this.track = track;
    clearTimeout(this.rotation);
    const wait = Math.max(1000, TRACK_SECONDS[track] * 1000 - MUSIC_FADE.across);
    this.rotation = setTimeout(() => {
      this.nextTrack();
      this.sync();
    }, wait);
    return track;
  }

  private silence(): void {
    clearTimeout(this.rotation);
    this.track = null;
    this.stopMusic();
  }

  private stopMusic(): void {
    void attempt(() => this.driver.stopMusic(true));
  }
}

/**
 * Returns whether the call succeeded. Its errors are ignored, because a device without sound must
 * not stop a game.
 */
async function attempt(call: () => unknown): Promise<boolean> {
  try {
    await call();
    return true;
  } catch {
    return false;
  }
}
