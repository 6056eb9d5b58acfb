import type { GatheringEntry } from '@/account/gatherings/records';
import type { GatheringTable } from '@/contracts/gathering-tables';
import type { NightMemory } from '@/contracts/night';
import type { EditDraft } from '@/gatherings/rules/edit';
import { BLANK_REPLY, type OpenReply, untouchedReply } from '@/gatherings/rules/reply-form';
import type { PageTab } from '@/gatherings/rules/stage';

import type { Notice, Problem } from './messages';

/** The state of the selected gathering's page. */
export type PageState = {
  /** The host sees the page as a guest does. */
  preview: boolean;
  inRoom: boolean;
  roomTables: boolean;
  /**
   * The tab that the user has chosen. It stays open when the evening begins, because they may be
   * typing there. Null if they have chosen none: the page then turns to the tab for each stage. Each
   * choice is a new object, so that the page also scrolls to a tab that is open already.
   */
  chosen: { slot: PageTab } | null;
  nightStarted: boolean;
  held: GatheringTable | null;
  memory: NightMemory | null;
  /** The form in which the host edits the gathering; null while it is closed. */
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

export type HubState = OpenReply & {
  entries: readonly GatheringEntry[];
  /** Whether the list has been read for the current user. */
  isListRead: boolean;
  /** Whether the list must be read again as soon as there is a connection. */
  outdated: boolean;
  selected: GatheringEntry | null;
  page: PageState;
  /**
   * Why the page, which opened as it was last read, could not be read again; null once it has been.
   */
  pageProblem: Problem | null;
  loading: boolean;
  busy: boolean;
  /** Why the user's last action failed, or the reading of the list. */
  problem: Problem | null;
  notice: Notice | null;
  /**
   * Whether the last action was to open an invitation: its result is shown beside the field for the
   * code.
   */
  joining: boolean;
  /** The screen that shows only a spinner while the gathering to open is being read. */
  arriving: 'home' | 'invite' | null;
  /**
   * The gathering that the user comes back to; null once it has opened or the user has done
   * something else.
   */
  returnTo: string | null;
  /** The code of an invitation that could not be opened; the browser or a newer app may open it. */
  fallbackCode: string | null;
  /**
   * The code of an invitation that could not be read yet. The hub keeps trying, and opens it unless
   * the user opens something else first.
   */
  waitingCode: string | null;
  justCreated: string | null;
  inviteSheet: boolean;
};

/** No gathering is open, and the reply form is empty. */
export const NO_SELECTION = {
  selected: null,
  page: NEW_PAGE,
  pageProblem: null,
  ...untouchedReply(BLANK_REPLY),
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
  returnTo: null,
  fallbackCode: null,
  waitingCode,
  justCreated: null,
});
