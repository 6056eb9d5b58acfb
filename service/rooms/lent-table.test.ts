import { BorrowedTable } from './borrowed-table';
import { WebService } from './web-service';
import { seatAt } from '../tables/test-table';
import { startService } from '../test-service';

const SECRET = 'two together';

afterEach(() => jest.restoreAllMocks());

test('whoever wakes is back at once, also where the table is played elsewhere', async () => {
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
  for (let step = 0; step < 7; step += 1) {
    ahead += 10_000;
    await look();
  }
  expect((await look()).away).toContain(omar.playerId);
  const { away = [] } = await omar.look(code);
  expect(away).not.toContain(omar.playerId);
  borrowed.close();
});
