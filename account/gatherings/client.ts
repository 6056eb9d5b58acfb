import type { z } from 'zod';

import { DeviceId } from '@/account/device-id';
import { InvitationError } from '@/account/invitation-error';
import type { JsonRequest, RequestHeaders, Transport } from '@/account/request';
import { originFor } from '@/account/web-origin';
import {
  bringList,
  changedBringList,
  createBringInput,
  type BringList,
  type CreateBringInput,
} from '@/contracts/bring';
import { uuid } from '@/contracts/fields';
import {
  type CreateGatheringInput,
  createNuvraInput,
  type DeletedGathering,
  type Gathering,
  type PatchGatheringInput,
} from '@/contracts/gathering';
import { type GatheringTableList, nuvraGames } from '@/contracts/gathering-tables';
import { guestPublic, rsvpInput, type RsvpInput } from '@/contracts/guest';
import { DEFAULT_HOST_NAMES } from '@/contracts/host-names';
import { gatheringLink } from '@/contracts/links';
import type { NightResult } from '@/contracts/night';
import { nuvraRoomView, type OnlineRoomSay, type OnlineRoomView } from '@/contracts/online-room';
import { ROOM_CLIENT_GAMES, ROOM_GAMES_HEADER } from '@/contracts/table/capabilities';
import { roomCode, type RoomIdentity } from '@/contracts/table/identity';
import type { KeyValueStore } from '@/platform/key-value-store';

import { readHosted } from './account-lists';
import { DeviceRecords } from './device-records';
import { GatheringReader } from './gathering-reader';
import { GatheringRequests, pathOf, type StoreNeed } from './gathering-requests';
import { gatheringCode, inviteCode } from './invitation-code';
import {
  type BringAction,
  type CreatedGathering,
  createdGathering,
  type GatheringEntry,
  nightStart,
  parse,
} from './records';

const clientGames = { [ROOM_GAMES_HEADER]: ROOM_CLIENT_GAMES.join(',') };

/**
 * Waits for the reading that follows a change. If it fails, the error says that the service has
 * accepted the change (`made`).
 */
function reread<T>(reading: Promise<T>): Promise<T> {
  return reading.catch(({ kind, status, code }: InvitationError) => {
    throw new InvitationError(kind, status, code, true);
  });
}

type BringChange = Pick<JsonRequest, 'method' | 'body'> & { path: string };

function bringChange(
  path: string,
  action: Exclude<BringAction, 'list'>,
  input: CreateBringInput | undefined,
  itemId: string | undefined,
): BringChange {
  if (action === 'add') {
    parse(createBringInput, input);
    return { path, method: 'POST', body: input };
  }
  const item = `${path}/${parse(uuid, itemId)}`;
  if (action === 'remove') return { path: item, method: 'DELETE' };
  return { path: `${item}/claim`, method: action === 'claim' ? 'PUT' : 'DELETE' };
}

/**
 * What a plan may leave out without clearing it: the host is always named, and only an online
 * gathering has a room that opens.
 */
type MayBeMissing = 'requestId' | 'hostName' | 'hostAvatarId' | 'roomOpensMinutes';

/**
 * Returns the plan as a patch. What the plan leaves out is cleared: without a value in the patch, it
 * would stay as it was.
 */
function wholePatch({
  requestId,
  ...plan
}: CreateGatheringInput): PatchGatheringInput & Required<Omit<CreateGatheringInput, MayBeMissing>> {
  const { occasionLabel = '', placeKind = 'home', address = '', place = null } = plan;
  return { ...plan, occasionLabel, placeKind, address, place };
}

/** Sends requests about gatherings to the web service, and keeps on this device what they need. */
export class InvitationClient {
  readonly apiOrigin: string;
  readonly siteOrigin: string;
  /**
   * Reads the headers that tell the service who is signed in. If null, requests are sent without
   * them.
   */
  sessionHeaders: (() => Promise<RequestHeaders>) | null = null;
  identityRevision: () => number = () => 0;

  private readonly deviceId: DeviceId;
  private readonly records: DeviceRecords;
  private readonly requests: GatheringRequests;
  private readonly reader: GatheringReader;
  private creating = false;
  /** A gathering that the service has created, but that is not stored on this device yet. */
  private pending: CreatedGathering | null = null;

