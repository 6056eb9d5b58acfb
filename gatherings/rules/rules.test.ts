/*
 * Checks the rules that decide what an evening's pages show: its stage and main button, head
 * counts and their wording in two languages, the order of gatherings, the invitation text, number
 * fields and the choice of game tables. The cases build plain events, guests and tables, and pass
 * the current time in as a number. Times are offsets from the planned start and end or from
 * `NOON`, which lets a test stand exactly on a boundary or one millisecond before it.
 */
import type { Guest } from '@/contracts/guest';
import { journeyCopy } from '@/gatherings/copy/journey';
import { entryOf, evening, guest, host, HOUR, NOON, table } from '@/gatherings/test-gatherings';

import { headcount, party } from './counts';
import { gatheringGroups, nextGatherings } from './groups';
import { inviteMessage } from './invitation';
import { peopleByAnswer, peopleComing, replyCounts } from './replies';
import { BLANK_REPLY, type ReplyForm, wrongNumbers } from './reply-form';
import { inviteFold, nightIsNear, nuvraStage, stageAction } from './stage';
import {
  gameOpenBlock,
  heldTable,
  initialChoice,
  occasionSetup,
  openTable,
  suggestedGames,
} from './tables';

const START = Date.parse(evening().startsAt);
const END = Date.parse(evening().endsAt);

// For a guest the clock alone turns “before” into “night”; for a host it does not. 'early' is no
// date, yet the evening counts as begun, so the presence of `startedAt` decides. The start belongs
// to the night, and the end already to “after”.
test.each([
  ['before the start', {}, START - 1, 'before', 'before'],
  ['at the start, if the host has not begun it', {}, START, 'night', 'before'],
  ['once the service knows that it has begun', { startedAt: 'early' }, NOON, 'night', 'night'],
  ['closed before the start', { closed: true }, NOON, 'after', 'after'],
  ['at the end', {}, END, 'after', 'after'],
])('the stage of an evening %s', (_when, change, now, forGuest, forHost) => {
  const event = evening(change);
  expect(nuvraStage(event, now, { hosting: false, started: false })).toBe(forGuest);
  expect(nuvraStage(event, now, { hosting: true, started: false })).toBe(forHost);
  // The `started` flag moves a host from “before” to “night” without `startedAt`, but cannot
  // reopen an evening that is over.
  const started = nuvraStage(event, now, { hosting: true, started: true });
  expect(started).toBe(forHost === 'before' ? 'night' : forHost);
});

test('the main button offers what to do next', () => {
  // Each stage below spreads this quiet base, so an assertion shows the effect of just the fields
  // that it changes.
  const host = { hosting: true, replies: 0, near: false, memory: false, rsvpClosed: false };
  const before = { stage: 'before', held: false, ...host } as const;
  const night = { ...before, stage: 'night' } as const;
  const after = { ...before, stage: 'after' } as const;
  expect(stageAction(before)).toBe('send');
  expect(stageAction({ ...before, replies: 1 })).toBe('remind');
  // Closed replies leave nothing to remind of, but they don't keep the host from starting once the
  // night is near.
  expect(stageAction({ ...before, replies: 1, rsvpClosed: true })).toBeNull();
  expect(stageAction({ ...before, near: true, rsvpClosed: true })).toBe('start');
  expect(stageAction({ ...before, hosting: false, near: true })).toBeNull();
  // A held chair matters to a guest, who can sit down; the host gets no button for it.
  expect(stageAction({ ...night, held: true })).toBeNull();
  expect(stageAction({ ...night, hosting: false, held: true })).toBe('sit');
  expect(stageAction(after)).toBeNull();
  expect(stageAction({ ...after, memory: true })).toBe('memory');
  // The two hours before the start include their first millisecond: one earlier gives false,
  // exactly two hours gives true.
  expect([-1, 0].map((late) => nightIsNear(evening(), START - 2 * HOUR + late))).toEqual([
    false,
    true,
  ]);
  expect([START - 1, START].map((now) => inviteFold(evening(), now))).toEqual(['open', 'folded']);
});

