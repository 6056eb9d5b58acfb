/*
 * Plays an evening at which thirty phones use the service from one address, and checks that none
 * of them is ever told to slow down. `ask` sends a request and notes those answered with 429, and
 * `times` repeats an action, one after the other. Each phone mistypes, signs up, plans, replies
 * and plays more than a usual guest would, which makes 57 requests per phone and 1710 in all.
 */
import { randomUUID } from 'node:crypto';

import { plan, reply, startEvening } from './gatherings/test-evening';
import { seatAt } from './tables/test-table';

/**
 * Just the eight bytes with which a PNG file begins, with no picture after them.
 */
const PHOTO = `data:image/png;base64,${btoa('\x89PNG\r\n\x1a\n')}`;
const PASSWORD = 'a long password';

test('thirty phones that share one address reach no limit within an hour', async () => {
  const service = await startEvening();
  const { code } = await service.host.create(plan);
  const refused: string[] = [];
  // Only the status 429 is noted. Other errors pass unnoticed here, as long as their answer is
  // JSON.
  const ask = async (method: string, path: string, body?: object, device = '', token = '') => {
    const headers = { 'x-device-id': device, authorization: `Bearer ${token}` };
    const answer = await service.ask(path, { method, headers, body: body && JSON.stringify(body) });
    if (answer.status === 429) refused.push(`${method} ${path}`);
    return answer.json();
  };
  // Waits for each run before the next, so the requests come in a fixed order and never at the
  // same time.
  const times = async (count: number, act: (time: number) => Promise<unknown>) => {
    for (let time = 0; time < count; time += 1) await act(time);
  };

  await times(30, async (phone) => {
    const [device, name] = [randomUUID(), `Guest ${phone}`];
    const credentials = { email: `guest${phone}@example.com`, password: PASSWORD };
    // Phone 12 with typo 1 asks for the first six characters followed by `121`, so each wrong code
    // is tried just once.
    await times(3, (typo) => ask('GET', `/api/nuvra/${code.slice(0, 6)}${phone}${typo}`));
    await ask('GET', `/api/nuvra/${code}`);
    await ask('POST', '/api/account/signup', credentials);
    await times(2, () =>
      ask('POST', '/api/account/login', { ...credentials, password: 'mistyped twice' }),
    );
    const { token: session } = await ask('POST', '/api/account/login', credentials);
    await times(2, async () => {
      // Made once for both requests below, so that the second repeats the first with the same
      // `requestId`.
      const own = { ...plan, requestId: randomUUID() };
      await times(2, () => ask('POST', '/api/nuvra', own, device, session));
    });
    await ask('PUT', `/api/nuvra/${code}/rsvp`, { ...reply(name), deviceId: device });
    const thing = { label: 'Cake', mode: 'open', icon: 'cake', photoData: PHOTO };
    await times(3, () => ask('POST', `/api/nuvra/${code}/bring`, thing, device));

    const { playerId, token, avatarId } = seatAt(service, name);
    // Called once per `askTwice`, so both copies carry one `requestId`, while each of the ten
    // rounds gets a new one.
    const newGame = () => {
      const requestId = randomUUID();
      return { requestId, playerId, token, name, avatarId, locale: 'en' };
    };
    /** Sends a request twice, as phones do if the first answer is lost. */
    const askTwice = (path: string, body: object) => times(2, () => ask('POST', path, body));
    await times(10, () => askTwice('/api/play/rooms', { ...newGame(), game: 'xo' }));
    await times(10, () => askTwice('/api/challenges', newGame()));
    const idea = { title: name, rules: 'Find the sugar lump under a cup.', audiences: ['family'] };
    await ask('POST', '/api/suggestions', { ...idea, requestId: randomUUID(), locale: 'en' });
  });
  // Compares the list instead of its length, so that a failure names the requests that were
  // refused, each once.
  expect([...new Set(refused)]).toEqual([]);
});
