/*
 * Checks who earns points, and with which partner, when an absent player's chair goes to a
 * latecomer. `startReplacing` sets up the table up to the host's approval, `playUntil` plays on
 * until a condition holds, and `partnersOf` reads the stored deeds. The steps of the setup depend
 * on their order: Omar must be absent before Karim asks for his chair.
 */
import { randomUUID } from 'node:crypto';

import { startEvening } from '@/service/gatherings/test-evening';

import { playOn } from './test-player';
import { type Answer, PLAY, seatAt } from './test-table';

/**
 * Omar, who sits opposite Mona, is absent, and Karim has been promised his chair. All three have
 * checked in, so that their accounts earn points.
 */
async function startReplacing(game: 'tarneeb' | 'color-cards') {
  const service = await startEvening();
  const { clock, store, signUp, progression } = service;
  const player = async (name: string) => {
    const account = await signUp(name.toLowerCase());
    const seat = seatAt(service, name, account);
    // The account claims the seat first, and the check-in then names the same table and token.
    const checkIn = async (code: string) => {
      const { token } = seat;
      await seat.send('POST', `${PLAY}/${code}/account`, { action: 'claim', token });
      const body = { roomCode: code, token, deviceId: randomUUID() };
      await progression(account).request('/api/account/progression/check-in', body);
    };
    return { ...seat, checkIn };
  };
  const [mona, omar, karim] = [await player('Mona'), await player('Omar'), await player('Karim')];
  const { code } = await mona.open(game);
  // Mona opened the table and has place 0, so place 2 is opposite her.
  await omar.join(code, 2);
  await mona.act(code, 'bot-fill');
  await Promise.all([mona.checkIn(code), omar.checkIn(code)]);
  // Omar does nothing for 80 seconds of the table's time, while Mona keeps showing that she is
  // there.
  for (let step = 0; step < 8; step += 1) {
    clock.now += 10_000;
    // The first turn may be hers, and if she let her time run out, the game would wait for her.
    await mona.act(code, 'seat-return');
  }
  await karim.join(code, 2);
  await karim.checkIn(code);
  await mona.act(code, 'seat-approve', { playerId: karim.playerId });

  const playUntil = async (isFar: (view: Answer) => boolean) => {
    // The limit turns a game that never gets there into an error instead of an endless loop.
    for (let step = 0; step < 6000; step += 1) {
      if (isFar(await mona.look(code))) return;
      await playOn(clock, code, mona, karim);
    }
    throw new Error('It never came so far');
  };
  // Returns one entry per deed of the account. The outer join keeps deeds without a partner, as
  // null.
  const partnersOf = (name: string) =>
    store
      .all<{ partner: string | null }>(
        `SELECT other.email AS partner FROM deed JOIN account ON account.id = deed.account
         LEFT JOIN account AS other ON other.id = partner WHERE account.email = ?`,
        `${name}@example.com`,
      )
      .map(({ partner }) => partner);
  return { mona, omar, code, playUntil, partnersOf };
}

test('a player who has lost the chair earns nothing from later games at the table', async () => {
  const { mona, omar, code, playUntil, partnersOf } = await startReplacing('color-cards');
  const finish = () => playUntil(({ phase }) => phase === 'finished');
  await finish();
  expect(partnersOf('omar')).toHaveLength(1);
  // Omar earned one deed in the first game. In the next one the chair is Karim's, and Omar may no
  // longer even look.
  await mona.act(code, 'color-next');
  expect(await omar.look(code)).toMatchObject({ status: 403 });
  await finish();
  // Omar still has the one from the first game, and Karim has one from the second alone.
  expect([partnersOf('omar'), partnersOf('karim')].map(({ length }) => length)).toEqual([1, 1]);
});

test('a latecomer who has got a chair is the partner of the player opposite', async () => {
  const { playUntil, partnersOf } = await startReplacing('tarneeb');
  // Waits for the chair to change hands, as approval only promises it.
  await playUntil(({ players }) => players[2]!.name === 'Karim');
  await playUntil(({ phase }) => phase === 'finished');
  expect(partnersOf('mona')).toEqual(['karim@example.com']);
});
