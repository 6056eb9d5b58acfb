/*
 * Runs `TableReporter` against a fake phone whose clock, permission, network and tables are
 * changed through `state`. Most tests call `planChecks` first, because `check` looks only at the
 * evenings stored by it. Each `start()` makes a new reporter on the same store, so two of them
 * share only what was written there, as before and after the app is ended.
 */
import { InvitationError } from '@/account/invitation-error';
import type { Gathering } from '@/contracts/gathering';
import { entryOf, guest, HOUR, table } from '@/gatherings/test-gatherings';
import { MemoryStore } from '@/platform/memory-store';

import type { LiveGame } from './live-games';
import { TableReporter } from './table-reporter';

const me = guest(2);
const coming = { guests: [me], myGuestId: me.id };
const START = Date.parse(entryOf().event!.startsAt);

/**
 * By default it is an hour after the start, the user is among the guests and one table, `A`, is
 * open.
 */
function phone(change: Partial<Gathering> = {}) {
  const state = {
    now: START + HOUR,
    allowed: true,
    entry: entryOf({ ...coming, ...change }),
    games: [table({ code: 'A' })],
    online: true,
    isRead: true,
  };
  // Looks at `online` on each call, so a test can cut the network between two checks.
  const reading = async <T>(value: T) => {
    if (!state.online) throw new Error('offline');
    return value;
  };
  const client = {
    get: jest.fn(() => reading(state.entry)),
    games: () => reading({ games: state.games, ended: false }),
    // A getter, so that it follows `state` at the moment of reading. Null means that no gatherings
    // have been read since the app started.
    get latestEntries() {
      return state.isRead ? [state.entry] : null;
    },
  };
  const store = new MemoryStore();
  const notify = jest.fn<Promise<void>, [readonly { body: string }[]]>(async () => undefined);
  const plan = jest.fn(async () => undefined);
  /** Android may have ended the app since the last check. */
  const start = () =>
    new TableReporter({
      open: async () => store,
      client: async () => client,
      now: () => state.now,
      allowed: async () => state.allowed,
      notify,
      plan,
    });
  // Flattens the calls, their arguments and their lists of notices into one list of texts.
  // `report` also calls `notify` with an empty list, which adds nothing here.
  const reported = () => notify.mock.calls.flat(2).map(({ body }) => body);
  return { state, client, store, plan, start, reported };
}

test('a table that opens while the phone is dark is reported once, also if the app was ended', async () => {
  const { state, start, reported } = phone();
  const reporter = start();
  reporter.markSeen([table({ code: 'PLAYED' })]);
  await reporter.planChecks('en');
  await start().check();
  expect(reported()).toEqual([expect.stringMatching(/Trix.*Cards at ours/)]);

  // `A` became known in the first check and `PLAYED` through `markSeen` and `planChecks`, so only
  // `B` is news. The check after that finds all three known.
  state.games.push(table({ code: 'PLAYED' }), table({ code: 'B', game: 'xo' }));
  await start().check();
  await start().check();
  expect(reported()).toEqual([expect.anything(), expect.stringContaining('Tic-tac-toe')]);
});

test('a table that the user has just left is no news, even if the app was only opened for it', async () => {
  const { state, start, reported } = phone();
  await start().planChecks('en');
  // Without entries `planChecks` still stores the seen codes, but leaves the stored evenings and
  // the plan as they were. The check therefore does run, and stays silent because the table is
  // known.
  state.isRead = false;
  const reporter = start();
  reporter.markSeen(state.games);
  await reporter.planChecks('en');
  await start().check();
  expect(reported()).toEqual([]);
});

