/*
 * Builds complete records for tests from defaults, over which a caller lays just the fields that
 * matter to it. The merge is shallow: a given `guests` or `counts` replaces the whole default, and
 * neither is worked out from the other.
 */
import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';
import type { GatheringTable } from '@/contracts/gathering-tables';
import type { Guest } from '@/contracts/guest';

/** The time in most tests: noon in Amman, on the day when `evening` begins at eight. */
export const NOON = Date.parse('2027-03-12T09:00:00.000Z');
export const HOUR = 3_600_000;

/**
 * Pads to twelve digits, so guest 2 gets an id ending in 000000000002. The same number gives the
 * same id, so guests in one gathering need different numbers.
 */
const id = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

export const guest = (number: number, change: Partial<Guest> = {}): Guest => ({
  id: id(number),
  name: `Guest ${number}`,
  status: 'coming',
  adults: 1,
  kids: 0,
  avatarId: number,
  color: 'mint',
  isHost: false,
  ...change,
});

export const host = guest(1, { name: 'Lina', isHost: true });

export const evening = (change: Partial<Gathering> = {}): Gathering => ({
  code: 'ABCD2345',
  name: 'Cards at ours',
  template: 'cards',
  startsAt: '2027-03-12T17:00:00.000Z',
  endsAt: '2027-03-12T23:00:00.000Z',
  timezone: 'Asia/Amman',
  city: 'Amman',
  address: null,
  locale: 'en',
  closed: false,
  guests: [host],
  counts: { coming: 0, adults: 0, kids: 0 },
  myGuestId: null,
  ...change,
});

export const entryOf = (change: Partial<Gathering> = {}): GatheringEntry => {
  const event = evening(change);
  // `evening` sets no `isHost` by default, so an entry belongs to a host only if the caller passes
  // `isHost: true`.
  const isHost = event.isHost === true;
  return { code: event.code, event, isHost, unavailable: false, identityRevision: 0 };
};

export const table = (change: Partial<GatheringTable> = {}): GatheringTable => ({
  code: 'ABCDEF012345',
  game: 'trix',
  phase: 'lobby',
  playerCount: 2,
  expiresAt: '2027-03-13T09:00:00.000Z',
  ...change,
});
