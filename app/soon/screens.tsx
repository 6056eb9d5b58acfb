import type { DeviceProfile } from '@/account/profile/device-profile';
import type { TableIdentity } from '@/account/profile/table-identity';
import type { Locale } from '@/contracts/locales';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomGathering } from '@/rooms/room-session';

import { Soon } from './Soon';

/*
 * The screens that are still to come, each with the props of the real one: when that is built, the
 * router imports it from its own folder instead.
 */

type RoomScreenProps = {
  lang: Locale;
  profile: DeviceProfile;
  onIdentity: (identity: TableIdentity & { changedHere: boolean }) => void;
  initialGame: RoomGame;
  initialCode?: string;
  solo: boolean;
  joinNow: boolean;
  createNow: boolean;
  sitNow: boolean;
  gathering?: RoomGathering;
  onExit: () => void;
};

export function RoomScreen({ initialGame, lang, onExit }: RoomScreenProps) {
  return <Soon id={initialGame} lang={lang} onExit={onExit} />;
}

type JoinTableProps = {
  lang: Locale;
  endpoint: string;
  onBack: () => void;
  onJoin: (code: string) => void;
};

export function JoinTable({ lang, onBack }: JoinTableProps) {
  return <Soon id="trix" lang={lang} onExit={onBack} />;
}