test('guests are counted with their company, and of those who come, the host as one person', () => {
  // Those coming are guest 2, who counts as one despite 0 adults, and guest 3 with two kids, which
  // makes 1 + 3 = 4. The host adds one, not four, for a total of 5. The guest who declined counts
  // as one, although the reply says four.
  const guests = [
    { ...host, adults: 4 },
    guest(2, { adults: 0 }),
    guest(3, { kids: 2 }),
    guest(4, { status: 'maybe', adults: 2 }),
    guest(5, { status: 'no', adults: 4 }),
  ];
  expect(peopleComing(guests)).toBe(5);
  expect(peopleByAnswer(guests)).toEqual({ coming: 4, maybe: 2, no: 1 });
  expect(replyCounts(guests)).toEqual({ coming: 2, maybe: 1, no: 1 });
});

// The number of replies is a lower limit: two replies with no adults still make two people.
// Without replies, the adults and kids are ignored. Arabic chooses the noun by the last two
// digits, so 103 takes the plural that 3 takes, while 11 takes the singular.
test.each([
  [{ coming: 0, adults: 3, kids: 1 }, 'Nobody coming yet', 'لسا ما في حدا جاي'],
  [{ coming: 1, adults: 1, kids: 0 }, '1 person coming', 'شخص واحد جاي'],
  [{ coming: 2, adults: 0, kids: 0 }, '2 people coming', 'شخصين جايين'],
  [{ coming: 1, adults: 2, kids: 1 }, '3 people coming · incl. 1 kid', '3 أشخاص جايين · منهم ولد'],
  [{ coming: 5, adults: 11, kids: 0 }, '11 people coming', '11 شخص جايين'],
  [{ coming: 60, adults: 103, kids: 0 }, '103 people coming', '103 أشخاص جايين'],
])('the number of people for %j', (counts, en, ar) => {
  expect(headcount(journeyCopy.en, counts)).toBe(en);
  expect(headcount(journeyCopy.ar, counts)).toBe(ar);
});

test('a reply for one person mentions no company', () => {
  expect(party(journeyCopy.en, { adults: 1, kids: 0 })).toBe('');
  // Two kids without an adult are still company, so the text depends on the total and not on the
  // adults.
  expect(party(journeyCopy.en, { adults: 0, kids: 2 })).toBe('2 people · incl. 2 kids');
});

test('upcoming gatherings are listed soonest first, past ones latest first', () => {
  // `start` is in hours from `NOON`, and each gathering lasts six. The one at -1 is therefore
  // still running, while the one at -6 ends exactly at `NOON` and is already past.
  const at = (code: string, start: number) =>
    entryOf({
      code,
      startsAt: new Date(NOON + start * HOUR).toISOString(),
      endsAt: new Date(NOON + (start + 6) * HOUR).toISOString(),
    });
  const lost = { ...entryOf({ code: 'LOST2222' }), event: null, unavailable: true };
  // An end that can't be parsed as a date puts the entry among the unavailable ones, like one
  // without an event.
  const odd = entryOf({ code: 'LOST3333', endsAt: 'late' });
  const entries = [
    at('LATER222', 9),
    at('PAST2222', -30),
    lost,
    at('TWINB222', 2),
    at('TWINA222', 2),
    at('RUNNING2', -1),
    odd,
    at('ENDED222', -6),
  ];
  const groups = gatheringGroups(entries, NOON);
  const codes = (group: typeof entries) => group.map(({ code }) => code);
  // The twins start together and are passed in as B, A; the expected A, B shows that equal times
  // don't fall back on the order of the input.
  expect(codes(groups.upcoming)).toEqual(['RUNNING2', 'TWINA222', 'TWINB222', 'LATER222']);
  expect(codes(groups.past)).toEqual(['ENDED222', 'PAST2222']);
  expect(codes(groups.unavailable)).toEqual(['LOST2222', 'LOST3333']);
  expect(groups.all).toHaveLength(8);
});

