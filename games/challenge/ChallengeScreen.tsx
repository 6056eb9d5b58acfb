/*
 * Draws the challenge screen from the state of one ChallengeGame, which owns the session and does
 * the work; the screen itself keeps only that game and the last count of taps. Effects tie the
 * game to the screen's life: open restores a challenge, leave disposes of the session, and changes
 * to the profile are passed in. Each render reads the game's state and picks one body: expired,
 * loading, the challenge, or the way into one. Buttons and polling call the game's methods, and
 * the changed state brings the result back here.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import { avatarIdFromIndex } from '@/contracts/avatars';
import { ChallengeSession } from '@/contracts/challenge/session';
import { challengePath } from '@/contracts/links';
import type { Locale } from '@/contracts/locales';
import { Action, ArtIcon, ErrorLine, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { gameIconNames } from '@/packages/ui/pictures';
import { BackAction } from '@/packages/ui/QuietAction';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { lineStyle } from '@/packages/ui/text';
import { showAddress } from '@/platform/address';
import { httpFetch } from '@/platform/http';
import { useObservable } from '@/platform/observable';
import { privateStore } from '@/platform/private-store';
import { randomUuid } from '@/platform/random-uuid';
import { secureStore } from '@/platform/secure-store';
import { settings } from '@/platform/settings';
import { usePolling } from '@/platform/use-polling';
import { shareFailed } from '@/words/share-failed';

import { ActiveChallenge } from './ActiveChallenge';
import { ChallengeGame } from './challenge-game';
import { ChallengeActions } from './ChallengeActions';
import { ChallengeEntry } from './ChallengeEntry';
import { ChallengeResult } from './ChallengeResult';
import { challengeCopy } from './copy';

const POLL_MS = 5000;

type ChallengeScreenProps = {
  lang: Locale;
  profile: DeviceProfile;
  /** The code in the link that opened this screen; missing if no link did. */
  initialCode?: string;
  /** Grows with each link that is followed, even if it is the same link again. */
  taps: number;
  onExit: () => void;
};

/**
 * The store opens once: get and set await the same promise, so the session can be built without
 * waiting, and a failed opening rejects every later get and set.
 */
function newGame(code: string | undefined): ChallengeGame {
  const origin = settings.webOrigin;
  const opening = privateStore(origin);
  const store = {
    get: async (key: string) => (await opening).get(key),
    set: async (key: string, value: string) => (await opening).set(key, value),
  };
  const session = new ChallengeSession(origin, store, randomUuid, httpFetch);
  return new ChallengeGame({ session, origin, uuid: randomUuid, code });
}

/**
 * A challenge of five proverbs against a friend on another phone. Both play whenever it suits them.
 */
