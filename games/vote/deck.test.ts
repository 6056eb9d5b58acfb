import { packById } from '@/games/packs/packs';
import type { Level } from '@/games/packs/question-pack';
import { pickRound } from '@/games/party/question-order';
import { SeenStore } from '@/games/party/seen-store';
import { MemoryStore } from '@/platform/memory-store';

import { deckOf, positionInPack } from './deck';

test('no question is asked twice while its pack and level have new ones', async () => {
  // Stored by an older app, in which the packs did not have separate numbers yet.
  const store = new MemoryStore(new Map([['seen.v1', '{"who":[0,1,2,100000]}']]));
  const seen = new SeenStore(async () => store);
  await seen.load();
  const own = { id: '1', game: 'who', text: 'Who sings?', locale: 'ar' } as const;
  const heard: string[] = [];
  const play = async (name: string, voteLevel: Level) => {
    const pack = packById(name)!;
    const deck = deckOf({ voteGame: 'who', voteLevel }, pack, 'ar', [own]);
    const dealt = pickRound(deck, seen.seen('who'));
    await seen.rememberRound('who', deck, dealt);
    const questions = dealt.map((id) => pack.questions[positionInPack(id)]!);
    expect(questions.map(({ level }) => level)).toEqual(dealt.map(() => voteLevel));
    heard.push(...questions.map(({ id }) => id));
  };
  for (const [pack, level] of [
    ['ramadan', 1],
    ['wedding', 1],
    ['ramadan', 2],
    ['who-among-us', 1],
    ['ramadan', 1],
    ['wedding', 1],
  ] as const) {
    await play(pack, level);
  }
  expect(new Set(heard).size).toBe(heard.length);
  expect(heard).toHaveLength(42);
});
