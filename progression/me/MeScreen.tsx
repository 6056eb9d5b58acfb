/*
 * Switches between the pages of the tab and keeps track of which one is open. The choice lives in
 * component state, while a module variable carries the settings page over to the next mount. The
 * pages about the level also need a profile; without one the first page is drawn instead, but the
 * choice is kept, so the page returns with the profile.
 */
import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import { useInnerBack } from '@/platform/use-inner-back';
import { PageBar } from '@/progression/kit/kit';
import { levelWords } from '@/progression/level-copy';
import type { ProgressionView } from '@/progression/level-keeper';
import { useProgression } from '@/progression/use-progression';

import { BadgesPage } from './BadgesPage';
import { FriendsPage } from './FriendsPage';
import { LevelHome } from './LevelHome';
import { TrackPage } from './TrackPage';

type MePage = 'level' | 'settings' | 'badges' | 'track' | 'friends';

type MeScreenProps = {
  lang: Locale;
  me: DeviceProfile;
  /** The content of the settings page. */
  settings: ReactNode;
  onScrollTop?: () => void;
  onSignIn?: () => void;
};

/** The "Me" tab. */
export function MeScreen(props: MeScreenProps) {
  // Reads the progression here and passes it down as a prop, so `MePages` can be rendered with any
  // data.
  return <MePages {...props} data={useProgression()} />;
}

/**
 * The page on which the tab opens next. Users who leave the tab from the settings page, for example
 * by a link on it, come back to the settings.
 */
let opening: MePage = 'level';

type MePagesProps = MeScreenProps & { data: ProgressionView };

export function MePages({ lang, me, settings, onScrollTop, onSignIn, data }: MePagesProps) {
  const [page, setPage] = useState(() => opening);
  // The cleanup runs with the page it was created for. On unmount from the settings it is the last
  // to run, so 'settings' stays stored. On a move from the settings to the first page it stores
  // 'settings' too, but the new effect then resets it to 'level'. The reset after mounting makes
  // the stored page count only once.
  useEffect(() => {
    opening = 'level';
    return () => {
      if (page === 'settings') opening = page;
    };
  }, [page]);

  // Every change of page goes through here, so a new page starts at the top and not at the old
  // scroll position.
  const go = useCallback(
    (target: MePage) => {
      setPage(target);
      onScrollTop?.();
    },
    [onScrollTop],
  );
  const back = useCallback(() => go('level'), [go]);
  // Active only away from the first page; there, the back key is left to the app around the tab.
  useInnerBack(page !== 'level', back);

  // Checked before the profile, so the settings open in any state, also signed out or after an
  // error.
  if (page === 'settings') {
    return (
      <View style={styles.settings}>
        <PageBar lang={lang} onBack={back} title={levelWords(lang).settings} />
        {settings}
      </View>
    );
  }

  const { profile, board, saving, setOptOut } = data;
  if (profile && page === 'badges') {
    return <BadgesPage lang={lang} onBack={back} onScrollTop={onScrollTop} profile={profile} />;
  }
  if (profile && page === 'track') {
    return <TrackPage lang={lang} me={me} onBack={back} profile={profile} />;
  }
  if (profile && page === 'friends') {
    return (
      <FriendsPage
        board={board}
        lang={lang}
        me={me}
        onBack={back}
        onOptOut={setOptOut}
        profile={profile}
        saving={saving}
      />
    );
  }
  return (
    <LevelHome
      data={data}
      lang={lang}
      me={me}
      onBadges={() => go('badges')}
      onFriends={() => go('friends')}
      onSettings={() => go('settings')}
      onSignIn={onSignIn}
      onTrack={() => go('track')}
    />
  );
}

const styles = StyleSheet.create({ settings: { gap: 16 } });
