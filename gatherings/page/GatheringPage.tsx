import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';

import { LogInAction } from '@/account/screens/LogInAction';
import type { Guest } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { invitationShareData } from '@/contracts/share-data';
import { isCardGame } from '@/contracts/table/games';
import type { NightMemoryShareData } from '@/games/share/share-data';
import { ShareCardSheet } from '@/games/share/ShareCardSheet';
import type { GatheringScoreContext, GatheringTableContext } from '@/gatherings/context';
import { nuvraGamesCopy, tableName } from '@/gatherings/copy/games';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { journeyCopy } from '@/gatherings/copy/journey';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { GatheringGames } from '@/gatherings/games/GatheringGames';
import type { GatheringsHub, HubState } from '@/gatherings/hub/hub';
import { useNow } from '@/gatherings/hub/use-every';
import { fillOne, occasionOf, timeAndPlace, timing } from '@/gatherings/hub/words';
import { memoryShareData } from '@/gatherings/night/memory';
import { OnlineRoom } from '@/gatherings/room/OnlineRoom';
import { headcount } from '@/gatherings/rules/counts';
import type { StageAction } from '@/gatherings/rules/stage';
import { Action, ui } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { occasionBackground, type IconName } from '@/packages/ui/pictures';
import { BackAction } from '@/packages/ui/QuietAction';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { copyText } from '@/platform/clipboard';
import { openAddress } from '@/platform/links';
import { settings } from '@/platform/settings';
import { shareText } from '@/platform/share-text';
import { copy } from '@/words/app/copy';

import { NuvraCard } from './NuvraCard';
import { OnlinePanel } from './OnlinePanel';
import { OwnReply } from './OwnReply';
import { PageActions } from './page-actions';
import { type OpenEntry, type PageView, pageView } from './page-view';
import { PageSlots } from './PageSlots';

type GatheringPageProps = {
  lang: Locale;
  hub: GatheringsHub;
  state: HubState;
  entry: OpenEntry;
  account: { avatarId?: number | null } | null;
  signedIn: boolean;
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
  const [actions] = useState(
    () => new PageActions(hub, { shareText, copyText, openLink: openAddress }),
  );
  const [memoryCard, setMemoryCard] = useState<NightMemoryShareData | null>(null);
  const now = useNow();
  const { busy, page } = state;
  const view = pageView(entry, page, now, state.separate);
  const shared = { lang, hub, state, view, actions };
  const { event, mine, hosting, preview, action } = view;
  const { code } = event;
  /**
   * The preview and the online room are pages of their own: both the scroll position and the
   * keyboard focus begin at the top.
   */
  const part = `${page.preview}:${page.inRoom}`;
  const start = useScrollToTop(part);
  const card = hosting ? invitationCard(lang, event) : null;

  const face = account?.avatarId;
  const syncHostFace = useEffectEvent(() => {
    if (entry.isHost && mine && face) void actions.syncHostFace(mine, face);
  });
  useEffect(() => syncHostFace(), [code, entry.isHost, mine?.avatarId, face]);

  // Goes by what the service says, since the answer to a reply may be lost.
  const tellGuest = useEffectEvent(() => mine && props.onGuest(mine));
  useEffect(() => void tellGuest(), [mine?.id, mine?.name]);

  const shareMemory = () => {
    try {
      setMemoryCard(page.memory && memoryShareData(page.memory));
    } catch {
      // An evening without a name or a date gets no picture.
    }
  };
  const act: Record<StageAction, () => void> = {
    send: () => void actions.sendInvite(lang),
    remind: () => void actions.remind(lang),
    start: () => void actions.startNight(),
    sit: () => void actions.sit(onOpenGame),
    memory: shareMemory,
  };

  if (page.inRoom && view.roomOpen && view.mayEnter) {
    return (
      <View key={part} ref={start} style={ui.stack}>
        <OnlineRoom
          code={code}
          key={code}
          lang={lang}
          onGone={() => void hub.dropDeleted(code)}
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

  return (
    <View key={part} ref={start} style={ui.stack}>
      {preview && (
        <Action
          disabled={busy}
          icon="ui-people"
          lang={lang}
          onPress={() => hub.showPart({ preview: false })}
          secondary
        >
          {copy[lang].guestPreview}
        </Action>
      )}
      <NuvraCard
        action={
          action
            ? { ...actionLabels(lang)[action], disabled: busy, onPress: act[action] }
            : undefined
        }
        actionNote={action ? actionNote(lang, action, page.held?.game) : undefined}
        art={occasionBackground(event.template)}
        back={
          !preview && (
            <BackAction arrowOnly disabled={busy} lang={lang} onPress={onBack}>
              {copy[lang].back}
            </BackAction>
          )
        }
        chip={chipOf(lang, view, now)}
        lang={lang}
        live={view.stage === 'night'}
        name={event.name}
        occasion={occasionOf(lang, event)}
        roleLine={roleOf(lang, view)}
        whenLine={timeAndPlace(lang, event, event.place?.label.trim() || event.city)}
        {...(hosting
          ? { counts: view.counts }
          : { faces: view.faces, facesLine: headcount(journeyCopy[lang], event.counts) })}
      />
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
        now={now}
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
  const city = event.placeKind === 'online' ? onlineRoomCopy[lang].kindOnline : event.city;
  try {
    return invitationShareData({ ...event, city }, settings.webOrigin);
  } catch {
    return null;
  }
}

function chipOf(lang: Locale, { stage, event }: PageView, now: number): string {
  const { chipNight, chipOver } = nuvraPageCopy[lang];
  if (stage === 'before') return timing(lang, event, now);
  return stage === 'night' ? chipNight : chipOver;
}

function roleOf(lang: Locale, { hosting, event }: PageView): string {
  if (hosting) return hostPageCopy[lang].youHost;
  const host = event.guests.find(({ isHost }) => isHost)?.name;
  return host
    ? fillOne(nuvraPageCopy[lang].invitedBy, 'name', shownName(host, lang))
    : copy[lang].invited;
}

function actionLabels(lang: Locale): Record<StageAction, { label: string; icon: IconName }> {
  const { remind, start, sit, memory } = nuvraPageCopy[lang];
  return {
    send: { label: hostPageCopy[lang].send, icon: 'ui-share' },
    remind: { label: remind, icon: 'ui-chat' },
    start: { label: start, icon: 'ui-confetti' },
    sit: { label: sit, icon: 'ui-cards' },
    memory: { label: memory, icon: 'ui-share' },
  };
}

function actionNote(lang: Locale, action: StageAction, game = ''): string | undefined {
  const { remindNote, startNote, sitNote } = nuvraPageCopy[lang];
  if (action === 'remind') return remindNote;
  if (action === 'start') return startNote;
  if (action !== 'sit') return undefined;
  // At other tables, the chairs belong to those who sit down first.
  const note = isCardGame(game) ? sitNote : nuvraGamesCopy[lang].tableReady;
  return fillOne(note, 'game', tableName(lang, game));
}
