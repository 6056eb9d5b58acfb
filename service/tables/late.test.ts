import { randomUUID } from 'node:crypto';

import { type Answer, PLAY, type Seat, seatAt } from './test-table';
import { startEvening } from '../gatherings/test-evening';

const waysBack = {
  button: (seat: Seat, code: string) => seat.act(code, 'seat-return'),
  move: (seat: Seat, code: string) => seat.act(code, 'tarneeb-bid', { choice: 0 }),
  'other phone': async (seat: Seat, code: string) => {
    const token = randomUUID() + randomUUID();
    const move = { action: 'recover', requestId: randomUUID(), token };
    await seat.send('POST', `${PLAY}/${code}/account`, move);
    seat.use(token);
  },
};

test.each([
  ['asked for', 'button', false],
  ['promised', 'button', true],
  ['promised', 'move', true],
  ['promised', 'other phone', true],
] as const)(
  'whoever is back keeps the chair that was %s, by the %s',
  async (_, way, isPromised) => {
    const service = await startEvening();
    const { clock } = service;
    const omar = seatAt(service, 'Omar', await service.signUp('omar'));
    const [lina, salma, karim] = ['Lina', 'Salma', 'Karim'].map((name) =>
      seatAt(service, name),
    ) as [Seat, Seat, Seat];
    const { code } = await lina.open('tarneeb');
    await omar.join(code);
    await omar.send('POST', `${PLAY}/${code}/account`, { action: 'claim', token: omar.token });
    await salma.join(code);
    await lina.act(code, 'bot-fill');
    const chair = (await omar.look(code)).players.findIndex(({ id }) => id === omar.playerId);

    await omar.act(code, 'leave');
    await karim.join(code, chair);
    if (isPromised) await lina.act(code, 'seat-approve', { playerId: karim.playerId });
    await waysBack[way](omar, code);
    expect((await lina.look(code)).tableSeats).toEqual({ standIns: [], requests: [] });
    expect(await karim.look(code)).toMatchObject({ status: 403, reason: 'left' });

    // With the next hand nobody has lost their place.
    let view: Answer = await omar.look(code);
    for (let step = 0; view.tarneeb!.dealer === 0; step += 1) {
      expect(step).toBeLessThan(500);
      clock.now = view.botTurn?.at ?? view.turnClock?.deadline ?? clock.now + 12_000;
      view = await omar.look(code);
    }
    expect(view).toMatchObject({ status: 200, selfId: omar.playerId });

    const again = seatAt(service, 'Karim');
    const { chairs } = await again.join(code);
    expect(chairs).toHaveLength(1);
    const { seat } = chairs![0] as { seat: number };
    expect(await again.join(code, seat)).toMatchObject({
      tableSeats: { request: { seat, status: 'pending' } },
    });
  },
);
