import { BorrowedTable } from './borrowed-table';
import { WebService } from './web-service';
import { seatAt } from '../tables/test-table';
import { startService } from '../test-service';

const SECRET = 'two together';

afterEach(() => jest.restoreAllMocks());

/** Lina plays by a rooms service, and Omar by the web service. */
async function playBoth() {
  let ahead = 0;
  const now = Date.now;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + ahead);
  const service = await startService({ roomsSecret: SECRET });
  jest.spyOn(global, 'fetch').mockImplementation(service.transport as unknown as typeof fetch);
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open('tarneeb');
  await omar.join(code);
  await lina.act(code, 'bot-fill');
  const borrowed = new BorrowedTable(code, new WebService(service.origin, SECRET));
  await borrowed.open('tarneeb');
  const look = () => borrowed.answer(() => borrowed.tables.read(code, lina.token, null));
  /** A time in which Lina's phone lies there alight, and this happens. */
  const pass = async (milliseconds: number, also = async (): Promise<unknown> => null) => {
    for (const end = ahead + milliseconds; ahead < end; ahead += 10_000) {
      await look();
      await also();
    }
  };
  return { borrowed, code, look, omar, pass };
}

test('whoever wakes is back at once, also where the table is played elsewhere', async () => {
  const { borrowed, code, look, omar, pass } = await playBoth();
  await pass(70_000);
  expect((await look()).away).toContain(omar.playerId);
  const { away = [] } = await omar.look(code);
  expect(away).not.toContain(omar.playerId);
  borrowed.close();
});

test('a table that is played elsewhere waits for all its players, too', async () => {
  const { borrowed, code, look, omar, pass } = await playBoth();
  await pass(5 * 60_000, () => omar.look(code));
  const [here, there] = [await omar.look(code), await look()];
  expect([here.waiting, there.waiting]).toEqual([true, true]);
  expect(await omar.act(code, 'seat-return')).not.toHaveProperty('waiting');
  // The rooms service hears of it.
  await borrowed.open('tarneeb');
  const awake = await look();
  expect([awake.waiting, awake.away, awake.timedOut]).toEqual([undefined, undefined, undefined]);
  borrowed.close();
});
