import type { KeyValueStore } from '@/platform/key-value-store';

import { InvitationError } from './invitation-error';

/** The ID by which the web service knows this device. The first reading on a device creates it. */
export class DeviceId {
  private reading: Promise<string> | null = null;

  constructor(
    private readonly store: KeyValueStore,
    private readonly uuid: () => string,
  ) {}

  /**
   * Calls at the same time share one reading, so that only one ID is created. Every failure is an
   * `InvitationError` of the kind "storage".
   */
  read(): Promise<string> {
    this.reading ??= this.readOrCreate().catch(() => {
      this.reading = null;
      throw new InvitationError('storage');
    });
    return this.reading;
  }

  private async readOrCreate(): Promise<string> {
    const stored = await this.store.get('device');
    if (stored) return stored;
    const made = this.uuid();
    await this.store.set('device', made);
    return made;
  }
}
