/*
 * Shows the tab strip and, below it, the content of the one open tab. The open tab is read from
 * the view, while a press on the strip only stores the choice in the hub; the choice comes back
 * through the props on the next render. The night and details tabs receive the shared props whole,
 * whereas the guests and food tabs are handed selected values and callbacks.
 */
import { View } from 'react-native';

import type { InvitationShareData } from '@/contracts/share-data';
import { BringSection } from '@/gatherings/bring/BringSection';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { peopleComing } from '@/gatherings/rules/replies';
import { inviteFold } from '@/gatherings/rules/stage';
import { Paragraph, ui } from '@/packages/ui/kit';
import { useResponsiveFrame } from '@/packages/ui/scroll-frame';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { copy } from '@/words/app/copy';

import { DetailsSlot } from './DetailsSlot';
import { GuestsPanel } from './GuestsPanel';
import { InviteBlock } from './InviteBlock';
import { NightSlot, type NightSlotProps } from './NightSlot';
import { SlotTabs } from './SlotTabs';

/** The space that stays free above a tab that has scrolled to the top. */
const MARGIN = 16;

type PageSlotsProps = NightSlotProps & { card: InvitationShareData | null };

/** The four tabs of the page, and the content of the open one. */
export function PageSlots({ card, ...shared }: PageSlotsProps) {
  // The card is taken out of the props because only the invitation block needs it; everything in
  // shared is passed on unchanged to the night and details tabs.
  const { lang, hub, state, view, now, actions } = shared;
  const { event, mine, hosting, online, action, slot } = view;
  const { busy, page, justCreated, selected } = state;
  const { code } = event;
  // This is the stored choice, which may be missing, and not the open tab: slot from the view has
  // a value either way. Scrolling and the minimum height depend on the choice, so a page that
  // opens on its default tab keeps its natural height.
  const { chosen } = page;

  const start = useScrollToTop(chosen);
  // With a frame from 100 to 800 the minimum height is 800 - 100 - 16 = 684. Without a frame it
  // stays undefined and the content alone sets the height.
  const frame = useResponsiveFrame();
  /** Makes a tab with little content high enough to scroll to the top of the screen. */
  const minHeight = chosen && frame ? frame.bottom - frame.top - MARGIN : undefined;

  // The keys decide when a section starts afresh: the invitation block for another gathering, the
  // food section also when the identity revision changes. Dropping them would carry local state
  // over to the next gathering or identity. Reopening replies is offered only while they are
  // closed, and food suggestions only to the host of a gathering that is not online.
  return (
    <View ref={start} style={[ui.stack, { minHeight }]}>
      <SlotTabs
        lang={lang}
        onChange={(next) => hub.showPart({ chosen: { slot: next } })}
        value={slot}
      />
      {slot !== 'guests' && view.undecided && (
        <Paragraph lang={lang}>{guestRecoveryCopy[lang].authenticated}</Paragraph>
      )}
      {slot === 'guests' && (
        <>
          {hosting && view.stage !== 'after' && (
            <InviteBlock
              busy={busy}
              card={card}
              folded={inviteFold(event, now) === 'folded'}
              justCreated={justCreated === code}
              key={code}
              lang={lang}
              onCopy={() => actions.copyInvite()}
              onOpenCard={() => hub.showInviteSheet(true)}
              onPreview={() => hub.showPart({ preview: true })}
              onReopen={view.rsvpClosed ? () => void actions.closeReplies(false) : undefined}
              onSend={() => void actions.sendInvite(lang)}
              previewLabel={copy[lang].seeInvite}
              quiet={action !== null}
              readyLine={copy[lang].ready}
            />
          )}
          <GuestsPanel
            busy={busy}
            lang={lang}
            onCloseReplies={(closed) => void actions.closeReplies(closed)}
            view={view}
          />
        </>
      )}
      {slot === 'food' && (
        <BringSection
          asGuest={view.preview}
          canAccept={view.canAccept}
          code={code}
          key={`${code}:${selected?.identityRevision}`}
          lang={lang}
          revisionKey={`${event.closed}:${mine?.status}`}
          suggestFor={
            hosting && !online
              ? { template: event.template, people: peopleComing(event.guests) }
              : null
          }
        />
      )}
      {slot === 'night' && <NightSlot {...shared} />}
      {slot === 'details' && <DetailsSlot {...shared} />}
    </View>
  );
}
