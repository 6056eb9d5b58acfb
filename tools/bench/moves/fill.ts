/*
 * Seats four invented players at each tarneeb table, starts the game as the host, and prints the
 * tables as one JSON array. The process that runs this parses its whole standard output, so
 * nothing else may be printed.
 */
import { randomUUID } from 'node:crypto';

import { Store } from '@/service/database';
import { games } from '@/service/tables/games';
import { Tables } from '@/service/tables/tables';

// Writes tables to a file, in a process of its own that ends before the service takes them over.
const [file = '', count] = process.argv.slice(2);
const store = new Store(file);
const tables = new Tables(store, games, { now: Date.now });

const open = Array.from({ length: Number(count) }, () => {
  const people = ['Lina', 'Omar', 'Salma', 'Karim'].map((name) => ({
    playerId: randomUUID(),
    token: randomUUID() + randomUUID(),
    name,
    avatarId: 3,
  }));
  const [host, ...guests] = people;
  const input = { ...host!, requestId: randomUUID(), game: 'tarneeb', locale: 'en' } as const;
  const { code } = tables.create(input);
  for (const guest of guests) tables.join(code, guest);
  tables.act(code, host!.token, { requestId: randomUUID(), type: 'start', round: 0 }, null);
  // The host comes first, then the guests in the order in which they joined.
  return people.map(({ token }) => ({ code, token }));
});
store.close();
console.log(JSON.stringify(open));
