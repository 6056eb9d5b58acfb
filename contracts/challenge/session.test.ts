/*
 * Runs `ChallengeSession` against an in-memory store and a scripted service, to check what it
 * sends, stores and shows when answers are lost, refused or late. A test queues the answers first,
 * because each request takes the next one from the front. Sessions made by one `open` share the
 * stored entries, the queue and the id counter, so opening another plays a restart of the app:
 * only what was stored carries over.
 */
import type { ChallengeView } from './records';
import { ChallengeSession } from './session';

const CODE = '0A1B2C3D4E5F';
const OTHER = 'FFFFFFFFFFFF';
const uuidOf = (count: number) => `00000000-0000-4000-8000-${String(count).padStart(12, '0')}`;
const lina = { playerId: uuidOf(900), token: 'a'.repeat(72), name: 'Lina', avatarId: 1 };

const viewOf = (change: Partial<ChallengeView> = {}): ChallengeView => ({
  code: CODE,
  revision: 1,
  locale: 'ar',
  phase: 'active',
  hostId: lina.playerId,
  selfId: lina.playerId,
  players: [{ id: lina.playerId, name: 'Lina', avatarId: 1 }],
  progress: [0],
  round: 0,
  expiresAt: '2026-05-02T02:00:00.000Z',
  ...change,
});

/**
 * `lost` fails before there is a reply, and `page` gives a reply whose body is not JSON. An object
 * with a `code` counts as success, any other object as a refusal.
 */
type Answer = ChallengeView | { error?: string } | 'lost' | 'page';

/** A device, and a service that gives the `answers` one after another. */
function setUp() {
  const entries = new Map<string, string>();
  const requests: { method?: string; path: string; token?: string; body?: any }[] = [];
  const answers: Answer[] = [];
  const store = {
    full: false,
    get: async (key: string) => entries.get(key) ?? null,
    async set(key: string, value: string) {
      if (store.full) throw new Error('disk');
      entries.set(key, value);
    },
  };
  // Shared by all sessions of one device. A request made anew after a restart would get a higher
  // id, so an equal id proves that the stored one was used.
  let made = 0;
  const open = () =>
    new ChallengeSession(
      'https://play.lumora.test',
      store,
      () => uuidOf((made += 1)),
      async (url, { method, headers, body, redirect }) => {
        // A redirect must not take the player's token to another address.
        expect(redirect).toBe('error');
        const token = (headers as Record<string, string>)['x-player-token'];
        const path = url.replace('https://play.lumora.test/api/challenges', '');
        requests.push({ method, path, token, body: body && JSON.parse(body as string) });
        const answer = answers.shift();
        if (answer === 'lost') throw new Error('offline');
        return {
          ok: !!answer && typeof answer === 'object' && 'code' in answer,
          json: async () => (answer === 'page' ? JSON.parse('<html>') : answer),
        };
      },
    );
  const stored = (key: string) => JSON.parse(entries.get(`challenge.${key}`) ?? 'null');
  return { open, session: open(), store, entries, stored, requests, answers };
}

test('a request to create a challenge is repeated unchanged if its answer was lost, also after a restart', async () => {
  const { open, session, entries, stored, requests, answers } = setUp();
  answers.push('lost', viewOf(), viewOf({ revision: 2 }));
  await expect(session.enter(lina, 'ar')).rejects.toThrow('offline');
  await expect(session.enter(lina, 'ar')).rejects.toThrow('pending_request');

  const later = open();
  // Null only means that the creation is not confirmed. The record is in `saved` all the same,
  // where `retry` needs it.
  expect(await later.restore()).toBeNull();
  expect(await later.retry()).toEqual(viewOf());
  expect(requests[1]).toEqual(requests[0]);
  expect(requests[0]).toEqual({
    method: 'POST',
    path: '',
    body: { ...lina, requestId: uuidOf(1), locale: 'ar' },
  });

  expect(entries.get('challenge.last')).toBe(CODE);
  expect(stored(CODE)).toMatchObject({ confirmed: true, code: CODE });
  // The record under `pending` stays as it was. `restore` no longer opens it, because
  // `challenge.last` now holds the code.
  expect(stored('pending')).not.toHaveProperty('confirmed');
  expect(await open().restore()).toMatchObject({ revision: 2 });
  expect(requests[2]).toEqual({ method: 'GET', path: `/${CODE}`, token: lina.token });
});

