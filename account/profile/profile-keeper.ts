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
const LEARNT_KEY = 'learnt-name.v1';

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
  /**
   * Goes up with each load and save: the result of a load is dropped once a newer load or save has
   * begun.
   */
  private newest = 0;
  /** The latest load, which may still be under way. */
  private loading: Promise<void> = Promise.resolve();
  /**
   * A name that the profile only has because the user has replied or invited with it. Once the user
   * chooses another one for the profile, this no longer counts.
   */
  private learnt: string | null = null;
  /**
   * What to send with a name or face that was saved on this device and may not have reached the
   * account; null if there is none.
   */
  private unsent: { asHost?: true } | null = null;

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

  /** Shows what another page of the same browser has saved. */
  async reread(): Promise<void> {
    const turn = this.newest;
    const stored = await this.read();
    if (stored && turn === this.newest) this.show(stored);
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
    this.unsent = null;
    this.show(profile);
    await this.writes
      .run(async () => current() && (await this.write(KEY, JSON.stringify(profile))))
      .catch(() => undefined);
    if (upload && current()) await port.save(uploadOf(profile)).catch(() => undefined);
  }

  /** Rejects when the profile was not stored, or was stored but did not reach the account. */
  save(profile: DeviceProfile): Promise<void> {
    return this.keep(profile, true);
  }

  private async keep(changed: DeviceProfile, asHost: boolean): Promise<void> {
    const { name, avatar, ring } = changed;
    const profile = ownedBy({ name: fittingName(name), avatar, ring }, this.owner);
    const before = this.snapshot().profile;
    this.newest += 1;
    await this.writes.run(() => this.write(KEY, JSON.stringify(profile)));
    this.newest += 1;
    this.change({ profile, ready: true });
    // Saving only a new ring must not upload the name: another phone may have changed it in the
    // account.
    if (before.name !== profile.name) this.unsent = asHost ? { asHost } : {};
    else if (before.avatar !== profile.avatar) this.unsent ??= {};
    if (!this.unsent) return;
    await this.port?.save({ ...uploadOf(profile), ...this.unsent });
    this.unsent = null;
  }

  /**
   * Must be called with the user as a gathering lists them, whenever their name there is new to the
   * app; `former` is the name that it replaces. A profile without a name takes over theirs, and then
   * follows its corrections.
   */
  async followGuest({ name, avatarId }: TableIdentity, former = ''): Promise<void> {
    if (calledHost.includes(name)) return;
    // The account may have a name that is not known here yet.
    await this.loading;
    const { profile } = this.snapshot();
    const isNamed = profile.name.trim() !== '';
    // Another gathering may know the user as "The Khatibs", which is no correction.
    const isCorrected = profile.name === this.learnt && profile.name === fittingName(former);
    if (isNamed && !isCorrected) return;
    this.learnt = fittingName(name);
    void this.write(LEARNT_KEY, this.learnt).catch(() => undefined);
    if (!isNamed) return this.adoptIdentity({ name, avatarId });
    // Keeps the face: the user may have chosen another one since they replied.
    await this.save({ ...profile, name }).catch(() => undefined);
  }

  /**
   * Takes over the name and face that the user had at a table, if the profile has no name yet or the
   * user changed them there. A failure to save them is ignored, because nothing depends on it.
   */
  adoptIdentity(identity: TableIdentity, changedThere = false): void {
    const { profile, ready, accountReady } = this.snapshot();
    // Until the profile and the account are loaded, the user may have a name that is not known here
    // yet; and a default such as "Host" is no name to take over.
    const certain = ready && accountReady && !calledHost.includes(identity.name);
    if (!changedThere && !certain) return;
    const learnt = profileAfterTable(profile, identity, changedThere);
    // At a table, people also play under a nickname, under which they would not invite.
    if (learnt) void this.keep({ ...profile, ...learnt }, false).catch(() => undefined);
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
      const profile = readProfile(await store.get(KEY));
      this.learnt = await store.get(LEARNT_KEY).catch(() => null);
      return profile;
    } catch {
      return null;
    }
  }

  private async write(key: string, text: string): Promise<void> {
    const store = await this.openStore();
    await store.set(key, text);
  }
}
