/*
 * Fills a store in memory with years of evenings and games, then times three things for the first
 * player: reading the profile, reading the board and crediting a game. Players 0 to 99 share the
 * first 500 evenings. The other 2000 meet among themselves, which makes the ledger large without
 * adding to that player's own history.
 */
import { randomUUID } from 'node:crypto';

import { Store } from '@/service/database';
import { CheckIns } from '@/service/progression/check-ins';
import { Ledger } from '@/service/progression/ledger';
import { Progression } from '@/service/progression/progression';

import { measure } from './measure';

// A player who has met many friends and played every day for five years, and strangers with
// evenings of their own.
const FRIENDS = 100;
const EVENINGS = 500;
const GUESTS = 20;
const STRANGERS = 2000;
const THEIR_EVENINGS = 10_000;
const GAMES = 10_000;
const DAY = 24 * 60 * 60 * 1000;
const now = Date.now();

const store = new Store(':memory:');
const progression = new Progression(
  store,
  new CheckIns(store, { accountAt: () => null }),
  () => now,
);
const ledger = new Ledger(store);

const players = Array.from({ length: FRIENDS + STRANGERS }, (_, place) => {
  const email = `${place}@example.com`;
  const { id } = store.run('INSERT INTO account (email, created) VALUES (?, 0)', email);
  ledger.addPlayer(id);
  return id;
});
const award = { amount: 20, capped: false };

const remember = (account: number, evening: number, began: number, hosted: boolean) => {
  // The same account can come up twice in one evening: in evening 14, guest 2 gives 14 * 7 + 2 =
  // 100, which wraps round to player 0, who is guest 0 already. The second entry is skipped.
  if (ledger.award(account, { kind: 'evening', id: `${evening}` })) return;
  const memory = {
    hosted,
    began,
    date: '2030-05-01',
    template: 'cards',
    people: GUESTS,
    online: false,
    clocks: 0,
    reactions: 0,
    firstToCome: false,
    newcomers: 0,
  };
  ledger.add(account, { kind: 'evening', id: `${evening}`, at: began, evening: memory }, award);
};

store.transaction(() => {
  for (let evening = 0; evening < EVENINGS; evening += 1) {
    // Evenings lie 3.65 days apart, back from now: evening 100 began 365 days ago.
    const began = now - ((evening * 5 * 365) / EVENINGS) * DAY;
    for (let guest = 0; guest < GUESTS; guest += 1) {
      const account = guest === 0 ? players[0]! : players[(evening * 7 + guest) % FRIENDS]!;
      remember(account, evening, began, guest === evening % GUESTS);
    }
  }
  for (let evening = 0; evening < THEIR_EVENINGS; evening += 1) {
    for (let guest = 0; guest < 8; guest += 1) {
      // Takes eight neighbouring places and moves on by seven each evening, so each stranger comes
      // to 40 evenings.
      const account = players[FRIENDS + ((evening * 7 + guest) % STRANGERS)]!;
      remember(account, EVENINGS + evening, now - (evening % 1800) * DAY, guest === 0);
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
// Each run needs an id of its own, or it would credit the same game again.
measure('crediting one more game', 10, () =>
  progression.creditLocalGame(players[0]!, {
    gameId: randomUUID(),
    game: 'xo',
    startedAt,
    occurredAt,
  }),
);