describe('an answer to a question', () => {
  async function entered() {
    const all = setUp();
    all.answers.push(viewOf());
    await all.session.enter(lina, 'ar');
    return all;
  }

  // None of these settles the action: no reply, a reply that is not JSON, a refusal without a
  // code, and one whose code is not in `SETTLING`.
  test.each<Answer>(['lost', 'page', {}, { error: 'busy' }])(
    'is sent again with the same id if the service’s reply was %j',
    async (trouble) => {
      const { open, session, stored, requests, answers } = await entered();
      answers.push(trouble);
      await expect(session.answer(2)).rejects.toThrow();
      // This answer gets a new id, which differs from that of the stored one, so `send` throws
      // before it asks the service. The two requests are the creation and the first answer.
      await expect(session.answer(3)).rejects.toThrow('pending_request');
      expect(requests).toHaveLength(2);

      // `restore` reads the challenge and takes the first view; the repeated answer takes the
      // second. The repeat is therefore the fourth request.
      answers.push(viewOf(), viewOf({ revision: 2, round: 1 }));
      const later = open();
      await later.restore();
      await later.retry();
      expect(requests[3]).toEqual(requests[1]);
      expect(requests[3]?.body).toMatchObject({ type: 'answer', round: 0, choice: 2 });
      expect(stored(CODE)).not.toHaveProperty('pending');
    },
  );

  test('is given up if the service will never accept it', async () => {
    const { session, stored, answers } = await entered();
    answers.push({ error: 'stale_round' }, viewOf({ revision: 2 }));
    await expect(session.answer(2)).rejects.toThrow('stale_round');
    expect(stored(CODE)).not.toHaveProperty('pending');
    await expect(session.close()).resolves.toMatchObject({ revision: 2 });
  });

  test('is not sent if the device cannot store it', async () => {
    const { session, store, requests } = await entered();
    store.full = true;
    // The action is stored before it is sent, so a failing store stops it. The one request is the
    // creation.
    await expect(session.answer(2)).rejects.toThrow('storage');
    expect(requests).toHaveLength(1);
  });
});

test('an older view that arrives late is ignored, unless it shows another challenge', async () => {
  const { session, answers } = setUp();
  // Revision 4 loses to the held revision 5. The last view only has revision 1, but its code
  // differs, so the revisions are not compared.
  answers.push(viewOf({ revision: 5 }), viewOf({ revision: 4 }), viewOf({ code: OTHER }));
  await session.enter(lina, 'ar');
  expect(await session.refresh()).toMatchObject({ revision: 5 });
  expect(await session.refresh()).toMatchObject({ code: OTHER, revision: 1 });
});

test('a request under way has no effect once the player has left the session', async () => {
  const { session, entries, answers } = setUp();
  answers.push(viewOf());
  const entering = session.enter(lina, 'ar', CODE);
  // Lets the pending steps run until the transport has taken the only answer. `dispose` then falls
  // between sending the request and handling its reply; earlier, nothing would have been sent.
  while (answers.length > 0) await Promise.resolve();
  session.dispose();
  await expect(entering).rejects.toThrow('superseded');
  expect(session.view).toBeNull();
  expect(entries.get(`challenge.${CODE}`)).not.toContain('confirmed');
});

test('after a refused join, the player returns to the previous challenge or tries another name', async () => {
  const { open, session, entries, requests, answers } = setUp();
  answers.push(viewOf({ code: OTHER }));
  await session.enter(lina, 'ar');

  const guest = open();
  answers.push({ error: 'name_taken' });
  await expect(guest.join(lina, 'ar', CODE)).rejects.toThrow('name_taken');
  expect(guest.saved).toBeNull();
  // `enter` kept this code under `challenge.former` before it made the new one the last; the
  // refusal puts it back.
  expect(entries.get('challenge.last')).toBe(OTHER);

  answers.push('lost', viewOf(), viewOf());
  const renamed = { ...lina, playerId: uuidOf(901), token: 'b'.repeat(72), name: 'Lulu' };
  await expect(guest.join(renamed, 'ar', CODE)).rejects.toThrow('offline');
  // The refused record still holds the first id and token. `join` prefers them to the new ones and
  // takes only the name and avatar from this call.
  expect(requests.at(-1)?.body).toEqual({ ...lina, name: 'Lulu' });
  await guest.retry();
  expect(entries.get('challenge.last')).toBe(CODE);

  const again = open();
  // Joining a confirmed challenge reads it twice, in `restore` and again in `retry`. The other
  // view needed is left over from the three queued before.
  answers.push(viewOf());
  await again.join({ ...renamed, name: 'Somebody' }, 'ar', CODE);
  expect(again.saved?.identity).toEqual({ ...lina, name: 'Lulu' });
});

test('the player also returns to the previous challenge if a join is refused only after a restart', async () => {
  const { open, session, entries, answers } = setUp();
  answers.push(viewOf({ code: OTHER }));
  await session.enter(lina, 'ar');
  answers.push('lost');
  await expect(open().join(lina, 'ar', CODE)).rejects.toThrow('offline');

  const later = open();
  await later.restore();
  answers.push({ error: 'full' });
  // The former code comes from the store, so this session can put it back although another one
  // began the join.
  await expect(later.retry()).rejects.toThrow('full');
  expect(entries.get('challenge.last')).toBe(OTHER);
});

test('restoring finds nothing on a new device, and fails if the stored record is broken', async () => {
  const { open, entries } = setUp();
  expect(await open().restore()).toBeNull();
  entries.set('challenge.last', 'elsewhere');
  await expect(open().restore()).rejects.toThrow('storage');
  entries.set(`challenge.${CODE}`, '{');
  await expect(open().restore(CODE)).rejects.toThrow(SyntaxError);
});
