import type { DeviceProfile } from '@/account/profile/device-profile';
import { tableIdentity, type TableIdentity } from '@/account/profile/table-identity';
import type { Locale } from '@/contracts/locales';
import { asPlayers, cutName } from '@/contracts/names';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomGathering } from '@/rooms/seat/room-session';

/** What the screen of an online table is opened with. */
export type TableOpening = {
  lang: Locale;
  profile: DeviceProfile;
  initialGame: RoomGame;
  /** The table that a link, the way back or a gathering leads to. */
  initialCode?: string;
  /** Against computer players only. */
  solo: boolean;
  joinNow: boolean;
  createNow: boolean;
  /** Takes the chair that the gathering's host prepared. */
  sitNow: boolean;
  gathering?: RoomGathering;
  /** Hears who sat down, and whether they changed name or face here. */
  onIdentity: (identity: TableIdentity & { changedHere: boolean }) => void;
};

/** Whether the screen is only for a table against the computer. */
export const onlySolo = ({ solo, initialCode, gathering }: TableOpening): boolean =>
  solo && !initialCode && !gathering;

/** The guest's name and face at the gathering's tables, else those of the profile. */
export function usualIdentity({ profile, gathering }: TableOpening) {
  const { guests = [], myGuestId } = gathering ?? {};
  const guest = asPlayers(guests).find(({ id }) => id === myGuestId);
  const { name, avatarId } = tableIdentity(profile, guest);
  return { name: cutName(name), avatarId };
}
