import { randomUUID } from 'node:crypto';

import { Accounts } from '@/service/accounts/accounts';
import { Store } from '@/service/database';
import { Gatherings } from '@/service/gatherings/gatherings';
import { Guests } from '@/service/gatherings/guests';
import { OnlineRoom } from '@/service/gatherings/online-room';
import { CheckIns } from '@/service/progression/check-ins';
import { Ledger } from '@/service/progression/ledger';
import { Progression } from '@/service/progression/progression';

import { measure } from './measure';

// Somebody who has been out with many friends, and has played every day, for five years.
const FRIENDS = 100;
const EVENINGS = 500;
const GUESTS = 20;
const GAMES = 10_000;
const DAY = 24 * 60 * 60 * 1000;
const now = Date.now();

const store = new Store(':memory:');
new Accounts(store);
const guests = new Guests(store);
new Gatherings(store, guests, Date.now);
new OnlineRoom(store, guests, Date.now);
const progression = new Progression(
  store,
  new CheckIns(store, { accountAt: () => null }),
  () => now,
);
const ledger = new Ledger(store);

const players = Array.from({ length: FRIENDS }, (_, place) => {
  const email = `${place}@example.com`;
  const { id } = store.run('INSERT INTO account (email, created) VALUES (?, 0)', email);
  ledger.know(id);
  return id;
});
const award = { amount: 20, capped: false };

store.together(() => {
  for (let evening = 0; evening < EVENINGS; evening += 1) {
    const began = now - ((evening * 5 * 365) / EVENINGS) * DAY;
    for (let guest = 0; guest < GUESTS; guest += 1) {
      const account = guest === 0 ? players[0]! : players[(evening * 7 + guest) % FRIENDS]!;
      if (ledger.award(account, { kind: 'evening', id: `${evening}` })) continue;
      const memory = {
        ...{ hosted: guest === evening % GUESTS, began, date: '2030-05-01', template: 'cards' },
        ...{ people: GUESTS, online: false, clocks: 0, reactions: 0 },
        ...{ firstToCome: false, newcomers: 0 },
      };
      ledger.add(account, { kind: 'evening', id: `${evening}`, at: began, evening: memory }, award);
    }
  }
  for (let game = 0; game < GAMES; game += 1) {
    const at = now - ((game * 5 * 365) / GAMES) * DAY;
    ledger.add(players[0]!, { kind: 'game', id: randomUUID(), at, game: 'xo' }, award);
  }
});

measure('the profile of a player of five years', 50, () => progression.profile(players[0]!), 40);
measure('the board of a hundred friends', 50, () => progression.board(players[0]!), 40);
const startedAt = new Date(now - DAY).toISOString();
const occurredAt = new Date(now).toISOString();
measure('crediting one more game', 10, () =>
  progression.creditLocalGame(players[0]!, {
    ...{ gameId: randomUUID(), game: 'xo', startedAt, occurredAt },
  }),
);