export function ChallengeScreen(props: ChallengeScreenProps) {
  const { lang, profile, initialCode, taps, onExit } = props;
  const { name, avatar } = profile;
  const words = challengeCopy[lang];
  const [game, setGame] = useState(() => newGame(initialCode));
  const [followed, setFollowed] = useState(taps);
  // Setting state during render makes React render again before it draws the children, so the old
  // challenge does not flash up. Without setFollowed the condition would stay true and loop: with
  // taps 3 and followed 2, the next pass compares 3 with 3.
  if (taps !== followed) {
    setFollowed(taps);
    // A player who is already in the linked challenge stays where they are.
    if (initialCode && !game.isAt(initialCode)) setGame(newGame(initialCode));
  }
  const { ready, busy, view, entered, open, pending, invited, trouble } = useObservable(game);
  const expired = trouble === 'expired';
  // Entered without a view means a challenge is saved but could not be read, say offline. The
  // entry form stays away then, and the player can restore it or start over.
  const choosing = ready && !view && !entered;
  const troubles = { ...words, notShared: shareFailed[lang] };
  const error = trouble && <ErrorLine lang={lang}>{troubles[trouble]}</ErrorLine>;

  // When the game is replaced, React runs the cleanup for the old one before it opens the new one.
  useEffect(() => {
    void game.open();
    return () => game.leave();
  }, [game]);
  // Depends on the two values, so a new profile object with the same content changes nothing. A
  // new game starts with an empty name and needs them again.
  useEffect(
    () => game.setProfile({ name, avatarId: avatarIdFromIndex(avatar) }),
    [game, name, avatar],
  );

  // After leaveForAnother both view and invited are gone, so the address becomes undefined
  // although initialCode still holds the link's code.
  const code = view?.code ?? (invited ? initialCode : undefined);
  const address = code && challengePath(view?.locale ?? lang, code);
  useEffect(() => (address ? showAddress(address) : undefined), [address]);

  // Scrolls to the top when the phase changes: after a tap on the button further down, the first
  // proverb would otherwise begin above the screen.
  const top = useScrollToTop(view?.phase ?? 'entry');

  // A poll that finds the challenge expired sets trouble but leaves open true, hence the second
  // test.
  usePolling(open && !expired ? POLL_MS : null, () => void game.poll());

  // Disabled while busy because leaveForAnother, unlike the actions that go through run, does not
  // check that itself.
  const startOver = (secondary: boolean) => (
    <Action
      disabled={busy}
      icon="tpl-nuvra"
      lang={lang}
      onPress={() => game.leaveForAnother()}
      secondary={secondary}
    >
      {words.new}
    </Action>
  );

  const body = () => {
    // Comes first because view may still hold the challenge as it was last read.
    if (expired) {
      return (
        <>
          <Paragraph lang={lang}>{words.expired}</Paragraph>
          {startOver(false)}
        </>
      );
    }
    // The game copies a restored view into its state before ready turns true, so the entry form
    // does not appear briefly ahead of a saved challenge.
    if (!ready) return <Paragraph lang={lang}>{words.loading}</Paragraph>;
    if (view) {
      // The keys make React start afresh: the result for another challenge, the actions for each
      // new round, so no local state carries over.
      return (
        <>
          {view.phase === 'active' && <ActiveChallenge game={game} lang={lang} view={view} />}
          {view.phase === 'finished' && view.scores && (
            <ChallengeResult key={view.code} lang={lang} scores={view.scores} view={view} />
          )}
          {view.phase === 'closed' && <Heading lang={lang}>{words.closed}</Heading>}
          <ChallengeActions key={view.round} game={game} lang={lang} view={view} />
        </>
      );
    }
    return (
      <>
        <Panel>
          <Paragraph lang={lang}>{words.rules}</Paragraph>
          <Paragraph lang={lang}>
            {secureStore.forgets ? words.privacyUnsaved : words.privacy}
          </Paragraph>
        </Panel>
        {choosing ? (
          <ChallengeEntry error={error} game={game} lang={lang} />
        ) : (
          <>
            <Action disabled={busy} lang={lang} onPress={() => void game.retry()}>
              {words.restore}
            </Action>
            {startOver(true)}
          </>
        )}
      </>
    );
  };

  // The error line shows at the bottom unless ChallengeEntry received it or the expired text
  // already explains the trouble.
  return (
    <View ref={top} style={ui.stack}>
      <View style={[ui.row, lineStyle(lang)]}>
        <BackAction arrowOnly lang={lang} onPress={onExit}>
          {words.back}
        </BackAction>
        <View style={styles.title}>
          <Heading lang={lang} small>
            {words.title}
          </Heading>
          <Paragraph lang={lang}>{words.tag}</Paragraph>
        </View>
        <ArtIcon name={gameIconNames.challenge} size={52} />
      </View>

      {/* Kept together, so that the keyboard focus goes on to the first question, not to “Back”. */}
      <View style={ui.stack}>{body()}</View>

      {pending && !expired && (
        <Panel>
          <Paragraph lang={lang}>{words.pending}</Paragraph>
          <Action disabled={busy} lang={lang} onPress={() => void game.retry()}>
            {words.retry}
          </Action>
        </Panel>
      )}
      {!choosing && !expired && error}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flex: 1 },
});
