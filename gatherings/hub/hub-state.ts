import type { GatheringEntry } from '@/account/gatherings/records';
import type { NuvraGame } from '@/contracts/gathering-tables';
import type { NightMemory } from '@/contracts/night';
import type { EditDraft } from '@/gatherings/rules/edit';
import { BLANK_REPLY, type ReplyForm } from '@/gatherings/rules/reply-form';
import type { Slot, Stage } from '@/gatherings/rules/stage';

import type { Notice, Problem } from './messages';

/** How the page of the selected gathering is being looked at. */
export type PageState = {
  /** The host sees the page as a guest does. */
  preview: boolean;
  inRoom: boolean;
  roomTables: boolean;
  /** What the user has turned to, until the evening begins or ends: then there is more to see. */
  chosen: { slot: Slot; stage: Stage } | null;
  nightStarted: boolean;
  held: NuvraGame | null;
  memory: NightMemory | null;
  /** What the host has typed into the form that changes the evening, while it is open. */
  editing: EditDraft | null;
};

export const NEW_PAGE: PageState = {
  preview: false,
  inRoom: false,
  roomTables: false,
  chosen: null,
  nightStarted: false,
  held: null,
  memory: null,
  editing: null,
};

export type HubState = {
  entries: readonly GatheringEntry[];
  /** It has been read for this user, so that there is something to go on with. */
  isListRead: boolean;
  /** The list could not be read anew, and is to be as soon as there is a line. */
  outdated: boolean;
  selected: GatheringEntry | null;
  page: PageState;
  loading: boolean;
  busy: boolean;
  problem: Problem | null;
  notice: Notice | null;
  /** The last step was to open an invitation: how that went is said beside its field. */
  joining: boolean;
  /** There only a wheel shows: the gathering that takes its place is being read. */
  arriving: 'home' | 'invite' | null;
  /** An invitation that could not be opened here. */
  fallbackCode: string | null;
  /** An invitation that got no answer: it opens as soon as it does, unless something else does. */
  waitingCode: string | null;
  form: ReplyForm;
  /** A name typed now no longer suggests another face. */
  faceChosen: boolean;
  /** The earlier reply of this device is somebody else's. */
  separate: boolean;
  justCreated: string | null;
  inviteSheet: boolean;
};

/** No page is open, and nothing known of whoever might open one. */
export const NO_SELECTION = {
  selected: null,
  page: NEW_PAGE,
  form: BLANK_REPLY,
  faceChosen: false,
  separate: false,
  inviteSheet: false,
} satisfies Partial<HubState>;

export const firstState = (waitingCode: string | null): HubState => ({
  ...NO_SELECTION,
  entries: [],
  isListRead: false,
  outdated: false,
  loading: true,
  busy: false,
  problem: null,
  notice: null,
  joining: false,
  arriving: null,
  fallbackCode: null,
  waitingCode,
  justCreated: null,
});
