import { memo, useCallback, useEffect, useReducer, useRef, useState } from 'react';
import { type ScrollView, StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useDeviceProfile } from '@/account/profile/use-device-profile';
import { WebAccountGate } from '@/account/screens/WebAccountGate';
import type { Locale } from '@/contracts/locales';
import { gameTitle } from '@/games/library/catalog';
import { ScreensLoadedContext } from '@/gatherings/page/NightSlot';
import { Dialog } from '@/packages/ui/Dialog';
import { Action, Heading, Paragraph } from '@/packages/ui/kit';
import { runRefresh } from '@/packages/ui/refresh';
import { Spinner } from '@/packages/ui/Spinner';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { diskSpace } from '@/platform/disk-space';
import { useObservable } from '@/platform/observable';
import { prefetchPictures } from '@/platform/page';
import { AppUpdateProvider } from '@/updates/AppUpdateProvider';
import { copy } from '@/words/app/copy';

import { Frame } from './frame/Frame';
import { MenuSounds } from './frame/MenuSounds';
import { usePageName } from './frame/use-page-name';
import { HubScreens } from './home/HubScreens';
import { useDeviceLanguage } from './language/use-device-language';
import { lazyScreen } from './lazy-screen';
import { useLeftInvitation } from './links/use-left-invitation';
import { useLinks } from './links/use-links';
import * as moves from './root/moves';
import { INITIAL, type Navigate, type RootState } from './root/state';
import { useAccountAtStart } from './root/use-account-at-start';
import { useBackKey } from './root/use-back-key';
import { useHistoryUpload } from './root/use-history-upload';
import { useNightResults } from './root/use-night-results';
import { useTableNews } from './root/use-table-news';
import { useXpUpload } from './root/use-xp-upload';
import { hasHeader, isTask } from './screens';

export type OnBoot = (kind: 'session' | 'account', lang?: Locale) => void;

const NOTICE_MS = 3500;

// One file holds all these screens. If there were several, the bundler would move the code that
// they share into what is loaded for the first screen.
const LazyScreens = lazyScreen(async () => (await import('./LazyScreens')).LazyScreens);

const apply = (state: RootState, move: Parameters<Navigate>[0]) => move(state);

type LumoraProps = {
  onBoot: OnBoot;
  /** Whether the first screen can be used, so that what it does not need may be loaded now. */
  settled: boolean;
};

/**
 * The root of all screens: it holds their one state, and draws the frame around the screen and the
 * dialogs above it.
 */
export const Lumora = memo(function Lumora({ onBoot, settled }: LumoraProps) {
  const language = useDeviceLanguage();
  const [root, move] = useReducer(apply, INITIAL);
  const { port, dismissGate } = useAccountAtStart(move);
  const device = useDeviceProfile(port);
  const scrollRef = useRef<ScrollView>(null);
  const { lang, ready } = language;
  const { ready: profileReady, accountReady, reload } = device;

  // Draws the screen anew, because only then does it say again that something is saved, or that it
  // is not.
  useObservable(diskSpace);

  const sessionReady = ready && profileReady;
  useEffect(() => {
    if (sessionReady) onBoot('session', lang);
    // The boot overlay keeps the language of the start, so a later change must not run this again.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [sessionReady]);
  useEffect(() => {
    if (accountReady) onBoot('account');
  }, [accountReady, onBoot]);

  // Loads the other screens and the pictures in advance, because games on one phone must also work
  // without a connection.
  const [hasScreens, setHasScreens] = useState(false);
  useEffect(() => {
    if (settled)
      LazyScreens.fetch().then(
        () => setHasScreens(true),
        () => undefined,
      );
  }, [root.screen, settled]);
  // Many guests only answer an invitation, and need no other pictures.
  const needsPictures = hasScreens && root.screen !== 'invite';
  useEffect(() => (needsPictures ? prefetchPictures() : undefined), [needsPictures]);

  useHistoryUpload();
  useXpUpload();
  useNightResults(root.screen);
  useTableNews(lang);
  useLinks(move);
  useLeftInvitation(root);
  useBackKey(root, move);
  usePageName(root.screen, ready ? lang : null);
  useEffect(() => {
    if (!root.appNotice) return;
    const timer = setTimeout(() => move((state) => ({ ...state, appNotice: null })), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [root.appNotice]);

  const pull = useCallback(async () => {
    await Promise.allSettled([runRefresh(), reload()]);
  }, [reload]);

  if (!ready) {
    return (
      <SafeAreaView style={styles.waiting}>
        <Spinner lang={lang} />
      </SafeAreaView>
    );
  }

  const Shown = hasHeader(root.screen) ? HubScreens : LazyScreens;
  return (
    <AppUpdateProvider
      hold={isTask(root.screen) || root.gateVisible}
      lang={lang}
      screen={root.screen}
    >
      <MenuSounds screen={root.screen} taps={root.taps}>
        <Frame
          language={language}
          move={move}
          onPull={pull}
          profile={device.profile}
          root={root}
          scrollRef={scrollRef}
        >
          <ScreensLoadedContext value={hasScreens}>
            <Shown
              device={device}
              language={language}
              move={move}
              root={root}
              scrollToTop={() => scrollRef.current?.scrollTo({ y: 0, animated: false })}
            />
          </ScreensLoadedContext>
        </Frame>
      </MenuSounds>
      <ComingSoon lang={lang} move={move} root={root} />
      <LeaveGame lang={lang} move={move} root={root} />
      <WebAccountGate lang={lang} onDone={dismissGate} visible={root.gateVisible} />
    </AppUpdateProvider>
  );
});

type DialogProps = { root: RootState; move: Navigate; lang: Locale };

function ComingSoon({ root: { comingSoonGame }, move, lang }: DialogProps) {
  const words = copy[lang];
  const close = () => move((state) => ({ ...state, comingSoonGame: null }));
  return (
    <Dialog
      name={gameTitle(comingSoonGame ?? '', lang)}
      onClose={close}
      scrolls
      visible={comingSoonGame !== null}
    >
      <Heading lang={lang} small>
        {gameTitle(comingSoonGame ?? '', lang)}
      </Heading>
      <Paragraph accent lang={lang}>
        {words.soon}
      </Paragraph>
      <Paragraph lang={lang}>{words.browseSub}</Paragraph>
      <Action lang={lang} onPress={close}>
        {words.back}
      </Action>
    </Dialog>
  );
}

function LeaveGame({ root: { leaveTarget, screen }, move, lang }: DialogProps) {
  useTapGuard('harm', leaveTarget !== null);
  const words = copy[lang];
  const stay = () => move(moves.keepPlaying);
  return (
    <Dialog name={words.endTitle} onClose={stay} scrolls visible={leaveTarget !== null}>
      <Heading lang={lang} small>
        {words.endTitle}
      </Heading>
      {/* Other games are saved, or ask this themselves while they are under way. */}
      {screen === 'round' && <Paragraph lang={lang}>{words.endBody}</Paragraph>}
      <Action lang={lang} onPress={stay}>
        {words.keepPlaying}
      </Action>
      <Action lang={lang} onPress={() => move(moves.leaveGame)} secondary>
        {words.leave}
      </Action>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
