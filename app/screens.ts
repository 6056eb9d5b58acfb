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

/** The four faces of the gatherings hub. */
export const INVITATION_SCREENS: readonly ScreenName[] = ['home', 'gatherings', 'create', 'invite'];

/** Screens with the same key share one mount, and with it what they hold. */
export function screenMountKey(screen: ScreenName, connected: boolean): string {
  if (connected && INVITATION_SCREENS.includes(screen)) return 'invitations';
  return screen === 'round' ? 'setup' : screen;
}
