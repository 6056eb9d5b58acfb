import { OperationChain } from '@/platform/operation-chain';

import { type HapticKind, MUSIC_FADE, type SoundName, type Track } from './policy';
import type { AudioDriver } from './session';

/** One sound player of the device. Each use of it may throw. */
export type SoundPlayer = {
  loop: boolean;
  volume: number;
  play(): void;
  pause(): void;
  release(): void;
};

export type AudioBackend = {
  /** Loads a piece of music, and ends without an error also if that fails. */
  prepare?(track: Track): Promise<void>;
  player(name: Track | SoundName, music: boolean): SoundPlayer;
  active(flag: boolean): Promise<void>;
  haptic(kind: HapticKind): void;
};

/** The device has a single audio session. Only its latest owner may switch it on or off. */
export class AudioLease {
  private owner = 0;
  private readonly queue = new OperationChain();

  claim(): number {
    this.owner += 1;
    return this.owner;
  }

  current(owner: number): boolean {
    return owner === this.owner;
  }

  run(owner: number, work: () => Promise<void>): Promise<void> {
    return this.queue.run(async () => {
      if (this.current(owner)) await work();
    });
  }
}

type VolumeRamp = {
  player: SoundPlayer;
  from: number;
  to: number;
  /** From `performance.now`: a `Date` that is set back would make the music far too loud. */
  started: number;
  ms: number;
  /** Whether to release the player at the end of the ramp. */
  release: boolean;
};

type EffectVoice = { player: SoundPlayer; timer?: ReturnType<typeof setTimeout> };

const TICK_MS = 40;
const VOLUME_CHANGE_MS = 250;
const MAX_VOICES = 4;
const VOICE_MS = 2000;

/** Plays music that fades from one piece into the next, and a few short effects over it. */
export class Playback implements AudioDriver {
  private readonly owner: number;
  private closed = false;
  private enabled = false;
  private activation = 0;
  /** Rises with each request to play or stop the music: only the newest one counts. */
  private musicRequests = 0;
  private current: { track: Track; player: SoundPlayer } | null = null;
  private outgoing: SoundPlayer | null = null;
  private ticker: ReturnType<typeof setInterval> | undefined;
  private ramps: VolumeRamp[] = [];
  private voices: EffectVoice[] = [];

  constructor(
    private readonly backend: AudioBackend,
    private readonly lease: AudioLease,
  ) {
    this.owner = lease.claim();
  }

  private get held(): boolean {
    return !this.closed && this.lease.current(this.owner);
  }

  private get audible(): boolean {
    return this.held && this.enabled;
  }

  prepare(track: Track): void {
    if (this.held) void this.backend.prepare?.(track);
  }

  async music(track: Track, volume: number): Promise<void> {
    if (!this.audible) return;
    const request = ++this.musicRequests;
    const playing = this.current;
    // Each touch of the screen asks for the music again, which must not hurry a fade.
    const isFading = this.ramps.some(
      ({ player, to }) => player === playing?.player && to === volume,
    );
    if (playing && !isFading) this.ramp(playing.player, volume, VOLUME_CHANGE_MS);
    if (playing?.track === track) return;
    // Until the piece is loaded, the one before it goes on.
    await this.backend.prepare?.(track);
    if (!this.audible || request !== this.musicRequests) return;
    const player = this.start(track, true, 0);
    const previous = this.current;
    this.current = { track, player };
    if (previous) this.fadeOut(previous.player, MUSIC_FADE.across);
    this.ramp(player, volume, previous ? MUSIC_FADE.across : MUSIC_FADE.in);
  }

  stopMusic(fade = true): void {
    this.musicRequests += 1;
    const player = this.current?.player;
    this.current = null;
    if (fade) {
      if (player) this.fadeOut(player, MUSIC_FADE.out);
      return;
    }
    if (player) this.release(player);
    if (this.outgoing) this.release(this.outgoing);
  }

  effect(sound: SoundName, volume: number): void {
    if (!this.audible || volume <= 0) return;
    if (this.voices.length === MAX_VOICES) this.endVoice(this.voices[0]);
    const voice: EffectVoice = { player: this.start(sound, false, volume) };
    voice.timer = setTimeout(() => this.endVoice(voice), VOICE_MS);
    this.voices.push(voice);
  }

  haptic(kind: HapticKind): void {
    if (this.audible) this.backend.haptic(kind);
  }

  async active(flag: boolean): Promise<void> {
    if (this.closed) return;
    const activation = this.disable();
    if (!flag) this.stopAll();
    await this.lease.run(this.owner, () => this.backend.active(flag));
    if (this.held && activation === this.activation) this.enabled = flag;
  }

  dispose(): void {
    if (this.closed) return;
    this.closed = true;
    this.disable();
    this.stopAll();
    this.lease.run(this.owner, () => this.backend.active(false)).catch(() => undefined);
  }

  /** Also keeps activations that are still under way from enabling the sound afterwards. */
  private disable(): number {
    this.enabled = false;
    this.activation += 1;
    return this.activation;
  }

  private stopAll(): void {
    this.stopMusic(false);
    for (const voice of [...this.voices]) this.endVoice(voice);
  }

  private start(name: Track | SoundName, music: boolean, volume: number): SoundPlayer {
    const player = this.backend.player(name, music);
    try {
      player.loop = music;
      player.volume = volume;
      player.play();
      return player;
    } catch (error) {
      this.release(player);
      throw error;
    }
  }

  private endVoice(voice: EffectVoice): void {
    clearTimeout(voice.timer);
    this.voices = this.voices.filter((other) => other !== voice);
    this.release(voice.player);
  }

  private fadeOut(player: SoundPlayer, ms: number): void {
    if (this.outgoing) this.release(this.outgoing);
    this.outgoing = player;
    this.ramp(player, 0, ms, true);
  }

  private ramp(player: SoundPlayer, to: number, ms: number, release = false): void {
    const ramp = { player, from: volumeOf(player), to, started: performance.now(), ms, release };
    this.ramps = [...this.ramps.filter((other) => other.player !== player), ramp];
    this.ticker ??= setInterval(() => this.step(), TICK_MS);
  }

  private step(): void {
    for (const ramp of this.ramps) {
      const { player, from, to } = ramp;
      const progress = Math.min(1, (performance.now() - ramp.started) / ramp.ms);
      const alive = attempt(() => (player.volume = from + (to - from) * progress));
      if (!alive && this.current?.player === player) this.current = null;
      if (!alive || (progress === 1 && ramp.release)) this.release(player);
      else if (progress === 1) this.endRamp(player);
    }
  }

  private endRamp(player: SoundPlayer): void {
    this.ramps = this.ramps.filter((ramp) => ramp.player !== player);
    if (this.ramps.length > 0) return;
    clearInterval(this.ticker);
    this.ticker = undefined;
  }

  private release(player: SoundPlayer): void {
    if (this.outgoing === player) this.outgoing = null;
    this.endRamp(player);
    attempt(() => player.pause());
    attempt(() => player.release());
  }
}

function volumeOf(player: SoundPlayer): number {
  try {
    return player.volume;
  } catch {
    return 0;
  }
}

/**
 * Returns whether the call succeeded. It fails if the device has already removed the player, which
 * then needs no stopping.
 */
function attempt(call: () => void): boolean {
  try {
    call();
    return true;
  } catch {
    return false;
  }
}
