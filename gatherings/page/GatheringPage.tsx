/*
 * Puts the page of one gathering together, or its online room in place of the page. On each render
 * `pageView` turns the entry, the hub's page state and the current time into `view`, from which
 * the parts decide what to show. The parts change things through the hub and one `PageActions`,
 * and the result comes back as new `state` and `entry`. Effects keep the shown address, the host's
 * face and the known guest in step with the gathering.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';

import { LogInAction } from '@/account/screens/LogInAction';
import type { Guest } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { invitationShareData } from '@/contracts/share-data';
import type { NightMemoryShareData } from '@/games/share/share-data';
import { ShareCardSheet } from '@/games/share/ShareCardSheet';
import type { GatheringScoreContext, GatheringTableContext } from '@/gatherings/context';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { GatheringGames } from '@/gatherings/games/GatheringGames';
import type { GatheringsHub, HubState } from '@/gatherings/hub/hub';
import { errorText } from '@/gatherings/hub/messages';
import { useNow } from '@/gatherings/kit/use-now';
import { memoryShareData } from '@/gatherings/night/memory';
import { OnlineRoom } from '@/gatherings/room/OnlineRoom';
import { ErrorLine, ui } from '@/packages/ui/kit';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { showInvitationAddress } from '@/platform/address';
import { copyText } from '@/platform/clipboard';
import { openAddress } from '@/platform/links';
import { settings } from '@/platform/settings';
import { shareText } from '@/platform/share-text';
import { useInnerBack } from '@/platform/use-inner-back';

import { OnlinePanel } from './OnlinePanel';
import { OwnReply } from './OwnReply';
import { PageActions } from './page-actions';
import { type OpenEntry, pageView } from './page-view';
import { PageHead } from './PageHead';
import { PageSlots } from './PageSlots';

type GatheringPageProps = {
  lang: Locale;
  hub: GatheringsHub;
  state: HubState;
  entry: OpenEntry;
  account: { avatarId?: number | null } | null;
  signedIn: boolean;
  /**
   * Made by the parent and placed here, in the room as well as on the page, so it must not depend
   * on either.
   */
  feedback: ReactNode;
  onSignIn: () => void;
  onGuest: (guest: Guest) => void;
  onBack: () => void;
  onPlay: () => void;
  onOpenGame: (context: GatheringTableContext) => void;
  onScoreboard: (guests: GatheringScoreContext['guests'], code: string) => void;
};

