import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';

import { connection } from '@/account/gatherings/connection';
import { useWebAccount } from '@/account/screens/use-web-account';
import { WebAccountGate } from '@/account/screens/WebAccountGate';
import { serviceClock } from '@/account/service-clock';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import {
  invitationIdentityRevision,
  onInvitationIdentityChange,
} from '@/account/web-account/session-headers';
import type { Guest } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { onRefresh } from '@/packages/ui/refresh';
import { Spinner } from '@/packages/ui/Spinner';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';

import type { GatheringScoreContext, GatheringTableContext } from './context';
import { CreateNuvraSteps } from './create/CreateNuvraSteps';
import type { GatheringDraft } from './create/draft';
import { SignInFirst } from './create/SignInFirst';
import { Feedback } from './home/Feedback';
import { HomeView } from './home/HomeView';
import { type ListTab, ListView } from './home/ListView';
import { Deleted, NotFound, Unavailable } from './home/NoPage';
import { GatheringsHub, type HubScreen, type HubState } from './hub/hub';
import { GatheringPage } from './page/GatheringPage';
import { isProfileCorrected } from './rules/other-person';

const POLL_MS = 5000;
/** How soon a list that stays in view shows that an evening was deleted or postponed. */
const LIST_MS = 3 * 60_000;

type ConnectedGatheringsProps = {
  /** "home", "gatherings", "create" or "invite". */
  screen: string;
  lang: Locale;
  onNavigate: (screen: HubScreen) => void;
  /** Shows the games library. */
  onPlay: () => void;
  onOpenGame: (context: GatheringTableContext) => void;
  onScoreboard: (guests: GatheringScoreContext['guests'], code: string) => void;
  /**
   * The gathering to open first, when the user comes back from one of its tables or the score book.
   */
  openCode?: string | null;
  onOpenCodeHandled: () => void;
  /** Draws what can be played without a gathering. */
  play?: (disabled: boolean) => ReactNode;
  onBusyChange: (busy: boolean) => void;
  /** The code or link of an invitation that was opened outside the app. */
  autoJoin?: string;
  onAutoJoinHandled: () => void;
  /**
   * The code of an invitation that could not be read yet. The caller keeps it for the next time
   * this component is mounted.
   */
  waitingCode: string | null;
  onWaitingCode: (code: string | null) => void;
  /** Called with the user as the open gathering lists them, whenever their name there is new. */
  onGuest: (guest: Guest) => void;
  /** Face, counted from 0, and name of the device's profile. */
  hostFace?: number;
  profileName?: string;
  /** The e-mail address of the account that this profile belongs to. */
  profileOwner?: string;
  /** Counts the presses of the back key while a gathering is being created. */
  createBackRequest: number;
  onCreateStep: () => void;
};

