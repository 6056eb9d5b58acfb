/*
 * Plays whole games on a simulated phone and checks which gathering is sent their results. A test
 * sets the gatherings, the clock or the answer of the service on the phone, drives the score book,
 * and waits with settle until pending work is done before it reads phone.posts. Each post is a
 * pair of gathering code and result, and refused attempts are listed too. Games are usually begun
 * in one opening of the book and finished in another, so what must survive goes through the
 * phone's store.
 */
import type { GatheringEntry } from '@/account/gatherings/records';
import { InvitationError } from '@/account/invitation-error';
import type { Gathering } from '@/contracts/gathering';
import { readGameHistory } from '@/games/history/game-history';
import { entryOf, guest } from '@/gatherings/test-gatherings';
import { ScoreBook, type ScoreBookOpening } from '@/scorebook/controller/score-book';
import { free, Phone, record, settle, sheetOf } from '@/scorebook/controller/test-phone';
import { after, AT, played, setupFor } from '@/scorebook/engine/test-sheets';

// Timers stand still, but these three stay real so that awaited work can still go on.
jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] });

describe('the evening of a game', () => {
  /** Opens the score book, plays the open game or a rematch to its end, and keeps the result. */
  async function finish(phone: Phone, visit?: Partial<ScoreBookOpening>, rematch = false) {
    const book = await phone.open(visit);
    if (rematch) await book.rematch();
    else book.resume(book.snapshot().open[0].id);
    // The order matters: a round has to be recorded before the game can be ended with a result,
    // and the result is kept only after that. The first side has 5 points and the second 8.
    await record(book, 5, 8);
    await book.endEarly();
    await book.keep();
    await settle();
    return book;
  }

  // Leaves behind a game that has started but has no rounds, in a closed book. The options are
  // those of the opening in which it was started, so a test can finish it from another page.
  async function begun(visit?: Partial<ScoreBookOpening>): Promise<Phone> {
    const phone = new Phone();
    const book = await phone.playing('other', { mode: 'teams' }, visit);
    book.close();
    await settle();
    return phone;
  }

  // With this page and no list of gatherings, the tests about sending do not depend on how an
  // evening is found.
  const evening = { gathering: 'EVENING1' };
  const codes = ({ posts }: Phone) => posts.map(([code]) => code);

  const HOUR = 3_600_000;
  const [amal, basel] = [guest(1, { name: 'Amal', isHost: true }), guest(2, { name: 'Basel' })];

  /** A gathering that begins this many hours before the game ends. The user is its host. */
  function visit(code: string, hours: number, change: Partial<Gathering> = {}): GatheringEntry {
    // Counts hours from AT, with negative numbers before it. Every visit lasts 12 hours: with 2,
    // it starts 2 hours before AT and ends 10 hours after; with −20, it starts 20 hours after AT.
    const at = (since: number) => new Date(Date.parse(AT) + since * HOUR).toISOString();
    const guests = [amal, basel];
    const times = { startsAt: at(-hours), endsAt: at(12 - hours) };
    // The change comes last, so that a case can replace the guests, the host or the times.
    return entryOf({ code, ...times, isHost: true, myGuestId: amal.id, guests, ...change });
  }

  const tonight = visit('TONIGHT1', 2);
  // Began 170 hours before AT and ended 158 hours before it, so it can matter only as the page
  // from which the book was opened.
  const lastWeek = visit('LASTWEEK', 7 * 24 + 2);
  const asGuest = { isHost: false, myGuestId: basel.id };
  const [onPage, fromHome] = [(gathering: string) => ({ gathering }), {}];

  // A row holds the gatherings, the page at the start and at the end of the game, and the codes
  // expected. The cases turn on an hour: visits begun 6 and 2 hours ago give the later one, but
  // one begun half an hour ago counts only from its own page. The page of an older visit loses if
  // the next began 6 hours after it, as with LUNCH222, and wins if only half an hour lies between
  // them, as with TONIGHT2.
  test.each<[string, GatheringEntry[], [object, object], string[]]>([
    ['opened from home', [tonight, lastWeek], [fromHome, fromHome], ['TONIGHT1']],
    [
      'left open last week',
      [tonight, lastWeek],
      [onPage('LASTWEEK'), onPage('LASTWEEK')],
      ['TONIGHT1'],
    ],
    [
      'opened from the page of a later day',
      [tonight, visit('TOMORROW', -20)],
      [onPage('TOMORROW'), fromHome],
      ['TONIGHT1'],
    ],
    [
      'played after a visit in the afternoon',
      [tonight, visit('COFFEE22', 6)],
      [fromHome, fromHome],
      ['TONIGHT1'],
    ],
    [
      'played by a guest and the host',
      [visit('TONIGHT1', 2, asGuest)],
      [fromHome, fromHome],
      ['TONIGHT1'],
    ],
    [
      'played by two of three namesakes',
      [
        visit('TONIGHT1', 2, {
          guests: [guest(3, { name: 'Amal' }), guest(4, { name: 'AMAL' }), basel],
        }),
      ],
      [fromHome, fromHome],
      ['TONIGHT1'],
    ],
    [
      'played at home, with nobody else from the evening',
      [visit('TONIGHT1', 2, { guests: [amal, guest(3)] })],
      [fromHome, fromHome],
      [],
    ],
    [
      'played at home, by somebody who has not come',
      [
        visit('TONIGHT1', 2, {
          ...asGuest,
          guests: [amal, { ...basel, status: 'maybe' }, guest(3, { name: 'Carla' })],
        }),
      ],
      [fromHome, fromHome],
      [],
    ],
    [
      'played after the host has closed the evening',
      [visit('TONIGHT1', 2, { closed: true })],
      [fromHome, fromHome],
      [],
    ],
    [
      'played at the second visit of the day, in a book opened from the page of the first',
      [tonight, visit('LUNCH222', 8)],
      [onPage('LUNCH222'), onPage('LUNCH222')],
      ['TONIGHT1'],
    ],
    [
      'played while the guests have not gone on to the next visit',
      [tonight, visit('SUPPER22', 0.5)],
      [fromHome, fromHome],
      ['TONIGHT1'],
    ],
    [
      'opened from the page of a visit that has just begun',
      [tonight, visit('SUPPER22', 0.5)],
      [onPage('SUPPER22'), fromHome],
      ['SUPPER22'],
    ],
    [
      'opened from the page of one of two evenings at once',
      [tonight, visit('TONIGHT2', 1.5)],
      [onPage('TONIGHT1'), fromHome],
      ['TONIGHT1'],
    ],
    [
      'played by a couple who have replied together, and another guest',
      [
        visit('TONIGHT1', 2, {
          guests: [guest(3, { name: 'Basel & Amal' }), guest(4, { name: 'Carla' })],
        }),
      ],
      [fromHome, fromHome],
      ['TONIGHT1'],
    ],
    [
      'played at home by a couple who have replied together',
      [visit('TONIGHT1', 2, { guests: [guest(3, { name: 'Basel & Amal' }), guest(4)] })],
      [fromHome, fromHome],
      [],
    ],
    ['played before any evening begins', [visit('TONIGHT1', -1)], [fromHome, fromHome], []],
    ['opened from a page, without an evening', [], [onPage('LASTWEEK'), fromHome], ['LASTWEEK']],
    [
      'resumed from another page, without an evening',
      [],
      [onPage('LASTWEEK'), onPage('TONIGHT1')],
      ['TONIGHT1'],
    ],
    [
      'played with a friend who has not replied, on the second day of the visit',
      [visit('TONIGHT1', 26, { guests: [amal] })],
      [onPage('TONIGHT1'), onPage('TONIGHT1')],
      ['TONIGHT1'],
    ],
    [
      'played at home, in a book opened from the invitation of last week',
      [lastWeek],
      [onPage('LASTWEEK'), onPage('LASTWEEK')],
      [],
    ],
  ])(
    'is the one at which its last round is played: %s',
    async (_, gatherings, [first, last], expected) => {
      const phone = await begun(first);
      // Set only after the game has begun, so the evening cannot have been chosen from this list
      // at the start.
      phone.gatherings = gatherings;
      await finish(phone, last);
      expect(codes(phone)).toEqual(expected);
    },
  );

  // A number at the end of a name may tell namesakes apart or belong to the reply itself, and both
  // must match. Two of the names begin with the Arabic letter that also means "and", but each is
  // the name of one person and must not be split. The flower has no letters at all to compare.
  test.each([
    ['محمد 2', ['محمد', 'محمد']],
    ['محمد 2', ['محمد 2']],
    ['Lina 2', ['Lina', 'Lina 2 & Karim']],
    ['والدة أحمد', ['والدة أحمد']],
    ['ونيس', ['ونيس']],
    ['🌸', ['🌸']],
    ['🌸 2', ['🌸', '🌸']],
  ])(
    'is found for a game of two, opened from home: the user and %s of %j',
    async (name, replies) => {
      const phone = new Phone();
      // The replies are numbered from 2, because guest 1 is the user.
      const guests = [amal, ...replies.map((reply, place) => guest(place + 2, { name: reply }))];
      phone.gatherings = [visit('TONIGHT1', 2, { guests })];
      const book = await phone.open();
      // With two players, one of them the user, the evening can be recognised only by the name of
      // the other.
      const setup = setupFor('other', { mode: 'solo', players: 2 });
      const [owner, other] = setup.players;
      book.changeSetup({
        ...setup,
        players: [
          { ...owner!, me: true },
          { ...other!, name },
        ],
      });
      await book.play();
      await record(book, 5, 8);
      await book.endEarly();
      await book.keep();
      await settle();
      expect(codes(phone)).toEqual(['TONIGHT1']);
    },
  );

  test('is that of a rematch only while it goes on', async () => {
    const phone = await begun(onPage('TONIGHT1'));
    phone.gatherings = [tonight];
    (await finish(phone)).close();
    await settle();
    (await finish(phone, {}, true)).close();
    await settle();
    expect(codes(phone)).toEqual(['TONIGHT1', 'TONIGHT1']);
    // The evening now began 26 hours ago and ended 14 hours ago. Opened from home, the second
    // rematch adds no post, although the table above expects one for a visit of the same age when
    // the book is opened from its page.
    phone.now += 24 * HOUR;
    await finish(phone, {}, true);
    expect(phone.posts).toHaveLength(2);
  });

  test('is found when the phone is connected again, by the time of the game and the clock of the service', async () => {
    const phone = await begun();
    // Without a list, the evening cannot be chosen yet. The result has to wait, and the book says
    // that it is behind.
    phone.gatherings = null;
    // The clock of the phone is a day behind, so the game that it dates at AT really ended 24
    // hours later.
    phone.slow = 24 * HOUR;
    await finish(phone);
    expect([phone.posts, phone.running.snapshot().isBehind]).toEqual([[], true]);
    phone.now += 20 * HOUR;
    // Each wrong clock would give another answer. By the phone's own time, the game ended during
    // TONIGHT1. The phone is connected again 44 hours after AT in real time, when NEXTWEEK has
    // been going on for 2 hours. The game itself really ended 24 hours after AT, 2 hours into
    // TOMORROW.
    phone.gatherings = [tonight, visit('TOMORROW', -22), visit('NEXTWEEK', -42)];
    await phone.restart();
    expect(codes(phone)).toEqual(['TOMORROW']);
  });

  test('stays the same when it is closed before the players keep the result, or when they correct it later', async () => {
    const phone = await begun();
    phone.gatherings = [tonight];
    await end(phone);
    await settle();
    // The evening was settled when the game ended, while it was still open. Neither its closing
    // nor a new visit that begins at AT may change that afterwards.
    phone.gatherings = [visit('TONIGHT1', 2, { closed: true }), visit('NEXT2222', 0)];
    await phone.restart();
    expect(codes(phone)).toEqual(['TONIGHT1']);

    const book = await phone.open(onPage('NEXT2222'));
    book.resume(book.snapshot().open[0].id);
    // The game is corrected twice but kept once, so only one more post is expected, and it goes to
    // the first evening although the book was opened from the page of another.
    for (const points of [1, 2]) {
      await book.reopen();
      await record(book, points, 2);
      await book.endEarly();
    }
    await book.keep();
    await settle();
    expect(codes(phone)).toEqual(['TONIGHT1', 'TONIGHT1']);
  });

  test('is found anew for what an earlier version has not sent yet, and stays for what it has', async () => {
    const phone = await begun(onPage('LASTWEEK'));
    await end(phone);
    await settle();
    const key = 'score-sheet.evenings.v1';
    const [{ sheet, result }] = JSON.parse(phone.store.entries.get(key)!);
    // A record in this shape has the code of a page, which is not necessarily where the game was
    // played, and a flag that tells whether the result has gone out.
    const old = { sheet, gathering: 'LASTWEEK', result, keptAt: phone.now };
    phone.gatherings = [tonight];
    // Not sent yet, so the code of last week is given up for the evening that fits the time of the
    // game.
    phone.store.entries.set(key, JSON.stringify([{ ...old, sent: false }]));
    await phone.restart();
    expect(codes(phone)).toEqual(['TONIGHT1']);

    // Already sent, so a corrected result must follow the first one to LASTWEEK, even though only
    // TONIGHT1 is in the list.
    phone.store.entries.set(key, JSON.stringify([{ ...old, sent: true }]));
    await phone.restart();
    const book = await phone.open();
    book.resume(sheet);
    await book.reopen();
    await book.endEarly();
    await book.keep();
    await settle();
    expect(codes(phone)).toEqual(['TONIGHT1', 'LASTWEEK']);
  });

  // The user is known by their own reply and not by name, so "Mum" still fits. In the second case
  // the other known player is named in that same reply, which does not count as meeting another
  // guest.
  test.each([
    ['with another guest', [{ ...amal, name: 'Mum' }, basel], ['TONIGHT1']],
    ['at home with their partner', [{ ...amal, name: 'Mum & Basel' }, guest(3)], []],
  ])(
    'is found by the user, who bears another name there, in a game that an earlier version has begun: %s',
    async (_, guests, expected) => {
      const phone = new Phone();
      const book = await phone.open(onPage('LASTWEEK'));
      const setup = setupFor('other', { mode: 'teams' });
      const [owner, ...others] = setup.players;
      book.changeSetup({ ...setup, players: [{ ...owner!, me: true }, ...others] });
      await book.play();
      book.close();
      await settle();
      const key = 'score-sheet.evenings.v1';
      // Takes out the note of which player is the user and clears the gathering, so that the
      // evening has to be found without either.
      const [{ me, ...old }] = JSON.parse(phone.store.entries.get(key)!);
      phone.store.entries.set(key, JSON.stringify([{ ...old, gathering: null }]));
      phone.gatherings = [visit('TONIGHT1', 2, { guests })];
      await phone.restart();
      await finish(phone);
      expect(codes(phone)).toEqual(expected);
    },
  );

  /** Plays a round, and ends the game this many hours later without another one. */
  async function endLater(
    hours: number,
    gatherings: GatheringEntry[],
    [first, last]: [object, object],
  ): Promise<Phone> {
    const phone = new Phone();
    const book = await phone.playing('other', { mode: 'teams' }, first);
    await record(book, 5, 8);
    book.close();
    await settle();
    // The clock moves between the last round and the end of the game, which sets the two times
    // apart. Only then does the phone get its gatherings.
    phone.now += hours * HOUR;
    phone.gatherings = gatherings;
    const later = await phone.open(last);
    later.resume(later.snapshot().open[0].id);
    await later.endEarly();
    await later.keep();
    await settle();
    return phone;
  }

  const nextMorning = 11;
  test.each([
    ['the next morning', nextMorning, [visit('TONIGHT1', 2)], ['TONIGHT1']],
    ['a week later', 7 * 24, [visit('TONIGHT1', 2)], ['TONIGHT1']],
    ['the next morning, if it was played at home', nextMorning, [], []],
    ['a week later, if it was played at home', 7 * 24, [], []],
  ])(
    'is no other one if the game is ended at the next visit, to clear it away: %s',
    async (_, hours, then, expected) => {
      // Begins 2 hours before the game is ended, whatever the delay: with 11 hours it starts 9
      // hours after the last round. It would be chosen if the time of ending counted.
      const gatherings = [...then, visit('NEXT2222', 2 - hours)];
      const phone = await endLater(hours, gatherings, [fromHome, onPage('NEXT2222')]);
      // The result bears the time of the last round, not the time at which somebody ended the
      // game.
      const playedAt = new Date(phone.now - hours * HOUR).toISOString();
      expect(phone.posts.map(([code, { finishedAt }]) => [code, finishedAt])).toEqual(
        expected.map((code) => [code, playedAt]),
      );
    },
  );

  // Only the user has replied, so no name of another player can point to the evening.
  const withoutReply = { guests: [amal] };
  // The page at the end is TONIGHT1 in each row, but the last round was an hour earlier. Where the
  // evening began half an hour after that round, its page must not draw the game to it: the result
  // goes to the earlier visit, or nowhere.
  test.each<[string, GatheringEntry[], object, string[]]>([
    ['at this evening', [visit('TONIGHT1', 2, withoutReply)], fromHome, ['TONIGHT1']],
    [
      'at this evening, in a book opened from the page of an earlier visit',
      [visit('TONIGHT1', 2, withoutReply), visit('COFFEE22', 6, withoutReply)],
      onPage('COFFEE22'),
      ['TONIGHT1'],
    ],
    ['at home, just before it', [visit('TONIGHT1', -0.5, withoutReply)], fromHome, []],
    [
      'at an earlier visit of the day, in a book opened from its page',
      [visit('TONIGHT1', -0.5, withoutReply), visit('COFFEE22', 6, withoutReply)],
      onPage('COFFEE22'),
      ['COFFEE22'],
    ],
  ])(
    'is also found for a game with a friend who has not replied, if it is only ended from the page of an evening: played %s',
    async (_, gatherings, first, expected) => {
      expect(codes(await endLater(1, gatherings, [first, onPage('TONIGHT1')]))).toEqual(expected);
    },
  );

  test('gets a result later, and only once, if it could not be sent at first', async () => {
    const phone = await begun(evening);
    phone.refusal = new InvitationError('network');
    await finish(phone);
    expect(phone.running.snapshot().isBehind).toBe(true);
    await phone.evenings().send();
    // The refused attempt while finishing and this one both count as posts.
    expect(phone.posts).toHaveLength(2);

    phone.refusal = null;
    const pages = [phone.evenings(), phone.evenings(), phone.running];
    // Three senders are asked twice each, but together they add a single post. The first that
    // succeeds must leave a note that the others respect.
    for (const page of [...pages, ...pages]) await page.send();
    expect(phone.posts).toHaveLength(3);
    expect(phone.running.snapshot().isBehind).toBe(false);
    // A repeated attempt carries exactly the same code and result as the first.
    expect(new Set(phone.posts.map((post) => JSON.stringify(post))).size).toBe(1);
  });

  test('gets no result any more once the gathering is gone, or after a week of refusals', async () => {
    const gone = await begun(evening);
    // Without the code "not_found", the answer may come from a proxy while the service restarts.
    gone.refusal = new InvitationError('http', 404);
    await finish(gone);
    // With this code the refusal is final: the next attempt is still made, and the one after it is
    // not.
    gone.refusal = new InvitationError('http', 404, 'not_found');
    await gone.evenings().send();
    await gone.evenings().send();
    expect(gone.posts).toHaveLength(2);

    const refused = await begun(evening);
    // The player has signed in to another account, which was not invited.
    refused.refusal = new InvitationError('http', 403, 'not_coming');
    await finish(refused);
    const page = refused.evenings();
    // Each change of screen tries to send the results again.
    for (let screen = 0; screen < 5; screen += 1) await page.send();
    // One attempt came from finishing the game and only one from the five sends, so the rest were
    // held back. Unlike a network failure, this refusal does not show the book as behind.
    expect([refused.posts.length, page.snapshot().isBehind]).toEqual([2, false]);
    refused.now += 3_600_000;
    await page.send();
    expect(refused.posts).toHaveLength(3);
    // After a week the result is given up, by the page that is open and by a new one alike.
    refused.now += 7 * 24 * 3_600_000;
    await page.send();
    await refused.evenings().send();
    expect(refused.posts).toHaveLength(3);
  });

  /** Plays the open game to its end, and shows who has won. */
  async function end(phone: Phone): Promise<ScoreBook> {
    // Unlike finish, this stops before the result is kept, so the players could still reopen the
    // game.
    const book = await phone.open();
    book.resume(book.snapshot().open[0].id);
    await record(book, 5, 8);
    await book.endEarly();
    return book;
  }

  test.each<[string, (book: ScoreBook) => unknown, number]>([
    ['from the end of a game', () => undefined, 1],
    ['while the players keep the result', (book) => book.keep(), 1],
    ['while the players take back the end of the game', (book) => book.reopen(), 0],
  ])(
    'misses no result and gets none twice when a link leads away %s',
    async (_, lastTap, results) => {
      const phone = await begun(evening);
      const book = await end(phone);
      // While the result is only shown, sending must not let it out, because the last tap may
      // still take it back.
      await phone.running.send();
      expect(phone.posts).toEqual([]);
      // Deliberately not awaited: the book is closed while this is still under way, as when the
      // user leaves the screen.
      void lastTap(book);
      book.close();
      await settle();
      // The history and the evening must agree: one result in both, or none in either if the game
      // was reopened.
      expect(await readGameHistory(phone.history)).toHaveLength(results);
      await phone.restart();
      expect(phone.posts).toHaveLength(results);
    },
  );

  test('gets the result if the app was ended while it showed it, and another one if the game goes on', async () => {
    const phone = await begun(evening);
    await end(phone);
    await phone.restart();
    await phone.restart();
    const book = await phone.open();
    book.resume(book.snapshot().open[0].id);
    expect(phone.posts).toHaveLength(1);

    await book.reopen();
    await record(book, 2, 2);
    await book.endEarly();
    await book.keep();
    await phone.restart();
    // The game goes on from 5 points to 5 + 2 = 7. The second post has the id of the first, so it
    // stands for the same game with a newer score.
    expect(phone.posts.map(([, { id, players }]) => [id, players[0].score])).toEqual([
      [phone.posts[0][1].id, 5],
      [phone.posts[0][1].id, 7],
    ]);
  });

  /**
   * Takes back all rounds but the first, ends the game and keeps its result, however far the players
   * had come with that before.
   */
  async function correct(phone: Phone): Promise<void> {
    const book = await phone.open();
    const [game] = book.snapshot().open;
    // No open game means that an earlier run got as far as keeping the result.
    if (!game) return;
    book.resume(game.id);
    while (sheetOf(book).rounds.length > 1) await book.undo();
    // An interrupted run may already have ended the game with its single round, and then only
    // keeping is left to do.
    if (sheetOf(book).status === 'playing') await book.endEarly();
    await book.keep();
  }

  /** Ends the app when it has written this often and writes again. Returns whether it did. */
  async function endAfter(writes: number, { store }: Phone, run: () => Promise<void>) {
    // Lets the given number of writes through and then returns a promise that never settles, so
    // the code that waits for it stops there as if the app had been ended. With 0, the first write
    // already hangs. If the run finishes first, the answer is false; of the two calls of resolve,
    // only the first counts.
    const write = store.set.bind(store);
    let left = writes;
    const isEnded = await new Promise<boolean>((resolve) => {
      store.set = (key, value) => {
        if (left > 0) {
          left -= 1;
          return write(key, value);
        }
        resolve(true);
        return new Promise(() => {});
      };
      void run().then(() => resolve(false));
    });
    // The real store comes back only after everything else has come to rest, so other work under
    // way meets the same dead store.
    await settle();
    store.set = write;
    return isEnded;
  }

  test('gets the result that is kept last, whenever the app is ended or the service answers', async () => {
    // Tries every point at which the correction can be cut off: after no write, after one, and so
    // on, until it gets through without reaching the limit.
    for (let writes = 0, isEnded = true; isEnded; writes += 1) {
      const phone = await begun(evening);
      const book = await phone.open();
      book.resume(book.snapshot().open[0].id);
      await record(book, 5, 8);
      await record(book, 3, 0);
      await book.endEarly();
      let answer = () => {};
      // The service leaves the first post, with 5 + 3 = 8 points, without an answer. The restart
      // would wait for it, so it is not awaited.
      phone.answer = new Promise((resolve) => (answer = resolve));
      void phone.restart();
      await settle();
      isEnded = await endAfter(writes, phone, () => correct(phone));
      // If the correction got through, the old answer arrives only after it and must not mark the
      // new result as sent. If the app was ended, that answer never comes.
      if (!isEnded) answer();
      await settle();
      phone.answer = Promise.resolve();
      await phone.restart();
      // Finishes whatever the cut-off run left undone; taking back the second round brings the
      // score from 8 to 5.
      await correct(phone);
      for (let start = 0; start < 3; start += 1) await phone.restart();
      const scores = phone.posts.map(([, { players }]) => players[0].score);
      // The set keeps the order of first appearance, so 8 has to come before 5. The number of
      // writes stands on both sides to show in a failure where the app was cut off.
      expect([writes, [...new Set(scores)]]).toEqual([writes, [8, 5]]);
      // If the app is ended before it has noted that a result was sent, it sends it once more.
      expect(scores.length).toBeLessThanOrEqual(isEnded ? 3 : 2);
    }
  });

  test('gets the result even if the players keep it long after the end of the game', async () => {
    const phone = await begun(evening);
    const [sheet] = await phone.stored();
    await phone.put(after(played(sheet, free(5, 8)), { type: 'endEarly' }));
    // Two weeks is longer than the time after which a refused result is given up, so that time
    // must not run from the end of the game.
    phone.now += 14 * 24 * 3_600_000;
    const book = await phone.open();
    book.resume(sheet.id);
    await book.keep();
    await settle();
    expect(codes(phone)).toEqual(['EVENING1']);
  });

  test('gets the result even if the app was closed while the players kept it', async () => {
    const phone = await begun(evening);
    const [sheet] = await phone.stored();
    await phone.put(after(played(sheet, free(5, 8)), { type: 'endEarly' }, { type: 'confirm' }));
    // The stored game is already confirmed, but nothing has been sent. Opening the book has to be
    // enough, without resuming the game or keeping the result again.
    await phone.open();
    await settle();
    expect(codes(phone)).toEqual(['EVENING1']);
  });
});
