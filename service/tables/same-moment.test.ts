/*
 * Checks what a player reads when a tap arrives after someone else has already changed the table.
 * The other seat acts straight on the service while Lina's phone still holds its earlier snapshot,
 * and only then does her phone send its own tap. The problem text is read from that phone's
 * snapshot, so the order matters: a refresh between the two taps would end the conflict.
 */
import type { RoomGame } from '@/contracts/table/games';
import type { OnlineTable } from '@/rooms/online-table/online-table';
import { problemText } from '@/rooms/screen/problem-text';
import { startService } from '@/service/test-service';

import { phoneAt } from './test-phone';
import { seatAt } from './test-table';

const LATE = 'The table moved before you; this is where it is now.';

const textOn = (table: OnlineTable) => problemText(table.snapshot().problem, 'en');

/** Lina's phone shows the table where she sits with Omar, who is the host, and Salma. */
async function sitDown(game: RoomGame) {
  const service = await startService();
  const [omar, salma] = [seatAt(service, 'Omar'), seatAt(service, 'Salma')];
  const { code } = await omar.open(game);
  await salma.join(code);
  const lina = await phoneAt(service).open(game, { initialCode: code });
  await lina.join();
  return { code, omar, salma, lina };
}

test('a host who starts the game as a guest leaves reads that the table has changed', async () => {
  const service = await startService();
  const omar = seatAt(service, 'Omar');
  const lina = await phoneAt(service).open('tarneeb');
  await lina.create();
  const { code } = lina.snapshot().room!;
  await omar.join(code);
  // Brings Omar into the snapshot, so that the phone still counts two players after he has left.
  await lina.refresh();
  await omar.act(code, 'leave');
  await lina.act('start');
  expect([textOn(lina), lina.snapshot().room!.players.length]).toEqual([LATE, 1]);
  // Now it is not due to another player that the game cannot start.
  await lina.act('start');
  expect(textOn(lina)).toMatch('did not go through');
});

test('a player who takes a chair as another one does reads that the table has changed', async () => {
  const { code, salma, lina } = await sitDown('trix');
  // Both taps must name the same chair, because the conflict is about that chair.
  const free = lina.snapshot().room!.seating!.seats.indexOf(null);
  await salma.act(code, 'seat-move', { seat: free });
  await lina.act('seat-move', { seat: free });
  expect(textOn(lina)).toBe(LATE);
  // The phone has learned by now that the chair is taken, so no change explains the second
  // refusal.
  await lina.act('seat-move', { seat: free });
  expect(textOn(lina)).toMatch('did not go through');
});

test.each(['lobby', 'voting'])(
  'a player who taps as the host ends the table reads only that it is closed: %s',
  async (phase) => {
    const { code, omar, lina } = await sitDown('who');
    if (phase === 'voting') {
      await omar.act(code, 'start');
      // Takes her phone from the lobby to the vote, so that only the closing is news to it.
      await lina.refresh();
    }
    await omar.act(code, 'close');
    if (phase === 'voting') await lina.act('vote', { choice: 1 });
    else await lina.leave();
    expect([lina.snapshot().room?.phase, textOn(lina)]).toEqual(['closed', '']);
  },
);