test('on a day with several visits, the list begins with the one where the user is', () => {
  // Visits last twelve hours here, so several can run at once. Without a status, the user has been
  // asked but hasn't replied.
  const visit = (code: string, start: number, status?: Guest['status'], more = {}) =>
    entryOf({
      code,
      startsAt: new Date(NOON + start * HOUR).toISOString(),
      endsAt: new Date(NOON + (start + 12) * HOUR).toISOString(),
      guests: status ? [guest(2, { status })] : [],
      myGuestId: guest(2).id,
      ...more,
    });
  const shown = (...entries: ReturnType<typeof visit>[]) =>
    nextGatherings(gatheringGroups(entries, NOON).upcoming, NOON).map(({ code }) => code);

  const coffee = visit('COFFEE22', -4, 'coming');
  const grandma = visit('GRANDMA2', -2, 'coming');
  const own = { isHost: true };
  const soon = visit('SUPPER22', 3, 'coming');
  // Of the visits that have begun, the latest comes first: -0.25, -2, then -4 hours. The one still
  // to come follows them.
  expect(shown(coffee, soon, grandma, visit('OURS2222', -0.25, 'coming', own))).toEqual([
    'OURS2222',
    'GRANDMA2',
    'COFFEE22',
    'SUPPER22',
  ]);
  // The host has begun before the planned time.
  const early = { ...own, startedAt: new Date(NOON).toISOString() };
  // Planned for an hour from now but begun at `NOON`, this one counts as running and passes the
  // coffee of four hours ago.
  expect(shown(coffee, visit('OURS2222', 1, 'coming', early))).toEqual(['OURS2222', 'COFFEE22']);
  // A host stays at home, whatever the others have begun since.
  const later = [visit('ASKED222', -1), visit('CLOSED22', -1, 'coming', { closed: true })];
  // The host's own evening began at -3, before the others, and still leads. The declined visit is
  // left out, although it started last.
  expect(
    shown(visit('NEVER222', -0.5, 'no'), ...later, visit('OURS2222', -3, 'coming', own)),
  ).toEqual(['OURS2222', 'ASKED222', 'CLOSED22']);
});

// Gatherings start two hours apart, from `start` on. In the first row they begin at 1, 3, 5 and 7:
// the declined one at 1 leads, the one at 3 is skipped, and the list ends with the first accepted
// one at 5.
test.each([
  ['a declined one', ['no', 'no', 'coming', 'coming'], 1, [0, 2]],
  ['a declined one that has begun', ['no', 'coming', 'coming'], -1, [0, 1]],
  ['a lunch that still runs and a declined one', ['coming', 'no', 'maybe'], -1, [0, 2]],
  ['nothing but declined ones', ['no', 'no'], 1, [0]],
] as const)(
  'home shows a declined gathering only in first place: %s',
  (_what, replies, start, shown) => {
    const upcoming = replies.map((status, place) => {
      const startsAt = new Date(NOON + (start + 2 * place) * HOUR).toISOString();
      return entryOf({ startsAt, guests: [guest(2, { status })], myGuestId: guest(2).id });
    });
    const next = nextGatherings(upcoming, NOON);
    // `indexOf` compares by identity, so the result must hold the entries themselves; a copy would
    // give -1.
    expect(next.map((entry) => upcoming.indexOf(entry))).toEqual(shown);
  },
);

test('an invitation keeps special characters in names, and takes only links for guests', () => {
  const url = 'https://lumora.test/s/ABCD2345';
  const text = '{name}\n{when}\n{url}';
  // In a replacement string, `$&` would insert the matched placeholder, and a second pass would
  // fill the {url} inside the name. Both must survive as typed, while the blanks around the name
  // go.
  expect(inviteMessage(text, { name: ' $& {url} ', when: 'today', url })).toBe(
    `$& {url}\ntoday\n${url}`,
  );
  for (const bad of ['/', '?host=1', '#token']) {
    expect(() => inviteMessage(text, { name: '', when: '', url: url + bad })).toThrow(
      'not_a_guest_link',
    );
  }
  // These codes break the format one way each: the letter O, the digit 1, lower case, and seven
  // characters instead of eight.
  for (const code of ['ABCDO345', 'ABCD1345', 'abcd2345', 'ABCD234']) {
    const link = `https://lumora.test/s/${code}`;
    expect(() => inviteMessage(text, { name: '', when: '', url: link })).toThrow();
  }
});

