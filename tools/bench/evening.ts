import { randomUUID } from 'node:crypto';

import type { RoomGame } from '@/contracts/table/games';
import { Store } from '@/service/database';
import type { StoredGuest } from '@/service/gatherings/guests';
import { createTablesPort } from '@/service/tables/create-tables-port';
import { games } from '@/service/tables/games';
import { NightGames } from '@/service/tables/night-games';
import { Tables } from '@/service/tables/tables';

import { measure } from './measure';

// A wedding at which everybody plays. All phones ask for the list of tables every few seconds, and
// while the service makes one list, all other requests wait.
const GUESTS = 1000;
const TABLES = 60;
const PLAYERS = 8;
const NIGHT = 'ABCDEFGH';
const MINUTE = 60_000;

let now = Date.now();
const hours = { begins: now, ends: now + 8 * 60 * MINUTE };
const guests = Array.from({ length: GUESTS }, (_, place): StoredGuest => ({
  id: randomUUID(),
  name: `Guest ${place}`,
  status: 'coming',
  adults: 1,
  kids: 0,
  avatarId: 3,
  color: 'mint',
  isHost: place === 0,
  account: place === 0 ? 1 : null,
  device: null,
  seen: null,
  zone: null,
  played: null,
  answered: 1,
  separate: 0,
}));
const phones = guests.map(() => randomUUID());

const store = new Store(':memory:');
const clock = () => now;
const tables = new Tables(store, games, { now: clock, guests: () => guests });
const evening = createTablesPort(tables, new NightGames(store, clock));

const newSeat = () => ({ playerId: randomUUID(), token: randomUUID() + randomUUID() });

function open(game: RoomGame) {
  const seat = newSeat();
  const player = { ...seat, name: 'Lina', avatarId: 3 };
  const input = { ...player, requestId: randomUUID(), game, locale: 'ar' } as const;
  const about = { host: guests[0]!, device: phones[0]!, guests, hours };
  return { code: evening.open(NIGHT, input, about).code, token: seat.token };
}

const opened = Array.from({ length: TABLES }, (_, table) => {
  const { code, token } = open('who');
  for (let player = 1; player < PLAYERS; player += 1) {
    const place = table * (PLAYERS - 1) + player;
    evening.sit(NIGHT, code, newSeat(), guests[place]!, phones[place]!);
  }
  const begins = table % 4 === 3;
  if (begins) tables.act(code, token, { requestId: randomUUID(), type: 'start', round: 0 }, 1);
  now += MINUTE;
  return { code, token };
});

const [{ code, token }] = opened as [{ code: string; token: string }];
const [guest, phone] = [guests.at(-1)!.id, phones.at(-1)!];
measure(
  `a guest’s list of ${TABLES} tables`,
  40,
  () => evening.listFor(NIGHT, guest, phone, guests),
  50,
);
measure('a look at a table that waits', 2, () => tables.read(code, token, 1), 50);
measure(`moving ${TABLES} tables to other hours`, 40, () => tables.reschedule(NIGHT, hours), 10);
measure(`opening a card table for ${GUESTS} guests`, 60, () => open('tarneeb'), 20);