  constructor(
    apiBase: string,
    siteBase: string,
    store: KeyValueStore,
    uuid: () => string,
    transport?: Transport,
  ) {
    this.apiOrigin = originFor(apiBase);
    this.siteOrigin = originFor(siteBase);
    this.deviceId = new DeviceId(store, uuid);
    this.records = new DeviceRecords(store);
    this.requests = new GatheringRequests({
      origin: this.apiOrigin,
      transport,
      deviceId: () => this.device(),
      hostToken: (code) => this.records.hostToken(code),
      sessionHeaders: async () => (await this.sessionHeaders?.()) ?? {},
      identityRevision: () => this.identityRevision(),
    });
    this.reader = new GatheringReader(this.requests, this.records);
  }

  /**
   * Returns the ID by which the service knows this device. The first call on a device creates it.
   */
  device(): Promise<string> {
    return this.deviceId.read();
  }

  guestUrl(code: string): string {
    return gatheringLink(this.siteOrigin, parse(gatheringCode, code));
  }

  /**
   * `changed`: the plan differs from that of an earlier try with the same `requestId`, which may
   * have created the gathering.
   */
  async create(input: z.input<typeof createNuvraInput>, changed = false): Promise<GatheringEntry> {
    if (this.creating) throw new InvitationError('invalid');
    this.creating = true;
    try {
      await this.device();
      // With a `requestId` the service is always asked: it creates only one gathering for each ID,
      // and `pending` may belong to another plan.
      if (!this.pending || input.requestId) {
        await this.records.ensureSpace();
        const hostName = input.hostName?.trim() || DEFAULT_HOST_NAMES[input.locale];
        const body = parse(createNuvraInput, { ...input, hostName });
        const reply = await this.requests.send('/api/nuvra', { method: 'POST', body });
        const made = parse(createdGathering, reply);
        if (changed) {
          const headers = { 'x-host-token': made.hostToken };
          const patch = { method: 'PATCH', headers, body: wholePatch(body) } as const;
          await this.requests.send(pathOf(made.code), patch);
        }
        this.pending = made;
      }
      const { code, hostToken } = this.pending;
      await this.records.keepHostToken(code, hostToken);
      await this.records.remember(code);
      this.pending = null;
      return await this.get(code).catch(() => ({
        code,
        event: null,
        isHost: true,
        unavailable: true,
      }));
    } finally {
      this.creating = false;
    }
  }

  get(code: string): Promise<GatheringEntry> {
    return this.reader.get(code);
  }

  /** Reads the gatherings of this device and those of the signed-in account. */
  list(): Promise<GatheringEntry[]> {
    return this.reader.list();
  }

  /** The present user's gatherings as they were last read; null until `list` has read them once. */
  get latestEntries(): GatheringEntry[] | null {
    return this.reader.latestEntries;
  }

  /**
   * Reads the gathering that a code or a link names, and remembers it on this device unless the
   * user is its host.
   */
  async join(text: string): Promise<GatheringEntry> {
    const revision = this.identityRevision();
    const entry = await this.get(inviteCode(text, this.siteOrigin));
    // A gathering that the account hosts is in the account's own list, and must disappear from this
    // device when the user signs out.
    if (!entry.isHost) {
      await this.records.remember(entry.code);
      if (entry.event) await this.records.keepPlan(entry.event);
    }
    this.requests.ensureIdentity(revision);
    return entry;
  }

  /**
   * Repairs a damaged list of this device's gatherings. If the list is full, also forgets the
   * oldest one that is over or was deleted, or creating and joining would fail. A gathering created
   * here is forgotten only if the account lists it: its host token would be lost.
   */
  async freeSpace(isOver: (event: Gathering) => boolean): Promise<void> {
    await this.records.repair();
    if (!(await this.records.isFull())) return;
    const listed = await readHosted(this.requests).catch(() => ({ codes: [] as string[] }));
    for (const code of await this.records.codes()) {
      if ((await this.records.hostToken(code)) && !listed.codes.includes(code)) continue;
      const gone = await this.get(code).then(
        ({ event }) => event !== null && isOver(event),
        (error: InvitationError) => {
          // Without a connection, each of a hundred requests would run into its timeout; and a
          // service that refuses too many requests must not get more.
          if (error.kind === 'network' || error.status === 429) throw error;
          return error.code === 'not_found';
        },
      );
      if (gone) return this.forget(code);
    }
  }

