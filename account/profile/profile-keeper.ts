import { AVATAR_COUNT, avatarIdFromIndex } from '@/contracts/avatars';
import { DEFAULT_HOST_NAMES } from '@/contracts/host-names';
import type { KeyValueStore } from '@/platform/key-value-store';
import { Observable } from '@/platform/observable';
import { OperationChain } from '@/platform/operation-chain';

import {
  type AccountProfilePort,
  DEFAULT_PROFILE,
  type DeviceProfile,
  fittingName,
  readDeviceProfile,
  syncAccountProfile,
  withOwner,
} from './device-profile';
import { profileAfterTable, type TableIdentity } from './table-identity';

const KEY = 'profile.v1';

const calledHost = Object.values(DEFAULT_HOST_NAMES);

export type ProfileState = {
  profile: DeviceProfile;
  /** Whether the stored profile has been read. */
  ready: boolean;
  /** Whether the account's name is known, or cannot be learnt now. */
  accountReady: boolean;
};

const uploadOf = ({ name, avatar }: DeviceProfile) => ({
  name: name || null,
  avatarId: avatarIdFromIndex(avatar),
});

/** Holds the device profile and keeps it in step with the web account. */
export class ProfileKeeper extends Observable<ProfileState> {
  private readonly writes = new OperationChain();
  private port: AccountProfilePort | null = null;
  private owner: string | undefined;
  /**
   * Goes up with each load and save: the result of a load is dropped once a newer load or save has
   * begun.
   */
  private newest = 0;
  /** The latest load, which may still be under way. */
  private loading: Promise<void> = Promise.resolve();
  /** Whether a name or face that was saved on this device may not have reached the account. */
  private unsent = false;

  constructor(private readonly openStore: () => Promise<KeyValueStore>) {
    super({ profile: DEFAULT_PROFILE, ready: false, accountReady: false });
  }

  /** Loads the profile and follows `port` from then on, until the returned function is called. */
  connect(port: AccountProfilePort | null): () => void {
    this.port = port;
    if (!port) this.change({ accountReady: true });
    const unsubscribe = port?.subscribe(() => void this.load());
    void this.load();
    return () => {
      this.newest += 1;
      unsubscribe?.();
    };
  }

  load(): Promise<void> {
    this.loading = this.sync();
    return this.loading;
  }

  private async sync(): Promise<void> {
    const turn = ++this.newest;
    const current = () => turn === this.newest;
    const { port } = this;

    const stored = await this.read();
    if (current()) {
      if (stored) this.show(stored);
      this.change({ ready: true });
    }
    if (!port) return;

    if (!this.snapshot().accountReady) void this.recall(port, stored);
    const account = await port.load().catch(() => undefined);
    this.change({ accountReady: true });
    if (account === undefined || !current()) return;
    if (account === null) {
      this.owner = undefined;
      return;
    }

    // If the store could not be read, the profile stays as it is shown.
    const kept = stored ?? this.snapshot().profile;
    const { profile, upload } = syncAccountProfile(account, kept, kept.ring, AVATAR_COUNT);
    this.owner = profile.owner;
    this.unsent = false;
    this.show(profile);
    await this.writes
      .run(async () => current() && (await this.write(profile)))
      .catch(() => undefined);
    if (upload && current()) await port.save(uploadOf(profile)).catch(() => undefined);
  }

  /**
   * Shows the account's name and face as this device remembers them, so that a start need not wait
   * for the service. Only an account without a name may have got one on another phone.
   */
  private async recall(port: AccountProfilePort, stored: DeviceProfile | null): Promise<void> {
    const turn = this.newest;
    const account = await port.recall().catch(() => null);
    const { profile, accountReady } = this.snapshot();
    if (!account || accountReady || turn !== this.newest) return;
    this.show(syncAccountProfile(account, stored, profile.ring, AVATAR_COUNT).profile);
    this.change({ accountReady: account.name !== null });
  }

  /**
   * Rejects when the profile was not stored, or was stored but did not reach the account. `reply` is
   * the id of the reply from which a new name comes.
   */
  async save({ name, avatar, ring }: DeviceProfile, reply?: string): Promise<void> {
    const profile = withOwner({ name: fittingName(name), avatar, ring }, this.owner);
    const before = this.snapshot().profile;
    const isRenamed = before.name !== profile.name;
    if (!this.owner) profile.firstReply = isRenamed ? reply : before.firstReply;
    this.newest += 1;
    await this.writes.run(() => this.write(profile));
    this.newest += 1;
    this.change({ profile, ready: true });
    // Saving only a new ring must not upload the name: another phone may have changed it in the
    // account.
    this.unsent ||= isRenamed || before.avatar !== profile.avatar;
    if (!this.unsent) return;
    await this.port?.save(uploadOf(profile));
    this.unsent = false;
  }

  /**
   * Must be called with the user as a gathering lists them, whenever their name there is new to the
   * app. A profile without a name takes over theirs. For a user who is not signed in, it also
   * follows when they correct the name in that first reply.
   */
  async followGuest({ id, name, avatarId }: TableIdentity & { id: string }): Promise<void> {
    // The account may have a name that is not known here yet.
    await this.loading;
    const { profile } = this.snapshot();
    if (profile.firstReply !== id) return this.adoptIdentity({ name, avatarId }, false, id);
    // Keeps the face: the user may have chosen another one since they replied.
    await this.save({ ...profile, name }, id).catch(() => undefined);
  }

  /**
   * Takes over the name and face that the user had at a table, if the profile has no name yet or the
   * user changed them there. A failure to save them is ignored, because nothing depends on it.
   * `reply` is as in `save`.
   */
  adoptIdentity(identity: TableIdentity, changedThere = false, reply?: string): void {
    const { profile, ready, accountReady } = this.snapshot();
    // Until the profile and the account are loaded, the user may have a name that is not known here
    // yet; and a default such as "Host" is no name to take over.
    const certain = ready && accountReady && !calledHost.includes(identity.name);
    if (!changedThere && !certain) return;
    const learnt = profileAfterTable(profile, identity, changedThere);
    if (learnt) void this.save({ ...profile, ...learnt }, reply).catch(() => undefined);
  }

  /**
   * Keeps the same object if nothing has changed: a new one would replace what the user is typing.
   */
  private show(profile: DeviceProfile): void {
    const { profile: shown } = this.snapshot();
    if (JSON.stringify(profile) !== JSON.stringify(shown)) this.change({ profile });
  }

  private async read(): Promise<DeviceProfile | null> {
    try {
      const store = await this.openStore();
      return readDeviceProfile(await store.get(KEY));
    } catch {
      return null;
    }
  }

  private async write(profile: DeviceProfile): Promise<void> {
    const store = await this.openStore();
    await store.set(KEY, JSON.stringify(profile));
  }
}
