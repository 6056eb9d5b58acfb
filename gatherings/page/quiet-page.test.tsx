/*
 * Runs the whole connected page against a test service and counts how often it is drawn while the
 * answers stay the same. The page loads for 30 seconds, then the counters are cleared and two more
 * minutes pass. The page must go on asking the service without drawing itself for each answer.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { AppState } from 'react-native';

import { InvitationClient } from '@/account/gatherings/client';
import { connection } from '@/account/gatherings/connection';
import { flushPromises, TestService } from '@/account/test-service';
import { ConnectedGatherings } from '@/gatherings/ConnectedGatherings';
import { GuestFace } from '@/gatherings/kit/GuestFace';
import { evening, guest, host, HOUR, NOON, table } from '@/gatherings/test-gatherings';
import { MemoryStore } from '@/platform/memory-store';

jest.mock('@/account/gatherings/connection');
// The rest of the module stays real. The face becomes a mock that draws nothing, so that its calls
// can be counted.
jest.mock('@/gatherings/kit/GuestFace', () => ({
  ...jest.requireActual('@/gatherings/kit/GuestFace'),
  GuestFace: jest.fn(() => null),
}));
// These need a phone, which tests do not have.
jest.mock('@/gatherings/kit/DatePicker', () => ({ DatePicker: () => null }));
jest.mock('@/games/share/export-image', () => ({}));
jest.mock('@/gatherings/games/notices', () => ({ noticeAllowed: async () => false }));

beforeEach(() => {
  AppState.currentState = 'active';
  // `setImmediate` stays real, so that waiting on it still works while the clock is under the
  // test's control.
  jest.useFakeTimers({ now: NOON, doNotFake: ['setImmediate'] });
});
afterEach(() => void jest.useRealTimers());

const me = guest(2);
/**
 * The host, the user and guests 3 to 32 make 32 people, enough for needless drawing of the list to
 * show in the count.
 */
const wedding = [host, me, ...Array.from({ length: 30 }, (_, place) => guest(place + 3))];
const at = (hours: number) => new Date(NOON + hours * HOUR).toISOString();
const memory = {
  name: 'Cards at ours',
  startsAt: at(-8),
  timezone: 'Asia/Amman',
  faces: wedding.map(({ name, avatarId }) => ({ name, avatarId })),
  star: null,
  topGame: null,
  games: 0,
};
const night = { rows: [], standings: [], pending: [], ended: false, memory };

// The second value is the start in hours from now, and the evening lasts six. So -1 ends in five
// hours, and -8 ended two hours ago.
test.each([
  ['before the evening', 8, 'first'],
  ['during the evening', -1, 'first'],
  ['after the evening', -8, 'first'],
  ['with a service that names no versions', -8, ''],
])(
  'while nothing changes, the page is drawn only once a minute: %s',
  async (_when, start, version) => {
    const event = evening({
      guests: wedding,
      myGuestId: me.id,
      startsAt: at(start),
      endsAt: at(start + 6),
    });
    const path = `/api/nuvra/${event.code}`;
    // If the case has a version, the gathering carries it, and a request that names it as known
    // gets back only the code and the version.
    const service = new TestService({
      [`GET ${path}`]: [200, { ...event, ...(version && { version }) }],
      [`GET ${path}?known=${version}`]: [200, { code: event.code, version }],
      [`GET ${path}/games`]: [200, { games: [table({ mine: true })], ended: false }],
      [`GET ${path}/night`]: [200, night],
    });
    const origin = 'https://lumora.test';
    // The store already lists the gathering, as on a phone that has opened it before.
    const store = new MemoryStore(new Map([['index', JSON.stringify([event.code])]]));
    const client = new InvitationClient(origin, origin, store, () => me.id, service.transport);
    jest.mocked(connection).mockResolvedValue(client);
    const onRender = jest.fn();
    const nothing = () => {};
    render(
      <Profiler id="page" onRender={onRender}>
        <ConnectedGatherings
          createBackRequest={0}
          lang="en"
          onBusyChange={nothing}
          onCreateStep={nothing}
          onGuest={nothing}
          onNavigate={nothing}
          onOpenCodeHandled={nothing}
          onOpenGame={nothing}
          onPlay={nothing}
          onScoreboard={nothing}
          onWaitingCode={nothing}
          onAutoJoinHandled={nothing}
          openCode={event.code}
          screen="invite"
          waitingCode={null}
        />
      </Profiler>,
    );
    // Goes second by second, so that answers arrive between the timers. One jump of 120 seconds
    // would fire the timers before any promise could settle.
    const pass = async (seconds: number) => {
      for (let second = 0; second < seconds; second += 1) {
        await act(async () => {
          jest.advanceTimersByTime(1000);
          await flushPromises();
        });
      }
    };
    await pass(30);
    expect(screen.getByText(event.name)).toBeOnTheScreen();

    // What was drawn during loading must not count.
    onRender.mockClear();
    service.asked();
    jest.mocked(GuestFace).mockClear();
    await pass(120);
    // At least 24 requests in 120 seconds is one every five seconds on average, which proves that
    // the page has not become quiet by no longer asking. Four renders leave two for each minute.
    expect(service.asked().length).toBeGreaterThanOrEqual(24);
    expect(onRender.mock.calls.length).toBeLessThanOrEqual(4);
    // Only the few faces on the card are drawn with it.
    expect(jest.mocked(GuestFace).mock.calls.length).toBeLessThan(wedding.length);
  },
);
