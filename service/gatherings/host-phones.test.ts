/*
 * Checks that two phones of one host agree on whether an evening has begun after it was started
 * early, started offline or put off. The phones have separate hubs and clients but share one
 * account and one adjustable clock. The tests act through the page's steps, cut a phone off by
 * replacing its client's sessionHeaders, and then check what the service has stored and, where it
 * matters, what the hubs show.
 */
import { type HubFrame, GatheringsHub } from '@/gatherings/hub/hub';
import { PageActions } from '@/gatherings/page/page-actions';

import { HOUR, plan, startEvening } from './test-evening';

const MINUTE = 60_000;

/** Lina's evening, and its page on two of her phones. */
async function onTwoPhones() {
  const { account, gatherings, host, clock } = await startEvening();
  const { code } = await host.create(plan);
  const openPage = async () => {
    const client = gatherings(account);
    const hub = new GatheringsHub({
      client: async () => client,
      now: () => clock.now,
      identityRevision: () => 0,
      onIdentityChange: () => () => {},
      isSigningIn: () => false,
      isSignedIn: async () => true,
    });
    const frame: HubFrame = {
      screen: 'home',
      isFollowingLink: false,
      me: { ready: true, account: null, name: 'Lina', face: 7 },
      onNavigate: () => {},
      onBusyChange: () => {},
    };
    hub.setFrame(frame);
    hub.mount(null);
    await hub.open(code);
    const device = { shareText: jest.fn(), copyText: jest.fn(), openLink: jest.fn() };
    return { client, hub, steps: new PageActions(hub, device) };
  };
  const hasBegun = async () => Boolean((await host.get(code)).event!.startedAt);
  return { clock, hasBegun, phones: [await openPage(), await openPage()] as const };
}

test.each([
  ['on one phone', 0, 'a line'],
  ['put off on another phone', 1, 'a line'],
  ['started offline, put off on another phone', 1, 'one soon'],
  ['started offline, and still offline when another phone puts it off', 1, 'one later'],
])(
  'an evening that was started too early and then put off counts as not started: %s',
  async (_, place, line) => {
    const { clock, hasBegun, phones } = await onTwoPhones();
    const start = Date.parse(plan.startsAt);
    // The plan starts at 18:00 UTC, so it is 17:00 here and starting is an hour early. The edit
    // below moves the start to 18:30.
    clock.now = start - HOUR;
    const { client } = phones[0];
    const { sessionHeaders } = client;
    // Without these headers, nothing can be sent, as on a phone that is offline.
    if (line !== 'a line') client.sessionHeaders = () => Promise.reject(new Error('no line'));
    await phones[0].steps.startNight();
    client.sessionHeaders = sessionHeaders;
    // In the case 'one soon', this reload sends the start that the phone kept while offline. In
    // 'one later' it is skipped, so the service knows of no start yet when the other phone puts
    // the evening off.
    if (line !== 'one later') await phones[0].hub.reloadPage();
    expect(await hasBegun()).toBe(line !== 'one later');

    await phones[place]!.steps.edit({ startsAt: new Date(start + 30 * MINUTE).toISOString() });
    // Each phone gets several chances to send a start that it may still hold; the last check
    // proves that this has not begun the evening again.
    for (const { hub } of phones) {
      await hub.reloadPage();
      await hub.open(hub.snapshot().selected!.code);
      await hub.reloadPage();
      expect(hub.snapshot().page.nightStarted).toBe(false);
    }
    expect(await hasBegun()).toBe(false);
  },
);

test('an evening that was started offline stays started if putting it off fails', async () => {
  const { clock, hasBegun, phones } = await onTwoPhones();
  const start = Date.parse(plan.startsAt);
  clock.now = start - HOUR;
  const { client, hub, steps } = phones[0];
  const { sessionHeaders } = client;
  client.sessionHeaders = () => Promise.reject(new Error('no line'));
  await steps.startNight();
  // The edit fails while the phone is offline, so it must not discard the start that the phone
  // holds, which still reaches the service below.
  expect(await steps.edit({ startsAt: new Date(start + 30 * MINUTE).toISOString() })).toBe(false);
  client.sessionHeaders = sessionHeaders;
  await hub.open(hub.snapshot().selected!.code);
  await hub.reloadPage();
  expect(await hasBegun()).toBe(true);
});

test('a phone that has not read yet that the evening was put off until tomorrow does not start it', async () => {
  const { clock, hasBegun, phones } = await onTwoPhones();
  clock.now = Date.parse(plan.startsAt);
  const tomorrow = clock.now + 24 * HOUR;
  await phones[0].steps.edit({ startsAt: new Date(tomorrow).toISOString() });
  const { hub, steps } = phones[1];
  // This phone still has the old start, which is right now, yet its request must not begin an
  // evening that is a day away.
  await steps.startNight();
  expect(await hasBegun()).toBe(false);
  await hub.reloadPage();
  await hub.reloadPage();
  expect(hub.snapshot().page.nightStarted).toBe(false);
  clock.now = tomorrow - HOUR;
  await steps.startNight();
  expect(await hasBegun()).toBe(true);
});
