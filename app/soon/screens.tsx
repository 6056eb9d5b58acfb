import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import type { TableIdentity } from '@/account/profile/table-identity';
import type { Locale } from '@/contracts/locales';
import type { RoomGame } from '@/contracts/table/games';
import type { GatheringScoreContext, GatheringTableContext } from '@/gatherings/context';
import type { RoomGathering } from '@/rooms/room-session';

import { Welcome } from '../home/Welcome';
import type { ScreenName } from '../screens';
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

type GatheringsProps = {
  screen: ScreenName;
  lang: Locale;
  onNavigate: (screen: ScreenName) => void;
  onPlay: () => void;
  onOpenGame: (context: GatheringTableContext) => void;
  openCode: string | null;
  onOpenCodeHandled: () => void;
  onScoreboard: (guests: GatheringScoreContext['guests'], code: string) => void;
  play: (disabled: boolean) => ReactNode;
  onBusyChange: (busy: boolean) => void;
  autoJoin?: string;
  onAutoJoinHandled: () => void;
  hostFace: number;
  profileName: string;
  createBackRequest: number;
  onCreateStep: () => void;
};

export function ConnectedGatherings({ screen, lang, onNavigate, play }: GatheringsProps) {
  if (screen === 'home') {
    return (
      <View style={styles.home}>
        <Welcome lang={lang} />
        {play(false)}
      </View>
    );
  }
  return <Soon id="gatherings" lang={lang} onExit={() => onNavigate('home')} />;
}

const styles = StyleSheet.create({ home: { gap: 24 } });
