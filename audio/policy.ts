import { CARD_GAMES } from '@/contracts/table/games';

export const TABLE_TRACKS = ['table-1', 'table-2', 'table-3'] as const;
export type Track = (typeof TABLE_TRACKS)[number];

/** The length of each piece in seconds. */
export const TRACK_SECONDS: Record<Track, number> = {
  'table-1': 77.419,
  'table-2': 72.727,
  'table-3': 74.483,
};

/**
 * How many milliseconds the music takes to fade in, to fade out, and from one piece to the next.
 */
export const MUSIC_FADE = { in: 1200, out: 700, across: 2500 } as const;

export const CARD_TABLES: readonly string[] = [...CARD_GAMES, 'shedding'];

export type AudioPhase = 'menu' | 'lobby' | 'intro' | 'playing' | 'result';

/** What the player is looking at: it decides whether music plays. */
export type AudioScene = { game: string | null; phase: AudioPhase; table?: string };

/**
 * Music plays only at card tables, during a game and its result, because people talk everywhere
 * else.
 */
export const MusicDirector = {
  plays: (game: string | null, phase: AudioPhase): boolean =>
    game !== null && CARD_TABLES.includes(game) && (phase === 'playing' || phase === 'result'),

  trackAt(n: number): Track {
    const { length } = TABLE_TRACKS;
    return TABLE_TRACKS[((Math.floor(n) % length) + length) % length];
  },
};

export type HapticKind = 'selection' | 'light' | 'success';

const HAPTICS = {
  tap: 'selection',
  join: 'selection',
  ready: 'selection',
  deal: null,
  play: 'light',
  trick: 'light',
  contract: 'selection',
  double: 'light',
  tick: null,
  win: 'success',
  lose: null,
  error: null,
} as const satisfies Record<string, HapticKind | null>;

export type SoundName = keyof typeof HAPTICS;

export const SOUND_NAMES = Object.keys(HAPTICS) as SoundName[];

export const SfxKit = {
  sfxFor: (sound: SoundName): { sound: SoundName; haptic: HapticKind | null } => ({
    sound,
    haptic: HAPTICS[sound],
  }),
};
