import type { InvitationClient } from '@/account/gatherings/client';
import type { GatheringEntry } from '@/account/gatherings/records';
import { InvitationError, isGatheringGone } from '@/account/invitation-error';
import type { Gathering, PatchGatheringInput } from '@/contracts/gathering';
import type { Guest } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { directionsUrl, type GatheringPlace } from '@/contracts/place';
import type { GatheringTableContext } from '@/gatherings/context';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { hostTime, when } from '@/gatherings/copy/words';
import { type Change, type GatheringsHub, NO_CHANGE } from '@/gatherings/hub/hub';
import { isExpired, type Notice } from '@/gatherings/hub/messages';
import { isPatched } from '@/gatherings/rules/edit';
import { guestLinkOnly, inviteMessage } from '@/gatherings/rules/invitation';
import { isSaved, ownReplyIn, replyOf } from '@/gatherings/rules/reply-form';
import { canStillJoin, heldTable, isOpen } from '@/gatherings/rules/tables';
import { shownName } from '@/packages/ui/names';
import type { Sharing } from '@/platform/share-text';

type PageDevice = {
  shareText: (text: string) => Promise<Sharing>;
  copyText: (text: string) => Promise<void>;
  openLink: (url: string) => Promise<void>;
};

type Make = (client: InvitationClient, code: string) => Promise<GatheringEntry>;

/** What the user can do on the page of the open gathering. */
export class PageActions {
  /**
   * Which face of the host's account was sent last, and to which gathering, so that it is sent only
   * once.
   */
  private sentFace: string | null = null;

  constructor(
    private readonly hub: GatheringsHub,
    private readonly device: PageDevice,
  ) {}

  /**
   * Saves the reply. A notice confirms it if the form `folds` afterwards; otherwise the form does
   * so itself.
   */
  reply(folds = true): Promise<boolean> {
    const { form, separate } = this.hub.snapshot();
    const send: Make = async (client, code) => {
      const entry = await client.rsvp(code, replyOf(form), separate);
      this.hub.replyEditor.noteSent();
      return entry;
    };
    return this.select(send, {
      // Nothing is lost either if the guest goes back to the reply that is saved.
      isMade: (event) =>
        [form, this.hub.snapshot().form].some((one) => isSaved(ownReplyIn(event), one)),
      notice: folds ? 'replied' : undefined,
    });
  }

  async claim(): Promise<boolean> {
    const isDone = await this.select((client, code) => client.claimGuest(code), {
      isMade: (event) => ownReplyIn(event) !== null,
      notice: 'linked',
    });
    // The service has linked the user's replies to other gatherings as well.
    if (isDone) void this.hub.reloadList();
    return isDone;
  }

  edit(patch: PatchGatheringInput): Promise<boolean> {
    return this.select((client, code) => client.edit(code, patch), {
      isMade: (event) => isPatched(event, patch),
      notice: 'edited',
      page: { editing: null },
    });
  }

  closeReplies(rsvpClosed: boolean): Promise<boolean> {
    return this.update((client, code) => client.closeRsvp(code, rsvpClosed), { rsvpClosed });
  }

  reopen(): Promise<boolean> {
    return this.update((client, code) => client.close(code, false), { closed: false });
  }

  cancel(): Promise<boolean> {
    return this.hub.run(async () => {
      const { code } = this.event;
      await (await this.hub.client()).cancel(code);
      this.hub.removeCancelled(code);
      return 'cancelled';
    });
  }

  sendInvite(lang: Locale): Promise<boolean> {
    return this.send(lang, hostPageCopy[lang].message);
  }

  remind(lang: Locale): Promise<boolean> {
    return this.send(lang, nuvraPageCopy[lang].reminder);
  }

  copyInvite(): Promise<boolean> {
    return this.hub.run(async () => this.device.copyText(await this.guestLink()));
  }

  openDirections(place: GatheringPlace): Promise<boolean> {
    // The form asks for the city first, so many hosts then write only the street.
    const hasTown = /[,،]/.test(place.address);
    const address = hasTown ? place.address : `${place.address}, ${this.event.city}`;
    return this.hub.run(() => this.device.openLink(directionsUrl({ ...place, address })));
  }

