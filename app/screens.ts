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

/** The four faces of the gatherings hub; only they have the header. */
export const INVITATION_SCREENS: readonly ScreenName[] = ['home', 'gatherings', 'create', 'invite'];

export function hasHeader(screen: ScreenName): boolean {
  return INVITATION_SCREENS.includes(screen);
}

/** The tab that leads to a screen. A task screen has none: nothing around it may distract. */
export function tabOf(screen: ScreenName): Tab | null {
  if (hasHeader(screen)) return 'gatherings';
  return TABS.find((tab) => tab === screen) ?? null;
}

export function isTask(screen: ScreenName): boolean {
  return tabOf(screen) === null;
}

/** Games that go on where they were left. */
export function isResumable(screen: ScreenName): boolean {
  return ['ludo', 'domino', 'tawla', 'xo', 'write'].includes(screen);
}

/** Where a clock may run while nobody touches the phone. */
export function hasClock(screen: ScreenName): boolean {
  return ['room', 'timed', 'chain', 'speed'].includes(screen);
}

/** How wide a screen may grow in a large window. */
export function frameKind(screen: ScreenName): FrameKind {
  if (screen === 'games' || screen === 'store') return 'catalog';
  if (screen === 'scoreboard') return 'score';
  return isTask(screen) ? 'table' : 'reading';
}

/** Screens with the same key share one mount, and with it what they hold. */
export function screenMountKey(screen: ScreenName, connected: boolean): string {
  if (connected && INVITATION_SCREENS.includes(screen)) return 'invitations';
  return screen === 'round' ? 'setup' : screen;
}

/** A table against the computer is played by the web service itself. */
export const soloTables = durableRoomConfig() === null;