  /** Whether the gathering is or was in the user's list or in that of this device. */
  async knows(code: string): Promise<boolean> {
    return this.reader.has(code) || (await this.records.hadGathering(code));
  }

  /** Returns what this device has kept of a gathering in case its host deletes it, or null. */
  keptPlan(code: string): Promise<DeletedGathering | null> {
    return this.records.keptPlan(code);
  }

  /** Removes a gathering from this device's own list, and deletes its host token. */
  async forget(code: string): Promise<void> {
    this.reader.drop(code);
    await this.records.forget(code);
  }

  /**
   * Removes from this device all gatherings that were created on it, because another person may use
   * it next. Their host finds them again after signing in.
   */
  async forgetHosted(): Promise<void> {
    await this.records.repair();
    if (this.pending) await this.forget(this.pending.code);
    this.pending = null;
    await this.records.forgetHosted();
  }

  /**
   * `separateGuest` adds a new reply, because the earlier one from this device is another person's.
   */
  async rsvp(code: string, reply: RsvpInput, separateGuest = false): Promise<GatheringEntry> {
    const revision = this.identityRevision();
    const path = `${pathOf(code)}/rsvp`;
    parse(rsvpInput, reply);
    const deviceId = await this.device();
    const headers = await this.requests.hostHeaders(code);
    const body = { ...reply, deviceId, ...(separateGuest && { separateGuest }) };
    const answer = await this.requests.send(path, { method: 'PUT', headers, body, revision });
    parse(guestPublic, answer);
    return this.readChanged(code, answer, revision);
  }

  /** Links the reply that was given on this device before signing in to the signed-in account. */
  async claimGuest(code: string): Promise<GatheringEntry> {
    const path = `${pathOf(code)}/rsvp/claim`;
    const revision = this.identityRevision();
    const body = { deviceId: await this.device() };
    const answer = await this.requests.send(path, { method: 'POST', body, revision });
    parse(guestPublic, answer);
    return this.readChanged(code, answer, revision);
  }

  /** Returns the gathering after a change. An older service does not send it with its answer. */
  private async readChanged(
    code: string,
    answer: unknown,
    revision: number,
  ): Promise<GatheringEntry> {
    return this.reader.readChanged(code, answer, revision) ?? reread(this.get(code));
  }

  /** Makes the change that `action` names, if any, and returns the list of things to bring. */
  async bring(
    code: string,
    action: BringAction = 'list',
    input?: CreateBringInput,
    itemId?: string,
  ): Promise<BringList> {
    const revision = this.identityRevision();
    const path = `${pathOf(code)}/bring`;
    const change = action === 'list' ? null : bringChange(path, action, input, itemId);
    const headers = await this.requests.whoHeaders(code);
    const read = async () =>
      parse(bringList, await this.requests.send(path, { headers, revision }));
    const answer =
      change && (await this.requests.send(change.path, { ...change, headers, revision }));
    // An older service has to be asked for the new list.
    const changed = changedBringList.safeParse(answer).data?.list;
    const list = changed ?? (await (change ? reread(read()) : read()));
    const items = list.items.map((item) => ({
      ...item,
      photoUrl: item.photoUrl && this.apiOrigin + item.photoUrl,
    }));
    return { ...list, items };
  }

  /** `after` is the cursor of the previous view, or 0 at first. */
  async room(code: string, after: number, timeZone: string): Promise<OnlineRoomView> {
    const path = `${pathOf(code)}/room`;
    const query = `after=${Math.max(0, Math.floor(after))}&tz=${encodeURIComponent(timeZone)}`;
    const headers = await this.requests.whoHeaders(code);
    return parse(nuvraRoomView, await this.requests.send(`${path}?${query}`, { headers }));
  }