  startNight(): Promise<boolean> {
    return this.hub.run(async () => {
      const { code, startsAt } = this.event;
      const client = await this.hub.client();
      const startedAt = await client.startNight(code, startsAt);
      this.hub.updatePage({ nightStarted: true, chosen: { slot: 'night' } });
      if (!startedAt) return;
      // The evening has begun on this phone, even if the page cannot be read again.
      const entry = await client.get(code).catch(() => null);
      if (entry) this.hub.update(entry);
    });
  }

  /** Opens the table at which the user has a chair, or shows the evening's tables if there is none. */
  sit(onOpenGame: (context: GatheringTableContext) => void): Promise<boolean> {
    return this.run(async () => {
      const { held } = this.hub.snapshot().page;
      if (!held) return;
      const { code, guests, myGuestId, name } = this.event;
      const client = await this.hub.client();
      const context = await client.gameContext(code);
      // Only the tab with the tables keeps reading them. While the user was on another one, the host
      // may have closed this table and opened the next.
      const { games, ended } = await client.games(code);
      // Meanwhile, the user may have opened another table by its link.
      if (this.hub.snapshot().selected?.code !== code) return;
      const table =
        heldTable(games, { hosting: false, coming: true, ended }) ??
        games.find((one) => one.code === held.code && isOpen(one));
      if (!table || !canStillJoin(table)) {
        this.hub.updatePage({ held: null, chosen: { slot: 'night' } });
        return table && 'sitLate';
      }
      const { game, code: roomCode } = table;
      onOpenGame({ ...context, game, roomCode, sit: true, guests, myGuestId, nuvraName: name });
    }, NO_CHANGE);
  }

  /**
   * Gives the host the face of their account. A failure is ignored: the page tries again at the
   * next visit.
   */
  async syncHostFace(host: Guest, avatarId: number): Promise<void> {
    const { code } = this.event;
    const face = `${code} ${avatarId}`;
    if (host.avatarId === avatarId || this.sentFace === face) return;
    this.sentFace = face;
    try {
      const { id, isHost, ...reply } = host;
      const entry = await (await this.hub.client()).setHostFace(code, reply, avatarId);
      if (this.hub.snapshot().selected?.code === code) this.hub.update(entry);
    } catch {
      this.sentFace = null;
    }
  }

  private get event(): Gathering {
    return this.hub.snapshot().selected!.event!;
  }

  /** Runs an action. If the host has just deleted the gathering, the page says so. */
  private run(step: () => Promise<Notice | void>, change?: Change): Promise<boolean> {
    return this.hub.run(async () => {
      const { code } = this.event;
      try {
        return await step();
      } catch (error) {
        if (!isGatheringGone(error)) throw error;
        await this.hub.showDeleted(code);
      }
    }, change);
  }

  private select(make: Make, change: Change): Promise<boolean> {
    return this.run(async () => {
      const entry = await this.make(make);
      if (entry) this.hub.select(entry);
      return change.notice;
    }, change);
  }

  private update(make: Make, patch: PatchGatheringInput): Promise<boolean> {
    const step = async () => {
      const entry = await this.make(make);
      if (entry) this.hub.update(entry);
    };
    return this.run(step, { isMade: (event) => isPatched(event, patch) });
  }

  /**
   * Makes a change. Returns null if it was made but the gathering could not be read afterwards: the
   * page reads it again by itself.
   */
  private async make(make: Make): Promise<GatheringEntry | null> {
    try {
      return await make(await this.hub.client(), this.event.code);
    } catch (error) {
      const isMade = error instanceof InvitationError && error.made;
      if (isMade && !isExpired(error) && !isGatheringGone(error)) return null;
      throw error;
    }
  }

  private async guestLink(): Promise<string> {
    return guestLinkOnly((await this.hub.client()).guestUrl(this.event.code));
  }

  private send(lang: Locale, text: string): Promise<boolean> {
    return this.hub.run(async () => {
      const { event } = this;
      const { name, placeKind, startsAt, timezone } = event;
      const start = placeKind === 'online' ? hostTime(lang, event) : when(lang, startsAt, timezone);
      const message = inviteMessage(text, {
        name: shownName(name, lang),
        when: start,
        url: await this.guestLink(),
      });
      return this.device.shareText(message);
    });
  }
}
