/*
 * Builds a `GatheringsHub` on mocked service calls and on a clock and identity that a test can
 * change, and supplies the gatherings and errors that tests answer with. `startHub` only wires
 * these together, while `openPage` also mounts the hub, opens `mine` and adds the page's actions.
 * The hub gets clock and identity through functions, so a change to the returned objects counts
 * from the next call.
 */
import type { InvitationClient } from '@/account/gatherings/client';
import { InvitationError } from '@/account/invitation-error';
import { flushPromises } from '@/account/test-service';
import type { DeletedGathering } from '@/contracts/gathering';
import { PageActions } from '@/gatherings/page/page-actions';
import { entryOf, guest, host, NOON } from '@/gatherings/test-gatherings';
import type { Sharing } from '@/platform/share-text';

import { type HubFrame, GatheringsHub } from './hub';

export const mine = entryOf();
export const other = entryOf({ code: 'OTHER222', name: 'Football' });
export const { code } = mine;

/** A hub whose service, account and clock are the test's. */
export function startHub(change: Partial<Record<keyof InvitationClient, unknown>> = {}) {
  const answers = {
    list: jest.fn(async () => [mine, other]),
    get: jest.fn(async (asked: string) => (asked === code ? mine : other)),
    join: jest.fn(async () => other),
    freeSpace: jest.fn(async () => undefined),
    nightStarted: jest.fn(async () => false),
    forget: jest.fn(async () => undefined),
    keptPlan: jest.fn(async (): Promise<DeletedGathering | null> => null),
    guestUrl: (asked: string) => `https://lumora.test/s/${asked}`,
  };
  // Overrides replace the defaults on the same object. One given as a plain function has no mock
  // methods, so a test that wants to queue answers must pass a `jest.fn`.
  const client = Object.assign(answers, change);
  const identity = {
    revision: 0,
    isSignedIn: false,
    signsIn: false,
    // Does nothing until the hub registers its listener.
    change: () => {},
  };
  const clock = { now: NOON };
  const hub = new GatheringsHub({
    client: async () => client as unknown as InvitationClient,
    now: () => clock.now,
    identityRevision: () => identity.revision,
    onIdentityChange: (listener) => {
      identity.change = () => {
        // Raised before the listener runs, so that the hub already sees the new revision when it
        // reacts.
        identity.revision += 1;
        listener();
      };
      return () => {};
    },
    isSigningIn: () => identity.signsIn,
    isSignedIn: async () => identity.isSignedIn,
  });
  const me = { ready: true, account: null, name: 'Omar', face: 3 };
  const busy: boolean[] = [];
  const frame: HubFrame = {
    screen: 'home',
    isFollowingLink: false,
    me,
    // Updates the shared `frame` and hands the hub a new object, so tests can read `frame.screen`
    // and the hub still gets a separate frame.
    onNavigate: (screen) => hub.setFrame({ ...frame, screen: (frame.screen = screen) }),
    onBusyChange: (now) => busy.push(now),
  };
  hub.setFrame(frame);
  return { hub, client, clock, identity, frame, busy };
}

/** An answer that comes when the test says so. */
export function later<T>() {
  let give = (_value: T) => {};
  // The promise runs its callback at once, so `give` is already the real resolver when it is
  // returned.
  const answer = new Promise<T>((resolve) => (give = resolve));
  return { answer, give };
}

export const codes = (hub: GatheringsHub) => hub.snapshot().entries.map((entry) => entry.code);
export const refusal = (status: number) => new InvitationError('http', status);
/**
 * Carries the service's own code, which `refusal(404)` lacks; only with it does the hub take a
 * gathering for deleted.
 */
export const deleted = new InvitationError('http', 404, 'not_found');

/** The plan of a new gathering. */
export const plan = {
  name: 'Cards',
  template: 'cards',
  city: 'Amman',
  locale: 'en',
  startsAt: new Date(2027, 2, 12, 20).toISOString(),
  timezone: 'Asia/Amman',
} as const;

/** A guest who has replied to `mine`. */
export const me = guest(2, { name: 'Omar', avatarId: 4 });
export const replied = entryOf({ guests: [host, me], myGuestId: me.id });

/** The open page of `mine`, with what its buttons do. */
export async function openPage(change?: Parameters<typeof startHub>[0]) {
  const started = startHub(change);
  const { hub } = started;
  const leave = hub.mount(null);
  // Lets the work that `mount` has started finish before the page is opened.
  await flushPromises();
  await hub.open(code);
  const device = {
    shareText: jest.fn<Promise<Sharing>, [string]>(async () => 'shared'),
    copyText: jest.fn(),
    openLink: jest.fn(),
  };
  return { ...started, leave, device, steps: new PageActions(hub, device) };
}
