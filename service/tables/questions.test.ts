/*
 * Plays games through the service's requests and checks which questions the players see, depending
 * on their phones, their evening and the level chosen by the host. `questionsAt` seats three
 * players, plays five rounds and returns the question of each. The service and Lina's account are
 * made anew before each test, and its clock stands still. With constant random numbers, equal
 * histories lead to equal questions, so many checks compare a game with the first five questions
 * of an earlier one.
 */
import { randomUUID } from 'node:crypto';

import type { RoomGame } from '@/contracts/table/games';
import { defaultPack } from '@/games/packs/packs';
import { NOW, plan } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { codeOf, phoneAt } from './test-phone';
import { type Answer, seatAt } from './test-table';

/**
 * Plays a game and returns the questions of its five rounds. Without `phones`, the players have
 * older apps, which do not tell the service which phone they are on.
 */
async function questionsAt(
  game: RoomGame,
  locale: 'en' | 'ar',
  { night, phones = [] }: { night?: string; phones?: readonly string[] } = {},
) {
  const names = ['Lina', 'Omar', 'Salma'];
  // Only Lina has an account. A missing entry in `phones` leaves that player without a known
  // phone.
  const [host, ...guests] = names.map((name, place) =>
    seatAt(service, name, name === 'Lina' ? account : undefined, phones[place]),
  );
  const { playerId, token, name, avatarId } = host!;
  const input = { playerId, token, name, avatarId, requestId: randomUUID(), game, locale };
  const path = night ? `/api/nuvra/${night}/games` : '/api/play/rooms';
  // The host's phone is named when the table is created, as creating does not go through `join`.
  const device = phones[0] ? { 'x-device-id': phones[0] } : undefined;
  const { code } = await host!.send('POST', path, input, device);
  for (const guest of guests) await guest.join(code);
  await host!.act(code, 'start');
  const asked: NonNullable<Answer['question']>[] = [];
  for (let round = 0; round < 5; round += 1) {
    // All three vote before anyone looks, so the answer read next can already contain the
    // solution, which the proverb test needs.
    for (const seat of [host!, ...guests]) await seat.act(code, 'vote', { choice: 0, round });
    asked.push((await host!.look(code)).question!);
    await host!.act(code, 'next', { round });
  }
  return asked;
}

let service: Awaited<ReturnType<typeof startService>>;
let account: ReturnType<typeof service.phone>;

beforeEach(async () => {
  // With the same random numbers at every table, only intended differences are left.
  service = await startService({ now: () => NOW, random: () => 0.3 });
  account = service.phone();
  await account.signUp('lina@example.com', 'a long password');
});

test('friends without a gathering get new questions at each table, also in another language', async () => {
  const phones = [randomUUID(), randomUUID(), randomUUID()];
  const asked = [];
  for (const locale of ['en', 'ar', 'en', 'ar'] as const)
    asked.push(...(await questionsAt('two', locale, { phones })));
  expect(asked.every(({ options }) => options!.length === 2)).toBe(true);
  // Four tables of five questions give 20 different ids. Ids are compared because the same
  // question has another text in each language.
  expect(new Set(asked.map(({ id }) => id)).size).toBe(20);

  // With the same random numbers, strangers would get other questions only if the service told them
  // apart by what others were asked.
  const strangers = await questionsAt('two', 'en', { phones: [randomUUID()] });
  expect(strangers).toEqual(asked.slice(0, 5));
  // Only Omar's place has a phone from the earlier games, Lina's is new and Salma's unknown. One
  // player who knows a question is enough to keep it from the whole table.
  const withOne = await questionsAt('two', 'en', { phones: [randomUUID(), phones[2]!] });
  const known = asked.map(({ id }) => id);
  expect(withOne.filter(({ id }) => known.includes(id))).toEqual([]);
});

test('a phone that deletes an account takes its questions along', async () => {
  const [own, other] = [randomUUID(), randomUUID()];
  const asked = await questionsAt('two', 'en', { phones: [own, other] });
  // Signing up on the phone `own` ties it to the account, so deleting the account also erases that
  // phone's history.
  const salma = service.phone(own);
  await salma.signUp('salma@example.com', 'a long password');
  await salma.deleteAccount('salma@example.com', 'a long password');
  // Getting the same five questions again shows that nothing is remembered for this phone. The
  // game is noted for `own` alone, so it cannot affect the check of `other` below.
  expect(await questionsAt('two', 'en', { phones: [own] })).toEqual(asked);
  const known = asked.map(({ id }) => id);
  const others = await questionsAt('two', 'en', { phones: [other] });
  expect(others.filter(({ id }) => known.includes(id))).toEqual([]);
});

test('the tables of an evening repeat no proverb, and other tables choose from all proverbs', async () => {
  const { code: night } = await service.gatherings(account).create(plan);
  const asked = [];
  // No phones are passed, so only the shared evening can prevent repeats: six tables of five make
  // 30 different proverbs.
  for (let count = 0; count < 6; count += 1)
    asked.push(...(await questionsAt('proverb', 'en', { night })));
  expect(new Set(asked.map(({ prompt }) => prompt)).size).toBe(30);
  for (const { options, correct } of asked) expect(options![correct!]).toBeDefined();
  const elsewhere = await questionsAt('proverb', 'en');
  // Outside the evening the choice starts afresh, even with the same account, and gives the first
  // five again.
  expect(elsewhere.map(({ prompt }) => prompt)).toEqual(
    asked.slice(0, 5).map(({ prompt }) => prompt),
  );
});

test('the players get questions of the level that the host has chosen in the app', async () => {
  const table = await phoneAt(service, { account }).open('who');
  table.editForm({ level: 3 });
  await table.create();
  const friends = [seatAt(service, 'Omar'), seatAt(service, 'Salma')];
  for (const friend of friends) {
    expect(await friend.join(codeOf(table)!)).toMatchObject({ questionLevel: 3 });
  }
  await table.refresh();
  await table.act('start');
  const { question } = await friends[0]!.look(codeOf(table)!);
  // The level is read from the pack itself, by the question's id, rather than from what the
  // service says about it.
  const asked = defaultPack().questions.find(({ id }) => id === question!.id);
  expect(asked).toMatchObject({ level: 3, text: { en: question!.prompt } });
});
