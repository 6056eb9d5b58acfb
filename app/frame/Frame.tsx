/*
 * Surrounds the current screen with the fixed parts of the app and leaves every change of state to
 * `move`. The root state names the screen, and from it come the header, the tabs, the width of the
 * column and the keys that decide when the content is mounted afresh. The header, the page, the
 * resume strip and the tabs share one centred column, while the scroll area itself spans the
 * window. A screen that counts as a task gets no pull to refresh, no strip and no tabs; `create`
 * loses the strip in any case.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import {
  Image,
  KeyboardAvoidingView,
  RefreshControl,
  type ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import type { DeviceProfile } from '@/account/profile/device-profile';
import { ScreenErrorBoundary } from '@/app/errors/ScreenErrorBoundary';
import { LanguageSwitch } from '@/app/language/LanguageSwitch';
import type { DeviceLanguage } from '@/app/language/use-device-language';
import * as moves from '@/app/root/moves';
import type { Navigate, RootState } from '@/app/root/state';
import { frameKind, hasHeader, isTask, screenMountKey, tabOf } from '@/app/screens';
import { GameIdentity } from '@/games/kit/GameIdentity';
import { BrandWordmark } from '@/packages/ui/BrandWordmark';
import { ErrorLine } from '@/packages/ui/kit';
import { contentFrameWidth, headerFit } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, gradients, palette } from '@/packages/ui/palette';
import { ResponsiveFrameContext, useMeasuredScrollFrame } from '@/packages/ui/scroll-frame';
import { ScrollArea } from '@/packages/ui/ScrollArea';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { touchPause } from '@/platform/touch-pause';
import { VersionBadge } from '@/updates/VersionBadge';

import { BottomTabs } from './BottomTabs';
import { ResumeStrip } from './ResumeStrip';
import { SHORT_WINDOW } from './window';

/**
 * The frame keeps only `refreshing` as state of its own. Everything else is handed in, so a tap on
 * a tab or on the strip becomes a function passed to `move`, which receives the state of that
 * moment rather than the one last drawn.
 */
type FrameProps = {
  root: RootState;
  move: Navigate;
  language: DeviceLanguage;
  profile: DeviceProfile;
  /** Reloads what the screens show, when the user pulls the page down. */
  onPull: () => Promise<void>;
  /** The page's scroll area, so that others can scroll it back to the top. */
  scrollRef: RefObject<ScrollView | null>;
  /**
   * The screen itself. It is drawn inside the error boundary, so an error thrown while it renders
   * leaves the header, the tabs and the notice standing.
   */
  children: ReactNode;
};

/**
 * Used twice, and both uses must agree: as the bottom padding of the page's content, and as the
 * padding that `useMeasuredScrollFrame` is told about when it works out the frame for the screens.
 */
const END_PADDING = 30;

/** Narrower windows leave hardly any space beside the page. */
const TOWN_WINDOW = 1000;
/**
 * The town stands behind the page, and is hardly visible further inside than this part of the
 * window's width. Under a wider column it is dim, so that small text stays easy to read.
 */
const TOWN_SIDE = 0.2;