test('what the home page has listed or reported is not reported in the background, nor the reverse', async () => {
  const { state, start, reported } = phone();
  const found = (roomCode: string): LiveGame => ({
    roomCode,
    nuvraCode: 'ABCD2345',
    nuvraName: 'Cards at ours',
    game: 'trix',
    phase: 'lobby',
    playerCount: 1,
    isHost: false,
    startsAt: state.entry.event!.startsAt,
  });
  const reporter = start();
  // `LISTED` is only in the first list, so it becomes known without a notice.
  await reporter.report([found('LISTED'), found('FRESH')], [found('FRESH')], 'en');
  expect(reported()).toHaveLength(1);
  await reporter.planChecks('en');
  // Two of these three codes are stored already, so `LATER` alone raises the count from one to
  // two.
  state.games = ['LISTED', 'FRESH', 'LATER'].map((code) => table({ code }));
  await reporter.check();
  expect(reported()).toHaveLength(2);
  // The page calls `LATER` news, but `report` drops it because its code was stored by the check.
  await reporter.report([found('LATER')], [found('LATER')], 'en');
  expect(reported()).toHaveLength(2);
});

// Each row gives a change to the gathering, the present time and the minutes to plan, null for no
// check. Three hours before the start the wait is 180 minutes. Once the evening has begun the
// difference is zero or negative, so the shortest pause of 15 wins.
test.each([
  ['every quarter of an hour while the evening goes on', {}, START + HOUR, 15],
  ['first when it begins', {}, START - 3 * HOUR, 180],
  [
    'every quarter of an hour once the host has begun early',
    { startedAt: new Date(START - 2 * HOUR).toISOString() },
    START - HOUR,
    15,
  ],
  ['not for a host', { isHost: true }, START + HOUR, null],
  ['not for those who do not come', { guests: [{ ...me, status: 'no' as const }] }, START, null],
  ['not once it is over', {}, START + 24 * HOUR, null],
])('Android checks %s', async (_, change, now, minutes) => {
  const { state, client, plan, start } = phone(change);
  state.now = now;
  await start().planChecks('en');
  expect(plan).toHaveBeenLastCalledWith(minutes);
  await start().check();
  expect(plan).toHaveBeenLastCalledWith(minutes);
  // Only evenings that have begun are read: a wait of 180 minutes or an empty plan means no
  // request.
  expect(client.get).toHaveBeenCalledTimes(minutes === 15 ? 1 : 0);
});

test('the checks end with the evening, with its cancellation and with the permission', async () => {
  const { state, plan, start } = phone();
  await start().planChecks('en');
  // A failed read is no cancellation: the evening is kept and looked at again after 15 minutes.
  state.online = false;
  await start().check();
  expect(plan).toHaveBeenLastCalledWith(15);
  // Still offline, so it is the stored end of the evening that drops it.
  state.now = START + 24 * HOUR;
  await start().check();
  expect(plan).toHaveBeenLastCalledWith(null);

  const closed = phone();
  await closed.start().planChecks('en');
  closed.state.entry = entryOf({ ...coming, closed: true });
  await closed.start().check();
  expect(closed.plan).toHaveBeenLastCalledWith(null);

  const deleted = phone();
  await deleted.start().planChecks('en');
  // Unlike being offline, this error says that the gathering is gone, so it is not kept until its
  // planned end.
  deleted.client.get.mockRejectedValue(new InvitationError('http', 404, 'not_found'));
  await deleted.start().check();
  expect(deleted.plan).toHaveBeenLastCalledWith(null);

  const refused = phone();
  await refused.start().planChecks('en');
  refused.state.allowed = false;
  await refused.start().check();
  expect(refused.plan).toHaveBeenLastCalledWith(null);
  expect(refused.client.get).not.toHaveBeenCalled();
});

test('a phone that cannot store what it has reported stays silent instead of repeating itself', async () => {
  const { store, start, reported } = phone();
  await start().planChecks('en');
  // `report` stores the codes before it notifies, so a failed write must keep it from reaching
  // `notify`.
  store.set = async () => Promise.reject(new Error('full'));
  await start()
    .check()
    .catch(() => undefined);
  expect(reported()).toEqual([]);
});
