import type { z } from 'zod';

import { InvitationError, isGatheringGone } from '@/account/invitation-error';
import { changedGathering, type Gathering, gatheringReading } from '@/contracts/gathering';
import { keepEqual } from '@/platform/keep-equal';

import { readAttended, readHosted } from './account-lists';
import type { DeviceRecords } from './device-records';
import { type GatheringRequests, pathOf } from './gathering-requests';
import { fillUnanswered, type GatheringEntry, parse } from './records';

type Known = {
  /** Empty if the service is too old to name versions. */
  version: string;
  event: Gathering;
};

/** Returns the gathering as it is now. If it has not changed, the service sends only its version. */
function latestOf(reading: z.infer<typeof gatheringReading>, known: Known | undefined): Known {
  if (!('guests' in reading)) {
    if (known?.version !== reading.version) throw new InvitationError('invalid');
    return known;
  }
  const { version = '', ...event } = reading;
  return { version, event };
}

const entryOf = (event: Gathering, identityRevision: number): GatheringEntry => ({
  code: event.code,
  event,
  isHost: event.isHost === true,
  unavailable: false,
  identityRevision,
});

/**
 * Reads gatherings, and remembers until the app ends what it has read: what has not changed is
 * neither sent nor drawn again, and what the service does not tell now stays as it was.
 */
export class GatheringReader {
  /**
   * Gatherings that were read with their host token since the app started: the first such reading
   * goes to `/host`.
   */
  private readonly hydratedHosts = new Set<string>();
  /**
   * The latest reading of each gathering. While its version is current, the service need not send
   * the gathering again.
   */
  private readonly known = new Map<string, Known>();
  /** What `list` returned last, with the pages that were read since. */
  private latest = new Map<string, GatheringEntry>();
  /** The `identityRevision` of the user whose list that is; null before `list` has answered. */
  private listedFor: number | null = null;

  constructor(
    private readonly requests: GatheringRequests,
    private readonly records: DeviceRecords,
  ) {}

  async get(code: string): Promise<GatheringEntry> {
    const revision = this.requests.revision;
    const path = pathOf(code);
    const headers = await this.requests.whoHeaders(code);
    const firstAsHost = 'x-host-token' in headers && !this.hydratedHosts.has(code);
    const known = this.known.get(code);
    const query = known?.version ? `?known=${known.version}` : '';
    const reply = firstAsHost
      ? await this.requests.send(`${path}/host`, { method: 'POST', headers, revision })
      : await this.requests.send(path + query, { headers, revision });
    const latest = latestOf(parse(gatheringReading, reply), known);
    if (latest.event.code !== code) throw new InvitationError('invalid');
    if (firstAsHost) this.hydratedHosts.add(code);
    return this.keep(latest, revision);
  }

  /**
   * Returns the gathering that the service has sent with its answer to a change; null if it is too
   * old to do so. `revision` is the `identityRevision` of the user who has made the change.
   */
  readChanged(code: string, answer: unknown, revision: number): GatheringEntry | null {
    const reading = changedGathering.safeParse(answer).data?.gathering;
    return reading?.code === code ? this.keep(latestOf(reading, undefined), revision) : null;
  }

  private keep(latest: Known, revision: number): GatheringEntry {
    this.known.set(latest.event.code, latest);
    return this.note(entryOf(latest.event, revision));
  }

  get latestEntries(): GatheringEntry[] | null {
    return this.listedFor === this.requests.revision ? [...this.latest.values()] : null;
  }

  /** Returns the earlier entry if nothing has changed, so that nothing needs to be drawn again. */
  private note(entry: GatheringEntry): GatheringEntry {
    const before = this.latest.get(entry.code);
    const latest = keepEqual(before, entry);
    this.latest.set(entry.code, latest);
    if (latest.event && latest !== before) void this.records.keepPlan(latest.event);
    return latest;
  }

  async list(): Promise<GatheringEntry[]> {
    const revision = this.requests.revision;
    const earlier = new Map(this.latestEntries?.map((entry) => [entry.code, entry]));
    const kept = await this.records.codes();
    const [hosted, attended] = await Promise.all([
      readHosted(this.requests),
      readAttended(this.requests),
    ]);
    this.requests.ensureIdentity(revision);

    const events = new Map(
      [...attended.events, ...hosted.events].map((event) => [event.code, event]),
    );
    const read = async (code: string): Promise<GatheringEntry> => {
      const event = events.get(code);
      // The user may be a guest by account, but the host by a token on this device: then the
      // gathering is read again with the token.
      const isWhole = event?.isHost || (event && !(await this.records.hostToken(code)));
      return isWhole ? this.note(entryOf(event, revision)) : this.get(code);
    };
    const readable = (code: string) =>
      read(code).catch(async (error: InvitationError): Promise<GatheringEntry> => {
        const { status, kind, unanswered } = error;
        if (status === 401 || kind === 'storage') throw error;
        const reason = status === 429 ? 'limited' : 'network';
        const known = earlier.get(code);
        const plan = async () =>
          (await this.records.keptPlan(code)) ?? known?.event ?? known?.deleted ?? null;
        return {
          code,
          event: null,
          isHost: false,
          unavailable: true,
          unanswered: unanswered ? reason : null,
          ...(isGatheringGone(error) && { deleted: await plan() }),
          identityRevision: revision,
        };
      });
    const listed = new Set([...kept, ...hosted.codes, ...attended.codes]);
    // An account no longer lists a gathering once it has been deleted.
    const codes = new Set([...listed, ...earlier.keys()]);
    const all = await Promise.all([...codes].map(readable));
    const isForgotten = (code: string) => earlier.has(code) && !this.latest.has(code);
    const entries = all.filter(
      ({ code, event }) => (listed.has(code) || !event) && !isForgotten(code),
    );
    this.requests.ensureIdentity(revision);
    const latest = fillUnanswered(entries, this.latestEntries ?? []);
    this.latest = new Map(latest.map((entry) => [entry.code, entry]));
    this.listedFor = revision;
    return entries;
  }

  /** Whether the gathering is in the list, or has been read since. */
  has(code: string): boolean {
    return this.latest.has(code);
  }

  /** Removes the gathering from what was read, also from a reading of the list that is under way. */
  drop(code: string): void {
    this.hydratedHosts.delete(code);
    this.known.delete(code);
    this.latest.delete(code);
  }
}
