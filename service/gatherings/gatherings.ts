import { randomBytes } from 'node:crypto';

import {
  type CreateGatheringInput,
  EVENING_MS,
  type Gathering,
  type PatchGatheringInput,
} from '@/contracts/gathering';
import { GUEST_COLORS, rsvpInput } from '@/contracts/guest';
import { DEFAULT_HOST_NAMES } from '@/contracts/host-names';
import { type Plan, visiblePlan } from '@/contracts/plan';
import type { Account } from '@/service/accounts/accounts';
import type { Store } from '@/service/database';
import type { Asker } from '@/service/http';
import { Refusal } from '@/service/refusal';
import { newToken, sameSecret, tokenHash } from '@/service/secrets';

import { isTooEarly } from './attendance';
import type { Guests, StoredGuest } from './guests';

type WhoAsks = Pick<Asker, 'account' | 'device' | 'hostToken'>;

/** A request about a gathering, with everything that decides what the visitor may see and do. */
export type Visit = {
  code: string;
  plan: Plan;
  guests: readonly StoredGuest[];
  isHost: boolean;
  me: StoredGuest | null;
  /**
   * An earlier reply of this device. A signed-in visitor without a reply of their own may link it
   * to their account.
   */
  claimable: StoredGuest | null;
  /** Whether the visitor is the host or a guest who is coming. */
  takesPart: boolean;
  over: boolean;
};

/**
 * How far in the past a planned start may lie, because sending a plan takes a while and not every
 * phone's clock is right.
 */
const LATE_MS = 10 * 60_000;

/** Leaves out letters and digits that are easily confused when a code is read aloud. */
const CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const newCode = () =>
  [...randomBytes(8)].map((byte) => CODE_LETTERS[byte % CODE_LETTERS.length]).join('');

export class Gatherings {
  constructor(
    private readonly store: Store,
    private readonly guests: Guests,
    private readonly now: () => number,
  ) {}

  create(
    { id, avatarId }: Account,
    { requestId, hostName, hostAvatarId, ...input }: CreateGatheringInput,
  ): { code: string; hostToken: string } {
    const plan: Plan = {
      ...input,
      ...this.times(input.startsAt),
      address: null,
      ...placeFields(input),
      closed: false,
    };
    const face = hostAvatarId ?? avatarId ?? 1;
    const host = rsvpInput.parse({
      name: hostName ?? DEFAULT_HOST_NAMES[input.locale],
      status: 'coming',
      avatarId: face,
      color: GUEST_COLORS[(face - 1) % GUEST_COLORS.length],
    });
    const hostToken = newToken();
    const made = requestId && this.madeBy(id, requestId);
    if (made) {
      this.store.run('UPDATE gathering SET token = ? WHERE code = ?', tokenHash(hostToken), made);
      return { code: made, hostToken };
    }
    const code = newCode();
    this.store.transaction(() => {
      this.store.run(
        'INSERT INTO gathering (code, account, token, plan, request) VALUES (?, ?, ?, ?, ?)',
        code,
        id,
        tokenHash(hostToken),
        JSON.stringify(plan),
        requestId ?? null,
      );
      this.guests.add(code, host, { account: id }, { isHost: true });
    });
    return { code, hostToken };
  }

  visit(code: string, { account, device, hostToken }: WhoAsks): Visit {
    const found = this.find(code);
    if (!found) throw new Refusal('not_found');

    const isHost =
      found.account === account?.id ||
      (hostToken !== null && sameSecret(found.token, tokenHash(hostToken)));
    const guests = this.guests.of(code);
    const hash = device && tokenHash(device);
    const ofDevice = guests.find((guest) => hash && guest.device === hash) ?? null;
    const ofAccount = guests.find((guest) => account && guest.account === account.id) ?? null;
    const me = isHost ? guests[0]! : account ? ofAccount : ofDevice;
    const plan = JSON.parse(found.plan) as Plan;
    return {
      code,
      plan,
      guests,
      isHost,
      me,
      claimable: account && ofDevice,
      takesPart: isHost || me?.status === 'coming',
      over: plan.closed || Date.parse(plan.endsAt) <= this.now(),
    };
  }