/** Draws what surrounds the screens: the header, the tabs, and the way back to an online table. */
export function Frame({ root, move, language, profile, onPull, scrollRef, children }: FrameProps) {
  const { screen, voteRound } = root;
  const { lang } = language;
  const window = useWindowDimensions();
  // The insets count twice: they go into the width of the column, and the top one is the keyboard
  // offset, because the keyboard view starts below the safe area and not at the window's edge.
  const insets = useSafeAreaInsets();
  // Points at the view around the scroll area, not at the scrolled content. Its layout event calls
  // `measure`, and the resulting `frame` reaches the screens through the context.
  const content = useRef<View>(null);
  const { frame, measure } = useMeasuredScrollFrame(content, END_PADDING);
  const [refreshing, setRefreshing] = useState(false);

  const header = hasHeader(screen);
  const task = isTask(screen);
  // Serves as the key of `GameIdentity`, and together with `boundaryResets` as the key of the
  // error boundary. A new mount key throws away the state of both and of the screen inside. A
  // higher `boundaryResets` alone mounts the boundary and the screen again, but keeps
  // `GameIdentity`.
  const mountKey = screenMountKey(screen, true);
  // The scroll area stays mounted from one screen to the next, so it would keep its old position.
  // It jumps to the top for a new screen, and also for a new phase or question of a vote, where
  // the screen's name can stay the same.
  useEffect(() => {
    scrollRef.current?.scrollTo({ y: 0, animated: false });
  }, [scrollRef, screen, voteRound?.phase, voteRound?.question]);

  // The page scrolls in the window's whole width, so that the wheel works beside the column, too.
  const maxWidth = contentFrameWidth(window.width, frameKind(screen), insets);
  // The width of 100% lets the column shrink with a small window, and `maxWidth` stops it in a
  // large one. All the parts that use it line up because they get this same style.
  const column = [styles.column, { maxWidth }];
  // The free space on one side. In a window of 1400 with a column of 900 it is 250, which is less
  // than 1400 × 0.2 = 280, so the town is dimmed. With a column of 800 it is 300, and the town
  // keeps its full strength.
  const besideColumn = (window.width - maxWidth) / 2;

  // Runs when the user pulls the page down. The spinner is controlled by `refreshing`, so it has
  // to be set before the wait and cleared after it.
  const pull = async () => {
    setRefreshing(true);
    await onPull();
    setRefreshing(false);
  };

  // The order of the children is the order of the layers: the town comes first, so the page is
  // drawn over it. The notice and the error line both stand outside the error boundary and remain
  // readable when a screen has failed. `onError` notes the screen that was current at that moment,
  // and `onExit` leaves it through its own move.
  return (
    <LinearGradient colors={gradients.background} style={styles.window}>
      {window.width >= TOWN_WINDOW && (
        <Image
          aria-hidden
          source={require('@/packages/ui/assets/backgrounds/town.webp')}
          style={[styles.town, besideColumn < window.width * TOWN_SIDE && styles.dim]}
        />
      )}
      <SafeAreaView style={styles.window}>
        <View {...touchPause}>
          {header && (
            <View style={column}>
              <Header language={language} />
            </View>
          )}
          <KeyboardAvoidingView
            behavior="padding"
            keyboardVerticalOffset={insets.top}
            style={styles.rest}
          >
            <View ref={content} onLayout={measure} style={styles.rest}>
              <ScrollArea
                ref={scrollRef}
                role="main"
                contentContainerStyle={[styles.content, !header && styles.bareContent, column]}
                refreshControl={
                  task ? undefined : (
                    <RefreshControl
                      colors={[palette.mint]}
                      onRefresh={() => void pull()}
                      progressBackgroundColor={palette.indigo}
                      refreshing={refreshing}
                      tintColor={palette.mint}
                    />
                  )
                }
              >
                <ResponsiveFrameContext value={frame}>
                  <GameIdentity key={mountKey} avatar={profile.name ? profile.avatar : undefined}>
                    <LiveRegion urgent>
                      {root.appNotice && <Text style={styles.notice}>{root.appNotice[lang]}</Text>}
                    </LiveRegion>
                    <ScreenErrorBoundary
                      key={`${mountKey}:${root.boundaryResets}`}
                      lang={lang}
                      onError={() => move((state) => ({ ...state, failedScreen: state.screen }))}
                      onExit={() => move(moves.exitFailedScreen)}
                    >
                      {children}
                    </ScreenErrorBoundary>
                  </GameIdentity>
                </ResponsiveFrameContext>
                <ErrorLine lang={lang}>{language.error}</ErrorLine>
              </ScrollArea>
            </View>
          </KeyboardAvoidingView>

          {!task && screen !== 'create' && (
            <View style={column}>
              <ResumeStrip
                inset={header ? 20 : 16}
                lang={lang}
                onOpen={({ game, code }) => move((state) => moves.returnToTable(state, game, code))}
              />
            </View>
          )}
          {!task && (
            <View style={styles.tabGround}>
              <View style={column}>
                <BottomTabs
                  avatar={profile.avatar}
                  disabled={root.hubBusy}
                  lang={lang}
                  onSelect={(tab) => move((state) => moves.selectTab(state, tab))}
                  selected={tabOf(screen)}
                />
              </View>
            </View>
          )}
        </View>
      </SafeAreaView>
    </LinearGradient>
  );
}

/**
 * Lays out the wordmark, the version badge and the language switch in the reading direction of the
 * language. An empty view that takes the remaining space pushes the switch to the far end.
 */
function Header({ language }: { language: DeviceLanguage }) {
  const { width, height } = useWindowDimensions();
  const { wordmark, padding } = headerFit(width);
  // A window 600 high gets 4 above and below instead of 12, which gives 16 back to the screen. At
  // exactly `SHORT_WINDOW` the larger padding still applies.
  const line = { paddingHorizontal: padding, paddingVertical: height < SHORT_WINDOW ? 4 : 12 };
  return (
    <View style={[styles.header, lineStyle(language.lang), line]}>
      <BrandWordmark lang={language.lang} size={wordmark} />
      <VersionBadge lang={language.lang} />
      <View style={styles.rest} />
      <LanguageSwitch language={language} />
    </View>
  );
}

/**
 * Later entries of a style array win, so the order at the point of use matters. `bareContent`
 * replaces the sides and the top of `content` but leaves the bottom padding at `END_PADDING`. The
 * town's height follows from its width: 1200 wide makes 800 high, measured from the bottom edge.
 */
const styles = StyleSheet.create({
  window: { flex: 1 },
  town: { position: 'absolute', bottom: 0, width: '100%', height: 'auto', aspectRatio: 3 / 2 },
  dim: { opacity: 0.45 },
  column: { width: '100%', alignSelf: 'center' },
  rest: { flex: 1 },
  header: {
    alignItems: 'center',
    gap: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: palette.line,
  },
  content: { flexGrow: 1, padding: 20, paddingBottom: END_PADDING, gap: 16 },
  bareContent: { paddingHorizontal: 16, paddingTop: 22 },
  tabGround: {
    borderTopWidth: 1,
    borderTopColor: palette.line,
    backgroundColor: palette.night,
  },
  notice: {
    alignSelf: 'center',
    paddingHorizontal: 18,
    paddingVertical: 8,
    borderRadius: 20,
    overflow: 'hidden',
    backgroundColor: palette.mint,
    fontFamily: fonts.label,
    fontSize: 13,
    lineHeight: 20,
    color: palette.night,
    textAlign: 'center',
  },
});
