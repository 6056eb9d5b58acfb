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
  ownedBy,
  readProfile,
  syncAccountProfile,
} from './device-profile';
import { profileAfterTable, type TableIdentity } from './table-identity';

const KEY = 'profile.v1';

const calledHost = Object.values(DEFAULT_HOST_NAMES);

export type ProfileState = { profile: DeviceProfile; ready: boolean; accountReady: boolean };

const uploadOf = ({ name, avatar }: DeviceProfile) => ({
  name: name || null,
  avatarId: avatarIdFromIndex(avatar),
});

/** Holds the device profile and keeps it in step with the web account. */
export class ProfileKeeper extends Observable<ProfileState> {
  private readonly writes = new OperationChain();
  private port: AccountProfilePort | null = null;
  private owner: string | undefined;
  /** The newest load or save. What an older load still finds out is dropped. */
  private newest = 0;
  /** A name or a face given here may not have reached the account. */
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

  /** Takes up what another page of the browser has kept meanwhile. */
  async reread(): Promise<void> {
    const turn = this.newest;
    const stored = await this.read();
    if (stored && turn === this.newest) this.show(stored);
  }

  async load(): Promise<void> {
    const turn = ++this.newest;
    const current = () => turn === this.newest;
    const { port } = this;

    const stored = await this.read();
    if (current()) {
      if (stored) this.show(stored);
      this.change({ ready: true });
    }
    if (!port) return;

    const account = await port.load().catch(() => undefined);
    this.change({ accountReady: true });
    if (account === undefined || !current()) return;
    if (account === null) {
      this.owner = undefined;
      return;
    }

    const ring = stored?.ring ?? DEFAULT_PROFILE.ring;
    const { profile, upload } = syncAccountProfile(account, stored, ring, AVATAR_COUNT);
    this.owner = profile.owner;
    this.unsent = false;
    this.show(profile);
    await this.writes
      .run(async () => current() && (await this.write(profile)))
      .catch(() => undefined);
    if (upload && current()) await port.save(uploadOf(profile)).catch(() => undefined);
  }

  /** Rejects when the profile was not stored, or was stored but did not reach the account. */
  async save({ name, avatar, ring }: DeviceProfile): Promise<void> {
    const profile = ownedBy({ name: fittingName(name), avatar, ring }, this.owner);
    const before = this.snapshot().profile;
    this.newest += 1;
    await this.writes.run(() => this.write(profile));
    this.newest += 1;
    this.change({ profile, ready: true });
    // A new frame alone must not undo the name that another phone has given the account since.
    this.unsent ||= before.name !== profile.name || before.avatar !== profile.avatar;
    if (!this.unsent) return;
    await this.port?.save(uploadOf(profile));
    this.unsent = false;
  }

  /** Takes up who the user was at a table or a gathering; not to have saved it does no harm. */
  adoptIdentity(identity: TableIdentity, changedThere = false): void {
    const { profile, ready, accountReady } = this.snapshot();
    // There may be a name that has yet to be read; a host without one is only called that.
    const certain = ready && accountReady && !calledHost.includes(identity.name);
    if (!changedThere && !certain) return;
    const learnt = profileAfterTable(profile, identity, changedThere);
    if (learnt) void this.save({ ...profile, ...learnt }).catch(() => undefined);
  }

  /** One that says nothing new stays the same object: it must not undo what is being typed. */
  private show(profile: DeviceProfile): void {
    const { profile: shown } = this.snapshot();
    if (JSON.stringify(profile) !== JSON.stringify(shown)) this.change({ profile });
  }

  private async read(): Promise<DeviceProfile | null> {
    try {
      const store = await this.openStore();
      return readProfile(await store.get(KEY));
    } catch {
      return null;
    }
  }

  private async write(profile: DeviceProfile): Promise<void> {
    const store = await this.openStore();
    await store.set(KEY, JSON.stringify(profile));
  }
}
