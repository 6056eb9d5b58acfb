/*
 * Measures how long the service's `Tables` takes to answer the reads of many phones, with its
 * store in memory and a clock that the benchmark moves forward itself.
 */
import { randomUUID } from 'node:crypto';

import { Store } from '@/service/database';
import { games } from '@/service/tables/games';
import { Tables } from '@/service/tables/tables';

import { measure } from './measure';

// An evening with 200 card tables, each read by four phones every two seconds.
const TABLES = 200;
/**
 * `Tables` asks for this at each call of `now`, so adding 2000 below lets two seconds pass without
 * waiting.
 */
let now = Date.now();

const tables = new Tables(new Store(':memory:'), games, { now: () => now });
const step = (type: 'bot-fill') => ({ requestId: randomUUID(), type, round: 0 });

const open = Array.from({ length: TABLES }, () => {
  const token = randomUUID() + randomUUID();
  const { code } = tables.create({
    playerId: randomUUID(),
    token,
    name: 'Lina',
    avatarId: 3,
    requestId: randomUUID(),
    game: 'trix',
    locale: 'en',
  });
  tables.act(code, token, step('bot-fill'), null);
  // Both are needed for every later read; the four phones of a table share its one token.
  return { code, token };
});

measure('two seconds of 200 tables, read by 800 phones', 500, () => {
  now += 2000;
  for (const { code, token } of open) {
    for (let phone = 0; phone < 4; phone += 1) tables.read(code, token, null);
  }
});