/** All screens about gatherings. One instance stays mounted while the user moves between them. */
export function ConnectedGatherings(props: ConnectedGatheringsProps) {
  const { screen, lang, onNavigate, onBusyChange, hostFace = 0, profileName = '' } = props;
  const [hub] = useState(
    () =>
      new GatheringsHub(
        {
          client: connection,
          now: serviceClock.now,
          identityRevision: invitationIdentityRevision,
          onIdentityChange: onInvitationIdentityChange,
          isSigningIn: () => mobileWebAccount().isSigningIn,
          isSignedIn: async () => (await mobileWebAccount().accessToken()) !== null,
        },
        // A waiting invitation must not open over the gathering that the user comes back to.
        props.openCode ? null : props.waitingCode,
      ),
  );
  const state = useObservable(hub);
  const { account, ready, isGuest, refresh } = useWebAccount();
  const [gate, setGate] = useState(false);
  const [tab, setTab] = useState<ListTab>('upcoming');

  useEffect(() => {
    const { profileOwner } = props;
    const me = { ready, account, name: profileName, face: hostFace, profileOwner };
    const isFollowingLink = props.autoJoin !== undefined;
    hub.setFrame({ screen, isFollowingLink, me, onNavigate, onBusyChange });
  });
  useArrival(hub, props, state);
  // When the user puts one deleted gathering away, the next one moves under the finger.
  const deleted = state.entries.filter((entry) => entry.deleted !== undefined);
  useTapGuard('harm', deleted.map(({ code }) => code).join());
  usePolling(screen === 'invite' ? POLL_MS : null, () => void hub.reloadPage());
  const isListShown = screen === 'home' || screen === 'gatherings';
  usePolling(isListShown ? LIST_MS : null, () => void hub.reloadList(), true);
  usePolling(state.outdated ? POLL_MS : null, () => void hub.reloadList());
  usePolling(state.waitingCode ? POLL_MS : null, () => void hub.retryInvitation());
  useEffect(() => onRefresh(() => hub.refreshScreen()), [hub]);
  // Gatherings may have changed while the app was in the background, or in another page of the
  // browser.
  const readAgain = useEffectEvent(() => {
    void hub.load('quiet');
    if (screen === 'invite') void hub.reloadPage();
  });
  useEffect(() => onForeground((active) => active && readAgain()), []);

  const send = (draft: GatheringDraft) => hub.create({ ...draft, locale: lang });
  const to = (next: HubScreen) => () => onNavigate(next);
  const closeGate = () => {
    setGate(false);
    // The user has decided about an account, and is not asked again at the next start.
    void mobileWebAccount().markGateSeen();
    void refresh();
    // Scrolls to the top, where a user who did not sign in reads why an account is needed.
    if (screen === 'create') props.onCreateStep();
  };
  const tellGuest = (guest: Guest) => {
    // The app's profile stays that of one person when others reply from the same phone.
    if (profileName === '' || isProfileCorrected(profileName, guest.name)) props.onGuest(guest);
  };
  const onSignIn = () => setGate(true);
  const feedback = <Feedback lang={lang} state={state} />;
  const shared = { lang, hub, state, feedback, onBack: to('gatherings'), onSignIn };
  const feedbackWithSignIn = <Feedback lang={lang} onSignIn={onSignIn} state={state} />;

  const page = () => {
    const { onPlay, onOpenGame, onScoreboard } = props;
    const arriving = props.autoJoin ? 'home' : state.arriving;
    const isReturning = screen === 'gatherings' && (props.openCode ?? state.returnTo) !== null;
    if (screen === arriving || (isReturning && state.loading)) return <Spinner lang={lang} />;
    if (screen === 'home') {
      return (
        <HomeView
          {...shared}
          feedback={feedbackWithSignIn}
          play={props.play}
          onPlay={onPlay}
          onOpenGame={onOpenGame}
          onCreate={to('create')}
          onList={to('gatherings')}
        />
      );
    }
    if (screen === 'gatherings') {
      return (
        <ListView
          {...shared}
          feedback={feedbackWithSignIn}
          onCreate={to('create')}
          onTab={setTab}
          tab={tab}
        />
      );
    }
    if (screen === 'create') {
      if (!ready || !account) {
        return (
          <SignInFirst
            {...shared}
            backRequest={props.createBackRequest}
            busy={state.busy}
            onBackKey={to('home')}
            onSignedIn={() => void refresh()}
            ready={ready}
          />
        );
      }
      return (
        <CreateNuvraSteps
          accountEmail={account.email}
          backRequest={props.createBackRequest}
          busy={state.busy}
          feedback={feedbackWithSignIn}
          lang={lang}
          onLeave={to('gatherings')}
          onSend={send}
          onStep={props.onCreateStep}
          profileName={profileName}
        />
      );
    }

    const { selected } = state;
    if (!selected || !hub.isCurrent(selected)) return <NotFound {...shared} />;
    const { event, deleted } = selected;
    if (deleted) return <Deleted {...shared} entry={selected} />;
    if (!event) return <Unavailable {...shared} code={selected.code} />;
    return (
      <GatheringPage
        {...shared}
        onPlay={onPlay}
        onOpenGame={onOpenGame}
        onScoreboard={onScoreboard}
        account={account}
        signedIn={!isGuest}
        entry={{ ...selected, event }}
        key={selected.code}
        onGuest={tellGuest}
      />
    );
  };
  return (
    <>
      {page()}
      {/* Stands outside the page: signing in replaces the page, but the dialog must stay to show
          the result. */}
      <WebAccountGate lang={lang} onDone={closeGate} visible={gate} />
    </>
  );
}

/** Opens the gathering that the user comes back to, or the invitation whose link they opened. */
function useArrival(
  hub: GatheringsHub,
  props: ConnectedGatheringsProps,
  { busy, waitingCode }: HubState,
): void {
  const { autoJoin, screen, openCode = null, onOpenCodeHandled, onAutoJoinHandled } = props;
  const mount = useEffectEvent(() => {
    if (openCode) onOpenCodeHandled();
    return hub.mount(openCode);
  });
  useEffect(() => mount(), []);

  const follow = useEffectEvent(() => {
    if (!autoJoin || hub.snapshot().busy) return;
    // Comes first, so that another tap is noticed even if it is on the same link.
    onAutoJoinHandled();
    void hub.join(autoJoin, true);
  });
  useEffect(() => follow(), [autoJoin, busy]);

  useEffect(() => void hub.retryInvitation(), [hub, screen, busy]);
  const tellWaiting = useEffectEvent(props.onWaitingCode);
  useEffect(() => tellWaiting(waitingCode), [waitingCode]);
}
