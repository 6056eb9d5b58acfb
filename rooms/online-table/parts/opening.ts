import type { DeviceProfile } from '@/account/profile/device-profile';
import { tableIdentity, type TableIdentity } from '@/account/profile/table-identity';
import type { Locale } from '@/contracts/locales';
import { asPlayers, cutName } from '@/contracts/names';
import type { RoomGame } from '@/contracts/table/games';
import type { TableThemeId } from '@/contracts/table/themes';
import type { RoomGathering } from '@/rooms/seat/room-session';

/** What the screen of an online table is opened with. */
export type TableOpening = {
  lang: Locale;
  profile: DeviceProfile;
  /** The user's own table theme, which everybody sees at the card tables that they open. */
  themeId?: TableThemeId;
  initialGame: RoomGame;
  /**
   * The code of the table to show, from a link, a gathering or the list of active tables; missing
   * when the screen is opened for a game.
   */
  initialCode?: string;
  /** Whether the screen was opened for a game against the computer. */
  solo: boolean;
  joinNow: boolean;
  createNow: boolean;
  /** Whether to take the chair that the gathering's host has prepared. */
  sitNow: boolean;
  gathering?: RoomGathering;
  /**
   * Called when the player has opened or joined a table, with their name and face, and whether they
   * changed these on this screen.
   */
  onIdentity: (identity: TableIdentity & { changedHere: boolean }) => void;
};

/** Whether the screen is only for a table against the computer. */
export const onlySolo = ({
  solo,
  initialCode,
  gathering,
}: Pick<TableOpening, 'solo' | 'initialCode' | 'gathering'>): boolean =>
  solo && !initialCode && !gathering;

/**
 * Returns the name and face to suggest: at a gathering's tables those of the guest, else those of
 * the profile.
 */
export function usualIdentity({ profile, gathering }: TableOpening) {
  const { guests = [], myGuestId } = gathering ?? {};
  const guest = asPlayers(guests).find(({ id }) => id === myGuestId);
  const { name, avatarId } = tableIdentity(profile, guest);
  return { name: cutName(name), avatarId };
}
