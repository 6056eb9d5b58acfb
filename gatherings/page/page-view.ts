import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';
import { MOST_GUESTS } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { mayEnterRoom, roomIsOpen } from '@/contracts/online-room';
import { visiblePlan } from '@/contracts/plan';
import type { GatheringsHub, HubState, PageState } from '@/gatherings/hub/hub';
import { replyCounts } from '@/gatherings/rules/replies';
import { claimableGuestIn, ownReplyIn } from '@/gatherings/rules/reply-form';
import {
  defaultSlot,
  nightIsNear,
  nuvraOver,
  nuvraStage,
  stageAction,
} from '@/gatherings/rules/stage';

import type { PageActions } from './page-actions';

export type OpenEntry = GatheringEntry & { event: Gathering };

/** What the page of a gathering derives from the gathering, its own state and the time. */
export type PageView = ReturnType<typeof pageView>;

/** What the larger parts of the page have in common. */
export type PagePartProps = {
  lang: Locale;
  hub: GatheringsHub;
  state: HubState;
  view: PageView;
  now: number;
  actions: PageActions;
};

/** `separate`: the user has said that this device's earlier reply is not theirs. */
export function pageView(entry: OpenEntry, page: PageState, now: number, separate = false) {
  const { preview, nightStarted, memory, held, chosen } = page;
  const hosting = entry.isHost && !preview;
  // The preview is what a guest sees who has not replied yet.
  const event = preview
    ? { ...entry.event, ...visiblePlan(entry.event, false), myGuestId: null }
    : entry.event;
  const mine = ownReplyIn(event);
  const claimable = claimableGuestIn(event);
  const closed = nuvraOver(event, now);
  const rsvpClosed = event.rsvpClosed === true;
  const stage = nuvraStage(event, now, { hosting, started: nightStarted });
  const counts = replyCounts(event.guests);
  const coming = mine?.status === 'coming';
  const takesPart = hosting || coming;
  const action = stageAction({
    stage,
    hosting,
    replies: counts.coming + counts.maybe + counts.no,
    near: nightIsNear(event, now),
    memory: memory !== null && takesPart,
    rsvpClosed,
    held: held !== null && coming,
  });
  const online = event.placeKind === 'online';
  const roomOpen = online && roomIsOpen(event, now);
  const mayEnter = hosting || mayEnterRoom(mine);
  const isFull = mine === null && event.guests.length >= MOST_GUESTS;
  const undecided = claimable !== null && !separate;
  return {
    event,
    mine,
    claimable,
    /** Whether the user must first say if this device's earlier reply is theirs. */
    undecided,
    hosting,
    preview,
    online,
    stage,
    takesPart,
    action,
    rsvpClosed,
    closed,
    isHost: entry.isHost,
    ended: Date.parse(event.endsAt) <= now,
    /** Whether the user's reply cannot be changed. */
    locked: closed || rsvpClosed || preview,
    /** Whether a guest can say now that they come. */
    canAccept: !closed && !rsvpClosed && !isFull && !undecided,
    slot: chosen?.slot ?? defaultSlot(stage),
    roomOpen,
    mayEnter,
    /** The part of the page that has its most prominent button. */
    lead: action ? 'card' : roomOpen && mayEnter ? 'room' : 'reply',
    /** The host first, then those who come. */
    faces: [
      ...event.guests.filter(({ isHost }) => isHost),
      ...event.guests.filter(({ isHost, status }) => !isHost && status === 'coming'),
    ],
  };
}