  change({ code, plan, guests }: Visit, patch: PatchGatheringInput): void {
    const { hostName, hostAvatarId, ...changes } = patch;
    const host = guests[0]!;
    const face = { name: hostName ?? host.name, avatarId: hostAvatarId ?? host.avatarId };
    this.store.transaction(() => {
      const times = changes.startsAt && this.times(changes.startsAt);
      const next: Plan = { ...plan, ...changes, ...times, ...placeFields(changes) };
      // If the host started the gathering too early and then puts it off, it has not started yet.
      if (Date.parse(next.startsAt) > Date.parse(plan.startsAt)) delete next.startedAt;
      this.write(code, next);
      this.guests.change(host, rsvpInput.parse({ ...host, ...face }));
    });
  }

  /**
   * Notes when the gathering has started. If the host's phone repeats this, the first time counts.
   */
  start({ code, plan }: Visit): { startedAt: string } {
    if (plan.startedAt) return { startedAt: plan.startedAt };
    const now = this.now();
    // Phones offer this only shortly before the planned time: this one has not read yet that the
    // host has put the evening off.
    if (isTooEarly(now, Date.parse(plan.startsAt))) throw new Refusal('too_early');
    const startedAt = new Date(now).toISOString();
    this.write(code, { ...plan, startedAt });
    return { startedAt };
  }

  cancel({ code }: Visit): void {
    this.store.run('DELETE FROM gathering WHERE code = ?', code);
  }

  exists(code: string): boolean {
    return this.find(code) !== undefined;
  }

  hostedBy({ id }: Account): string[] {
    return this.store
      .all<{ code: string }>('SELECT code FROM gathering WHERE account = ? ORDER BY rowid DESC', id)
      .map(({ code }) => code);
  }

  /**
   * Returns the gathering that this request has already created. A phone that missed the answer
   * sends its plan again.
   */
  private madeBy(account: number, request: string): string | undefined {
    const sql = 'SELECT code FROM gathering WHERE account = ? AND request = ?';
    return this.store.get<{ code: string }>(sql, account, request)?.code;
  }

  private find(code: string) {
    return this.store.get<{ account: number; token: string; plan: string }>(
      'SELECT account, token, plan FROM gathering WHERE code = ?',
      code,
    );
  }

  private write(code: string, plan: Plan): void {
    this.store.run('UPDATE gathering SET plan = ? WHERE code = ?', JSON.stringify(plan), code);
  }

  private times(startsAt: string): Pick<Plan, 'startsAt' | 'endsAt'> {
    const start = Date.parse(startsAt);
    if (start < this.now() - LATE_MS) throw new Refusal('invalid');
    return { startsAt, endsAt: new Date(start + EVENING_MS).toISOString() };
  }
}

/**
 * Address and map pin describe one place: a new address removes the old pin, and a new pin replaces
 * the old address.
 */
function placeFields({
  address,
  place,
}: Pick<PatchGatheringInput, 'address' | 'place'>): Partial<Plan> {
  if (place) return { place, address: address || place.address || null };
  if (address !== undefined) return { place: null, address: address || null };
  return place === null ? { place } : {};
}

/** Returns the gathering as this visitor may see it. */
export function gatheringFor(visit: Visit): Gathering {
  const { code, plan, guests, isHost, me, claimable, takesPart } = visit;
  const coming = guests.filter((guest) => !guest.isHost && guest.status === 'coming');
  const sum = (part: 'adults' | 'kids') => coming.reduce((total, guest) => total + guest[part], 0);
  return {
    ...visiblePlan(plan, takesPart),
    code,
    isHost,
    guests: [...guests],
    counts: { coming: coming.length, adults: sum('adults'), kids: sum('kids') },
    myGuestId: me?.id ?? null,
    claimableGuestId: me ? null : claimable?.id,
  };
}
