import { z } from 'zod';

import { InvitationError } from '@/account/invitation-error';
import { serviceClock } from '@/account/service-clock';
import { type DeletedGathering, deletedNuvra, type Gathering } from '@/contracts/gathering';
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

import { gatheringCode } from './invitation-code';

const INDEX_LIMIT = 100;
const codeIndex = z.array(gatheringCode).max(INDEX_LIMIT);

/** Returns null if the text is not a valid list of codes. */
function codesIn(index: string): string[] | null {
  try {
    return [...new Set(codeIndex.parse(JSON.parse(index)))];
  } catch {
    return null;
  }
}

/**
 * Stores what this device remembers about gatherings. Every failure is an `InvitationError` of the
 * kind "storage".
 */
export class DeviceRecords {
  private readonly indexChanges = new OperationChain();

  constructor(private readonly store: KeyValueStore) {}

  /**
   * Returns the codes of the gatherings that this device remembers, in the order in which they were
   * added.
   */
  async codes(): Promise<string[]> {
    const text = await this.read('index');
    const codes = text ? codesIn(text) : [];
    if (!codes) throw new InvitationError('storage');
    return codes;
  }

  /**
   * Replaces a damaged list by the codes that can still be read in it, and keeps the damaged text.
   */
  repair(): Promise<void> {
    return this.indexChanges.run(async () => {
      const text = await this.read('index');
      if (!text || codesIn(text)) return;
      const readable = new Set(text.match(/\b[A-Z2-9]{8}\b/g));
      await this.write('index.damaged', text);
      await this.write('index', JSON.stringify([...readable].slice(-INDEX_LIMIT)));
    });
  }

  async isFull(): Promise<boolean> {
    return (await this.codes()).length >= INDEX_LIMIT;
  }

  /** Whether this device remembers the gathering or has forgotten it. */
  async hadGathering(code: string): Promise<boolean> {
    // `forget` leaves an empty host token.
    return (await this.codes()).includes(code) || (await this.read(`host.${code}`)) !== null;
  }

  async ensureSpace(): Promise<void> {
    if (await this.isFull()) throw new InvitationError('storage');
  }

  remember(code: string): Promise<void> {
    return this.indexChanges.run(async () => {
      const codes = await this.codes();
      if (codes.includes(code)) return;
      await this.ensureSpace();
      await this.write('index', JSON.stringify([...codes, code]));
    });
  }

  /**
   * Keeps what the user should still read of a gathering if its host deletes it before it is over. A
   * gathering that only the account lists is not kept, or the next user of this device would read
   * it.
   */
  async keepPlan(event: Gathering): Promise<void> {
    if (Date.parse(event.endsAt) <= serviceClock.now()) return;
    const keeping = this.indexChanges.run(async () => {
      if (!(await this.codes()).includes(event.code)) return;
      const key = `plan.${event.code}`;
      const plan = JSON.stringify(deletedNuvra.parse(event));
      if ((await this.read(key)) !== plan) await this.write(key, plan);
    });
    // The gathering itself has been read, and can be shown all the same.
    await keeping.catch(() => undefined);
  }

  /** Returns what `keepPlan` has kept of a gathering, or null if it cannot be read. */
  async keptPlan(code: string): Promise<DeletedGathering | null> {
    try {
      return deletedNuvra.parse(JSON.parse((await this.read(`plan.${code}`)) ?? ''));
    } catch {
      return null;
    }
  }

  forget(code: string): Promise<void> {
    return this.indexChanges.run(() => this.drop([code]));
  }

  /** Also deletes the plans that were kept of other gatherings; the next reading keeps them anew. */
  forgetHosted(): Promise<void> {
    return this.indexChanges.run(async () => {
      const codes = await this.codes();
      const tokens = await Promise.all(codes.map((code) => this.hostToken(code)));
      await this.drop(codes.filter((_, place) => tokens[place]));
      for (const code of await this.codes()) {
        if (await this.read(`plan.${code}`)) await this.write(`plan.${code}`, '');
      }
    });
  }

  /** Returns the token that makes this device the host of a gathering, or null. */
  async hostToken(code: string): Promise<string | null> {
    return (await this.read(`host.${code}`)) || null;
  }

  keepHostToken(code: string, token: string): Promise<void> {
    return this.write(`host.${code}`, token);
  }

  async nightStarted(code: string, startsAt?: string): Promise<boolean> {
    const plannedFor = await this.read(`night.${code}`);
    if (!plannedFor) return false;
    return !startsAt || plannedFor === '1' || Date.parse(startsAt) <= Date.parse(plannedFor);
  }

  /** Stores the planned start as it was when the evening began, or "1" if that is not known. */
  startNight(code: string, startsAt = '1'): Promise<void> {
    return this.write(`night.${code}`, startsAt);
  }

  forgetNight(code: string): Promise<void> {
    return this.write(`night.${code}`, '');
  }

  private async drop(gone: string[]): Promise<void> {
    // Deletes the tokens first: if a write fails, a token whose code has left the list could never
    // be found again.
    for (const code of gone) {
      await this.write(`host.${code}`, '');
      await this.write(`plan.${code}`, '');
    }
    const codes = await this.codes();
    await this.write('index', JSON.stringify(codes.filter((code) => !gone.includes(code))));
  }

  private async read(key: string): Promise<string | null> {
    try {
      return await this.store.get(key);
    } catch {
      throw new InvitationError('storage');
    }
  }

  private async write(key: string, value: string): Promise<void> {
    try {
      await this.store.set(key, value);
    } catch {
      throw new InvitationError('storage');
    }
  }
}