  async roomSay(code: string, message: OnlineRoomSay): Promise<void> {
    const path = `${pathOf(code)}/room`;
    const headers = await this.requests.whoHeaders(code);
    // A repeated request could post the message twice.
    await this.requests.send(path, { method: 'POST', headers, body: message, repeatable: false });
  }

  async games(code: string): Promise<GatheringTableList> {
    const path = `${pathOf(code)}/games`;
    const headers = { ...clientGames, 'x-device-id': await this.device() };
    return nuvraGames.parse(await this.requests.send(path, { headers }));
  }

  /** Returns the table's view unparsed: the online table parses it like every other view. */
  async sit(
    code: string,
    tableCode: string,
    seat: Pick<RoomIdentity, 'playerId' | 'token'>,
  ): Promise<unknown> {
    const path = `${pathOf(code)}/games/${parse(roomCode, tableCode)}/sit`;
    const headers = { ...clientGames, 'x-device-id': await this.device() };
    return this.requests.send(path, { method: 'POST', headers, body: seat });
  }

  /** Returns what an online table must know to belong to this gathering. */
  async gameContext(code: string): Promise<{ nuvraCode: string; hostToken?: string }> {
    const nuvraCode = parse(gatheringCode, code);
    const hostToken = await this.records.hostToken(code);
    return hostToken ? { nuvraCode, hostToken } : { nuvraCode };
  }

  closeRsvp(code: string, rsvpClosed: boolean): Promise<GatheringEntry> {
    return this.change(code, { rsvpClosed });
  }

  close(code: string, closed: boolean): Promise<GatheringEntry> {
    return this.change(code, { closed });
  }

  edit(code: string, patch: PatchGatheringInput): Promise<GatheringEntry> {
    return this.change(code, patch, 'if-readable');
  }

  private async change(
    code: string,
    patch: PatchGatheringInput,
    token?: StoreNeed,
  ): Promise<GatheringEntry> {
    const revision = this.identityRevision();
    const answer = await this.requests.sendAsHost(code, 'PATCH', '', patch, token);
    return this.readChanged(code, answer, revision);
  }

  async setHostFace(code: string, reply: RsvpInput, avatarId: number): Promise<GatheringEntry> {
    await this.requests.sendAsHost(code, 'POST', '/host', { ...reply, avatarId });
    return reread(this.get(code));
  }

  async cancel(code: string): Promise<void> {
    await this.requests.sendAsHost(code, 'POST', '/cancel');
    await this.forget(code);
  }

  /**
   * Notes on this device that the evening has started, even if the service cannot be told. Returns
   * the start that the service has recorded, or null.
   */
  async startNight(code: string, startsAt?: string): Promise<string | null> {
    await this.records.startNight(parse(gatheringCode, code), startsAt);
    const start = this.requests.sendAsHost(code, 'POST', '/start', undefined, 'if-readable');
    return nightStart.safeParse(await start.catch(() => null)).data?.startedAt ?? null;
  }

  /** Deletes what `startNight` has noted on this device. */
  async forgetNight(code: string): Promise<void> {
    await this.records.forgetNight(parse(gatheringCode, code));
  }

  /**
   * Whether the evening was started on this device, and has not been postponed since. `startsAt` is
   * its planned start as it is now.
   */
  async nightStarted(code: string, startsAt?: string): Promise<boolean> {
    if (!gatheringCode.safeParse(code).success) return false;
    return this.records.nightStarted(code, startsAt).catch(() => false);
  }

  async night(code: string): Promise<unknown> {
    const path = `${pathOf(code)}/night`;
    return this.requests.send(path, {
      headers: await this.requests.whoHeaders(code, 'if-readable'),
    });
  }

  async postNightResult(code: string, result: NightResult): Promise<unknown> {
    // The service corrects the time of the result if this device's clock is wrong.
    const path = `${pathOf(code)}/night/scorebook?clock=${Date.now()}`;
    // Guests may post results too, and without an account only the device ID identifies them.
    const headers = await this.requests.whoHeaders(code, 'if-readable');
    return this.requests.send(path, { method: 'POST', headers, body: result });
  }

  async approveNightResult(code: string, id: string): Promise<unknown> {
    return this.requests.sendAsHost(
      code,
      'POST',
      '/night/scorebook/approve',
      { id },
      'if-readable',
    );
  }
}