/** The page of one gathering, from the invitation until after the evening. */
export function GatheringPage(props: GatheringPageProps) {
  const { lang, hub, state, entry, account, signedIn, feedback, onSignIn, onBack } = props;
  const { onPlay, onOpenGame, onScoreboard } = props;
  // Created once and kept for as long as the page is mounted. It holds on to the hub of the first
  // render, so the same hub has to be passed throughout.
  const [actions] = useState(
    () => new PageActions(hub, { shareText, copyText, openLink: openAddress }),
  );
  const [memoryCard, setMemoryCard] = useState<NightMemoryShareData | null>(null);
  const now = useNow();
  const { busy, page, problem, pageProblem } = state;
  const view = pageView(entry, page, now, state.separate);
  const { event, mine, hosting } = view;
  const { code } = event;
  /**
   * The preview and the online room are pages of their own: both the scroll position and the
   * keyboard focus begin at the top.
   */
  const part = `${page.preview}:${page.inRoom}`;
  // `part` is also the key of the outer view. Entering the room turns `false:false` into
  // `false:true`, so React builds a new view and attaches this ref to it.
  const start = useScrollToTop(part);
  // In the online room, one tap too many would tell everybody something.
  useTapGuard('harm', part);
  useTapGuard('repeat', page.roomTables);
  // Its message moves the buttons below it.
  useTapGuard('repeat', pageProblem);
  // `page.inRoom` is only the wish to be in the room. If the room is not open or the user may not
  // enter, the normal page is shown instead.
  const isInRoom = page.inRoom && view.roomOpen && view.mayEnter;
  // One handler serves both the room and the preview, which is why it clears both flags. While
  // something is busy, it changes nothing.
  useInnerBack(isInRoom || page.preview, () => {
    if (!busy) hub.showPart({ inRoom: false, preview: false });
  });
  // Null for guests, and for a host if no card can be made. The sheet below is then left out
  // altogether.
  const card = hosting ? invitationCard(lang, event) : null;

  useEffect(() => showInvitationAddress(code), [code]);

  const face = account?.avatarId;
  // Reads the latest values when it runs, without making the effect depend on whole objects. It
  // does nothing for guests, for a host without an own reply, or if the account has no face.
  const syncHostFace = useEffectEvent(() => {
    if (entry.isHost && mine && face) void actions.syncHostFace(mine, face);
  });
  // Runs again if the face changes on either side, in the account or in the reply, but not for a
  // new `mine` object with the same face.
  useEffect(() => syncHostFace(), [code, entry.isHost, mine?.avatarId, face]);

  // Goes by what the service says, since the answer to a reply may be lost.
  const tellGuest = useEffectEvent(() => mine && props.onGuest(mine));
  // Limited to the id and the name, so a refresh that brings the same guest in a new object does
  // not report them again.
  useEffect(() => void tellGuest(), [mine?.id, mine?.name]);

  // The data is built at the tap, so an open sheet keeps its content even if `page.memory` changes
  // meanwhile. Without a memory, the state becomes null and no sheet appears.
  const shareMemory = () => {
    try {
      setMemoryCard(page.memory && memoryShareData(page.memory));
    } catch {
      // An evening without a name or a date gets no picture.
    }
  };
  const shared = { lang, hub, state, view, now, actions };

  // Must stay below all the hooks. Returning earlier would change how many of them run when the
  // user enters or leaves the room, which React does not allow.
  if (isInRoom) {
    return (
      <View key={part} ref={start} style={ui.stack}>
        <OnlineRoom
          code={code}
          key={code}
          lang={lang}
          onGone={() => void hub.showDeleted(code)}
          onLeave={() => hub.showPart({ inRoom: false })}
          onOpenTables={() => hub.updatePage({ roomTables: !page.roomTables })}
        />
        {page.roomTables && (
          <GatheringGames
            arriving
            disabled={busy}
            event={event}
            hosting={hosting}
            lang={lang}
            onOpenGame={onOpenGame}
          />
        )}
        {feedback}
      </View>
    );
  }

  // A `pageProblem` is shown only while there is no `problem`. The invitation sheet follows the
  // hub's `inviteSheet`, so other parts can open it through the hub, whereas the memory sheet
  // belongs to this component.
  return (
    <View key={part} ref={start} style={ui.stack}>
      <PageHead {...shared} onBack={onBack} onOpenGame={onOpenGame} onShareMemory={shareMemory} />
      {/* Tells that the place and the hour above may be out of date. The page does not scroll to it, as
          the user may be reading further down by now. */}
      <ErrorLine answer={false} lang={lang}>
        {pageProblem && !problem ? errorText(lang, pageProblem) : ''}
      </ErrorLine>
      {view.online && view.stage !== 'after' && (
        <OnlinePanel
          busy={busy}
          lang={lang}
          onEnter={() => hub.showPart({ inRoom: true })}
          view={view}
        />
      )}
      <OwnReply {...shared} onSignIn={onSignIn} signedIn={signedIn} />
      {feedback}
      {!entry.isHost && !mine && !signedIn && (
        <LogInAction disabled={busy} lang={lang} onPress={onSignIn} />
      )}
      <PageSlots
        {...shared}
        card={card}
        onPlay={onPlay}
        onOpenGame={onOpenGame}
        onScoreboard={onScoreboard}
        onShareMemory={shareMemory}
      />
      {memoryCard && (
        <ShareCardSheet data={memoryCard} lang={lang} onClose={() => setMemoryCard(null)} visible />
      )}
      {card && (
        <ShareCardSheet
          data={card}
          lang={lang}
          onClose={() => hub.showInviteSheet(false)}
          visible={state.inviteSheet}
        />
      )}
    </View>
  );
}

function invitationCard(lang: Locale, event: OpenEntry['event']) {
  // An online gathering is described by its kind where the card would name a city. The spread
  // below puts `city` last so that it replaces the one in `event`.
  const city = event.placeKind === 'online' ? onlineRoomCopy[lang].kindOnline : event.city;
  try {
    return invitationShareData({ ...event, city }, settings.webOrigin);
  } catch {
    // An event that cannot be turned into a card costs only the card, not the page, since this
    // runs during rendering.
    return null;
  }
}
