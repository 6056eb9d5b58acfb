import type { SoundName } from './policy';

/** What everyone at a card table can see, as far as it has a sound. */
export type AudioView = {
  /** The game and the table's code, joined by ":". */
  table: string;
  hand: number;
  phase: string;
  /** How many cards of this hand have been played face up. */
  publicPlayedCount: number;
  lobbyPlayers: string[];
  /** Identifies the last complete trick by its winner and cards. */
  trick: string | null;
  contract: string | null;
  doubled: string[];
  /** The result for the player on this phone; null until the game is over. */
  outcome: 'win' | 'lose' | null;
};

/** `key` identifies the moment, so that reading a table again does not repeat its sounds. */
export type TableSoundEvent = { event: SoundName; key: string };

const hasNewEntry = (before: string[], now: string[]) =>
  now.some((entry) => !before.includes(entry));
const sortedKey = (entries: string[]) => [...entries].sort().join(',');

/**
 * Returns the sounds for what happened between two views of a table, or none if the views are too
 * far apart.
 */
export function publicSounds(previous: AudioView | null, next: AudioView): TableSoundEvent[] {
  if (previous === null || previous.table !== next.table) return [];
  const hands = next.hand - previous.hand;
  const sameHand = hands === 0;
  const cards = next.publicPlayedCount - previous.publicPlayedCount;
  if (hands < 0 || hands > 1) return [];
  if (sameHand ? cards < 0 || cards > 1 : next.publicPlayedCount > 0) return [];

  const events: TableSoundEvent[] = [];
  const add = (event: SoundName, ending: string) =>
    events.push({ event, key: `${next.table}:${next.hand}:${ending}` });

  const fromLobby = previous.phase === 'lobby';
  const inLobby = next.phase === 'lobby';
  if (fromLobby && inLobby && hasNewEntry(previous.lobbyPlayers, next.lobbyPlayers)) {
    add('join', `join:${sortedKey(next.lobbyPlayers)}`);
  }
  const freshHand = next.publicPlayedCount === 0 && (previous.publicPlayedCount > 0 || fromLobby);
  if (freshHand && !inLobby) add('deal', 'deal:deal');
  if (sameHand && cards === 1) add('play', `play:${next.publicPlayedCount}`);
  if (sameHand && next.trick !== null && next.trick !== previous.trick) {
    add('trick', `trick:${next.trick}`);
  }
  const newContract = next.contract !== previous.contract || !sameHand;
  if (next.contract !== null && newContract && ['playing', 'double'].includes(next.phase)) {
    add('contract', `contract:${next.contract}`);
  }
  if (sameHand && hasNewEntry(previous.doubled, next.doubled)) {
    add('double', `double:${sortedKey(next.doubled)}`);
  }
  if (next.outcome !== null && previous.outcome === null) {
    add(next.outcome, `${next.outcome}:result`);
  }
  return events;
}

export class PublicAudioTracker {
  private previous: AudioView | null = null;

  /** Forgets the last view, so that the next one makes no sound. */
  reset(): void {
    this.previous = null;
  }

  observe(view: AudioView): TableSoundEvent[] {
    const { previous } = this;
    if (previous !== null && isStale(previous, view)) return [];
    this.previous = view;
    return publicSounds(previous, view);
  }
}

function isStale(previous: AudioView, view: AudioView): boolean {
  if (previous.table !== view.table) return false;
  if (previous.hand !== view.hand) return view.hand < previous.hand;
  return view.publicPlayedCount < previous.publicPlayedCount;
}
