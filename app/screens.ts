import type { FrameKind } from '@/packages/ui/layout';
import { durableRoomConfig } from '@/rooms/durable/config';

export type ScreenName =
  | 'home'
  | 'gatherings'
  | 'create'
  | 'invite'
  | 'room'
  | 'games'
  | 'join'
  | 'language'
  | 'suggest'
  | 'scoreboard'
  | 'store'
  | 'history'
  | 'profile'
  | 'setup'
  | 'round'
  | 'ludo'
  | 'domino'
  | 'tawla'
  | 'speed'
  | 'xo'
  | 'timed'
  | 'chain'
  | 'write'
  | 'daily'
  | 'challenge'
  | 'party'
  | 'memory'
  | 'shedding';

export const TABS = ['gatherings', 'games', 'store', 'profile'] as const;
export type Tab = (typeof TABS)[number];

/** The four screens of the gatherings hub; only they have the header. */
export const INVITATION_SCREENS: readonly ScreenName[] = ['home', 'gatherings', 'create', 'invite'];

export function hasHeader(screen: ScreenName): boolean {
  return INVITATION_SCREENS.includes(screen);
}

/**
 * Returns the tab that leads to a screen, or null for a task: while such a screen is open, the tabs
 * are hidden, so that nothing distracts the player.
 */
export function tabOf(screen: ScreenName): Tab | null {
  if (hasHeader(screen)) return 'gatherings';
  return TABS.find((tab) => tab === screen) ?? null;
}

export function isTask(screen: ScreenName): boolean {
  return tabOf(screen) === null;
}

/** Returns the kind of frame, which limits how wide the screen may grow in a large window. */
export function frameKind(screen: ScreenName): FrameKind {
  if (screen === 'games' || screen === 'store') return 'catalog';
  if (screen === 'scoreboard') return 'score';
  return isTask(screen) ? 'table' : 'reading';
}

/** Returns a key. Screens with the same key share one mounted component, and so keep its state. */
export function screenMountKey(screen: ScreenName, connected: boolean): string {
  if (connected && INVITATION_SCREENS.includes(screen)) return 'invitations';
  return screen === 'round' ? 'setup' : screen;
}

/**
 * Whether the player can open a table against the computer: only the web service runs such tables,
 * not a separate rooms service.
 */
export const soloTables = durableRoomConfig() === null;