test('a number is marked if the reply cannot be sent with it', () => {
  const marked = (change: Partial<ReplyForm>) => wrongNumbers({ ...BLANK_REPLY, ...change });
  expect(marked({})).toEqual([]);
  expect(marked({ adults: '' })).toEqual(['adults']);
  expect(marked({ adults: '', kids: '2' })).toEqual([]);
  expect(marked({ adults: '', status: 'no' })).toEqual([]);
  expect(marked({ kids: '31' })).toEqual(['kids']);
});

describe('tables', () => {
  const cards = occasionSetup('cards')!;
  const over = table({ phase: 'finished' });
  const tarneeb = table({ game: 'tarneeb', phase: 'prompt' });

  test('an open table is offered again only if the user sits there or can sit down', () => {
    // The game of a table that is still open goes before the usual choice; a finished table
    // doesn't count, which leaves trix.
    expect(initialChoice(cards, [over, tarneeb])).toBe('tarneeb');
    expect(initialChoice(cards, [over])).toBe('trix');
    expect(openTable([over], 'trix')).toBeNull();
    // The user has no chair at these tables, and can open another one.
    const theirs = table({ phase: 'voting', playerCount: 4, mine: false });
    expect(openTable([theirs], 'trix')).toBeNull();
    // The phase is set to the lobby, so only the lack of a chair can rule these out. One player
    // and three reserved chairs fill a table just as four players do.
    for (const full of [{ playerCount: 4 }, { playerCount: 1, held: 3 }])
      expect(openTable([{ ...theirs, ...full, phase: 'lobby' }], 'trix')).toBeNull();
    // A table with a chair left is found behind one without, and a table where the user sits is
    // offered even when it is full and the game has begun.
    for (const own of [table({ mine: false }), { ...theirs, mine: true }])
      expect(openTable([theirs, own], 'trix')).toBe(own);
    expect(occasionSetup('bbq')).toBeNull();
  });

  test('a chair is reserved only for a guest who is coming', () => {
    const mine = table({ mine: true });
    const coming = { hosting: false, coming: true, ended: false };
    expect(heldTable([table(), mine], coming)).toBe(mine);
    expect(heldTable([{ ...mine, phase: 'prompt' }], coming)).toBeNull();
    // Each change breaks one condition and leaves the others met, so any of the three is enough to
    // give up the chair.
    for (const change of [{ hosting: true }, { coming: false }, { ended: true }]) {
      expect(heldTable([mine], { ...coming, ...change })).toBeNull();
    }
  });

  // A guest can still enter a table that exists, which is what `roomCode` stands for. The host's
  // token or `isHost` lifts the block too, each without the other.
  test('only the host can open a new table', () => {
    const asked = { game: 'trix', isHost: false };
    expect(gameOpenBlock(asked)).toBe('host_only');
    expect(gameOpenBlock({ ...asked, roomCode: table().code })).toBeNull();
    expect(gameOpenBlock({ ...asked, hostToken: 'secret' })).toBeNull();
    expect(gameOpenBlock({ ...asked, isHost: true })).toBeNull();
  });

  // The table pins just the first suggestion. Eleven people get the same one as ten, so a larger
  // group is not left without a game.
  test.each([
    [2, 'xo'],
    [3, 'color-cards'],
    [4, 'tarneeb'],
    [10, 'who'],
    [11, 'who'],
  ])('the first suggestion for %i people is %s', (people, game) =>
    expect(suggestedGames(people)[0]).toBe(game),
  );
});
